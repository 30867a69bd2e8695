// Draws no colour, only how far away things are.
#pragma cull off

#ifdef VERTEX
void main() {
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
void main() {}
#endif
