// Softens a picture: pass 0 horizontally, pass 1 vertically. _Radius is a share of the picture's width.
#include "picture_base"
#pragma passes 2
uniform float _Radius = 0.0035;
uniform float _Darken = 0.0;

#ifdef FRAGMENT
vec4 Shade() {
#if PASS == 0
    vec2 way = vec2(_Radius, 0);
    float light = 1 - _Darken;
#else
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 way = vec2(0, _Radius * size.x / size.y);
    float light = 1;
#endif
    vec4 sum = texture(_MainTex, uv) * 0.227;
    sum += (texture(_MainTex, uv + way * 0.35) + texture(_MainTex, uv - way * 0.35)) * 0.316;
    sum += (texture(_MainTex, uv + way) + texture(_MainTex, uv - way)) * 0.0705;
    return vec4(sum.rgb * light, sum.a);
}
#endif
