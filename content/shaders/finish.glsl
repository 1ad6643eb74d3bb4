// From the picture as it was drawn to the one that is shown: smaller, a little sharper, with glow, grade and vignette.
uniform sampler2D source; uniform sampler2D glow; uniform vec2 texel; uniform vec2 side; uniform vec4 steps;   // steps: samples a side, glow, smoothing of edges
#vertex
in vec3 position; out vec2 q;
void main(){ q = position.xy*.5+.5; gl_Position = vec4(position.xy, 0., 1.); }
#fragment
in vec2 q; out vec4 picture1;
float bright(vec3 c){ return dot(c, vec3(.3,.6,.1)); }
void main(){
  vec3 c;
  if(steps.x > 1.5){
    c = vec3(0); for(int y=0;y<2;y++) for(int x=0;x<2;x++) c += texture(source, q+(vec2(x,y)-.5)*texel).rgb; c *= .25;
    vec3 w = vec3(0); for(int y=-1;y<2;y+=2) for(int x=-1;x<2;x+=2) w += texture(source, q+vec2(x,y)*texel*2.2).rgb;
    c = clamp(c+(c-w*.25)*.28, 0., 1.);
  } else {
    c = texture(source, q).rgb;
    if(steps.z > .5){      // one sample: blur along edges only
      float m = bright(c), a = bright(texture(source, q+texel*vec2(-1,-1)).rgb), b = bright(texture(source, q+texel*vec2(1,-1)).rgb),
            e = bright(texture(source, q+texel*vec2(-1,1)).rgb), f = bright(texture(source, q+texel*vec2(1,1)).rgb);
      float lo = min(m,min(min(a,b),min(e,f))), hi = max(m,max(max(a,b),max(e,f)));
      if(hi-lo > max(.05, hi*.125)){
        float reach = steps.x < .7 ? 1.5 : 6.;   // farther, large samples would smear a small figure into its contour
        vec2 d = vec2(-((a+b)-(e+f)), (a+e)-(b+f)); d = clamp(d/(min(abs(d.x),abs(d.y))+max((a+b+e+f)*.03125,.0078)), -reach, reach)*texel;
        vec3 s = .5*(texture(source, q-d*.1667).rgb+texture(source, q+d*.1667).rgb), t = s*.5+.25*(texture(source, q-d*.5).rgb+texture(source, q+d*.5).rgb);
        float l = bright(t); c = l<lo||l>hi ? s : t;
      }
    }
  }
  if(steps.y > .5) c = 1.-(1.-c)*(1.-texture(glow,q).rgb*vec3(.30,.25,.19));
  c *= mix(vec3(.95,1.,1.04), vec3(1.03,1.,.95), smoothstep(.15,.7,bright(c)));            // cool shadows, warm lights
  vec2 p = q-.5; c = 1.-(1.-c)*(1.-vec3(.16,.085,.04)*smoothstep(-.05,.75,dot(p,side)+.25*max(p.y,0.)));   // the sun's side glows
  c *= 1.-.24*smoothstep(.32,.80,length(p*vec2(.85,q.y>.5?.40:1.)));
  picture1 = vec4(c, 1.);
}
