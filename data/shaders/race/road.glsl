// Every surface that cars race on, or with PAINT the markings on it. The colours of its picture mean the same as the
// ground's.
#define FINE_MESH  // its points lie as close together as the lightmap's pixels
#include "race/underfoot"
#pragma keywords PAINT WET GLOSSY
uniform sampler2D _MainTex;
uniform float _Metres = 4.0;
uniform vec4 _Grain = vec4(0.3, 0.1, 0.2, 0);
uniform vec4 _Color = vec4(0.35, 0.36, 0.38, 1);
uniform vec4 _RutColor = vec4(0.2, 0.2, 0.21, 0.5);  // where the wheels run; alpha is how much it shows
uniform float _Frayed = 0.0;                         // the share of the road's width that frays into the verge
uniform vec4 _VergeColor = vec4(0.4, 0.5, 0.25, 1);
uniform float _LikeVerge = 0.0;  // how much the road takes on the verge's colour: grass dries with the land around it
uniform float _Gloss = 1.0;    // how well the road mirrors when it is wet
uniform float _Wetness = 0.0;  // the least wetness, whatever the weather
uniform float _LightmapSpecScale = 1.0;
uniform sampler2D _RealtimeReflectionTex;
uniform float _RealtimeRenderDisabledOffset = 1.0;
uniform vec4 _RealtimeReflectionPlane;

BETWEEN vec3 onRoad;  // metres across and along the road, and the place across it from -1 to 1
#ifdef PAINT
BETWEEN vec3 paint;
#endif
#if defined(WET) || defined(GLOSSY)
#define MIRRORS
BETWEEN vec3 normal;
BETWEEN vec3 onScreen;
#endif

#ifdef VERTEX
void Dress() {
    onRoad = vec3(vertexUV, vertexUV2.x);
#ifdef PAINT
    paint = vertexColor.rgb;
    // Drawn a little nearer to the camera, on the same line of sight, so that the road never shows through.
    gl_Position = _ViewProjection * vec4(mix(place, _CameraPosition.xyz, 0.004), 1);
#endif
#ifdef MIRRORS
    normal = vertexNormal;
    onScreen = gl_Position.xyw;
#endif
}
#endif

#ifdef FRAGMENT
// How much wheels have worn the road here: those of two cars side by side, and of one in the middle.
float Ruts() {
    float between = abs(fract(onRoad.x / 1.5) - 0.5) * 2;
    return (1 - smoothstep(0.1, 0.75, between)) * clamp(3.2 - abs(onRoad.x), 0, 1);
}

#ifdef MIRRORS
// The mirror's picture is right only near the mirror's plane. Elsewhere, and without a mirror, the road shows the sky.
vec3 InTheMirror(vec3 view, vec2 ripple) {
    vec3 sky = Linear(mix(haze.rgb, sqrt(_SkyLight.rgb), reflect(view, normal).y)) * 0.8;
#ifdef SHADER_LOD_0
    return sky;
#else
    vec3 scene = Linear(textureLod(_RealtimeReflectionTex, onScreen.xy / onScreen.z * 0.5 + 0.5 + ripple, 0).rgb);
    float off = abs(dot(_RealtimeReflectionPlane, vec4(place, 1)));
    return mix(scene, sky, clamp(off * 0.8 - 0.2, 0, 1) * (1 - _RealtimeRenderDisabledOffset) + _RealtimeRenderDisabledOffset);
#endif
}
#endif

vec3 Shade() {
    vec3 fine = texture(_MainTex, onRoad.xy / _Metres).rgb - 0.5;
    vec3 streaks = texture(_MainTex, onRoad.xy / vec2(13, 140)).rgb - 0.5;
    float ruts = Ruts() * clamp(0.7 + 1.3 * streaks.b + 0.9 * streaks.g + 1.3 * streaks.r, 0, 1);
#ifdef PAINT
    vec3 color = paint * (0.95 + 0.22 * fine.r + 0.12 * fine.g - 0.22 * ruts);
    float frayed = 0;
#else
    vec3 color = mix(mix(_Color.rgb, _VergeColor.rgb * 1.1, _LikeVerge), _RutColor.rgb, ruts * _RutColor.a);
    float frayed = smoothstep(0.25, 0.7, (abs(onRoad.z) - 1) / (_Frayed + 0.0001) + 1 + fine.g * 0.7 + streaks.g * 0.8);
    frayed = max(frayed, smoothstep(0.96, 1, abs(onRoad.z))) * sign(_Frayed);
    color = mix(color, _VergeColor.rgb, frayed);
    color *= 1 + dot(fine.rg, _Grain.xy) + (streaks.b + 0.6 * streaks.g) * _Grain.z * (1 - frayed);
#endif
    vec3 light = Linear(color) * Underfoot();
#ifdef MIRRORS
    float wetness = max(_TrackWetness, _Wetness) * (1 - frayed);
    float puddle = smoothstep(-0.12, 0.16, 0.22 * ruts - streaks.b * 0.9 - fine.b * 0.35 - 0.06);
    vec3 view = normalize(place - _CameraPosition.xyz);
    float grazing = 1 + dot(view, normal);
    float mirrors = wetness * _Gloss * (0.05 + 0.85 * grazing * grazing * grazing * grazing) * mix(0.55, 1, puddle);
    vec2 ripple = vec2(fine.g * 0.012, fine.r * 0.06 + fine.g * 0.02) * (1.15 - puddle);
    light = mix(light * (1 - 0.4 * _TrackWetness * (1 - frayed)), InTheMirror(view, ripple) * _LightmapSpecScale, mirrors);
#endif
    return light;
}
#endif
