// A car's body, in its card's colour and its livery.
#include "race/car_surface"

uniform vec4 _PaintDiffuseColorF0 = vec4(0.8, 0.1, 0.1, 1);
uniform vec4 _PaintDiffuseColorF90 = vec4(0.4, 0.05, 0.05, 1);
uniform float _Headlamps = 0.0;  // 1 when they are on; the tail lamps go with them
uniform float _BrakeLamps = 0.0;

#ifdef VERTEX
void main() {
    Place(vertexPosition, vertexNormal);
}
#endif

#ifdef FRAGMENT
void main() {
    vec4 livery = texture(_Livery, uv);
    float grazing = Grazing();
    vec3 paint = mix(_PaintDiffuseColorF0.rgb, _PaintDiffuseColorF90.rgb, grazing * grazing);
    float tailLamp = smoothstep(0.3, 0.5, livery.r - 2 * livery.g) * (_Headlamps + 3 * _BrakeLamps);
    float headlamp = smoothstep(0.05, 0.12, livery.b - livery.r) * livery.b * 3 * _Headlamps;
    float isLamp = smoothstep(kMostCover, 1.0, livery.a);
    result = Coated(livery, paint, isLamp * Linear(livery.rgb) * (tailLamp + headlamp));
}
#endif
