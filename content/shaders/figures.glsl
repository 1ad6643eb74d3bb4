// Figures: flat parts on cards that face the camera. Contours first, which are the parts widened in ink, then the parts.
#include "frame.glsl"
uniform vec4 field;       // units across and down the atlas; how far the distance reaches outside, and its whole range
#vertex
in vec3 position;         // where the figure stands
in vec2 normal;           // across and up its card from there
in vec2 uv;
in vec4 color;            // the squad's or the contour's; a: flash of a hit
in vec4 extra;            // what to draw, contour's width, layer, what is left of the figure
uniform vec4 side;        // the card's axes
uniform vec4 above;
uniform sampler2DShadow landShadowTest;
out vec2 place; out vec2 card; out vec4 tint; out vec4 far; flat out int kind; flat out float line; out float left1; out float lit;
void main(){
  place = uv; card = normal; tint = color; left1 = extra.w;
  kind = int(extra.x*255.+.5); line = extra.y*32.;
  vec3 at = position + side.xyz*normal.x + above.xyz*normal.y;
  gl_Position = viewProjection*vec4(at, 1.);
  // In front of the grass it stands in, each part a hair before the one behind it.
  vec4 near = viewProjection*vec4(at + normalize(eye.xyz-at)*(.45+extra.z*2.), 1.);
  if(kind != 4) gl_Position.z = near.z/near.w*gl_Position.w;

  // Sun at this height, from a map that holds only land: figures never darken each other.
  lit = 1.;
  if(shadowing.z > .5){
    vec3 p = position + vec3(0., clamp(normal.y, .5, 3.5), 0.) + sun.xyz*.6; lit = 0.;
    for(int i=0;i<4;i++){ float a = float(i)*1.5708+.6;
      vec3 s = (light*vec4(p + vec3(cos(a),0.,sin(a))*.55, 1.)).xyz*.5+.5; lit += textureLod(landShadowTest, s-vec3(0,0,.0008), 0.)*.25; }
  }
  far = veil(position); far = vec4(tone(far.rgb), far.a*.5);   // half the haze: figures must read at any distance
}
#fragment
in vec2 place; in vec2 card; in vec4 tint; in vec4 far; flat in int kind; flat in float line; in float left1; in float lit;
uniform sampler2D parts;
uniform sampler2D squad;
uniform vec4 toSun;       // on the screen; z: how strongly edges catch the light
out vec4 picture1;
const int Ink = 0, Own = 1, Foe = 2, Glow = 3, Ground = 4;
const vec3 ember = vec3(1.,.62,.25);
void main(){
  if(kind == Ground){ picture1 = vec4(vec3(.055,.090,.050), 1.)*(.62*smoothstep(1., .45, length(place)))*left1; return; }
  vec4 t = texture(parts, place, -.7);
  if(kind == Glow){ picture1 = vec4(t.rgb, 1.)*t.a*left1; return; }
  float f = t.a*field.w-field.z;
  vec2 units = place*field.xy; float pixel = .5*(length(dFdx(units))+length(dFdy(units)));

  // A figure that fades crumbles, all its parts at the same spots, with a glowing edge.
  float burning = 0.;
  if(left1 < .995){
    float rest = left1*1.15 - (.75*noise(card*2.6)+.25*noise(card*9.)); if(rest < 0.) discard;
    burning = 1.-smoothstep(.02, .16, rest);
  }
  if(kind == Ink){
    float cover = clamp((f+line)/pixel+.5, 0., 1.); if(cover < .02) discard;
    picture1 = vec4(mix(mix(tint.rgb, far.rgb, far.a), ember, burning), 1.)*cover; return;
  }
  float cover = clamp(f/pixel+.5, 0., 1.); if(cover < .02) discard;
  vec3 own = t.rgb;
  if(kind == Own) own += texture(squad, place, -.7).r*tint.rgb;
  float foe = float(kind == Foe), hot = foe*smoothstep(.28, .55, own.r-own.b);
  // The light's colours as they look after the tone curve, which the drawings never pass.
  vec3 sunny = 1.07*pow(sunColor.rgb/max(sunColor.r, .01), vec3(.2)), shade = .90*pow(skyColor.rgb/max(skyColor.b, .01), vec3(.42));
  vec3 c = own*mix(vec3(1), vec3(.80,.79,.90), foe)*mix(shade, sunny, lit);

  // The distance is a soft bevel: where it falls towards the sun, the edge is lit; where it rises, the edge lies in shade.
  if(toSun.z > 0.){
    vec2 ahead = place + (dFdx(units)*toSun.x + dFdy(units)*toSun.y)/pixel*2.4/field.xy;
    float edge = clamp((f - max(texture(parts, ahead).a*field.w-field.z, -1.))/2.4, -1., 1.)*smoothstep(.3, 1.6, f)*(1.-smoothstep(3.5, 7., f))*toSun.z;
    c += c*max(edge, 0.)*lit*vec3(.75,.55,.25);
    c *= 1.-max(-edge, 0.)*vec3(.34,.30,.16);
  }
  c = mix(c, own*1.12, hot);
  c = mix(c, far.rgb, far.a);
  c = mix(c, tint.a > .8 ? vec3(1.,.93,.62) : vec3(1.,.97,.88), tint.a);
  picture1 = vec4(mix(c, ember, burning), 1.)*cover;
}
