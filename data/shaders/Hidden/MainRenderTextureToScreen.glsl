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

float Brightness(int x, int y) {
    return dot(texelFetch(_MainTex, ivec2(x, y), 0).rgb, vec3(0.3, 0.59, 0.11));
}

// The four pixels at the corners of this one tell the direction of an edge, and two samples blur along it.
vec3 Smoothed() {
    ivec2 size = textureSize(_MainTex, 0);
    ivec2 pixel = ivec2(uv * size);
    ivec2 low = max(pixel - 1, 0);
    ivec2 high = min(pixel + 1, size - 1);
    float rising = Brightness(high.x, high.y) - Brightness(low.x, low.y);
    float falling = Brightness(high.x, low.y) - Brightness(low.x, high.y);
    vec2 along = vec2(rising - falling, -rising - falling) / 2;
    float contrast = length(along) + 0.0001;
    along /= contrast;
    along *= min(0.45 / (min(abs(along.x), abs(along.y)) + 0.2), 1.6) * smoothstep(0.03, 0.12, contrast);
    along /= size;
    return (At(uv + along) + At(uv - along)) / 2;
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
