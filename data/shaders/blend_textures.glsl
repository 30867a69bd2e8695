// Fades from one picture to another.
#include "interface_base"
uniform sampler2D _SecondTex;
uniform float _BlendValue = 0;

#ifdef FRAGMENT
vec4 Shade() {
    return mix(texture(_MainTex, uv), texture(_SecondTex, uv), _BlendValue) * color;
}
#endif
