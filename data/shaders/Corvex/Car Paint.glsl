// A car's sheet metal in its card's colour. Glass, lamps and trim come from a picture that is transparent elsewhere.
#include "race/car_surface"

uniform sampler2D _MainTex;
uniform vec4 _PaintDiffuseColorF0 = vec4(0.8, 0.1, 0.1, 1);
uniform vec4 _PaintDiffuseColorF90 = vec4(0.4, 0.05, 0.05, 1);

#ifdef VERTEX
out vec2 uv;

void main() {
    uv = vertexUV;
    Place(vertexPosition, vertexNormal);
}
#endif

#ifdef FRAGMENT
in vec2 uv;

void main() {
    vec4 livery = texture(_MainTex, uv);
    float grazing = Grazing();
    vec3 paint = mix(_PaintDiffuseColorF0.rgb, _PaintDiffuseColorF90.rgb, grazing * grazing);
    // What is dark grey in the picture is matt plastic. Glass is bluish and stays glossy.
    float matt = livery.a * livery.a * (1 - smoothstep(0.01, 0.04, abs(livery.b - livery.r))) * step(livery.g, 0.3);
    result = Coated(paint * (1 - livery.a) + livery.rgb, 1 - 0.8 * matt);
}
#endif
