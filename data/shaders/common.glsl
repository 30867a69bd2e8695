// The engine puts this file before every shader. It declares what the engine passes, and the colour that it expects.
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUV;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec3 vertexNormal;
layout(location = 4) in vec4 vertexTangent;
layout(location = 5) in vec2 vertexUV2;
#endif

#ifdef FRAGMENT
out vec4 result;
#endif
