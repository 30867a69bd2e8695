// A drop or a flake on the camera's lens: a pale rim, brighter at its foot.
#pragma blend mix
#pragma depth off
#pragma cull off
#pragma queue 3200

#ifdef VERTEX
out vec2 fromMiddle;
out vec4 color;
void main() {
    fromMiddle = vertexUV * 2 - 1;
    color = vertexColor;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
in vec2 fromMiddle;
in vec4 color;
void main() {
    float away = length(fromMiddle);
    float shape = (1 - smoothstep(0.7, 1, away)) * (0.3 + 0.7 * away * away * (0.6 - 0.4 * fromMiddle.y));
    result = vec4(color.rgb, 1) * color.a * shape;
}
#endif
