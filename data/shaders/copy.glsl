// Copies a picture as it is.
#pragma depth off
#pragma cull off
uniform sampler2D _MainTex;

#ifdef VERTEX
out vec2 uv;
void main() {
    uv = vertexUV;
    gl_Position = vec4(vertexPosition, 1);
}
#endif

#ifdef FRAGMENT
in vec2 uv;
void main() {
    result = texture(_MainTex, uv);
}
#endif
