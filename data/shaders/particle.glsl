// Particles and trails. No light changes their colours, but things in front of them hide them.
#pragma keywords BAND DEPTH_RENDERED
#pragma blend mix
#pragma depth test
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1, 1, 1, 1);
uniform float _Softness = 1.0;  // how far the edges fade towards the middle; 0 shows the whole picture
uniform float _Glow = 0.0;      // at 1 a particle adds its light to what lies behind it, instead of covering it
uniform sampler2D _CameraDepthTexture;

#ifdef VERTEX
out vec2 uv;
out vec4 color;
out vec3 onScreen;
void main() {
    uv = vertexUV;
    color = vertexColor * _Color;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
    onScreen = gl_Position.xyw;
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec4 color;
in vec3 onScreen;
void main() {
    vec2 fromMiddle = uv * 2 - 1;
#ifdef BAND
    fromMiddle.x = 0;
#endif
    float shape = 1 - smoothstep(1 - _Softness, 1, length(fromMiddle));
    float alpha = color.a * (_Softness > 0 ? shape : 1);
#if defined(DEPTH_RENDERED) && !defined(BAND)
    // These particles are drawn into a picture of their own, so only this texture tells what stands in front of them.
    alpha *= step(gl_FragCoord.z, textureLod(_CameraDepthTexture, onScreen.xy / onScreen.z * 0.5 + 0.5, 0).r);
#endif
    result = texture(_MainTex, uv) * vec4(color.rgb, 1) * alpha;
    result.a *= 1 - _Glow;
}
#endif
