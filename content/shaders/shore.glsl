// Puts the shore of one piece of land into the map that the sea reads. Pieces are joined by taking the least of each value.
#include "frame.glsl"
uniform sampler2D field;         // distance to the shore, openness, smoothed distance
uniform vec4 place;              // centre in the world, turn as cosine and sine, both times the scale
uniform vec4 box;                // lowest x and z, size, on the land itself
uniform vec4 drift;              // direction and speed of the land, reach of the field
#vertex
in vec3 position; out vec2 q;
void main(){ q = position.xy*.5+.5; gl_Position = vec4(position.xy, 0., 1.); }
#fragment
in vec2 q; out vec4 picture1;
void main(){
  vec2 w = shore.xy + q/shore.zw - place.xy; float scale = length(place.zw); vec2 t = place.zw/scale;
  vec2 l = vec2(w.x*t.x-w.y*t.y, w.x*t.y+w.y*t.x)/scale, u = (l-box.xy)/box.zw, c = clamp(u,.004,.996);
  float beyond = length((u-c)*box.zw); vec3 f = texture(field, c).rgb + vec3(beyond,0.,beyond); f.xz *= scale;
  // bow wave on the leading side of drifting land
  float ahead = dot(w, drift.xy), bow = drift.z*smoothstep(1.7,.2,abs(f.x-1.3))*smoothstep(0.,8.,ahead);
  picture1 = vec4(f, 1.-bow);
}
