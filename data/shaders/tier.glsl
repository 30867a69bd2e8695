// Dyes a graphic in the colour of a tier.
#include "interface_base"
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
vec4 Shade() {
    return texture(_MainTex, uv) * color * _Color;
}
#endif
