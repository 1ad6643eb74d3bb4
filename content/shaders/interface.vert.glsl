#version 330
in vec2 position;   // pixels from the lower left corner of the view
in vec2 uv;
in vec4 tint;
in vec4 look;       // share of grey; whether the texture's colours still have to be multiplied with their opacity

uniform vec2 uView;

out vec2 at;
out vec4 color;
out vec2 way;

void main() {
    at = uv;
    color = tint;
    way = look.xy;
    gl_Position = vec4(position / uView * 2. - 1., 0., 1.);
}
