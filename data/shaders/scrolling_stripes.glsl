// Slanted stripes of _Color wander over a graphic.
#include "interface_base"
uniform vec4 _Color = vec4(1, 1, 1, 0.25);
uniform float _Period = 40;  // canvas units from one stripe to the next
uniform float _Phase = 0;    // how far the stripes have moved, in periods

#ifdef FRAGMENT
vec4 Shade() {
    float along = (place.x - place.y) / _Period - _Phase;
    float stripe = clamp((abs(fract(along) - 0.5) - 0.25) / fwidth(along) + 0.5, 0, 1);
    vec4 shown = texture(_MainTex, uv) * color;
    return vec4(mix(shown.rgb, _Color.rgb * shown.a, stripe * _Color.a), shown.a);
}
#endif
