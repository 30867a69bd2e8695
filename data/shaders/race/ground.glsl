// Grass, sand, gravel and snow: the colours of the vertices, with a grain. The picture's red is its fine detail, green
// its tufts and clods, blue its broad patches.
#include "race/underfoot"
uniform sampler2D _MainTex;
uniform float _Metres = 5.0;  // that the picture covers
uniform vec4 _Grain = vec4(0.3, 0.2, 0.2, 0);  // how much each of the three shows
BETWEEN vec3 color;

#ifdef VERTEX
void Dress() {
    color = vertexColor.rgb;
}
#endif

#ifdef FRAGMENT
vec3 Shade() {
    float shade = 1 + dot(texture(_MainTex, place.xz / _Metres).rg - 0.5, _Grain.xy);
#ifndef SHADER_LOD_0
    vec2 turned = mat2(0.8, 0.6, -0.6, 0.8) * place.xz;
    shade += dot(texture(_MainTex, turned / (_Metres * 9.3)).gb - 0.5, _Grain.zz * vec2(0.7, 1));
#endif
    return Linear(color * shade) * Underfoot();
}
#endif
