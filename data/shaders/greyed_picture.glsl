// Greys a picture, wholly at an _EffectAmount of 1. It also dims it, because what is locked must not outshine the rest.
#include "interface_base"
uniform float _EffectAmount = 0;

#ifdef FRAGMENT
vec4 Shade() {
    vec4 shown = texture(_MainTex, uv) * color;
    float brightness = dot(shown.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(mix(shown.rgb, brightness * vec3(0.5, 0.56, 0.68), _EffectAmount), shown.a);
}
#endif
