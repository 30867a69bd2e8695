// A post effect for the lab that nobody can overlook: all in green, and darker towards the corners.
#include "picture_base"

#ifdef FRAGMENT
vec4 Shade() {
    float brightness = dot(texture(_MainTex, uv).rgb, vec3(0.299, 0.587, 0.114));
    return vec4(vec3(0.3, 1.6, 0.5) * brightness * (1.2 - 1.4 * length(uv - 0.5)), 1);
}
#endif
