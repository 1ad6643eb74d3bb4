// Puts the shore of one piece of land into the map that the sea reads. Pieces are joined by taking the least of each value.
#include "frame.glsl"
uniform sampler2D field;         // distance to the shore, openness, smoothed distance
uniform vec4 place;              // centre in the world, turn as cosine and sine, both times the scale
uniform vec4 box;                // lowest x and z, size, on the land itself
uniform vec4 drift;              // direction of the land, how steadily it goes, and the place of its middle along that way
uniform float width;             // half of it, across its way
#vertex
in vec3 position; out vec2 local;
void main(){
  // Only the field's own part of the map; beyond it the sea is deep anyway.
  local = box.xy+(position.xy*.5+.5)*box.zw; vec2 w = place.xy+vec2(dot(local,place.zw*vec2(1,-1)), dot(local,place.wz));
  gl_Position = vec4((w-shore.xy)*shore.zw*2.-1., 0., 1.);
}
#fragment
in vec2 local; out vec4 picture1;
void main(){
  vec2 w = vec2(dot(local,place.zw*vec2(1,-1)), dot(local,place.wz));
  vec3 f = texture(field, (local-box.xy)/box.zw).rgb; f.xz *= length(place.zw);
  // A wave before drifting land, and a wake that closes behind it.
  float ahead = dot(w, drift.xy)-drift.w, aside = abs(dot(w-drift.xy*drift.w, vec2(-drift.y,drift.x)));
  float bow = smoothstep(2.1,.3,abs(f.x-1.5))*smoothstep(-2.,7.,ahead), wake = smoothstep(0.,-5.,ahead)*smoothstep(15.,1.,f.x)*smoothstep(width+1.5,width*.55,aside+f.x*.12);
  picture1 = vec4(f, 1.-drift.z*max(bow, wake*.8));
}
