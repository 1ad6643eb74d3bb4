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
  vec4 p = vec4(position*landStep, 1.);
  at = vec3(dot(world0,p), dot(world1,p), dot(world2,p)); local = p.xyz;
  face = normalize(vec3(dot(world0.xyz,normal), dot(world1.xyz,normal), dot(world2.xyz,normal)));
  albedo = vec4(linear(color.rgb), color.a); bounce = vec4(extra.rgb*extra.rgb, extra.a); kind = uv*landKindStep; state = vec3(_Disabled_In_Map, _Highlight, _Ash);
  locked = _Disabled_Color; far = _FogColor_Distance; low = _FogColor_Height;
  gl_Position = viewProjection*vec4(at, 1.);
  gl_ClipDistance[0] = at.y-picture.w;
}
#fragment
#include "shadow.glsl"
in vec3 at; in vec3 local; flat in vec3 face; in vec4 albedo; in vec4 bounce; flat in vec2 kind; flat in vec3 state;
flat in vec4 locked; flat in vec4 far; flat in vec4 low;
out vec4 picture1;
void main(){
  vec3 n = face, a = albedo.rgb; float ao = bounce.w, high = at.y-sun.w;
  float material = floor(kind.y), rock = float(material == 1.), turf = float(material == 2.), copper = float(material == 4.), leaf = float(material == 3.);

  // Every kind reads the same pictures of noise at places of its own: a processor that plays graphics card runs all
  // branches anyway, and texture reads cost it most.
  float along = local.x+local.z;
  vec2 fine = turf > .5 ? local.xz*1.7 : copper > .5 ? vec2(along*2.6, local.y*1.1) : vec2(along*1.1, local.y*2.1);
  vec2 broad = turf > .5 ? local.xz*.42+3. : vec2(along*1.5, local.y*.10);
  vec4 f = texture(noiseMap, fine/64.);
#if DETAIL > 0
  vec4 b = texture(noiseMap, broad/64.); float line = texture(noiseMap, vec2(along*.22+f.b*1.2, local.y*5.5)/64.).r;
#else
  vec4 b = f.abgr; float line = f.b;
#endif
  float side = 1.-abs(n.y);
  // rock: lines along the strata, dark runs, ash, a damp foot
  vec3 stone = a*(1.-.20*smoothstep(.52,.85,line)*side)*(.92+.16*f.r);
  stone = mix(stone, stone*vec3(.62,.72,.50), smoothstep(.55,.85,b.r)*smoothstep(.30,.95,fract(local.y/9.))*side*.8);
  stone = mix(stone, mix(stone,vec3(.148,.126,.118),.45), min(albedo.a, state.z));
  stone = mix(stone, stone*vec3(.42,.47,.44), smoothstep(1.4,.3, high+.5*f.b));
  // turf: mottled, with soft seams between tiles
  vec3 green = a*(.86+.28*f.g)*mix(vec3(1), vec3(.66,.84,.72), smoothstep(.46,.72,b.g))*mix(vec3(1), vec3(1.22,1.04,.78), smoothstep(.50,.74,b.a));
  green = mix(green, mix(green,vec3(.155,.150,.136),.72), min(albedo.a, state.z));
  float odd = floor(fract(kind.y)*4.+.5);
  vec2 g = abs(fract(local.xz/6.+vec2(mod(odd,2.),floor(odd*.5))*.5+.5)-.5)*6.;
  green *= 1.-.17*smoothstep(.22,.04, min(g.x,g.y)+.25*(f.b-.5))*step(.9,n.y);
  vec3 patina = mix(a, vec3(.20,.105,.065), .55*smoothstep(.62,.85,f.r))*(.88+.24*f.b);
  a = mix(mix(mix(a, stone, rock), green, turf), patina, copper);

  float nl = max(dot(n,sun.xyz), 0.), s = sunlight(at, n), up1 = n.y*.5+.5;
  vec3 around = skyColor.rgb*(.30+.70*up1)*ao + seaColor.rgb*(1.-up1)*exp(-max(high,0.)/9.)*ao + bounce.rgb*.85;
  vec3 c = a*(sunColor.rgb*nl*s*mix(.55,1.,smoothstep(.15,.7,ao)) + around);
#if DETAIL > 1
  vec3 v = normalize(eye.xyz-at);
  c += copper*sunColor.rgb*s*.10*pow(max(dot(n,normalize(sun.xyz+v)),0.),18.);
  float rim = 1.-max(dot(n,v),0.); c += leaf*a*sunColor.rgb*s*.12*rim*rim;
#endif
  c *= mix(vec3(.80,.90,1.02), vec3(1.10,1.03,.93), smoothstep(2.,30.,high));   // low ground cool, heights warm: levels differ in light too
  c += albedo.rgb*kind.x;
  c = mix(c, c*vec3(1.3,1.,.4) + (a+.15)*vec3(.75,.42,.03), state.y*(.45+.22*sin(eye.w*5.)));   // breathes in gold: added white only bleaches pale stone
  c = mix(c, linear(locked.rgb)*(.35+.9*dot(c,vec3(.3,.5,.2))), state.x*locked.a);
  vec4 h = veil(at);
  c = mix(c, mix(h.rgb, linear(far.rgb), far.a), h.a);
  c = mix(c, linear(low.rgb), low.a*smoothstep(5.,0.,high));
  picture1 = vec4(tone(c), 1.);
}
