// How much of the sun reaches a point. The edge widens with the distance from what throws the shadow.
uniform sampler2D shadowDepth;
uniform sampler2DShadow shadowTest;

float sunlight(vec3 p, vec3 n){
  if(shadowing.z < .5) return 1.;
  vec3 s = (light*vec4(p+n*.12, 1.)).xyz*.5+.5;
  vec2 e = abs(s.xy-.5); float out1 = smoothstep(.44, .49, max(e.x,e.y));
  if(out1 >= 1. || s.z > 1.) return 1.;
  s.z -= .0006;
  float lit;
  if(shadowing.z < 1.5) lit = texture(shadowTest, s);
  else if(shadowing.z < 2.5){
    vec2 r = vec2(shadowing.y*1.1, shadowing.y*.45);
    lit = .25*(texture(shadowTest, s+vec3(r,0)) + texture(shadowTest, s-vec3(r,0)) + texture(shadowTest, s+vec3(r.y,-r.x,0)) + texture(shadowTest, s+vec3(-r.y,r.x,0)));
  } else {
    float turn = 6.2832*fract(52.9829*fract(dot(gl_FragCoord.xy, vec2(.06711,.00584)))), near = 0., count = 0.;
    vec2 d = vec2(cos(turn), sin(turn)); const mat2 step1 = mat2(-.7374,.6755,-.6755,-.7374);   // golden angle
    vec2 q = d;
    for(int i=0;i<8;i++){ float z = texture(shadowDepth, s.xy+q*sqrt((float(i)+.5)/8.)*shadowing.y*3.).r; if(z < s.z){ near += z; count += 1.; } q = step1*q; }
    if(count < .5) return 1.;
    float wide = clamp((s.z-near/count)*shadowing.w*.055, .35, 4.)*shadowing.y;
    lit = 0.; q = d;
    for(int i=0;i<10;i++){ lit += texture(shadowTest, vec3(s.xy+q*sqrt((float(i)+.5)/10.)*wide, s.z)); q = step1*q; }
    lit *= .1;
  }
  return mix(lit, 1., out1);
}
