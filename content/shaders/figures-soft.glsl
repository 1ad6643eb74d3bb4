// Lights that figures carry, and the dark spots below their feet.
#include "figures-card.glsl"
out vec4 picture1;
void main(){
  picture1 = look.x > 1.5 ? vec4(vec3(.055,.090,.050), 1.)*(.62*smoothstep(1., .45, length(place)))*look.w
                          : vec4(texture(parts, place).rgb, 1.)*texture(parts, place).a*look.w;
}
