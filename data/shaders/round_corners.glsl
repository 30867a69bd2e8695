// Draws a whole picture with round corners, with darker edges, or with both.
#include "interface_base"
#pragma keywords ROUNDCORNERS_ON VIGNETTE_ON
uniform vec4 _WidthHeightRadius = vec4(100, 100, 20, 0);
uniform vec4 _VignetteStrengthSizeBlur = vec4(1, 0.3, 0.3, 0);
uniform vec4 _VignetteVector = vec4(1, 1, 0, 0);

#ifdef FRAGMENT
vec4 Shade() {
    vec4 shown = texture(_MainTex, uv) * color;
#ifdef VIGNETTE_ON
    vec3 vignette = _VignetteStrengthSizeBlur.xyz;
    float away = length((uv - 0.5) * _VignetteVector.xy);
    shown.rgb *= 1 - vignette.x * smoothstep(vignette.y, vignette.y + max(vignette.z, 1e-4), away);
#endif
#ifdef ROUNDCORNERS_ON
    vec2 size = _WidthHeightRadius.xy;
    float radius = min(_WidthHeightRadius.z, min(size.x, size.y) / 2);
    float outside = length(max((abs(uv - 0.5) - 0.5) * size + radius, 0)) - radius;
    shown *= radius > 0 ? clamp(0.5 - outside / max(fwidth(uv.x) * size.x, 1e-4), 0, 1) : 1;
#endif
    return shown;
}
#endif
