// The windscreen of an open car. Its livery is clear where there is glass.
#include "race/car_surface"
#pragma blend mix
#pragma depth test
#pragma queue 3001

uniform float _Fade = 0.0;

#ifdef VERTEX
void main() {
    Place(vertexPosition, vertexNormal);
}
#endif

#ifdef FRAGMENT
void main() {
    vec4 livery = texture(_Livery, uv);
    float seen = mix(0.3, 1, livery.a / kMostCover) * (1 - 0.6 * _Fade * HidesCar());
    result = Coated(livery, vec3(0.05, 0.07, 0.08), vec3(0)) * seen;
}
#endif
