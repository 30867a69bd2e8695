// The light on ground, road and water. A shader that includes this file writes Dress(), which runs for each vertex, and
// Shade(), which runs for each pixel.
#include "race/scene_light"

#ifdef VERTEX
#define BETWEEN out
#else
#define BETWEEN in
#endif
BETWEEN vec3 place;
BETWEEN vec3 bySun;
BETWEEN vec3 shadowPlace;
BETWEEN vec4 haze;
#if defined(FINE_MESH) && !defined(LAMPLIGHT) && !defined(SHADER_LOD_0)
#define OPEN_BY_VERTEX
BETWEEN float open;  // how much of the sky is seen from there
#endif

#ifdef VERTEX
void Dress();
void main() {
    place = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    bySun = SunAt(place) * FacingSun(vertexNormal);
    shadowPlace = ShadowPlace(place, vertexNormal * 0.3);
    haze = Haze(place);
#ifdef OPEN_BY_VERTEX
    open = Baked(LightmapPlace(place)).a;
#endif
    gl_Position = _ViewProjection * vec4(place, 1);
    Dress();
}
#endif

#ifdef FRAGMENT
vec3 Underfoot(vec3 sky, vec3 sun) {
    vec3 light = sky + sun * InSun(shadowPlace);
#ifdef OPEN_BY_VERTEX
    light *= open;
#elif defined(LAMPLIGHT) || !defined(SHADER_LOD_0)
    vec4 baked = Baked(LightmapPlace(place));
    light = (light + baked.rgb) * baked.a;
#endif
    return light + Headlights(place, vec3(0, 1, 0));
}

vec3 Underfoot() {
    return Underfoot(_SkyLight.rgb, bySun);
}

vec3 Shade();
void main() {
    vec3 light = Shade();
#ifdef LAMPLIGHT
    light /= 1 + max(max(light.r, light.g) - 0.4, 0);  // bright sand keeps its colour under lamps
#endif
    result = vec4(Shown(light, haze), 1);
}
#endif
