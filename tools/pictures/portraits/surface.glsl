// The material of each place on a car: paint, glass, lamps, grille, seams, rims.

uniform vec3 paint, roofPaint, stripePaint, rimPaint, leather, caliper;
uniform float metallic, chromeTrim, doors, pillar, rearPillar, glassEnd, cladding, stripes, roundel, sideIntake, whitewall;
uniform float lampStyle, lampSlant, grilleBars, intakes, sideStrip;

const float ROUND = 0., TWIN = 1., OBLONG = 2., SWEPT = 3., LAID = 4., POP_UP = 5., BAR = 6.;
const float PI = 3.14159265;

struct Surface {
    vec3 color;
    float gloss;  // how glossy the clear coat is
    float metal;  // how much it reflects like metal; 1 is a mirror
    vec3 glow;
    float glass;
};
const Surface kChrome = Surface(vec3(.9), 1., 1., vec3(0), 0.);
const Surface kPlastic = Surface(vec3(.014), .16, 0., vec3(0), 0.);
const Surface kPiano = Surface(vec3(.004), .8, 0., vec3(0), 0.);
const Surface kHollow = Surface(vec3(.002), 0., 0., vec3(0), 0.);
const Surface kGlass = Surface(vec3(.002, .004, .006), .8, 0., vec3(0), 1.);

Surface painted(vec3 color) { return Surface(color, 1., metallic, vec3(0), 0.); }
Surface lit(vec3 light) { return Surface(vec3(.1), 1., .5, light, 0.); }
Surface trim() { if (chromeTrim > .5) return kChrome; return kPiano; }
float repeat(float a, float step) { return abs(fract(a / step + .5) - .5) * step; }
void seam(inout Surface s, float away) {
    float kept = mix(.12, 1., smoothstep(.002, .008, abs(away)));
    s.color *= kept, s.gloss *= kept;
}

Surface roundLamp(vec2 q, float radius) {
    float r = length(q) / radius;
    if (r > .84) return kChrome;
    return lit(vec3(1., .9, .7) * (.32 + 1.9 * bell(r / .62) + .25 * q.y / radius + .1 * sin(r * 17.)));
}

void addLamps(inout Surface s, vec3 p) {
    float back = carLength - p.x;
    vec2 q = p.zy - lamp.xy;
    if (lampPods > .5 || back > 1.1) return;
    if (lampStyle <= OBLONG) {
        if (p.x < front(p) - .13) return;
        float frame = box(q, lamp.zw + .012, .02);
        if (frame < 0.) s = kPlastic;
        if (lampStyle == OBLONG) {
            if (frame < -.012) s = lit(q.x > lamp.z * .62 ? vec3(1., .33, .02) : vec3(1., .93, .78) * (.42 + 1.5 * bell(length(q + vec2(.03, 0)) / .085) + .06 * sin(q.x * 260.)));
        } else {
            if (lampStyle == TWIN) q.x = abs(q.x) - lamp.w * 1.05;
            if (length(q) < lamp.w) s = roundLamp(q, lamp.w);
        }
        return;
    }
    if (lampStyle == LAID || lampStyle == POP_UP) {
        if (p.y < nose - (lampStyle == LAID ? .07 : .17)) return;
        q = vec2(back - .22 - sweep * .55, p.z - halfWidth * (lampStyle == LAID ? .76 : .62));
        if (lampStyle == POP_UP) {
            seam(s, box(q, vec2(.13, .15), .02));
            if (box(vec2(p.z - lamp.x, p.y - nose + .13), vec2(.15, .026), .01) < 0. && back < .5) s = lit(p.z > lamp.x + .05 ? vec3(1., .35, .02) : vec3(1.4, 1.3, 1.1));
            return;
        }
        q.y -= q.x * (.3 + lampSlant);
    } else {
        q.x += .55 * ramp(back - .16) - .04;
        q.y -= lampSlant * q.x;
        if (lampStyle == BAR && abs(p.y - lamp.y - lamp.w * .45) < .008 && q.x < 0.) s = lit(vec3(1.6, 1.9, 2.3));
    }
    vec2 size = lampStyle == LAID ? vec2(.21, .075 + lamp.w * .6) : lamp.zw * vec2(1.25, 1.);
    float lens = box(vec2(q.x, q.y * (1. + .35 * sq(q.x / size.x - .3))), size, size.y * .7);
    if (lens > 0.) return;
    s = Surface(vec3(mix(.02, .5, 1. - step(.5, intakes))), 1.4, .8, vec3(0), 0.);
    float beam = length(vec2(repeat(q.x + .05, .12), q.y)) / min(size.y * .62, .04);
    if (beam < 1. && abs(q.x) < .14) s = lit(vec3(1.5, 1.6, 1.8) * (1.3 - beam));
    if (intakes > .5 && lens > -.02 && lens < -.006 && (q.y * sign(lampSlant - .13) < 0. || q.x > size.x * .7)) s = lit(vec3(1.8, 2.1, 2.6));
}

