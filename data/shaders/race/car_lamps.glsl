// Lights up the lamps in a car's picture: the red ones, or with HEADLAMPS the bluish white ones.
#pragma keywords HEADLAMPS
#pragma blend add
#pragma depth test
#pragma queue 3050

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1, 1, 1, 1);
uniform float _OneMinusFade = 1.0;

#ifdef VERTEX
out vec2 uv;

void main() {
    uv = vertexUV;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
in vec2 uv;

void main() {
    vec3 livery = texture(_MainTex, uv).rgb;
#ifdef HEADLAMPS
    float lamp = smoothstep(0.02, 0.06, livery.b - livery.r) * livery.b;
#else
    float lamp = smoothstep(0.1, 0.6, livery.r - 2 * livery.g);
#endif
    result = vec4(_Color.rgb * lamp * mix(0.5, 1, _OneMinusFade), 0);
}
#endif
