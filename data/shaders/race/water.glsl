// Sea and rivers: their colour changes with the depth, their ripples mirror the sky, and shallow water has surf.
#include "race/underfoot"
uniform sampler2D _MainTex;
uniform float _WaveTime = 0.0;
uniform float _WaveAOffset = 0.2;
uniform float _WaveBOffset = 0.5;
uniform float _WaveCOffset = 0.8;
uniform float _WaveAFade = 1.0;
uniform float _WaveBFade = 1.0;
uniform float _WaveCFade = 1.0;
uniform float _WaveAEdgeFade = 1.0;
uniform float _WaveBEdgeFade = 1.0;
uniform float _WaveCEdgeFade = 1.0;
BETWEEN vec4 water;  // the water's colour, and in alpha its depth in metres

#ifdef VERTEX
void Dress() {
    water = vec4(vertexColor.rgb, vertexUV.x);
}
#endif

#ifdef FRAGMENT
// Three crests run towards the shore, each from where the water is a metre deep.
float Surf(float depth) {
    vec3 crests = 1 - vec3(_WaveAOffset, _WaveBOffset, _WaveCOffset);
    vec3 widths = 0.09 * vec3(_WaveAEdgeFade, _WaveBEdgeFade, _WaveCEdgeFade) + 0.001;
    vec3 foam = max(1 - abs(depth - crests) / widths, 0) * vec3(_WaveAFade, _WaveBFade, _WaveCFade);
    return (foam.x + foam.y + foam.z) * 0.3 * smoothstep(0.2, 0.4, depth) + (1 - smoothstep(0.0, 0.06, depth)) * 0.55;
}

vec3 Shade() {
    vec2 ripples = texture(_MainTex, place.xz / 7 + _WaveTime * vec2(0.03, 0.02)).gb +
                   texture(_MainTex, place.zx / 41 - _WaveTime * vec2(0.004, 0.007)).gb - 1;
    vec3 normal = normalize(vec3(ripples.x, 3.2, ripples.y));
    vec3 view = normalize(place - _CameraPosition.xyz);
    vec3 mirrored = reflect(view, normal);
    mirrored.y = abs(mirrored.y) + 0.1;
    float grazing = clamp(1 + dot(view, normal), 0, 1);
    float foam = clamp(Surf(water.a + ripples.x * 0.09), 0, 1);
    vec3 light = Linear(mix(water.rgb * (1 + 0.25 * ripples.y), vec3(0.95), foam)) * Underfoot();
    light = mix(light, Mirrored(mirrored), (0.04 + 0.5 * pow(grazing, 4)) * (1 - foam));
    return light + bySun * pow(max(dot(normalize(mirrored), _EnvLightDir.xyz), 0), 90) * 2;
}
#endif
