#version 330
in vec2 uv;
in vec2 units;
in vec2 at;
in vec4 tint;
flat in int kind;
flat in float line;
in float opacity;
in float lit;

uniform sampler2D uParts, uSquad;
uniform vec2 uUnit;         // units of the drawings across and down the atlas
uniform vec2 uField;        // how far it reaches outside, and its whole range
uniform vec4 uSunColor;     // a: strength of the light on edges
uniform vec4 uShadeColor;
uniform vec2 uSunOnScreen;  // where the sun stands, seen from a figure in the picture
uniform float uShadowPass;
uniform vec4 uHaze;         // colour and share for the whole picture

out vec4 color;

const int Ink = 0, Own = 1, Foe = 2, Glow = 3;

float hash(vec2 p) { p = fract(p * vec2(123.34, 456.21)); p += dot(p, p + 45.32); return fract(p.x * p.y); }
float noise(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3. - 2. * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

void main() {
    vec4 texel = texture(uParts, uv, -.7);
    float field = texel.a * uField.y - uField.x;
    if (uShadowPass > .5) {
        if (field < -1. || opacity < .5) discard;
        color = vec4(1.);
        return;
    }

    // A figure that fades crumbles, all its parts at the same spots, with a glowing edge.
    float ember = 0.;
    if (opacity < .995 && kind != Glow) {
        float left = opacity * 1.1 - (.65 * noise(at * 5.) + .35 * noise(at * 13.)) ;
        if (left < 0.) discard;
        ember = 1. - smoothstep(0., .1, left);
    }

    float pixel = .5 * (length(dFdx(units)) + length(dFdy(units)));
    if (kind == Glow) {
        color = vec4(texel.rgb, 1.) * texel.a * opacity;
        return;
    }
    if (kind == Ink) {
        float cover = clamp((field + line) / pixel + .5, 0., 1.);
        if (cover < .02) discard;
        color = vec4(mix(tint.rgb, vec3(1., .62, .25), ember), 1.) * cover;
        return;
    }

    float cover = clamp(field / pixel + .5, 0., 1.);
    if (cover < .02) discard;
    vec3 own = texel.rgb;
    if (kind == Own) own += texture(uSquad, uv, -.7).r * tint.rgb;

    float foe = float(kind == Foe);
    float glowing = foe * smoothstep(.28, .55, own.r - own.b);
    vec3 shown = own * mix(vec3(1.), vec3(.80, .79, .90), foe) * mix(uShadeColor.rgb, uSunColor.rgb, lit);

    // The field is a soft bevel: where it falls towards the sun, the edge is lit; where it rises, the edge lies in shade.
    vec2 sunward = dFdx(units) * uSunOnScreen.x + dFdy(units) * uSunOnScreen.y;
    vec2 ahead = uv + sunward / pixel * 2.4 / uUnit;
    float facing = (field - max(texture(uParts, ahead).a * uField.y - uField.x, -1.)) / 2.4;
    facing = clamp(facing, -1., 1.) * smoothstep(.3, 1.6, field) * (1. - smoothstep(3.5, 7., field)) * uSunColor.a;
    shown += shown * max(facing, 0.) * lit * vec3(.75, .55, .25);
    shown *= 1. - max(-facing, 0.) * vec3(.34, .30, .16);

    shown = mix(shown, own * 1.12, glowing);
    shown = mix(shown, uHaze.rgb, uHaze.a);
    shown = mix(shown, tint.a > .8 ? vec3(1., .93, .62) : vec3(1., .97, .88), tint.a);
    shown = mix(shown, vec3(1., .62, .25), ember);
    color = vec4(shown, 1.) * cover;
}
