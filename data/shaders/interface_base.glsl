// For all shaders of the interface: they only write Shade(), which gives a colour multiplied by its alpha.
#pragma keywords CLIPPED
#pragma blend mix
#pragma depth off
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _ClipArea;   // left, bottom, right, top, in the canvas's space
uniform vec4 _ClipShape;  // radius of the corners, one pixel

#ifdef VERTEX
out vec2 uv;
out vec4 color;
out vec2 place;
void main() {
    uv = vertexUV;
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
    place = vertexPosition.xy;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vertexPosition, 1));
}
#endif

#ifdef FRAGMENT
in vec2 uv;
in vec4 color;
in vec2 place;

vec4 Shade();

/// How much of a pixel lies inside the mask.
float Clip() {
    vec2 middle = (_ClipArea.xy + _ClipArea.zw) * 0.5;
    vec2 beyond = abs(place - middle) - (_ClipArea.zw - _ClipArea.xy) * 0.5 + _ClipShape.x;
    float outside = length(max(beyond, 0)) + min(max(beyond.x, beyond.y), 0) - _ClipShape.x;
    return clamp(0.5 - outside / _ClipShape.y, 0, 1);
}

void main() {
    result = Shade();
#ifdef CLIPPED
    result *= Clip();
#endif
}
#endif
