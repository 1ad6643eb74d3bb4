// Light that hangs in the air and faces the viewer: a soft ball, or a beam that stands upright on its place.
#include "frame.glsl"
#vertex
in vec3 position; in vec2 uv; in vec4 world0; in vec4 world1; in vec4 world2;
in vec4 _Color; in float _Kind;
out vec2 q; flat out vec4 tint; flat out float beam;
void main(){
  vec3 at = vec3(world0.w,world1.w,world2.w), size = vec3(length(vec3(world0.x,world1.x,world2.x)), length(vec3(world0.y,world1.y,world2.y)), 0.);
  beam = _Kind; q = uv; float beat = .88+.12*sin(eye.w*1.7+at.x+at.z);
  at += right.xyz*uv.x*size.x + (beam > .5 ? vec3(0, uv.y*.5+.5, 0) : up.xyz*uv.y)*size.y;
  vec4 h = veil(at); tint = vec4(_Color.rgb*_Color.a, _Color.a)*beat*(1.-h.a*.8);
  gl_Position = viewProjection*vec4(at, 1.);
  // Drawn before what it surrounds, or it would cut into the ground.
  vec4 near = viewProjection*vec4(at+normalize(eye.xyz-at)*(beam > .5 ? .5 : min(size.x, 6.)), 1.); gl_Position.z = near.z/near.w*gl_Position.w;
}
#fragment
in vec2 q; flat in vec4 tint; flat in float beam;
out vec4 picture1;
void main(){
  float ball = max(1.-length(q), 0.), ray = max(1.-abs(q.x), 0.), a = beam > .5 ? ray*sqrt(ray)*smoothstep(1.,-.7,q.y)*smoothstep(-1.,-.86,q.y) : ball*ball;
  // It also covers: added alone, teal turns lime on sunny turf.
  picture1 = vec4(tint.rgb, tint.a*.55)*a;
}
