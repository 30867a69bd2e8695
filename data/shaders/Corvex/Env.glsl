// Props, with flat faces in the colours of their vertices. The alpha of a colour is how much the face glows by itself.
#include "race/scene_light"
uniform float _BloomEmissiveBoost = 0.0;

#ifdef VERTEX
#define BETWEEN out
#else
#define BETWEEN in
#endif
BETWEEN vec3 inShadow;
BETWEEN vec3 bySun;
BETWEEN vec3 shadowPlace;
BETWEEN vec4 haze;
#ifdef LAMPLIGHT
BETWEEN vec3 albedo;
BETWEEN vec3 lampPlace;  // xy: the place in the lightmap; z: how much of its lamplight reaches this height
#endif

#ifdef VERTEX
void main() {
    vec3 place = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    vec3 normal = mat3(_ObjectToWorld) * vertexNormal;
    vec3 color = Linear(vertexColor.rgb);
    inShadow = color * (Ambient(normal) * (1 + 0.12 * normal.x) + vertexColor.a * vertexColor.a * (4 + _BloomEmissiveBoost));
    bySun = color * SunAt(place) * FacingSun(normal);
    shadowPlace = ShadowPlace(place, normal);
    haze = Haze(place);
#ifdef LAMPLIGHT
    inShadow += color * Headlights(place, normal) * 0.5;
    albedo = color;
    lampPlace = vec3(LightmapPlace(place + normal * 3), 0.85 - vertexUV2.y / 22);
#endif
    gl_Position = _ViewProjection * vec4(place, 1);
}
#endif

#ifdef FRAGMENT
void main() {
    vec3 light = inShadow + bySun * StandsInSun(shadowPlace);
#ifdef LAMPLIGHT
    light += albedo * Baked(lampPlace.xy).rgb * max(lampPlace.z, 0);
#endif
    result = vec4(Shown(light, haze), 1);
}
#endif
