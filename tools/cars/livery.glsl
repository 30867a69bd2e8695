// The colour of a place in a car's livery. The shaders of the race tell materials apart by it: the livery is clear where the
// card's colour shows, dark grey is matt, and light grey is chrome. Only lamps cover the card's colour completely, so that
// no paint is taken for one; red ones are tail lamps, and bluish white ones headlamps.
const float MOST = 12. / 13.;  // the cover of all that isn't a lamp

// What is seen through a window from straight before it, brighter than it is, because the livery lies on the glass. Both
// sides of a car have the same livery, so there the driver sits behind the nearer window. They are darker, or one would
// see two drivers from a corner of the car.
vec3 behindGlass(vec3 p, vec3 n) {
    const vec3 kDaylight = vec3(.07, .075, .085);
    if (abs(n.x) > abs(n.z)) return 2.2 * insideCabin(p, vec3(-sign(n.x), -.06, 0.), kDaylight / 2.2);
    return .7 * insideCabin(vec3(p.xy, abs(p.z) * wheelAt), vec3(0., -.06, -wheelAt), kDaylight / .7);
}

vec4 coded(float part, vec3 p, vec3 n) {
    Surface s = surface(part, p, n);
    if (part == SCREEN && s.glass > .5) return vec4(0);
    float light = max(s.glow.r, s.glow.b);
    if (light > .04) {
        if (s.glow.r > 9. * s.glow.g) return vec4(sqrt(min(.2 + .5 * light, 1.)), .04, .05, 1.);
        if (s.glow.r > 2. * s.glow.g) return vec4(.95, .55, .1, MOST);
        return vec4(vec3(.84, .92, 1.) * min(.55 + .35 * light, 1.), 1.);
    }
    float share = dot(s.color, paint) / dot(paint, paint);
    if (s.metal == metallic && share < 1.01 && length(s.color - share * paint) < .05 * length(s.color)) return vec4(0., 0., 0., MOST * (1. - sqrt(min(share, 1.))));
    if (part == CABIN && s.glass > .5) s.color = max(s.color, behindGlass(p, n));
    vec3 shown = sqrt(clamp(s.color, 0., 1.));
    float grey = dot(shown, vec3(.3, .6, .1));
    if (s.metal > .95) return vec4(vec3(.84), MOST);
    bool isGrey = abs(shown.r - shown.b) < .045;
    if (s.gloss < .5 && grey < .3 && isGrey) return vec4(vec3(grey), MOST);
    if (isGrey) shown.b += grey < .4 ? .045 : grey < .65 ? 0. : -.08;
    return vec4(shown, MOST);
}
