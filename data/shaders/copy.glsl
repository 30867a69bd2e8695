// Copies a picture as it is.
#include "picture_base"

#ifdef FRAGMENT
vec4 Shade() {
    return texture(_MainTex, uv);
}
#endif
