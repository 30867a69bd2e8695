// Brings a race camera's picture to the screen, in pass 1 with its bloom, and darkens its corners a little. On the
// middle quality level it also smooths the edges; on the highest, the picture was drawn with smooth edges.
#include "picture_base"
#pragma passes 2
#pragma keywords SHADER_LOD_1 SCREEN_BLOOM DEBUG_BLOOM
uniform sampler2D _BloomTex;
uniform float _BloomIntensity = 1.5;
uniform vec4 _BloomColour = vec4(1, 1, 1, 1);

#ifdef FRAGMENT
vec3 At(vec2 place) {
    return textureLod(_MainTex, place, 0).rgb;
}

// Four samples find the direction of an edge; two more blur along it.
vec3 Smoothed() {
    const vec3 brightness = vec3(0.3, 0.59, 0.11);
    vec2 pixel = 1 / vec2(textureSize(_MainTex, 0));
    vec4 corners = vec4(dot(At(uv + pixel * vec2(-0.5, -0.5)), brightness), dot(At(uv + pixel * vec2(0.5, -0.5)), brightness),
                        dot(At(uv + pixel * vec2(-0.5, 0.5)), brightness), dot(At(uv + pixel * vec2(0.5, 0.5)), brightness));
    vec2 along = vec2(dot(corners, vec4(-1, -1, 1, 1)), dot(corners, vec4(1, -1, 1, -1)));
    float contrast = length(along) + 0.0001;
    along /= contrast;
    along *= min(0.45 / (min(abs(along.x), abs(along.y)) + 0.2), 1.6) * smoothstep(0.03, 0.12, contrast);
    return (At(uv + along * pixel) + At(uv - along * pixel)) / 2;
}

vec4 Shade() {
#ifdef SHADER_LOD_1
    vec3 color = Smoothed();
#else
    vec3 color = At(uv);
#endif
#if PASS == 1
    vec3 bloom = texture(_BloomTex, uv).rgb * _BloomColour.rgb * _BloomIntensity;
#if defined(DEBUG_BLOOM)
    color = bloom;
#elif defined(SCREEN_BLOOM)
    color = 1 - (1 - color) * max(1 - bloom, 0);
#else
    color += bloom;
#endif
#endif
    vec2 fromMiddle = uv - 0.5;
    return vec4(color * (1 - 0.3 * dot(fromMiddle, fromMiddle)), 1);
}
#endif
