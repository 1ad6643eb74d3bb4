#version 330
// One corner of a part. The card is spread here, so that the same corners serve the picture and the sun's shadow.
in vec3 foot;       // where the figure stands
in vec2 card;       // across and up from there, in world units
in vec2 place;      // in the atlas, in texels
in vec4 paint;      // squad's or contour's colour; a: flash of a hit
in vec4 look;       // what to draw, contour's width, layer, opacity

uniform mat4 uView;
uniform vec3 uRight, uUp, uEye, uSun;
uniform vec3 uAtlas;        // from texels to the picture across and down, and to the drawing's units
uniform mat4 uSunView;
uniform sampler2D uSunMap;
uniform vec2 uSunMapUse;    // on, bias
uniform float uShadowPass;

out vec2 uv;
out vec2 units;
out vec2 at;
out vec4 tint;
flat out int kind;
flat out float line;
out float opacity;
out float lit;
out vec3 world;

void main() {
    uv = place * uAtlas.xy;
    units = place * uAtlas.z;
    at = card;
    tint = paint;
    kind = int(look.x * 255. + .5);
    line = look.y * 32.;
    opacity = look.w;
    world = foot + uRight * card.x + uUp * card.y;
    gl_Position = uView * vec4(world, 1.);
    lit = 1.;
    if (uShadowPass > .5) {
        // Contours alone cover the whole figure.
        if (kind != 0) gl_Position = vec4(2., 2., 2., 1.);
        return;
    }

    // In front of the grass it stands in, each part a hair before the one behind it.
    vec4 near = uView * vec4(world + normalize(uEye - world) * (.45 + look.z * 2.), 1.);
    gl_Position.z = near.z / near.w * gl_Position.w;

    // Sun at this height, from a map that holds only land: figures never darken each other.
    if (uSunMapUse.x > .5) {
        vec3 point = foot + vec3(0., clamp(card.y, .5, 3.5), 0.) + uSun * .6;
        lit = 0.;
        for (int i = 0; i < 4; i++) {
            float turn = float(i) * 1.5708 + .6;
            vec3 seen = (uSunView * vec4(point + vec3(cos(turn), 0., sin(turn)) * .55, 1.)).xyz * .5 + .5;
            lit += step(seen.z - uSunMapUse.y, textureLod(uSunMap, seen.xy, 0.).r) * .25;
        }
    }
}
