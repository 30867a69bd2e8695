// Covers a picture's shape with _Color, but only thinly where a clock's hand has passed.
#include "interface_base"

uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform float _Progress = 0;  // where the hand stands, in turns clockwise from the top

#ifdef FRAGMENT
vec4 Shade() {
    float turn = fract(atan(uv.x - 0.5, uv.y - 0.5) / 6.2831853);
    float shade = mix(0.15, 0.62, smoothstep(-0.004, 0.004, turn - _Progress));
    return vec4(_Color.rgb, 1) * _Color.a * shade * texture(_MainTex, uv).a * color.a;
}
#endif
