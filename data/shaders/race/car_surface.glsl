// To be included by the shaders of a car's solid parts.
#include "race/car_light"
#pragma keywords ALPHA_BLEND
#pragma blend material

uniform float _Opacity = 1.0;  // where the car hides the other one; elsewhere it is solid
uniform mat4 _HiddenCar;       // from the world to the other car's box, whose sides are at -1 and 1
// Clear where the card's colour shows. Other materials are told apart by their colour: dark grey is matt, and light grey
// is chrome. Only lamps cover the card's colour completely; red ones are tail lamps, and bluish white ones headlamps.
uniform sampler2D _Livery;
const float kMostCover = 0.92;  // of all that isn't a lamp

#ifdef VERTEX
invariant gl_Position;  // as in car_depth
out vec2 uv;
out vec3 normal;
out vec3 toCamera;
out vec3 shadowPlace;
out vec4 haze;
out vec3 shade;  // the light without the sun's
out float open;  // how much light reaches the place between the parts of the car

void Place(vec3 position, vec3 outwards) {
    vec3 place = (_ObjectToWorld * vec4(position, 1)).xyz;
    uv = vertexUV;
    normal = normalize(mat3(_ObjectToWorld) * outwards);
    toCamera = _CameraPosition.xyz - place;
    shadowPlace = ShadowPlace(place, vec3(0, 1, 0));
    haze = Haze(place);
    shade = CarLight(normal);
    open = vertexColor.r;
    gl_Position = _ViewProjection * vec4(place, 1);
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec3 normal;
in vec3 toCamera;
in vec3 shadowPlace;
in vec4 haze;
in vec3 shade;
in float open;

// 1 where the line of sight goes on through the other car's box, with a soft edge.
float HidesCar() {
    vec3 way = mat3(_HiddenCar) * -normalize(toCamera);
    vec3 place = (_HiddenCar * vec4(_CameraPosition.xyz - toCamera, 1)).xyz;
    vec3 enters = (-sign(way) - place) / way;
    vec3 leaves = (sign(way) - place) / way;
    float metres = min(leaves.x, min(leaves.y, leaves.z)) - max(0, max(enters.x, max(enters.y, enters.z)));
    return smoothstep(0.0, 0.8, metres);
}

// 0 where the surface faces the camera, 1 where it is seen at a flat angle.
float Grazing() {
    return 1 - max(dot(normalize(normal), normalize(toCamera)), 0);
}

// A metallic colour under a clear coat, chrome, or rubber and plastic. `glow` is the light of lamps.
vec4 Coated(vec4 livery, vec3 paint, vec3 glow) {
    livery = min(livery / max(livery.a, kMostCover), 1);
    float tone = abs(livery.b - livery.r);
    float matt = livery.a * livery.a * (1 - smoothstep(0.01, 0.04, tone)) * step(livery.g, 0.3);
    float chrome = livery.a * smoothstep(0.7, 0.8, livery.g) * (1 - smoothstep(0.02, 0.05, tone));
    float gloss = 1 - 0.8 * matt;
    vec3 outwards = normalize(normal);
    vec3 mirrored = reflect(-normalize(toCamera), outwards);
    float sun = StandsInSun(shadowPlace);
    float grazing = Grazing();
    vec3 around = Mirrored(mirrored);
    float sheen = 1.7 * around.g + sun * (1 - _CloudCover) * _EnvLightColor.g * pow(max(dot(mirrored, _EnvLightDir.xyz), 0), 6);
    vec3 dull = shade + _EnvLightColor.rgb * ((1 - 0.7 * _CloudCover) * FacingSun(outwards) * sun);
    vec3 light = Linear(paint * (1 - livery.a) + livery.rgb) * (dull * (1 - 0.45 * gloss) + 0.45 * gloss * sheen);
    light = mix(light, around * 1.4, max(gloss * (0.035 + 0.5 * pow(grazing, 4)), 0.75 * chrome));
    light += CarHighlights(mirrored, sun, mix(20, 240, gloss)) * (0.02 + 0.6 * gloss * gloss);
    light = light * open + glow;
#ifdef ALPHA_BLEND
    return vec4(Shown(light, haze), mix(1, _Opacity, HidesCar()));
#else
    return vec4(Shown(light, haze), 1);
#endif
}
#endif
