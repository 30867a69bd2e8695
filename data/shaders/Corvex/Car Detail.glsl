// Wheels and fittings, in the colours of their mesh. The lighter a colour is, the glossier.
#include "race/car_surface"
#pragma keywords WHEEL_SPINNING

uniform float _DistanceTravelled = 0.0;
uniform float _WheelRadius = 1.0;  // the car's scale, which enlarges the wheels too

#ifdef VERTEX
out vec3 colour;

void main() {
    colour = vertexColor.rgb;
    vec3 position = vertexPosition;
    vec3 outwards = vertexNormal;
#ifdef WHEEL_SPINNING
    vec2 axle = vertexUV2;  // the axle's z and y; y, its height, is also the wheel's radius
    float angle = _DistanceTravelled / (_WheelRadius * axle.y);
    mat2 turn = mat2(cos(angle), -sin(angle), sin(angle), cos(angle));
    position.zy = axle + turn * (position.zy - axle);
    outwards.zy = turn * outwards.zy;
#endif
    Place(position, outwards);
}
#endif

#ifdef FRAGMENT
in vec3 colour;

void main() {
    result = Coated(colour, colour.b);
}
#endif
