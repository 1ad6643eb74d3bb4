// Figures as the sun sees them, turned towards it. Their contours alone cover all of them.
#include "frame.glsl"
#vertex
in vec3 position; in vec2 normal; in vec2 uv; in vec4 extra;
uniform vec4 side; uniform vec4 above;
out vec2 place; out float left1;
void main(){
  place = uv; left1 = extra.w;
  gl_Position = extra.x < .002 ? light*vec4(position + side.xyz*normal.x + above.xyz*normal.y, 1.) : vec4(2.,2.,2.,1.);
}
#fragment
in vec2 place; in float left1;
uniform sampler2D parts; uniform vec4 field;
void main(){ if(texture(parts, place).a*field.w-field.z < -1. || left1 < .5) discard; }
