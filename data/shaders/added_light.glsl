// A graphic that adds its light to what lies behind it.
#include "interface_base"

#ifdef FRAGMENT
vec4 Shade() {
    return vec4((texture(_MainTex, uv) * color).rgb, 0);
}
#endif