void addFace(inout Surface s, vec3 p) {
    if (p.x < frontAxle + wheel * .6) return;
    float mesh = step(.006, min(repeat(p.z + p.y * 1.5, .05), repeat(p.z - p.y * 1.5, .05)));
    Surface opening = Surface(vec3(mix(.035, .001, mesh)), .05, 0., vec3(0), 0.);
    float chin = sill + (carLength - frontAxle - wheel) * (sill - .12) * .8, low = mix(chin, bumperY, .46), tall = (bumperY - chin) * .25;
    if (FORM == PONTOON && bumperBar < .5) {
        if (box(vec2(p.z * (1. + 1.6 * (p.y - low)), p.y - low), vec2(halfWidth * .42, tall), .03) < 0.) s = opening;
        vec2 q = vec2(p.z - halfWidth * .72, p.y - low - .025 * intakes);
        q.y -= q.x * .12 * intakes;
        if (box(vec2(q.x + q.y * .4, q.y), vec2(.07 + .04 * intakes, .03 + .028 * intakes), .025) < 0.) s = opening;
        if (intakes < 1.5 && length(q) < .024) s = lit(vec3(1., .95, .8));
        if (p.y < chin + .022) s = kPlastic;
    }
    float outline = grilleOutline(p);
    if (outline < .014) s = trim();
    if (outline < 0.) {
        s = opening;
        float bar = grilleBars == 1. ? repeat(p.y - grille.y, .045) : grilleBars == 2. ? repeat(p.z, .05) : 1.;
        if (grilleBars > .5) s = kHollow;
        if (bar < .007) s = Surface(vec3(mix(.12, .8, chromeTrim)), 1., .6, vec3(0), 0.);
        if (grilleBars > 2.5) s = Surface(paint * .35, 1., metallic, vec3(0), 0.);
    }
    if (length(vec2(p.z, p.y - grille.y - grille.w * .3)) < .036) s = kChrome;
    addLamps(s, p);
}

void addFlank(inout Surface s, vec3 p) {
    float up = (p.y - sill) / (waist(p.x) - sill), opening = arch(p);
    float doorFront = min(cowl - .16, frontAxle - wheel - .16), doorLength = doors > 1.5 ? min(1.02, (doorFront - rearAxle) * .5) : 1.2;
    for (float door = 0.; door < doors; ++door) {
        float x = p.x - doorFront + doorLength * (door + .5) + .06 * sq(up - .6);
        float outline = smax(box(vec2(x, p.y - sill - 1.08), vec2(doorLength / 2., 1.), .08), .09 - opening, .05);
        seam(s, outline);
        float handle = box(vec2(x + doorLength * .34, p.y - waist(p.x) + .17), vec2(.075, .014), .012);
        if (handle < 0.) s = trim();
    }
    if (sideStrip > .5 && abs(up - (sideStrip > 1.5 ? .45 : .68)) < .018 * sideStrip && opening > .03) {
        if (sideStrip > 1.5) s = kPlastic; else s = kChrome;
    }
    vec2 q = vec2(p.x - rearAxle - wheel - .30 - .5 * (p.y - .5), up - .55);
    if (sideIntake > .5 && box(vec2(q.x, q.y * .6 * (1. + 2. * q.x)), vec2(.11, .15), .04) < 0.) s = kHollow;
    q = vec2(p.x - doorFront + .55, p.y - mix(sill, belt, .52));
    if (roundel > .5 && length(q) < .18) s = Surface(vec3(box(vec2(abs(q.x - .2 * q.y) - .04, q.y), vec2(.018, .095), .0) < 0. ? .01 : .8), 1., 0., vec3(0), 0.);
    if (FORM == PONTOON && cladding > .5 && (opening < .055 || p.y < sill + .1)) s = kPlastic;
    if (FORM == PONTOON && bumperBar < .5 && p.y < sill + .035) s = kPlastic;
    if (box(vec2(p.x, p.y - waist(.1) + .17), vec2(.36 - .12 * bumperBar, .04), .03) < 0.) s = lit(vec3(.9, .01, .01));
}

Surface paintAt(vec3 p, vec3 n, vec3 color) {
    if (stripes == 1. && abs(p.z - .13) < .09 && n.z < .6) color = stripePaint;
    if (stripes == 2. && abs(p.y - sill - .17) < .04 && n.z > .6) color = stripePaint;
    if (stripes == 3. && p.y < mix(sill, waist(p.x), .68) && p.x < frontAxle + wheel) color = stripePaint;
    if (stripes == 4. && abs(repeat(p.x - p.y * 1.3 - rearAxle + .1, 9.) - .17) < .12) color = stripePaint;
    return painted(color);
}

