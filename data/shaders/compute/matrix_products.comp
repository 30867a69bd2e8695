// Arithmetic that measures how fast the graphics card is: it turns each element's point by its matrix, nMath times.
#pragma kernel CSMain
layout(local_size_x = 1) in;

// Arrays of floats, because vectors would be padded.
struct TestData {
    float point[3];
    float matrix[16];
};
layout(std430) buffer testDataBuffer { TestData elements[]; };
uniform float nMath;

void CSMain() {
    uint index = gl_WorkGroupID.x;
    float m[16] = elements[index].matrix;
    mat3 turn = mat3(m[0], m[1], m[2], m[4], m[5], m[6], m[8], m[9], m[10]);
    vec3 point = vec3(elements[index].point[0], elements[index].point[1], elements[index].point[2]);
    for (int operation = 0; operation < int(nMath); ++operation) {
        point = turn * point;
    }
    elements[index].point = float[3](point.x, point.y, point.z);
}
