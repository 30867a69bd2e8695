// To be included by shaders that fill a whole picture, mostly from another one. They only write Shade().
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
vec4 Shade();
void main() {
    result = Shade();
}
#endif
