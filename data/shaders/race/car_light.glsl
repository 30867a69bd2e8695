// To be included by the shaders of cars: the scenery's light, and three more lights that shine only on cars.
#include "race/scene_light"
#pragma keywords TWO_SPEC_LIGHTS
uniform vec4 _AmbientColor = vec4(1, 1, 1, 1);  // the tint that a track gives its cars in the rain
uniform vec4 _ProbeLight;
uniform mat4 _LightDirs;
uniform mat4 _LightColors;
uniform vec4 _LightAmbientColor = vec4(0, 0, 0, 1);
uniform float _ShadowedSpecScale = 0.5;

vec4 RowOf(mat4 matrix, int row) {
    return vec4(matrix[0][row], matrix[1][row], matrix[2][row], matrix[3][row]);
}

// All the light that falls on a dull surface, apart from the sun's. It may be worked out for each vertex.
vec3 CarLight(vec3 normal) {
    vec3 light = Ambient(normal) * _AmbientColor.rgb + _LightAmbientColor.rgb;
    light += _ProbeLight.rgb * (0.6 + 0.4 * normal.y);
    for (int i = 0; i < 3; ++i) {
        light += RowOf(_LightColors, i).rgb * max(dot(normal, RowOf(_LightDirs, i).xyz), 0);
    }
    return light;
}

// The highlights on a glossy surface. `mirrored` is the direction that the viewer sees reflected in it. A sharpness of
// 30 is satin, 300 is lacquer.
vec3 CarHighlights(vec3 mirrored, float sun, float sharpness) {
    vec3 light = _EnvLightColor.rgb * (1 - _CloudCover) * sun * pow(max(dot(mirrored, _EnvLightDir.xyz), 0), sharpness);
    light += _ProbeLight.rgb * pow(max(mirrored.y, 0), sharpness / 16);
#ifdef TWO_SPEC_LIGHTS
    const int lights = 2;
#else
    const int lights = 1;
#endif
    for (int i = 0; i < lights; ++i) {
        vec4 color = RowOf(_LightColors, i);
        float aligned = max(dot(mirrored, RowOf(_LightDirs, i).xyz), 0);
        light += color.rgb * color.a * mix(_ShadowedSpecScale, 1, sun) * pow(aligned, sharpness / 4) * 2;
    }
    return light;
}
