// Sparks, smoke and trails in the world.
#include "frame.glsl"
#vertex
in vec3 position;
in vec2 uv;
in vec4 color;
in vec4 extra;            // how far it is drawn before its place, from -8 to 8; whether its greys stand for tones
out vec2 place; out vec4 tint; flat out float cel;
void main(){
  place = uv; cel = extra.y;
  tint = color*(1.-veil(position).a*.6*(1.-cel));
  gl_Position = viewProjection*vec4(position, 1.);
  // An effect belongs to the figure it stands on, not half behind it.
  vec4 near = viewProjection*vec4(position + normalize(eye.xyz-position)*(extra.x*16.-8.), 1.);
  if(near.w > 0.) gl_Position.z = near.z/near.w*gl_Position.w;
}
#fragment
#include "cel.glsl"
in vec2 place; in vec4 tint; flat in float cel;
uniform sampler2D shown;
out vec4 picture1;
void main(){
  vec4 t = texture(shown, place);
  picture1 = cel < .5 ? t*tint : tones(t, tint);
}
