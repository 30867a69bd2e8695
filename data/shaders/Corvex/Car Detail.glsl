// A car's wheels.
#include "race/car_surface"
#pragma keywords WHEEL_SPINNING

uniform float _DistanceTravelled = 0.0;
uniform float _WheelRadius = 1.0;  // the car's scale, which enlarges the wheels too
uniform float _Steering = 0.0;     // how far the front wheels turn to the right, in radians

#ifdef VERTEX
void main() {
    vec3 position = vertexPosition;
    vec3 outwards = vertexNormal;
#ifdef WHEEL_SPINNING
    vec2 axle = vertexUV2;  // the axle's z and y; y, its height, is also the wheel's radius
    float angle = _DistanceTravelled / (_WheelRadius * axle.y);
    mat2 turn = mat2(cos(angle), -sin(angle), sin(angle), cos(angle));
    position.zy = axle + turn * (position.zy - axle);
    outwards.zy = turn * outwards.zy;
    if (axle.x > 0) {
        position.x += _Steering * (position.z - axle.x);
        outwards.z -= _Steering * outwards.x;
    }
#endif
    Place(position, outwards);
}
#endif

#ifdef FRAGMENT
void main() {
    result = Coated(texture(_Livery, uv), vec3(0), vec3(0));
}
#endif
