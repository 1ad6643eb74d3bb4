// The interface: pictures and letters whose colours are already multiplied with their opacity.
#vertex
in vec2 position;         // pixels from the lower left corner of the view
in vec2 uv;
in vec4 color;
in vec4 extra;            // share of grey; whether the texture's greys stand for tones
uniform vec4 view;        // its size in pixels
out vec2 place; out vec4 tint; out vec2 way;
void main(){
  place = uv; tint = color; way = extra.xy;
  gl_Position = vec4(position/view.xy*2.-1., 0., 1.);
}
#fragment
#include "cel.glsl"
in vec2 place; in vec4 tint; in vec2 way;
uniform sampler2D shown;
out vec4 result;
void main(){
  vec4 t = texture(shown, place);
  t.rgb = mix(t.rgb, vec3(dot(t.rgb, vec3(.3,.59,.11))), way.x);
  result = way.y < .5 ? t*tint : tones(t, tint);
}
