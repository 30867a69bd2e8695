// Particles and trails: lit by nothing, hidden by what stands before them.
#pragma keywords BAND
#pragma blend mix
#pragma depth test
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1, 1, 1, 1);
uniform float _Softness = 1.0;  // of the edges: 0 shows the whole picture
uniform float _Glow = 0.0;      // 1: adds its light to what lies behind it, in place of covering it

#ifdef VERTEX
out vec2 uv;
out vec4 color;
void main() {
    uv = vertexUV;
    color = vertexColor * _Color;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec4 color;
void main() {
    vec2 fromMiddle = uv * 2 - 1;
#ifdef BAND
    fromMiddle.x = 0;
#endif
    float shape = 1 - smoothstep(1 - _Softness, 1, length(fromMiddle));
    float alpha = color.a * (_Softness > 0 ? shape : 1);
    result = texture(_MainTex, uv) * vec4(color.rgb, 1) * alpha;
    result.a *= 1 - _Glow;
}
#endif
