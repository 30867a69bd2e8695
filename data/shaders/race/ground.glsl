// Grass, sand, gravel and snow, in the colours of the vertices. A picture adds the grain: its red is the fine detail,
// green the tufts and clods, blue the broad patches. With ROCK, bare rock shows in places.
#include "race/underfoot"
#pragma keywords ROCK
uniform sampler2D _RockTex;
uniform sampler2D _MainTex;
uniform float _Metres = 5.0;  // the width of the ground that the picture covers before it repeats
uniform vec4 _Grain = vec4(0.3, 0.2, 0.2, 0);  // how strongly the picture's red, green and blue show
BETWEEN vec3 color;
#ifdef ROCK
BETWEEN vec4 rock;      // the rock's colour, and in alpha how much of it shows
BETWEEN vec3 rockSun;
BETWEEN vec3 rockSky;
#endif

#ifdef VERTEX
void Dress() {
    color = vertexColor.rgb;
#ifdef ROCK
    vec3 face = vec3(vertexUV.x, sqrt(max(1 - dot(vertexUV, vertexUV), 0)), vertexUV.y);
    rock = vertexTangent;
    rockSun = SunAt(place) * FacingSun(face);
    rockSky = Ambient(face) * (1 + 0.16 * face.x);  // so that faces differ in shadow too
    shadowPlace = ShadowPlace(place, vertexNormal * 2);
#endif
}
#endif

#ifdef FRAGMENT
vec3 Shade() {
    float shade = 1 + dot(texture(_MainTex, place.xz / _Metres).rg - 0.5, _Grain.xy);
#ifndef SHADER_LOD_0
    vec2 turned = mat2(0.8, 0.6, -0.6, 0.8) * place.xz;
    shade += dot(texture(_MainTex, turned / (_Metres * 9.3)).gb - 0.5, _Grain.zz * vec2(0.7, 1));
#endif
#ifdef ROCK
    // The rock's layers run level along a wall, whichever way it faces. Upright and much larger, they are gullies.
    vec2 onWall = vec2(place.x * 0.8 + place.z * 0.6, place.y + 0.1 * place.x - 0.2 * place.z);
    vec3 layers = texture(_RockTex, onWall / 19).rgb - 0.5;
    vec3 gullies = texture(_RockTex, onWall.yx / vec2(420, 900)).rgb - 0.5;
    float bare = smoothstep(0.47, 0.53, rock.a + (layers.g + gullies.g) * 0.5 * min(rock.a * 2 - 0.5, 1));
    vec3 stone = rock.rgb * (1 + layers.r * 0.34 + layers.b * 0.16 + gullies.r * 0.16);
    return Linear(mix(color * shade, stone, bare)) * Underfoot(mix(_SkyLight.rgb, rockSky, bare), mix(bySun, rockSun, max(bare, rock.a)));
#else
    return Linear(color * shade) * Underfoot();
#endif
}
#endif
