// To be included by all shaders of the interface. They only write Shade(), whose colour is multiplied by its alpha.
#pragma keywords CLIPPED
#pragma blend mix
#pragma depth off
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _ClipArea;       // left, bottom, right, top, in the canvas's space
uniform vec4 _ClipRoundArea;  // the same for the mask with round corners
uniform vec4 _ClipShape;      // x: the radius of those corners; y: the size of a pixel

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

/// How far the pixel lies outside a rectangle with round corners; negative inside.
float Outside(vec4 area, float radius) {
    vec2 beyond = abs(place - (area.xy + area.zw) * 0.5) - (area.zw - area.xy) * 0.5 + radius;
    return length(max(beyond, 0)) + min(max(beyond.x, beyond.y), 0) - radius;
}

/// How much of a pixel lies inside the masks.
float Clip() {
    vec2 beyond = max(_ClipArea.xy - place, place - _ClipArea.zw);
    float outside = max(beyond.x, beyond.y);
    if (_ClipShape.x > 0) {
        outside = max(outside, Outside(_ClipRoundArea, _ClipShape.x));
    }
    return clamp(0.5 - outside / _ClipShape.y, 0, 1);
}

void main() {
    result = Shade();
#ifdef CLIPPED
    result *= Clip();
#endif
}
#endif
