// Softens a mirror's picture: pass 0 shrinks it, 1 blurs it horizontally and 2 vertically. Offsets are in pixels.
#include "picture_base"
#pragma passes 3
uniform float _TapOffset = 1.0;
uniform float _BlurOffset = 1.0;

#ifdef FRAGMENT
vec4 Pair(vec2 pixels) {
    vec2 way = pixels / vec2(textureSize(_MainTex, 0));
    return texture(_MainTex, uv + way) + texture(_MainTex, uv - way);
}

vec4 Shade() {
#if PASS == 0
    return (Pair(vec2(_TapOffset, _TapOffset) / 2) + Pair(vec2(_TapOffset, -_TapOffset) / 2)) / 4;
#else
    return texture(_MainTex, uv) * 0.4 + Pair(PASS == 1 ? vec2(_BlurOffset, 0) : vec2(0, _BlurOffset)) * 0.3;
#endif
}
#endif
