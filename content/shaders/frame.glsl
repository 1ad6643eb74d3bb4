// What every shader of the world knows about the frame; filled by the renderer, once for each camera.
layout(std140) uniform Frame {
  mat4 viewProjection;
  mat4 light;          // world to shadow map, -1..1
  vec4 eye;            // w: seconds
  vec4 sun;            // towards the sun; w: height of the sea
  vec4 sunColor;
  vec4 skyColor;       // light from above
  vec4 seaColor;       // light thrown back by the sea
  vec4 haze;           // start, range, height where it thins out, strength
  vec4 shadowing;      // texel, radius in the map, quality 0 to 3, depth range
  vec4 right;          // the camera's axes; w: tangent of half the view, and in the last the picture's share of clip space
  vec4 up;
  vec4 forward;
  vec4 picture;        // width and height in pixels, samples along a device pixel, height below which nothing is drawn
  vec4 shore;          // shore map: lowest x and z, 1 / size
  vec4 glitter;        // direction across the view, and share of the set that is turned by 20 degrees
  vec4 heaven[8];      // horizon, low, middle, high, zenith, glow around the sun, clouds in the light and in the shade
  vec4 water[8];       // shallow, shelf, deep, abyss, surf, foam, veil over far things
};
uniform sampler2D noiseMap;     // r, b: smooth noise, g, a: the same in three sizes; 64 cells wide

// DETAIL (0 to 2) and SHADOWS (0 to 3) are set by the picture's quality.

// The land's vertices are whole numbers: these are the steps of position, and of glow and surface (MeshWriter).
const float landStep = 1./256.;
const vec2 landKindStep = vec2(1./32., 1./4.);

float noise(vec2 p){ return texture(noiseMap, p/64.).r; }
float fbm(vec2 p){ return texture(noiseMap, p/64.).g; }
float hash(vec2 p){ p = fract(p*vec2(123.34,456.21)); p += dot(p,p+45.32); return fract(p.x*p.y); }
vec3 linear(vec3 c){ return c*c*(c*.2+.8); }

// Where the shadow map sees what throws a shadow. What stands beyond its edge sinks into the sea: only the far end of such a
// shadow would lie within, away from its land.
vec4 thrown(vec3 p){
  vec2 foot = abs((light*vec4(p.x, sun.w, p.z, 1.)).xy);
  return light*vec4(p.x, mix(p.y, min(p.y, sun.w), smoothstep(.98, 1.08, max(foot.x,foot.y))), p.z, 1.);
}

// The sky seen in a direction, without its clouds.
vec3 skyTowards(vec3 d){
  float h = clamp(d.y, 0., 1.);
  vec3 c = mix(heaven[0].rgb, heaven[1].rgb, smoothstep(.0,.10,h));
  c = mix(c, heaven[2].rgb, smoothstep(.04,.14,h));
  c = mix(c, heaven[3].rgb, smoothstep(.09,.24,h));
  c = mix(c, heaven[4].rgb, smoothstep(.25,.8,h));
  float s = max(dot(normalize(vec3(d.x,0.,d.z)+1e-4), normalize(vec3(sun.x,0.,sun.z))), 0.);
  return c + heaven[5].rgb*s*s*s*(1.-smoothstep(0.,.5,h));
}
// Colour and strength of the haze in front of a point: a cool veil first, warm further out, or the middle turns grey.
// What lies to the sides of a wide picture counts as no farther than the edge of a narrow one, so that the haze stays level.
vec4 veil(vec3 p){
  vec3 v = p-eye.xyz; float across = dot(v, right.xyz), edge = dot(v, forward.xyz)*up.w*.4621;
  float d = sqrt(dot(v,v) - max(across*across-edge*edge, 0.)), f = 1.-exp(-pow(max(d-haze.x, 0.)/haze.y, 1.6));
  f *= mix(1., .45, smoothstep(0., haze.z, p.y-sun.w));
  float s = max(dot(v.xz, sun.xz)*inversesqrt(dot(v.xz,v.xz)*dot(sun.xz,sun.xz)+1e-6), 0.);
  vec3 horizon = mix(heaven[0].rgb, heaven[1].rgb, .03) + heaven[5].rgb*s*s*s;
  return vec4(mix(water[6].rgb, horizon, smoothstep(.05,.62,f)) + vec3(.20,.06,.03)*4.*f*(1.-f)*f, f);
}
vec3 hazed(vec3 c, vec3 p){ vec4 h = veil(p); return mix(c, h.rgb, h.a); }

// Filmic curve and gamma, so that pictures can be kept in 8 bits.
vec3 tone(vec3 c){
  c *= .92; c = (c*(2.51*c+.03))/(c*(2.43*c+.59)+.14);
  return pow(clamp(c,0.,1.), vec3(1./2.2));
}
