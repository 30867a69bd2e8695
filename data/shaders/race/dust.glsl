// Dust and spray behind the wheels, in the scenery's light. It fades near the camera, whose view it would block.
#include "race/scene_light"
#pragma keywords DEPTH_RENDERED PARTICLE_SHADING
#pragma blend mix
#pragma depth test
#pragma cull off
#pragma queue 3060

uniform sampler2D _CameraDepthTexture;

#ifdef VERTEX
out vec2 fromMiddle;
out vec4 colour;
out vec3 onScreen;
out vec2 towardsSun;  // on the screen

void main() {
    vec3 place = (_ObjectToWorld * vec4(vertexPosition, 1)).xyz;
    fromMiddle = vertexUV * 2 - 1;
    vec3 light = Ambient(vec3(0, 1, 0)) + 0.55 * SunAt(place) + 0.04;
#ifdef LAMPLIGHT
    light += vec3(0.62, 0.52, 0.36);  // from the lamps along every road at night
#endif
    colour.rgb = Shown(Linear(vertexColor.rgb) * light, Haze(place));
    colour.a = vertexColor.a * smoothstep(2.5, 8, distance(place, _CameraPosition.xyz));
    // Drawn a little nearer to the camera than it is, or the road would cut it off along a line.
    gl_Position = _ViewProjection * vec4(place + 0.9 * normalize(_CameraPosition.xyz - place), 1);
    onScreen = gl_Position.xyw;
    towardsSun = normalize((_ViewProjection * vec4(_EnvLightDir.xyz, 0)).xy + 0.0001) * (1 - 0.7 * _CloudCover);
}
#endif

#ifdef FRAGMENT
in vec2 fromMiddle;
in vec4 colour;
in vec3 onScreen;
in vec2 towardsSun;

// Nearly sin(turns * 2 * pi), which takes several times as long.
vec2 Wave(vec2 turns) {
    vec2 swing = fract(turns) * 2 - 1;
    return 4 * swing * (abs(swing) - 1);
}

void main() {
    vec2 billowed = fromMiddle + 0.1 * Wave(fromMiddle.yx * 0.8 + vec2(0.16, 0.32));
    float alpha = colour.a * smoothstep(0.85, 0.1, length(billowed));
#ifdef DEPTH_RENDERED
    alpha *= step(gl_FragCoord.z, textureLod(_CameraDepthTexture, onScreen.xy / onScreen.z * 0.5 + 0.5, 0).r);
#endif
    vec3 shown = colour.rgb;
#ifdef PARTICLE_SHADING
    // A billow is round, so its side towards the sun is brighter. It may have been turned on the screen.
    vec2 outwards = inverse(mat2(dFdx(fromMiddle), dFdy(fromMiddle))) * fromMiddle;
    shown *= 1 + 0.3 * length(fromMiddle) * dot(normalize(outwards + 0.0001), towardsSun);
#endif
    result = vec4(shown, 1) * alpha;
}
#endif
