// Passes 0 and 1 keep only what is bright, 2 and 3 shrink the picture, and 4 and 5 enlarge it again and add the picture
// that shrinking made in the new size. The second pass of each pair is cheaper: it takes fewer samples.
#include "picture_base"
#pragma passes 6
uniform sampler2D _BloomTex;
uniform float _SampleScale = 1.0;
uniform vec4 _Threshold;  // the threshold, where its soft knee begins, the knee's width, and its curve
uniform vec4 _Params;     // x: brighter light counts as this much

#ifdef FRAGMENT
vec3 Four(vec2 pixels) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 way = pixels / size;
    vec2 across = vec2(-pixels.y, pixels.x) / size;
    return (texture(_MainTex, uv + way) + texture(_MainTex, uv - way) + texture(_MainTex, uv + across) +
            texture(_MainTex, uv - across)).rgb / 4;
}

vec3 Around(float pixels) {
#if PASS == 1 || PASS == 5
    return texture(_MainTex, uv).rgb;
#elif PASS % 2 == 1
    return Four(vec2(pixels));
#else
    return mix(Four(vec2(pixels)), Four(vec2(pixels * 2, 0)), 0.35);
#endif
}

vec4 Shade() {
#if PASS < 2
    vec3 color = min(Around(0.75), _Params.x);
    float light = max(color.r, max(color.g, color.b));
    light *= light;
    float soft = clamp(light - _Threshold.y, 0, _Threshold.z);
    return vec4(color * max(soft * soft * _Threshold.w, light - _Threshold.x) / max(1 - _Threshold.y, 0.01), 1);
#elif PASS < 4
    return vec4(Around(1), 1);
#else
    return vec4(Around(_SampleScale * 0.6) * 0.85 + texture(_BloomTex, uv).rgb * 0.6, 1);
#endif
}
#endif
