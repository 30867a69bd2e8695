// The glare of a lamp, on a quad from -0.5 to 0.5.
#include "race/scene_light"
#pragma blend add
#pragma depth test
#pragma cull off
#pragma queue 3100
uniform vec4 _Color = vec4(1, 0.9, 0.7, 1);
uniform float _Opacity = 1.0;

#ifdef VERTEX
out vec3 spot;  // xy: the place on the quad, from -1 to 1; z: the strength of the glare
void main() {
    vec3 place = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    vec3 toCamera = _CameraPosition.xyz - place;
    spot = vec3(vertexPosition.xy * 2, _Opacity * _Color.a * (1 - FogShare(length(toCamera))));
    // Drawn a little nearer to the camera, in front of the lamp's own housing.
    gl_Position = _ViewProjection * vec4(place + normalize(toCamera) * length(_ObjectToWorld[0].xyz) * 0.25, 1);
}
#endif

#ifdef FRAGMENT
in vec3 spot;
void main() {
    float away = dot(spot.xy, spot.xy);
    float fading = max(1 - away, 0);
    result = vec4(_Color.rgb * (spot.z * fading * fading / (1 + 45 * away)), 0);
}
#endif
