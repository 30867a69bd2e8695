// A pack's picture as crinkled foil, with a glint that wanders as it turns.
#include "interface_base"
uniform float _Part = 0;   // 0: the whole pack; 1: only the strip that is torn off; -1: all but that strip
uniform vec4 _Turn = vec4(0, 0, 0, 0);  // how far the pack is turned sideways and forwards, in radians

#ifdef FRAGMENT
vec4 Shade() {
    float tear = 0.865 + 0.005 * sin(uv.x * 71) + 0.004 * sin(uv.x * 173) + 0.008 * sin(uv.x * 13);
    if ((uv.y - tear) * _Part < -0.001) {
        discard;
    }
    vec2 fromMiddle = clamp((uv - 0.5) / vec2(0.45, 0.39), -1, 1);
    vec2 slope = fromMiddle * fromMiddle * fromMiddle * (1 - step(1, abs(fromMiddle.y)));
    float creases = sin(uv.x * 46 + 3 * sin(uv.y * 9)) * pow(abs(fromMiddle.y), 6)
                  + sin(uv.y * 52 + 3 * sin(uv.x * 11)) * pow(abs(fromMiddle.x), 8);
    vec3 normal = normalize(vec3(slope * 0.7 + fromMiddle * 0.16 + creases * 0.07 + _Turn.xy, 1));
    float gloss = pow(max(dot(normal, normalize(vec3(-0.42, 0.38, 1))), 0), 70);
    float band = uv.x + 0.55 * uv.y - 0.78 + _Turn.x * 3.2 + creases * 0.02;
    float glint = exp(-band * band * 160) * 0.2 + exp(-pow(abs(band - 0.14), 2) * 2200) * 0.16;
    vec3 rainbow = 0.82 + 0.18 * cos(band * 22 + vec3(0, 2.1, 4.2));
    vec4 shown = texture(_MainTex, uv) * color;
    return vec4(shown.rgb * (0.72 + 0.55 * normal.z * normal.z) + (gloss * 0.4 + glint * rainbow) * shown.a, shown.a);
}
#endif
