// Solid things in a 3D scene, with one distant light, light from all around, and fog.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1, 1, 1, 1);
uniform float _Shine = 0.0;

uniform vec4 _CameraPosition;
uniform vec4 _LightDirection = vec4(0.3, -0.8, 0.5, 0);  // the direction in which the light shines
uniform vec4 _LightColor = vec4(0.9, 0.88, 0.84, 1);
uniform vec4 _AmbientColor = vec4(0.3, 0.33, 0.4, 1);
#include "fog"

#ifdef VERTEX
out vec2 uv;
out vec4 color;
out vec3 normal;
out vec3 place;
void main() {
    uv = vertexUV;
    color = vertexColor;
    normal = mat3(_ObjectToWorld) * vertexNormal;
    vec4 world = _ObjectToWorld * vec4(vertexPosition, 1);
    place = world.xyz;
    gl_Position = _ViewProjection * world;
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec4 color;
in vec3 normal;
in vec3 place;
void main() {
    vec4 surface = texture(_MainTex, uv) * _Color * color;
    vec3 upright = normalize(normal);
    vec3 toLight = -normalize(_LightDirection.xyz);
    vec3 toCamera = normalize(_CameraPosition.xyz - place);
    float lit = max(dot(upright, toLight), 0);
    float gloss = pow(max(dot(upright, normalize(toLight + toCamera)), 0), 40) * _Shine * lit;
    vec3 seen = surface.rgb * (_AmbientColor.rgb + _LightColor.rgb * lit) + _LightColor.rgb * gloss;
    float fog = FogShare(length(_CameraPosition.xyz - place));
    result = vec4(mix(seen, _FogColor.rgb, fog), 1);
}
#endif
