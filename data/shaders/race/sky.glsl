// The sky, drawn on a ball around the camera behind everything else. In its picture, red is how thick the clouds are,
// green how much light they get, and blue the stars.
#include "race/scene_light"
#pragma depth test
#pragma cull off
#pragma queue 2400
uniform sampler2D _MainTex;
uniform float _SkyRotation = 0.0;
uniform vec4 _SkyZenith;
uniform vec4 _CloudShade;  // alpha is the share of the sky that the clouds cover
uniform vec4 _CloudLight;

#ifdef VERTEX
out vec3 way;
void main() {
    way = vertexPosition;
    gl_Position = (_ViewProjection * vec4(_CameraPosition.xyz + vertexPosition * 1000, 1)).xyww;
    gl_Position.z *= 0.9999999;
}
#endif

#ifdef FRAGMENT
in vec3 way;
void main() {
    vec3 direction = normalize(way);
    float up = max(direction.y, 0);
    float low = (1 - up) * (1 - up);
    vec3 haze = HazeTowards(direction);
    vec3 color = mix(_SkyZenith.rgb, haze, low * low * (1 - up));
    float sunwards = dot(direction, _EnvLightDir.xyz);
    float halo = pow(max(sunwards, 0), 60);
    color += _SunGlow.rgb * _SunGlow.a * (halo * 0.3 + smoothstep(0.9994, 0.9996, sunwards) * 2) * (1 - _CloudCover);

    vec2 overhead = direction.xz / (up + 0.22) * 0.21 + vec2(_SkyRotation / 360 + _SceneTime * 0.0012, 0);
    vec2 cloud = textureLod(_MainTex, overhead, 0).rg;
#ifdef LAMPLIGHT
    color += textureLod(_MainTex, direction.xz / (up + 1) * 1.7, 0).b * smoothstep(0.03, 0.25, up);
#endif
    float thickness = cloud.r - 0.82 + 0.7 * max(_CloudShade.a, _CloudCover);
    vec3 lit = mix(_CloudShade.rgb, _CloudLight.rgb, clamp(cloud.g * 1.5 - 0.1 - thickness * 0.7, 0, 1));
    color = mix(color, lit, smoothstep(0.0, 0.11, thickness) * smoothstep(0.0, 0.14, up) * 0.94);
    result = vec4(color, 1);
}
#endif
