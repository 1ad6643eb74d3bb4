#include "frame.glsl"
#vertex
in vec3 position; out vec3 at;
void main(){ at = vec3(eye.x+position.x*2600., sun.w, eye.z+position.y*2600.); gl_Position = viewProjection*vec4(at, 1.); }
#fragment
#include "shadow.glsl"
in vec3 at; out vec4 picture1;
uniform sampler2D shoreMap; uniform sampler2D mirrorMap; uniform float mirrored;
void main(){
  vec2 p = at.xz; vec3 v = eye.xyz-at; float dist = length(v), t = eye.w; v /= dist; float far = smoothstep(90.,420.,dist);
  vec2 u = (p-shore.xy)*shore.zw, inside = clamp(u,.002,.998); vec4 f = texture(shoreMap, inside);
  float beyond = length((u-inside)/shore.zw), d = f.x+beyond;
  vec4 wide1 = texture(noiseMap, (p*.11+vec2(t*.05,-t*.03))/64.); float w1 = wide1.g, w2 = noise(p*.45-vec2(t*.11,t*.07));
#if DETAIL > 0
  float swell = fbm(p*mat2(.088,.04,-.048,.216)+vec2(t*.06,0.)), calm = noise(p*.045+4.);
#else
  float swell = wide1.a, calm = wide1.b;
#endif
  float e = max(mix(d, f.z+beyond, smoothstep(.4,1.6,d)) + (w1-.5)*2.6 + (w2-.5)*.7, 0.);
  // tint by depth
  vec3 c = mix(water[0].rgb, water[1].rgb, smoothstep(.3,3.6,e));
  c = mix(c, water[2].rgb, smoothstep(2.4,10.,e));
  c = mix(c, water[3].rgb, smoothstep(8.,21.,e+5.*(w1-.5)));
  // long swell
  c *= .86+.30*swell;
  float s = sunlight(at, vec3(0,1,0));
  vec3 lit = sunColor.rgb*.30*s + skyColor.rgb*.95; c *= lit;

  // Shore band and lines of foam, crisp towards the land and soft behind. The loop is the only branch that everything skips.
  float foam = 0.;
  for(int near = d < 9. || f.w < .99 ? 1 : 0; near > 0; near--){
    vec4 a = texture(noiseMap, (p*1.1+t*.1)/64.), b = texture(noiseMap, (p*.21+t*.03)/64.);
    c = mix(c, water[4].rgb*lit*.85, .5*smoothstep(1.5,.2,e));
    foam = .8*smoothstep(.34,.10,d+(a.r-.5)*.7);
    vec3 n = vec3(0,1,2), wide = .24-.03*n, x = d+(w1-.5)*1.5-(1.7+n*2.1+.30*sin(t*.7+n*1.9));
    vec3 line = smoothstep(-wide*.5,vec3(0),x)*smoothstep(wide*2.2,vec3(0),x), gap = smoothstep(.34+.08*n,.62+.08*n,vec3(b.r,b.b,1.-b.r));
    line *= gap*smoothstep(.54,.68,f.y)*(.72-.20*n);
    foam = max(max(foam, line.x), max(line.y, line.z));
    foam = max(foam, smoothstep(.30,.95,(1.-f.w)*.75+(a.a-.5)*1.1+(w2-.5)*.5)*smoothstep(0.,.25,1.-f.w)*.9);
  }
  c = mix(c, water[5].rgb*lit*.98, foam);

  // Short crescents of light, at most one in a cell.
  float shine = 0.; calm = smoothstep(.42,.68,calm)*(1.-far)*smoothstep(3.,9.,e);
  vec2 g = vec2(dot(p,glitter.xy), dot(p,vec2(-glitter.y,glitter.x)));
  for(int i = calm > 0. ? 0 : 2; i < 2; i++){
    if(i == 1) g = mat2(.9397,.3420,-.3420,.9397)*g;
    vec2 cell = vec2(8.,3.3), w = g + float(i)*vec2(3.7,1.9) + vec2(0.,t*.22); w.x += 4.*mod(floor(w.y/cell.y),2.);
    vec2 id = floor(w/cell)+float(i)*31., q = (fract(w/cell)-.5)*cell - (vec2(hash(id+3.1),hash(id+5.7))-.5)*cell*vec2(.4,.5);
    float on = step(.36,hash(id+.7))*(i==0 ? 1.-glitter.z : glitter.z), len = cell.x*mix(.10,.30,hash(id+9.9)), x = q.x/len, thick = .12*max(1.-x*x,0.);
    shine += on*smoothstep(thick+.02,thick*.4,abs(q.y-.07*len*x*x))*step(abs(x),1.)*(.55+.45*sin(t*.9+id.x*7.+id.y*3.));
  }
  c += (sunColor.rgb*.05*s+skyColor.rgb*.05)*shine*calm;

  float fr = 1.-max(v.y,0.); fr *= fr; fr = .03+.75*fr*fr;
#if DETAIL > 0
  vec3 seen = skyTowards(reflect(-v, normalize(vec3((w2-.5)*.10,1.,(w1-.5)*.10))));
#else
  vec3 seen = heaven[2].rgb;
#endif
#if DETAIL > 1
  for(int on = int(mirrored); on > 0; on--){
    vec2 m0 = gl_FragCoord.xy/picture.xy + vec2(w2-.5, noise(p*mat2(.2,-.15,.68,.87)+t*.2)-.5)*vec2(.006,.014)*min(1.,90./dist);
    vec4 m = vec4(0); for(int i=0;i<5;i++) m += texture(mirrorMap, m0+vec2((i==1?1.:i==2?-1.:0.)*.006, (i==3?1.:i==4?-1.:0.)*.007))*.2;
    m.a *= 1.-smoothstep(150.,420.,dist); seen = mix(seen, linear(m.rgb)*.9, m.a); fr = mix(fr, max(fr,.15), m.a);
  }
#endif
  c = mix(c, seen, fr*(1.-foam));
  picture1 = vec4(tone(hazed(c,at)), mix(.80,1.,smoothstep(.0,2.2,d)));
}
