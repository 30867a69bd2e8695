// Draws every graphic of the interface that has no material of its own.
#include "interface_base"

#ifdef FRAGMENT
vec4 Shade() {
    return texture(_MainTex, uv) * color;
}
#endif
