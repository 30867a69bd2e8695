// A gradient runs clockwise round the middle of a picture, inside its shape.
#include "interface_base"
uniform sampler2D _GradientTex;
uniform float _Phase = 0;  // how far the gradient has turned; 1 is a whole turn

#ifdef FRAGMENT
vec4 Shade() {
    float turn = fract(atan(uv.x - 0.5, uv.y - 0.5) / 6.2831853 - _Phase);
    return textureLod(_GradientTex, vec2(turn, 0.5), 0) * texture(_MainTex, uv).a * color;
}
#endif
