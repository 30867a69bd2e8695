// Shows a sprite only between a left and a right cutoff, which are places in its texture from 0 to 1.
#include "interface_base"
uniform vec4 _Color = vec4(1, 1, 1, 1);
uniform float _LeftSideCutoff = 0;
uniform float _RightSideCutoff = 1;

#ifdef FRAGMENT
vec4 Shade() {
    float inside = min(uv.x - _LeftSideCutoff, _RightSideCutoff - uv.x) / max(fwidth(uv.x), 1e-6);
    return texture(_MainTex, uv) * color * vec4(_Color.rgb, 1) * _Color.a * clamp(inside + 0.5, 0, 1);
}
#endif
