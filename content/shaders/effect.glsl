// Everything that flies, glows and smokes, drawn from numbers. Premultiplied: light adds, paint covers.
#include "frame.glsl"
#vertex
in vec3 position; in vec2 uv;
in vec4 extra;        // kind and its details
in vec4 color;
in vec4 normal;       // how much is light, pull towards the viewer in eighths of a unit, seed
out vec2 q; out vec3 at; out vec4 tint; flat out vec4 kind; flat out vec4 mixed;
void main(){
  q = uv; at = position; tint = color; kind = extra; mixed = normal;
  gl_Position = viewProjection*vec4(at, 1.);
  vec4 near = viewProjection*vec4(at+normalize(eye.xyz-at)*normal.y*8., 1.); gl_Position.z = near.z/near.w*gl_Position.w;
}
#fragment
in vec2 q; in vec3 at; in vec4 tint; flat in vec4 kind; flat in vec4 mixed;
out vec4 picture1;
void main(){
  float k = kind.x, r = length(q), a = 0., t = eye.w; vec3 c = tint.rgb; float e = fwidth(q.x)+fwidth(q.y); e = .6*e+1e-4;
  if(k < .5){ a = max(1.-r, 0.); a *= a; }                                                                   // glow
  else if(k < 1.5) a = smoothstep(1., min(kind.y, 1.-e), r);                                                 // disc
  else if(k < 2.5){ float n = fbm(q*1.6+mixed.z*31.); a = smoothstep(.86,.50, r+(n-.5)*.75);                 // dust
    c *= mix(vec3(.60,.58,.66), vec3(1), smoothstep(-.55,.35, dot(q,vec2(dot(right.xyz,sun.xyz)*.7,.8))+(n-.5)*.9)); }
  else if(k < 3.5){ vec2 z = abs(q)/.62; float star = smoothstep(1.06,.86, pow(z.x,.55)+pow(z.y,.55));        // orb
    a = smoothstep(1.,1.-2.*e,r); c = mix(c*.55, c, smoothstep(.98,.70,r)); c = mix(mix(c, c*.70, smoothstep(0.,-.9,q.y)*.6), vec3(1), star); }
  else if(k < 4.5){ float turn = atan(q.y,q.x)/6.28318*kind.y+mixed.z*7., s = abs(fract(turn)-.5)*2.;       // star of a blow
    float edge = mix(kind.z, .72+.28*step(.5,fract(turn*.5)), pow(s,1.6)); a = smoothstep(edge+e,edge-e,r); c = mix(vec3(1.,.99,.93), c, smoothstep(edge*.45,edge*.95,r)); }
  else if(k < 5.5){ float swirl = .5+.5*sin(atan(q.y,q.x)*3.+r*9.-t*6.);                                    // sphere
    a = smoothstep(1.,1.-2.*e,r); c = mix(c*.42, c, smoothstep(1.,.55,r)*(.55+.45*swirl)); c = mix(c, vec3(.93,1.,.97), smoothstep(.50,.18,r+.10*swirl)); c = mix(c, vec3(1), smoothstep(.26,.12,length(q-vec2(-.38,.42)))*.9); c = mix(c, c*.15, smoothstep(.90-3.*e,1.-e,r)); }
  else if(k < 6.5){ float w = .62*(1.-smoothstep(-.6,1.,q.y))*(.8+.2*noise(vec2(q.y*3.-t*3.,mixed.z*50.))), x = abs(q.x+.18*sin(q.y*4.+mixed.z*9.+t*5.)*(q.y*.5+.5));   // flame
    a = smoothstep(w+.06,w-.06,x)*smoothstep(-1.,-.8,q.y); c = mix(c, vec3(1.,.86,.48), smoothstep(w*.75,w*.2,x+(q.y+1.)*.16)); }
  else if(k < 7.5){ float w = kind.y*.5; a = smoothstep(w+e, w-e, abs(r-1.+w+e)); }                         // ring
  else if(k < 8.5) a = pow(clamp(q.x*.5+.5,0.,1.), kind.y)*smoothstep(1.,.35,abs(q.y));                      // trail
  else { float s = clamp(.5-atan(q.y,q.x)/6.28318*1.4, 0., 1.), w = .5*sin(s*3.14159)*(.25+.75*s);           // slash
    a = smoothstep(1.,1.-2.*e,r)*smoothstep(1.-w-2.*e,1.-w,r)*(.25+.75*s); }
  a = clamp(a,0.,1.)*tint.a; if(a < .004) discard;
  vec4 h = veil(at); c = mix(c, tone(h.rgb)*(1.-mixed.x), h.a*.4);
  picture1 = vec4(c*a, a*(1.-mixed.x));
}
