// The parts of figures, in the island's light.
#define LIT
#include "figures-card.glsl"
in float lit;
uniform sampler2D squad;
uniform vec4 toSun;       // on the screen; z: how strongly edges catch the light
out vec4 picture1;
void main(){
  vec4 t = texture(parts, place, -.7); float f = t.a*field.w-field.z;
  vec2 units = place*field.xy; float pixel = .5*(length(dFdx(units))+length(dFdy(units)));
  float cover = clamp(f/pixel+.5, 0., 1.); if(cover < .02) discard;
  float foe = step(.5, look.x);
  vec3 own = t.rgb + (1.-foe)*texture(squad, place, -.7).r*tint.rgb;
  float hot = foe*smoothstep(.28, .55, own.r-own.b);
  // The light's colours as they look after the tone curve, which the drawings never pass.
  vec3 sunny = 1.07*pow(sunColor.rgb/max(sunColor.r, .01), vec3(.2)), shade = .90*pow(skyColor.rgb/max(skyColor.b, .01), vec3(.42));
  vec3 c = own*mix(shade, sunny, .35+.65*lit);

  // The distance is a soft bevel: where it falls towards the sun, the edge is lit; where it rises, the edge lies in shade.
  if(toSun.z > 0.){
    vec2 ahead = place + (dFdx(units)*toSun.x + dFdy(units)*toSun.y)/pixel*2.4/field.xy;
    float edge = clamp((f - max(texture(parts, ahead).a*field.w-field.z, -1.))/2.4, -1., 1.)*smoothstep(.3, 1.6, f)*(1.-smoothstep(3.5, 7., f))*toSun.z;
    c += c*max(edge, 0.)*lit*vec3(.75,.55,.25);
    c *= 1.-max(-edge, 0.)*vec3(.34,.30,.16);
  }
  c = mix(c, own*1.12, hot);
  c = mix(c, far.rgb, far.a);
  c = mix(c, tint.a > .8 ? vec3(1.,.93,.62) : vec3(1.,.97,.88), tint.a*smoothstep(.13, .3, max(own.r, max(own.g, own.b))));   // ink does not flash
  picture1 = vec4(mix(c, ember, crumble()), 1.)*cover;
}
