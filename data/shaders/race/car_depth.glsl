// Draws no colour, only how far away a car's body is.
#pragma blend mix
#pragma queue 2999

#ifdef VERTEX
invariant gl_Position;  // the body must lie exactly at this depth

void main() {
    gl_Position = _ViewProjection * vec4((_ObjectToWorld * vec4(vertexPosition, 1)).xyz, 1);
}
#endif

#ifdef FRAGMENT
void main() {
    result = vec4(0);
}
#endif
