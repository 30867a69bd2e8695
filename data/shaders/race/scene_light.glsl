// To be included by the shaders of all that is seen in a race: the scenery's light, its haze, and how light becomes a
// colour on the screen. Colours are authored as they are shown; Linear() makes them amounts of light.
#include "fog"
#include "shadows"
#pragma keywords SHADER_LOD_0 SHADER_LOD_2 LAMPLIGHT SPOTLIGHTS
uniform vec4 _CameraPosition;
uniform float _SceneTime = 0.0;
uniform vec4 _EnvLightDir = vec4(-0.5, 0.65, -0.57, 0);  // towards the sun
uniform vec4 _EnvLightColor = vec4(1.4, 1.3, 1.1, 1);
uniform vec4 _SkyLight = vec4(0.36, 0.43, 0.56, 1);
uniform vec4 _GroundLight = vec4(0.25, 0.24, 0.2, 1);
uniform vec4 _SunGlow = vec4(0, 0, 0, 0);
uniform float _CloudCover = 0.0;
uniform float _GlobalDarken = 0.0;
uniform float _TrackWetness = 0.0;
uniform sampler2D _CloudShadowTexture;
uniform vec4 _CloudShadowParameters = vec4(0, 0, 1, 1);
uniform sampler2D _Lightmap;
uniform vec4 _LightmapScaleOffset;
uniform float _LightmapScale = 2.0;
uniform samplerCube _ReflectionCubemap1;
uniform vec4 _ReflectionCubemapPosAndHDRScale1 = vec4(0, 0, 0, 1);
uniform vec4 _SpotlightPositions[4];
uniform vec4 _SpotlightDirections[4];
uniform vec4 _SpotlightColors[4];
uniform float _SpotlightIntensities[4];
uniform float _SpotlightAngles[4];
uniform float _SpotlightRanges[4];

vec3 Linear(vec3 shown) {
    return shown * shown;
}

// The light from sky and ground, which reaches shadows too.
vec3 Ambient(vec3 normal) {
    return mix(_GroundLight.rgb, _SkyLight.rgb, normal.y * 0.5 + 0.5);
}

// The sunlight that the clouds let through to a place. Multiply it by Sunlit(). It may be worked out for each vertex.
vec3 SunAt(vec3 place) {
    vec2 drifted = place.xz * _CloudShadowParameters.z + _CloudShadowParameters.xy * _SceneTime * 0.3;
    float cloud = smoothstep(0.52, 0.7, textureLod(_CloudShadowTexture, drifted, 0).r) * (1 - _CloudShadowParameters.w);
    return _EnvLightColor.rgb * (1 - 0.7 * _CloudCover) * (1 - 0.45 * cloud);
}

float FacingSun(vec3 normal) {
    return max(dot(normal, _EnvLightDir.xyz), 0);
}

// 1 in the sun, 0 in shadow, with edges as soft as this quality level affords.
float InSun(vec3 shadowPlace) {
#ifdef SHADER_LOD_2
    return SoftlySunlit(shadowPlace);
#elif !defined(SHADER_LOD_0)
    return RatherSoftlySunlit(shadowPlace);
#else
    return Sunlit(shadowPlace);
#endif
}

// The same for what stands on the ground, where soft edges are hardly seen.
float StandsInSun(vec3 shadowPlace) {
#ifdef SHADER_LOD_2
    return InSun(shadowPlace);
#else
    return Sunlit(shadowPlace);
#endif
}

vec2 LightmapPlace(vec3 place) {
    return place.xz * _LightmapScaleOffset.xy + _LightmapScaleOffset.zw;
}

// The light of the lamps at a place, and in alpha how much of the sky is seen from there.
vec4 Baked(vec2 lightmapPlace) {
    vec4 baked = textureLod(_Lightmap, lightmapPlace, 0);
    return vec4(Linear(baked.rgb) * _LightmapScale, baked.a);
}

// The light of the cars' headlights at night. They light the road more than their flat angle would let them.
vec3 Headlights(vec3 place, vec3 normal) {
    vec3 light = vec3(0);
#ifdef SPOTLIGHTS
    for (int i = 0; i < 4; ++i) {
        vec3 way = place - _SpotlightPositions[i].xyz;
        float distance = length(way) + 0.001;
        float aside = 1 - dot(way, _SpotlightDirections[i].xyz) / distance;
        float cone = max(1 - aside / (_SpotlightAngles[i] * _SpotlightAngles[i] / 8 + 0.0001), 0);
        float left = max(1 - distance / (_SpotlightRanges[i] + 0.001), 0);
        float facing = clamp(0.8 - dot(normal, way) / distance, 0, 1);
        light += _SpotlightColors[i].rgb * (_SpotlightIntensities[i] * cone * cone * left * left * facing);
    }
    light /= 1 + 1.3 * light;  // four beams together would burn gravel and sand white
#endif
    return light;
}

// The light that a surface mirrors from a direction, a little blurred. All read the same one of the smaller copies: a
// blend of two would cost twice as much.
vec3 Mirrored(vec3 direction) {
    return Linear(textureLod(_ReflectionCubemap1, direction, 1).rgb) * _ReflectionCubemapPosAndHDRScale1.w;
}

// The colour of the haze in a direction of length 1. It is a colour as shown, not an amount of light.
vec3 HazeTowards(vec3 direction) {
    float sunwards = max(dot(direction, _EnvLightDir.xyz) * 0.5 + 0.5, 0);
    sunwards *= sunwards;
    return mix(_FogColor.rgb, _SunGlow.rgb, sunwards * sunwards * _SunGlow.a);
}

// The haze in front of a place: its colour, and in alpha how much it hides. It may be worked out for each vertex.
vec4 Haze(vec3 place) {
    vec3 way = place - _CameraPosition.xyz;
    float distance = length(way) + 0.001;
    float thinner = 1 / (1 + max(way.y, 0) / 500);  // peaks stand out of the haze
    return vec4(HazeTowards(way / distance), FogShare(distance * thinner));
}

// The last step of every shader: bright light rolls off softly, and the haze lies over it.
vec3 Shown(vec3 light, vec4 haze) {
    light *= _GlobalDarken < 1 ? 1 - _GlobalDarken : 1.0;  // 1 means that there is no track
    return mix(sqrt(1.12 * light * inversesqrt(1 + 0.6 * light * light)), haze.rgb, haze.a);
}
