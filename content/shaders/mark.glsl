// Signs on the ground, each a function of its place from -1 to 1.
#include "frame.glsl"
#vertex
in vec3 position; in vec2 uv; in vec4 world0; in vec4 world1; in vec4 world2;
in vec4 _Color; in float _Kind; in float _Part; in float _Visibility_Delta; in float _Is_Target_Cell;
out vec2 q; out vec3 at; flat out vec4 tint; flat out vec4 state; flat out float size;
void main(){
  float grow = mix(.88, 1., _Visibility_Delta); vec4 p = vec4(position.x*grow, position.y, position.z*grow, 1.);
  at = vec3(dot(world0,p), dot(world1,p), dot(world2,p)); q = uv; tint = _Color; size = length(vec3(world0.x,world1.x,world2.x));
  state = vec4(_Kind, _Part, _Visibility_Delta, _Is_Target_Cell);
  gl_Position = viewProjection*vec4(at, 1.);
  vec4 near = viewProjection*vec4(at+normalize(eye.xyz-at)*.5, 1.); gl_Position.z = near.z/near.w*gl_Position.w;   // above the grass
  if(_Visibility_Delta <= 0.) gl_Position = vec4(0., 0., 2., 1.);
}
#fragment
in vec2 q; in vec3 at; flat in vec4 tint; flat in vec4 state; flat in float size;
out vec4 picture1;
const vec3 ivory = vec3(.976,.929,.824);
vec4 under(vec4 top, vec3 c, float a){ return top+vec4(c,1.)*a*(1.-top.a); }
float box(vec2 p, float half1, float round1){ vec2 d = abs(p)-half1+round1; return length(max(d,0.))+min(max(d.x,d.y),0.)-round1; }
void main(){
  vec2 p = q*size; float r = length(p), e = fwidth(p.x)+fwidth(p.y); e = .7*e+1e-4; vec4 c = vec4(0);
  if(state.x < .5){
    float d = box(p, size, .3), corner = step(.52*size, min(abs(p.x),abs(p.y)));
    e *= .6;   // on a large island, or in a coarse picture, a softer line would never reach its colour
    float wide = max(mix(.32, .40, state.w), 2.2*e), line = smoothstep(e,-e,d)*smoothstep(-wide-e,-wide+e,d);
    c = under(c, mix(tint.rgb*ivory, ivory, state.w), line*corner*tint.a);
    if(state.w < .5){
      // Sunlit turf is nearly as bright as ivory: a dark seam sets the corners off, and a veil makes a tile of them.
      float seam = smoothstep(e,-e,d)*smoothstep(-1.7*wide-e,-1.7*wide+e,d)*step(.52*size-.2, min(abs(p.x),abs(p.y)));
      c = under(c, vec3(.07,.16,.10), seam*.55*tint.a);
      c = under(c, tint.rgb*ivory, smoothstep(e,-e,d+.12)*.16*tint.a);
    } else {
      float d1 = box(p, size-.25, .28), body = smoothstep(e,-e,d1);
      c = under(c, tint.rgb, body*smoothstep(-.46-e,-.46+e,d1)*tint.a);
      c = under(c, mix(tint.rgb, vec3(1), .45), body*.50*tint.a);
    }
  } else if(state.x < 1.5){
    c = under(c, mix(ivory, tint.rgb, smoothstep(size*.61-e, size*.61+e, r)), smoothstep(size+e*.5, size-e, r)*tint.a);
  } else if(state.x < 2.5){
    float wide = .15*size, mid = size*.9, band = smoothstep(wide*.5+e, wide*.5-e, abs(r-mid)), turn = fract(atan(p.x,p.y)/6.28318+1.);
    c = under(c, tint.rgb, band*tint.a*step(turn, state.y+.0001));
    c = under(c, vec3(.07,.204,.227), band*.75*tint.a);
  } else {
    float beat = .5+.5*sin(eye.w*7.);
    c = under(c, mix(tint.rgb, vec3(1.,.88,.63), .8), smoothstep(size*.27+e, size*.27-e, r)*tint.a);
    c = under(c, tint.rgb, smoothstep(size*.52+e, size*.52-e, r)*.9*tint.a);
    c = under(c, tint.rgb, smoothstep(size*.08+e, size*.08-e, abs(r-size*(.86+.05*beat)))*tint.a);
    c = under(c, vec3(.227,.10,.063), smoothstep(size+e, size-e, r)*.45*tint.a);
  }
  c *= state.z;
  if(c.a < .004) discard;
  vec4 h = veil(at); c.rgb = mix(c.rgb, tone(h.rgb)*c.a, h.a*.4);
  picture1 = c;
}
