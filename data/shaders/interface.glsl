// What every graphic without a material of its own is drawn with.
#include "interface_base"

#ifdef FRAGMENT
vec4 Shade() {
    return texture(_MainTex, uv) * color;
}
#endif
