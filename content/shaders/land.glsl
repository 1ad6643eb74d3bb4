// Rock, turf, leaves, masonry: everything that stands still on an island.
#include "frame.glsl"
#vertex
in vec3 position; in vec3 normal; in vec4 color; in vec4 extra; in vec2 uv;
in vec4 world0; in vec4 world1; in vec4 world2;
in float _Disabled_In_Map; in float _Highlight; in float _Ash;
in vec4 _Disabled_Color; in vec4 _FogColor_Distance; in vec4 _FogColor_Height;
out vec3 at; out vec3 local; flat out vec3 face; out vec4 albedo; out vec4 bounce; flat out vec2 kind; flat out vec3 state;
flat out vec4 locked; flat out vec4 far; flat out vec4 low;
void main(){
  vec4 p = vec4(position, 1.);
  at = vec3(dot(world0,p), dot(world1,p), dot(world2,p)); local = position;
  face = normalize(vec3(dot(world0.xyz,normal), dot(world1.xyz,normal), dot(world2.xyz,normal)));
  albedo = color; bounce = extra; kind = uv; state = vec3(_Disabled_In_Map, _Highlight, _Ash);
  locked = _Disabled_Color; far = _FogColor_Distance; low = _FogColor_Height;
  gl_Position = viewProjection*vec4(at, 1.);
}
#fragment
#include "shadow.glsl"
in vec3 at; in vec3 local; flat in vec3 face; in vec4 albedo; in vec4 bounce; flat in vec2 kind; flat in vec3 state;
flat in vec4 locked; flat in vec4 far; flat in vec4 low;
out vec4 picture1;
void main(){
  if(at.y < picture.w) discard;
  vec3 n = face, a = linear(albedo.rgb); float ao = bounce.w, high = at.y-sun.w; int k = int(kind.y);
  if(k == 1){            // rock: fine lines along the strata, a damp foot
    float u = local.x+local.z, side = 1.-abs(n.y);
    float l = noise(vec2(u*.22+noise(local.xz*.5)*2., local.y*5.5)); a *= 1.-.20*smoothstep(.52,.85,l)*side; a *= .92+.16*noise(vec2(u*1.1, local.y*2.1));
    float run = smoothstep(.55,.85,noise(vec2(u*1.5,local.y*.10)))*smoothstep(.30,.95,fract(local.y/9.)); a = mix(a, a*vec3(.62,.72,.50), run*side*.8);
    a = mix(a, mix(a,vec3(.148,.126,.118),.45), albedo.a*state.z);
    a = mix(a, a*vec3(.42,.47,.44), smoothstep(1.4,.3, high+.5*noise(local.xz*.8)));
  } else if(k == 2){     // turf: mottled, with soft seams between tiles
    a *= .86+.28*fbm(local.xz*1.7); a *= mix(vec3(1), vec3(.66,.84,.72), smoothstep(.46,.72,fbm(local.xz*.42+3.)));
    a *= mix(vec3(1), vec3(1.22,1.04,.78), smoothstep(.50,.74,fbm(local.xz*.36+21.)));
    a = mix(a, mix(a,vec3(.155,.150,.136),.72), albedo.a*state.z);
    if(n.y > .9){
      int odd = int(fract(kind.y)*4.+.5);
      vec2 g = abs(fract(local.xz/6.+vec2(odd&1,odd>>1)*.5+.5)-.5)*6.; float e = min(g.x,g.y)+.25*(noise(local.xz*1.4)-.5);
      a *= 1.-.17*smoothstep(.22,.04,e);
    }
  } else if(k == 4) a = mix(a, vec3(.20,.105,.065), .55*smoothstep(.62,.85,noise(vec2((local.x+local.z)*2.6,local.y*1.1))))*(.88+.24*noise(local.xy*5.+local.z));
  float nl = max(dot(n,sun.xyz), 0.), s = nl > 0. ? sunlight(at, n) : 0., up1 = n.y*.5+.5;
  vec3 around = skyColor.rgb*(.30+.70*up1)*ao + seaColor.rgb*(1.-up1)*exp(-max(high,0.)/9.)*ao + bounce.rgb*.85;
  vec3 c = a*(sunColor.rgb*nl*s*mix(.55,1.,smoothstep(.15,.7,ao)) + around);
  if(k == 4){ vec3 h = normalize(sun.xyz+normalize(eye.xyz-at)); c += sunColor.rgb*s*.10*pow(max(dot(n,h),0.),18.); }
  if(k == 3) c += a*sunColor.rgb*s*.12*pow(1.-max(dot(n,normalize(eye.xyz-at)),0.),2.);
  c *= mix(vec3(.80,.90,1.02), vec3(1.10,1.03,.93), smoothstep(2.,30.,high));   // low ground cool, heights warm: levels differ in light too
  c += linear(albedo.rgb)*kind.x;
  c += (a+.05)*state.y*vec3(.75,.85,.65);
  c = mix(c, linear(locked.rgb)*(.35+.9*dot(c,vec3(.3,.5,.2))), state.x*locked.a);
  vec4 h = veil(at);
  h.rgb = mix(h.rgb, linear(far.rgb), far.a);
  c = mix(c, h.rgb, h.a);
  c = mix(c, linear(low.rgb), low.a*smoothstep(9.,0.,high));
  picture1 = vec4(tone(c), 1.);
}
