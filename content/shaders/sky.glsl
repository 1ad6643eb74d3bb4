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
  // Two rows of heaped cloud stand on the horizon, each heap a run of round puffs.
  vec2 p = vec2(atan(d.x,d.z), d.y/length(d.xz));
  for(int row = d.y > 0. && d.y < .3 ? 0 : 2; row < 2; row++){
    float wide = row == 0 ? 6.2832/110. : 6.2832/170., x = p.x + eye.w*.001*float(row+1), edge = 1., lit = 0.;
    for(int k = -2; k < 3; k++){
      float id = floor(x/wide)+float(k), heap = .5+.5*sin(id*wide*(row == 0 ? 11. : 8.)+float(row)*2.4+1.9), chance = hash(vec2(id*.173+.31, float(row)+.57));
      float radius = wide*(.45+.45*chance+.35*heap);
      vec2 to = vec2(x-(id+.5)*wide, p.y-(heap*heap*(row == 0 ? .13 : .06)+.012*chance-radius*.55));
      edge = min(edge, length(vec2(to.x, max(to.y, 0.)))-radius);
      lit = max(lit, smoothstep(.004, -.004, length(to+vec2(.22,-.22)*radius)-radius*.92)*smoothstep(-radius, radius*.6, to.y));
    }
    vec3 cloud = mix(mix(heaven[7].rgb, heaven[1].rgb, .5), heaven[6].rgb*1.7, .12+.88*lit);
    c = mix(c, cloud, smoothstep(.0015, -.0015, edge)*smoothstep(0., row == 0 ? .06 : .025, p.y)*.9);
  }
  picture1 = vec4(tone(c), 1.);
}