Surface bodySurface(vec3 p, vec3 n) {
    if (FORM != OPEN_WHEELS && arch(p) < .004 && (FORM == PONTOON || p.z > bodyHalfWidth(p.x) + .01)) return kHollow;
    Surface s = paintAt(p, n, paint);
    if (n.y > .5 && p.x > cowl - .2) seam(s, box(vec2(p.x - cowl, p.z), vec2(carLength - cowl - .2 - sweep * sq(p.z), bodyHalfWidth(p.x) * .6), .1));
    if (p.z > bodyHalfWidth(p.x) - .16 && (FORM == PONTOON || p.z < bodyHalfWidth(p.x) + .01)) addFlank(s, p);
    addFace(s, p);
    return s;
}

// The distance to the edge of the nearest window, below 0 inside it.
float window(vec3 p, vec4 faces) {
    float above = top(p) + .012 - p.y, frame = pillar + cabinEdge * .2;
    float side = smax(smax(faces.y + frame, faces.z + rearPillar, .03), faces.w + frame + .015, cabinEdge * 1.3);
    side = smax(smax(side, glassEnd - p.x + .3 * (p.y - belt), .05), above, .03);
    float ends = smax(smax(faces.x + frame * .8, faces.w + .025 + cabinEdge * .3, .05), above, .03);
    return min(side, ends);
}

float middlePillar(vec3 p) {
    float x = p.x - seatX + .12 + .14 * (p.y - belt);
    return min(abs(x), roofEnd < seatX - 1.35 ? abs(x + .98) : 1.) - .04;
}

Surface cabinSurface(vec3 p, vec3 n) {
    vec4 faces = cabinFaces(p);
    float away = window(p, faces);
    if (away > .016) return paintAt(p, n, p.y > waist(p.x) + .03 ? roofPaint : paint);
    if (away > 0.) return trim();
    if (faces.x > -.04 && middlePillar(p) < 0.) { if (bumperBar > .5) return painted(roofPaint); return kPiano; }
    return kGlass;
}

Surface wheelSurface(vec3 q, inout vec3 n) {
    float r = length(q.xy), angle = atan(q.y, q.x) + .35, out_ = r / rim;
    if (out_ > 1.015 || q.z < -.09) {
        float groove = r > wheel - .012 ? step(.006, repeat(q.z, .055)) : 1.;
        if (tread > .5 && r > wheel - .045) groove *= step(.035, repeat(angle, PI / 14.));
        bool white = whitewall > .5 && q.z > -.03 && r < mix(rim, wheel, .5);
        return Surface(vec3(white ? .7 : .017 * (.25 + .75 * groove)), .10 * groove, 0., vec3(0), 0.);
    }
    Surface metal = Surface(rimPaint, .8, .35, vec3(0), 0.);
    if (out_ > .92) return Surface(max(rimPaint, .25), 1., .5, vec3(0), 0.);
    if (spokes < .5) {  // a pressed wheel with a hub cap
        n = normalize(n + vec3(q.xy / rim, 0.) * (out_ < .58 ? 1.1 : -.4));
        if (out_ < .58) return kChrome;
        if (length(vec2(repeat(angle, PI / 4.) * .5, out_ - .75)) < .07) return kHollow;
        return metal;
    }
    if (out_ < .11) return kPiano;
    float across = abs(repeat(angle, 2. * PI / spokes) * out_ - spokeSplit * out_) / spokeWidth;
    if (across < 1. || out_ < .26) { metal.color *= 1. - .55 * smoothstep(.5, 1., across) * step(.26, out_); return metal; }
    if (out_ > .5 && out_ < .8 && abs(angle - .7) < .45) return Surface(caliper, .2, 0., vec3(0), 0.);
    return Surface(vec3(out_ < .72 ? .035 : .002), 0., 0., vec3(0), 0.);
}

Surface surface(float part, vec3 p, inout vec3 n) {
    float side = sign(p.z);
    p.z = abs(p.z);
    vec3 outwards = vec3(n.xy, n.z * side);
    if (FORM == COVERED) return Surface(paint, .05, .3, vec3(0), 0.);
    if (part == BODY) return bodySurface(p, outwards);
    if (part == CABIN) return cabinSurface(p, outwards);
    if (part == WHEEL) return wheelSurface(wheelSpace(p, side), n);
    if (part == PAINT) return painted(paint);
    if (part == SEAT) return Surface(leather, .2, 0., vec3(0), 0.);
    if (part == CHROME || (part == BUMPER && bumperBar < 1.5)) return kChrome;
    if (part == POD) {
        if (n.x > .55 && length(p.zy - lamp.xy) < lamp.w + .008) return roundLamp(p.zy - lamp.xy, lamp.w + .008);
        if (FORM == PONTOON) return painted(paint);
        return kChrome;
    }
    if (part == SPOT && n.x > .6) return roundLamp(vec2(abs(p.z - .24) - .115, p.y - bumperY - .13), .085);
    if (part == SCREEN) {
        if (smax(cabinFaces(p).x, p.y - height + .05 + .06 * sq(p.z), .1) > -.045) return trim();
        return kGlass;
    }
    return kPlastic;
}
