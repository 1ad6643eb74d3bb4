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
in vec2 place; in vec4 tint; flat in float cel;
uniform sampler2D shown;
out vec4 picture1;
void main(){
  vec4 t = texture(shown, place);
  if(cel < .5){ picture1 = t*tint; return; }
  // Five tones of one colour. Powers turn the hue as a painter would: orange has a red shade and a yellow light.
  vec3 own = clamp(tint.rgb/max(tint.a, .004), .001, .999), deep = pow(own, vec3(2.2))*.8, pale = 1.-.85*(1.-own)*(1.-own);
  float g = 4.*t.r/max(t.a, .004);
  vec3 c = mix(vec3(.11,.098,.149), deep, clamp(g, 0., 1.));
  c = mix(mix(mix(c, own, clamp(g-1., 0., 1.)), pale, clamp(g-2., 0., 1.)), vec3(1.), clamp(g-3., 0., 1.));
  picture1 = vec4(c, 1.)*t.a*tint.a;
}
