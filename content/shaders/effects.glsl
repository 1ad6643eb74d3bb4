// Sparks, smoke and trails in the world.
#include "frame.glsl"
#vertex
in vec3 position;
in vec2 uv;
in vec4 color;
in vec4 extra;            // how far it is drawn before its place, in units of 8
out vec2 place; out vec4 tint;
void main(){
  place = uv;
  tint = color*(1.-veil(position).a*.6);
  gl_Position = viewProjection*vec4(position, 1.);
  // An effect belongs to the figure it stands on, not half behind it.
  vec4 near = viewProjection*vec4(position + normalize(eye.xyz-position)*extra.x*8., 1.);
  if(near.w > 0.) gl_Position.z = near.z/near.w*gl_Position.w;
}
#fragment
in vec2 place; in vec4 tint;
uniform sampler2D shown;
out vec4 picture1;
void main(){ picture1 = texture(shown, place)*tint; }
