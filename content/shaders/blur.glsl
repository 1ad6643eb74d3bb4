// One direction of a soft glow around what is bright.
uniform sampler2D source; uniform vec2 stride; uniform float cut;
#vertex
in vec3 position; out vec2 q;
void main(){ q = position.xy*.5+.5; gl_Position = vec4(position.xy, 0., 1.); }
#fragment
in vec2 q; out vec4 picture1;
void main(){
  vec3 c = vec3(0); float w = 0.;
  for(int i=-6;i<=6;i+=2){ float k = exp(-float(i*i)/14.); c += k*max(texture(source, q+stride*(float(i)+.5)).rgb-cut, 0.)/(1.-cut); w += k; }
  picture1 = vec4(c/w, 1.);
}
