// Figures as the sun sees them, turned towards it.
#include "frame.glsl"
#vertex
in vec3 position; in vec2 normal; in vec2 uv; in vec4 extra;
uniform vec4 side; uniform vec4 above;
out vec2 place; out float rest;
void main(){ place = uv; rest = extra.w; gl_Position = thrown(position + side.xyz*normal.x + above.xyz*normal.y); }
#fragment
in vec2 place; in float rest;
uniform sampler2D parts; uniform vec4 field;
void main(){ if(textureLod(parts, place, 1.).a*field.w-field.z < 0. || rest < .5) discard; }
