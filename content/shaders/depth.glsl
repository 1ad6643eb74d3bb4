// Land and buildings, seen from the sun.
#include "frame.glsl"
#vertex
in vec3 position; in vec4 world0; in vec4 world1; in vec4 world2;
void main(){ vec4 p = vec4(position*landStep, 1.); gl_Position = thrown(vec3(dot(world0,p), dot(world1,p), dot(world2,p))); }
#fragment
void main(){}
