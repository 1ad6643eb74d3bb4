// What all drawings of figures share: flat quads on cards that face the camera. "#define LIT" for the sun's light.
#include "frame.glsl"
uniform vec4 field;       // units across and down the atlas; how far the distance to an outline reaches outside, and its whole range
#vertex
in vec3 position;         // where the figure stands
in vec3 normal;           // across and up its card from there, and how far it is drawn before its place
in vec2 uv;
in vec4 color;            // the squad's or the contour's; a: flash of a hit
in vec4 extra;            // kind, contour's width, layer, what is left of the figure
uniform vec4 side;        // the card's axes
uniform vec4 above;
out vec2 place; out vec2 card; out vec4 tint; out vec4 far; out vec4 look;
#ifdef LIT
uniform sampler2DShadow landShadowTest;
out float lit;
#endif
void main(){
  place = uv; card = normal.xy; tint = color; look = vec4(extra.x*255., extra.y*32., 0., extra.w);
  vec3 at = position + side.xyz*normal.x + above.xyz*normal.y;
  gl_Position = viewProjection*vec4(at, 1.);
  // Each part a few steps of the depth buffer before the one behind it. One factor for the whole figure keeps a large one flat.
  vec4 near = viewProjection*vec4(at + (eye.xyz-at)*(normal.z/distance(eye.xyz, position)), 1.);
  if(extra.z > 0.) gl_Position.z = (near.z/near.w - extra.z*255.*1.2e-6)*gl_Position.w;
  far = veil(position); far = vec4(tone(far.rgb), far.a*.5);   // half the haze: figures must read at any distance
#ifdef LIT
  // Sun at this height, from a map that holds only land: figures never darken each other.
  lit = 1.;
  if(shadowing.z > .5){
    vec3 p = position + vec3(0., clamp(normal.y, .5, 3.5), 0.) + sun.xyz*.6; lit = 0.;
    for(int i=0;i<4;i++){ float a = float(i)*1.5708+.6;
      vec3 s = (light*vec4(p + vec3(cos(a),0.,sin(a))*.55, 1.)).xyz*.5+.5; lit += textureLod(landShadowTest, s-vec3(0,0,.0008), 0.)*.25; }
  }
#endif
}
#fragment
in vec2 place; in vec2 card; in vec4 tint; in vec4 far; in vec4 look;
uniform sampler2D parts;
const vec3 ember = vec3(1.,.62,.25);
// A figure that fades crumbles, all its parts at the same spots; how much the edge glows.
float crumble(){
  if(look.w > .995) return 0.;
  float rest = look.w*1.15 - (.75*noise(card*2.6)+.25*noise(card*9.)); if(rest < 0.) discard;
  return 1.-smoothstep(.02, .16, rest);
}
