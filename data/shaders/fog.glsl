// To be included by shaders that show the scene's fog. FogShare() is how much of a thing it hides at a distance.
uniform vec4 _FogColor = vec4(0.055, 0.067, 0.086, 1);
uniform vec4 _FogRange = vec4(0, 0, 0, 0);  // start, end, density, and the FogMode, which is 0 without fog

float FogShare(float distance) {
    float linear = clamp((distance - _FogRange.x) / max(_FogRange.y - _FogRange.x, 0.001), 0, 1);
    float thickness = distance * _FogRange.z;
    float exponential = 1 - exp(-thickness * (_FogRange.w > 2.5 ? thickness : 1.0));
    return _FogRange.w < 0.5 ? 0.0 : _FogRange.w < 1.5 ? linear : exponential;
}
