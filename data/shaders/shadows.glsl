// To be included by shaders that show shadows: it tells whether the sun reaches a place.
#pragma keywords SHADOWS
uniform sampler2DShadow _ShadowMap;
uniform mat4 _WorldToShadow;
uniform vec4 _ShadowPixel;  // the size of the shadow map's pixels: xy as a share of the map, z in metres

// Where to look in the shadow map for a place on a surface. It lies a little off the surface, which would shade itself
// otherwise. It may be worked out for each vertex.
vec3 ShadowPlace(vec3 place, vec3 normal) {
    return (_WorldToShadow * vec4(place + normal * (_ShadowPixel.z * 1.5 + 0.03), 1)).xyz;
}

// 1 in the sun, 0 in shadow.
float Sunlit(vec3 shadowPlace) {
#ifdef SHADOWS
    return textureLod(_ShadowMap, shadowPlace, 0);
#else
    return 1.0;
#endif
}

// Like Sunlit(), but edges look less like a saw, at twice the cost.
float RatherSoftlySunlit(vec3 shadowPlace) {
    vec3 aside = vec3(_ShadowPixel.xy * 0.5, 0);
    return (Sunlit(shadowPlace + aside) + Sunlit(shadowPlace - aside)) / 2;
}

// Like Sunlit(), but with softer edges and at four times the cost.
float SoftlySunlit(vec3 shadowPlace) {
    vec3 across = vec3(_ShadowPixel.xy * vec2(0.7, 0.3), 0);
    vec3 along = vec3(_ShadowPixel.xy * vec2(-0.3, 0.7), 0);
    return (Sunlit(shadowPlace + across) + Sunlit(shadowPlace - across) + Sunlit(shadowPlace + along) +
            Sunlit(shadowPlace - along)) / 4;
}
