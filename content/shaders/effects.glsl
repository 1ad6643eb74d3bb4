// Sparks, smoke and trails in the world.
#include "frame.glsl"
#vertex
in vec3 position;
in vec2 uv;
in vec4 color;
in vec4 extra;            // how far it is drawn before its place, from -8 to 8; whether its greys stand for tones; whether it lies on the ground
out vec2 place; out vec4 tint; out vec4 below; flat out float cel; flat out float lies;
// Depth, still to be divided by the second number, of what is seen through the place and lies so much lower.
vec2 lower(float by){ return (viewProjection*vec4(position + (position-eye.xyz)*by/max(eye.y-position.y, 1.), 1.)).zw; }
void main(){
  place = uv; cel = extra.y; lies = extra.z; below = vec4(lower(.5), lower(1.3));
  tint = color*(1.-veil(position).a*.6*(1.-cel));
  gl_Position = viewProjection*vec4(position, 1.);
  // An effect belongs to the figure it stands on, not half behind it.
  vec4 near = viewProjection*vec4(position + normalize(eye.xyz-position)*(extra.x*16.-8.), 1.);
  if(near.w > 0.) gl_Position.z = near.z/near.w*gl_Position.w;
}
#fragment
#include "cel.glsl"
in vec2 place; in vec4 tint; in vec4 below; flat in float cel; flat in float lies;
uniform sampler2D shown;
uniform sampler2D land;   // its depth
out vec4 picture1;
void main(){
  vec4 t = texture(shown, place, -.5);
  picture1 = cel < .5 ? t*tint : tones(t, tint);
  // A mark ends where the ground falls away.
  float depth = texelFetch(land, ivec2(gl_FragCoord.xy), 0).r*2.-1.;
  if(lies > .5) picture1 *= 1.-smoothstep(below.x/below.y, below.z/below.w, depth);
}
