// Draws each spectator as a flat figure that faces the camera, and lets some of them jump for joy. The picture has four
// figures: its red parts get the colour of the vertices, green is skin, and blue is what is dark.
#include "race/scene_light"
#pragma cull off
uniform sampler2D _MainTex;

#ifdef VERTEX
out vec2 uv;
out vec3 shirt;
out vec3 skin;
out vec3 light;
out vec4 haze;
void main() {
    vec3 centre = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    vec2 figure = floor(vertexUV / 8);
    vec2 corner = vertexUV - figure * 8;
    uv = (figure + corner * vec2(0.5, 1) + vec2(0.25, 0)) / 2;
    float own = fract(sin(dot(vertexPosition.xz, vec2(12.9, 78.2))) * 437.5);
    shirt = Linear(vertexColor.rgb);
    skin = Linear(mix(vec3(0.95, 0.76, 0.62), vec3(0.5, 0.33, 0.23), own * own));

    vec3 above = centre + vec3(0, 0.8, 0);
    light = _SkyLight.rgb * 1.3 + SunAt(centre) * 0.55 * Sunlit(ShadowPlace(above, vec3(0, 1, 0)));
#ifdef LAMPLIGHT
    light += Baked(LightmapPlace(centre)).rgb * 0.8;
#endif
    haze = Haze(centre);

    vec3 toCamera = _CameraPosition.xyz - centre;
    vec3 right = normalize(vec3(-toCamera.z, 0, toCamera.x));
    float height = length(vertexTangent.xz);
    float jump = max(sin(_SceneTime * (6 + 3 * own) + own * 40), 0) * 0.13 * figure.y;
    vec3 place = centre + (right * (corner.x - 0.5) * 0.5 + vec3(0, corner.y - 0.5, 0)) * height + vec3(0, jump, 0);
    gl_Position = _ViewProjection * vec4(place, 1);
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec3 shirt;
in vec3 skin;
in vec3 light;
in vec4 haze;
void main() {
    vec4 figure = texture(_MainTex, uv);
    if (figure.a < 0.45) {
        discard;
    }
    vec3 color = (shirt * figure.r + skin * figure.g + vec3(0.035, 0.045, 0.075) * figure.b) / figure.a;
    result = vec4(Shown(color * light, haze), 1);
}
#endif
