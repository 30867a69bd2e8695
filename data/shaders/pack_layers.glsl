// Puts the picture of a flexible pack together from its layers. A layer that the pack lacks is a single white pixel.
#include "picture_base"
#pragma blend off
#pragma depth off
#pragma cull off
uniform sampler2D _BackgroundTex;
uniform sampler2D _BackgroundTex2;
uniform sampler2D _Text;
uniform sampler2D _Collection;
uniform sampler2D _Logo;
uniform sampler2D _Car;
uniform sampler2D _FrontStrip;
uniform sampler2D _PackMask;
uniform vec4 _BackgroundColorTint = vec4(0.36, 0.4, 0.46, 1);
uniform vec4 _BackgroundColorTint2 = vec4(1, 1, 1, 1);
uniform vec4 _FrontStripColor = vec4(1, 1, 1, 1);
uniform float _HighlightStrength = 1.3;
uniform vec4 _LogoPlace = vec4(1, 1, 0, 0);  // tiling and offset
uniform vec4 _CarPlace = vec4(1, 1, 0, 0);

#ifdef FRAGMENT
vec3 Over(vec3 below, sampler2D layer, vec2 at, vec3 tint) {
    bool isThere = textureSize(layer, 0).x > 1 && at == clamp(at, 0, 1);
    vec4 above = isThere ? textureLod(layer, at, 0) : vec4(0);
    return below * (1 - above.a) + above.rgb * tint;
}

// The places of logo and car are small and beside the middle. This moves a place by `shift`, and enlarges it.
vec2 Staged(vec4 place, vec2 shift, float growth) {
    return ((uv - shift) * place.xy + place.zw - 0.5) / growth + 0.5;
}

vec4 Shade() {
    vec3 foil = Over(_BackgroundColorTint.rgb * 0.5, _BackgroundTex, uv, _BackgroundColorTint.rgb);
    foil = Over(foil, _BackgroundTex2, uv, _BackgroundColorTint2.rgb * 0.7);
    foil = Over(foil, _FrontStrip, uv, _FrontStripColor.rgb);
    // Above a collection the logo stands higher. There the two give way to each other.
    float apart = textureSize(_Collection, 0).x > 1 ? 0.0135 : 0;
    foil = Over(foil, _Text, uv - vec2(0, apart), vec3(1));
    foil = Over(foil, _Collection, uv, vec3(1));
    foil = Over(foil, _Logo, Staged(_LogoPlace, vec2(0.236, 0.135 - apart), 0.66), vec3(1));
    foil = Over(foil, _Car, Staged(_CarPlace, vec2(-0.17, -0.12), 2.2), vec3(1));
    foil += exp(-42 * (uv.x - 0.3) * (uv.x - 0.3)) * 0.06 * _HighlightStrength;
    return vec4(foil, 1) * texture(_PackMask, uv);
}
#endif
