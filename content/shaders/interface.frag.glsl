#version 330
in vec2 at;
in vec4 color;
in vec2 way;

uniform sampler2D uPicture;

out vec4 result;

void main() {
    vec4 texel = texture(uPicture, at);
    texel.rgb *= mix(1., texel.a, way.y);
    texel.rgb = mix(texel.rgb, vec3(dot(texel.rgb, vec3(.3, .59, .11))), way.x);
    result = texel * color;
}
