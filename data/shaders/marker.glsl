// Draws the lines and spheres of tools over everything else. A sphere is a disc that darkens towards its edge.
#pragma blend mix
#pragma depth off
#pragma cull off

#ifdef VERTEX
out vec2 uv;
out vec4 color;
void main() {
    uv = vertexUV;
    color = vertexColor;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec4 color;
void main() {
    float outwards = dot(uv, uv);
    result = vec4(color.rgb * (1 - 0.4 * outwards), 1) * color.a * (1 - smoothstep(0.9, 1, outwards));
}
#endif
