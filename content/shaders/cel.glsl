// Five tones of one colour for the greys of a drawing. Powers turn the hue as a painter would: orange has a red shade and a yellow light.
vec4 tones(vec4 t, vec4 tint){
  vec3 own = clamp(tint.rgb/max(tint.a, .004), .001, .999), deep = pow(own, vec3(2.2))*.8, pale = 1.-.85*(1.-own)*(1.-own);
  float g = 4.*t.r/max(t.a, .004);
  vec3 c = mix(vec3(.11,.098,.149), deep, clamp(g, 0., 1.));
  c = mix(mix(mix(c, own, clamp(g-1., 0., 1.)), pale, clamp(g-2., 0., 1.)), vec3(1.), clamp(g-3., 0., 1.));
  return vec4(c, 1.)*t.a*tint.a;
}
