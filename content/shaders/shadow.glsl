// How much of the sun reaches a point. With full detail the edge widens with the distance from what throws the shadow.
uniform sampler2D shadowDepth;
uniform sampler2DShadow shadowTest;

float sunlight(vec3 p, vec3 n){
#if SHADOWS == 0
  return 1.;
#else
  vec3 s = (light*vec4(p+n*.12, 1.)).xyz*.5+.5;
  vec2 e = abs(s.xy-.5); float beyond = smoothstep(.38, .49, max(e.x,e.y));
  s.z = min(s.z, 1.)-.0006;
  float lit;
#if SHADOWS == 1
  lit = texture(shadowTest, s);
#elif SHADOWS == 2
  vec2 r = vec2(shadowing.y*1.1, shadowing.y*.45);
  lit = .25*(texture(shadowTest, s+vec3(r,0)) + texture(shadowTest, s-vec3(r,0)) + texture(shadowTest, s+vec3(r.y,-r.x,0)) + texture(shadowTest, s+vec3(-r.y,r.x,0)));
#else
  float turn = 6.2832*fract(52.9829*fract(dot(gl_FragCoord.xy, vec2(.06711,.00584)))), near = 0., count = 0.;
  vec2 d = vec2(cos(turn), sin(turn)), q = d; const mat2 golden = mat2(-.7374,.6755,-.6755,-.7374);
  for(int i=0;i<8;i++){ float z = texture(shadowDepth, s.xy+q*sqrt((float(i)+.5)/8.)*shadowing.y*3.).r; if(z < s.z){ near += z; count += 1.; } q = golden*q; }
  if(count < .5) return 1.;
  float wide = clamp((s.z-near/count)*shadowing.w*.055, .7, 4.)*shadowing.y;
  lit = 0.; q = d;
  for(int i=0;i<10;i++){ lit += texture(shadowTest, vec3(s.xy+q*sqrt((float(i)+.5)/10.)*wide, s.z)); q = golden*q; }
  lit *= .1;
#endif
  return mix(lit, 1., beyond);
#endif
}
