// A car's shadow, on a quad beneath it: the darkness right under the car, and the shadow that the sun casts beside it.
// In a ford the quad lies on the water, and has the foam that the car ploughs up.
#include "race/scene_light"
#pragma blend mix
#pragma depth test
#pragma queue 2700

uniform vec4 _Size = vec4(0.9, 1.4, 2.2, 0);  // the car's half width, height, half length, and z of its middle
uniform float _WaterDepth = 0.0;

#ifdef VERTEX
out vec2 fromMiddle;
out vec3 thrown;  // xy: where the shadow of the roof falls; z: how dark it is
out vec2 onMap;

void main() {
    vec3 right = _ObjectToWorld[0].xyz;
    vec3 ahead = _ObjectToWorld[1].xyz;
    vec2 towardsSun = vec2(dot(_EnvLightDir.xyz, normalize(right)), dot(_EnvLightDir.xyz, normalize(ahead)));
    vec2 way = -towardsSun / max(_EnvLightDir.y, 0.2) * _Size.y;
    float sun = min(_EnvLightColor.g, 1) * (1 - _CloudCover) * Sunlit(ShadowPlace(_ObjectToWorld[3].xyz, vec3(0, 1, 0)));
    thrown = vec3(way / max(length(way) / 1.8, 1), 0.45 * sun);
    // Only the part of the quad that can be dark is drawn. The foam needs all of it.
    vec2 quad = vec2(length(right), length(ahead));
    vec2 shadow = thrown.xy * sign(thrown.z);
    vec2 reach = _Size.xz + 0.3;
    fromMiddle = _WaterDepth > 0 ? vertexPosition.xy * quad - vec2(0, _Size.w)
                                 : mix(min(shadow, 0) - reach, max(shadow, 0) + reach, vertexPosition.xy + 0.5);
    vec4 place = _ObjectToWorld * vec4((fromMiddle + vec2(0, _Size.w)) / quad, 0, 1);
    onMap = place.xz;
    gl_Position = _ViewProjection * place;
}
#endif

#ifdef FRAGMENT
in vec2 fromMiddle;
in vec3 thrown;
in vec2 onMap;

// How many metres a place lies outside a rectangle with round corners; negative inside.
float Beyond(vec2 place, vec2 halfSize) {
    vec2 outside = abs(place) - halfSize + 0.45;
    return length(max(outside, 0)) + min(max(outside.x, outside.y), 0) - 0.45;
}

// A collar around the car, and the wake that spreads behind it.
float Foam() {
    float behind = max(_Size.z * 0.6 - fromMiddle.y, 0);
    float ragged = 0.5 + 0.25 * (sin(onMap.x * 7 + sin(onMap.y * 5)) + sin(onMap.y * 9 - sin(onMap.x * 4)));
    float wide = 0.2 + 0.13 * behind;
    float edge = abs(abs(fromMiddle.x) - _Size.x - 0.08 * behind) / wide;
    float wake = smoothstep(1.0, 0.3, edge + 0.5 * ragged) * smoothstep(4.4, 2.0, -fromMiddle.y) * step(fromMiddle.y, _Size.z);
    float collar = smoothstep(0.45, 0.1, Beyond(fromMiddle, _Size.xz) + 0.3 * ragged);
    return max(wake, collar) * 0.85;
}

void main() {
    float beneath = smoothstep(0.3, -0.3, Beyond(fromMiddle, _Size.xz)) * 0.85;
    float body = min(Beyond(fromMiddle - thrown.xy * 0.25, _Size.xz), Beyond(fromMiddle - thrown.xy * 0.6, _Size.xz));
    float roof = Beyond(fromMiddle + vec2(0, 0.4) - thrown.xy, _Size.xz * vec2(0.75, 0.5));
    float inShade = smoothstep(0.1, -0.1, min(body, roof)) * thrown.z;
    result = vec4(0, 0.004, 0.02, 1) * (1 - (1 - beneath) * (1 - inShade));
    if (_WaterDepth > 0) {
        vec3 white = sqrt(min(_SkyLight.rgb + 0.5 * _EnvLightColor.rgb * (1 - _CloudCover), 1));
        result = mix(result, vec4(white, 1), Foam());
    }
}
#endif
