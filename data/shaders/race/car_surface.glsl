// To be included by the shaders of a car's solid parts.
#include "race/car_light"
#pragma keywords ALPHA_BLEND
#pragma blend material

uniform float _Opacity = 1.0;

#ifdef VERTEX
out vec3 normal;
out vec3 toCamera;
out vec3 shadowPlace;
out vec4 haze;

void Place(vec3 position, vec3 outwards) {
    vec3 place = (_ObjectToWorld * vec4(position, 1)).xyz;
    normal = mat3(_ObjectToWorld) * outwards;
    toCamera = _CameraPosition.xyz - place;
    shadowPlace = ShadowPlace(place, vec3(0, 1, 0));
    haze = Haze(place);
    gl_Position = _ViewProjection * vec4(place, 1);
}
#endif

#ifdef FRAGMENT
in vec3 normal;
in vec3 toCamera;
in vec3 shadowPlace;
in vec4 haze;

// 0 where the surface faces the camera, 1 where it is seen at a flat angle.
float Grazing() {
    return 1 - max(dot(normalize(normal), normalize(toCamera)), 0);
}

// A metallic colour under a clear coat. `gloss` goes from 0 for rubber to 1 for lacquer and glass.
vec4 Coated(vec3 colour, float gloss) {
    vec3 outwards = normalize(normal);
    vec3 mirrored = reflect(-normalize(toCamera), outwards);
    float sun = InSun(shadowPlace);
    float grazing = Grazing();
    vec3 around = Mirrored(mirrored, 1 - gloss);
    float sheen = 1.7 * around.g + sun * (1 - _CloudCover) * _EnvLightColor.g * pow(max(dot(mirrored, _EnvLightDir.xyz), 0), 6);
    vec3 light = Linear(colour) * (CarLight(outwards, sun) * (1 - 0.45 * gloss) + 0.45 * gloss * sheen);
    light = mix(light, around * 1.4, gloss * (0.035 + 0.5 * pow(grazing, 4)));
    light += CarHighlights(mirrored, sun, mix(20, 240, gloss)) * (0.02 + 0.6 * gloss * gloss);
#ifdef ALPHA_BLEND
    return vec4(Shown(light, haze), _Opacity);
#else
    return vec4(Shown(light, haze), 1);
#endif
}
#endif
