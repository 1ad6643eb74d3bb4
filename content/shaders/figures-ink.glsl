// The parts of figures widened to one contour round each of them.
#include "figures-card.glsl"
out vec4 picture1;
void main(){
  vec2 units = place*field.xy; float pixel = .5*(length(dFdx(units))+length(dFdy(units)));
  float fine = .5-.5*smoothstep(4., 7., pixel);   // few pixels a figure: a full contour would swallow it
  float cover = clamp((texture(parts, place, -.7).a*field.w-field.z+look.y)/pixel+fine, 0., 1.); if(cover < .02) discard;
  picture1 = vec4(mix(mix(tint.rgb, far.rgb, far.a), ember, crumble()), 1.)*cover;
}
