#include "frame.glsl"
#vertex
in vec3 position; out vec2 q;
void main(){ q = position.xy; gl_Position = vec4(q*forward.w, .99999, 1.); }
#fragment
in vec2 q; out vec4 picture1;
void main(){
  vec3 d = normalize(forward.xyz + q.x*right.w*right.xyz + q.y*up.w*up.xyz), c = skyTowards(vec3(d.x, max(d.y,.01), d.z));
  if(d.y > 0.){          // long soft banks of cloud
    vec2 u = vec2(atan(d.x,d.z)*5., d.y*26.); float f = fbm(u*vec2(.7,1.)+vec2(eye.w*.01,0.));
    c = mix(c, mix(heaven[7].rgb, heaven[6].rgb, smoothstep(.50,.62,f)), .55*smoothstep(.48,.72,f)*smoothstep(.015,.07,d.y)*(1.-smoothstep(.16,.42,d.y)));
  }
  picture1 = vec4(tone(c), 1.);
}
