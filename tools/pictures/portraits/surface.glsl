// The material of each place on a car: paint, glass, lamps, grille, seams, rims.

uniform vec3 paint, roofPaint, stripePaint, rimPaint, leather, caliper;
uniform float metallic, chromeTrim, doors, pillar, rearPillar, glassEnd, cladding, stripes, roundel, sideIntake, whitewall;
uniform float lampStyle, lampSlant, grilleBars, intakes, sideStrip;
uniform float tailSlant, tailRoundness, tailLights, tailFilling, tailBand, tailLit, highLamp, lid, slats;
uniform float lampForm, vents;
uniform vec4 intake;  // half the width and height of the middle one, as shares, and of the outer ones in metres
uniform vec4 plate, plateStart, plateEnd;  // its height, half its width, and its yellow and blue; and its eight letters

const float ROUND = 0., TWIN = 1., OBLONG = 2., SWEPT = 3., LAID = 4., POP_UP = 5., BAR = 6.;
const float BLADES = 0., LINE = 1., FANGS = 2., DOTS = 3., HALO = 4., CLAWS = 5.;  // the forms of lamps that are LAID
const float SLASH = 1., SICKLE = 2., STRAKES = 3., SHOULDER = 4., GILLS = 5.;       // the intakes on the flanks
const float NOSTRILS = 1., DUCT = 2., LOUVRES = 3.;                                 // the openings of the bonnet
const float DISCS = 0., GLASSES = 1., LINES = 2., BARS = 3., EDGE = 4.;
const float LIT_BAND = 1., RED_BAND = 2., BLACK_BAND = 3., MESH_BAND = 4.;
const float BOOT = 1., HATCH = 2., BARN_DOORS = 3., TAILGATE = 4.;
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
void seam(inout Surface s, float away) {
    float kept = mix(.12, 1., smoothstep(.002, .008, abs(away)));
    s.color *= kept, s.gloss *= kept;
}

Surface roundLamp(vec2 q, float radius) {
    float r = length(q) / radius;
    if (r > .84) return kChrome;
    return lit(vec3(1., .9, .7) * (.32 + 1.9 * bell(r / .62) + .25 * q.y / radius + .1 * sin(r * 17.)));
}

// The lamps of the fastest cars. `q` is the place on the wing, as seen from above: back from the nose, and outwards.
void addRareLamps(inout Surface s, vec3 p, vec2 q) {
    const vec3 kWhite = vec3(1.9, 2.1, 2.5);
    if (lampForm == LINE) {
        float line = box(q, vec2(.30, .024), .02);
        if (line < 0.) s = kPiano;
        if (line < -.013) s = lit(kWhite);
    } else if (lampForm == DOTS) {
        if (box(q, vec2(.27, .062), .06) < 0.) s = kPiano;
        float r = length(vec2(repeat(q.x + .065, .13), q.y));
        if (abs(q.x) < .25 && r < .042) s = r > .034 ? kChrome : lit(kWhite * (1.2 - r * 20.));
    } else if (lampForm == HALO) {
        float r = length(q * vec2(.62, 1.)) / (wings > .05 ? .072 : .100);
        if (r < 1.) s = r > .82 ? lit(kWhite) : r < .42 ? lit(vec3(1.5, 1.6, 1.8) * (1.2 - r)) : kPiano;
    } else if (lampForm == CLAWS) {
        float row = floor(q.y / .055 + .5), claw = box(vec2(q.x + .045 * row, q.y - .055 * row), vec2(.115, .008), .007);
        if (box(vec2(q.x + .8 * q.y, q.y), vec2(.15, .086), .05) < 0.) s = claw < 0. && abs(row) < 1.5 ? lit(kWhite) : kPiano;
    }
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
    if (lampStyle == LAID && lampForm == FANGS) {
        vec2 fang = vec2(p.z - halfWidth * .77 - .25 * (p.y - bumperY), p.y - mix(bumperY, nose, .62));
        float away = box(fang, vec2(.036, .14), .03);
        if (away < 0. && p.x > front(p) - .3) s = abs(fang.x) < .012 && away < -.012 ? lit(vec3(1.9, 2.1, 2.5)) : kPiano;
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
        if (wings > .05) q.x = 2. * wheel + archGap + wings - .08 - p.y;  // high wings carry them in front
        q.y -= q.x * (.3 + lampSlant);
        if (lampForm > .5) {
            addRareLamps(s, p, q);
            return;
        }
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
        if (box(vec2(p.z * (1. + 1.6 * (p.y - low)), p.y - low), vec2(halfWidth * intake.x, tall * intake.y), .03) < 0.) s = opening;
        vec2 q = vec2(p.z - halfWidth * .72, p.y - low - .025 * intakes);
        q.y -= q.x * .12 * intakes;
        if (box(vec2(q.x + q.y * .4, q.y), intake.zw, .025) < 0.) s = opening;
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

// A lamp's red glass. The race makes it brighter when the car brakes.
Surface redGlass(float light) { return Surface(vec3(.2, .004, .006), 1.2, 0., vec3(1., .022, .016) * light * tailLit, 0.); }

void addTailLamps(inout Surface s, vec3 p) {
    vec2 q = p.zy - tailLamp.xy, size = tailLamp.zw;
    if (tailBand > .5 && q.x < 0. && abs(q.y) < size.y * .8) {
        s = tailBand == RED_BAND ? redGlass(.05) : kPiano;
        if (tailBand == LIT_BAND && abs(q.y) < .009) s = redGlass(1.5);
        if (tailBand == MESH_BAND && min(repeat(p.z + p.y, .04), repeat(p.z - p.y, .04)) < .005) s = kPlastic;
    }
    q.y -= tailSlant * q.x;
    if (size.y > size.x * 1.2) q = q.yx, size = size.yx;  // an upright lamp
    float cell = 2. * size.x / tailLights, lens = box(q, size, size.y * tailRoundness);
    vec2 inCell = vec2(repeat(q.x + size.x - .5 * cell, cell), q.y);
    float r = length(inCell) / min(.5 * cell, size.y);
    if (tailFilling == DISCS) lens = max((r - 1.) * size.y, abs(q.x) - size.x);
    if (lens > .010) return;
    if (lens > 0.) { s = trim(); return; }

    float light = .06;
    if (tailFilling == DISCS) light = highLamp > .5 ? .1 + 1.5 * step(.58, r) * step(r, .88) + .5 * step(r, .2) : .25 + .8 * bell(r);
    if (tailFilling == GLASSES) light = (.35 + .5 * bell(length(inCell) / size.y * .7)) * (.8 + .2 * sin(q.x * 300.));
    if (tailFilling == LINES && repeat(q.y + size.y * .5, size.y) < .007) light = 1.6;
    if (tailFilling == BARS && inCell.x < cell * .3 && abs(q.y) < size.y - .012) light = 1.1;
    if (tailFilling == EDGE && lens > -.019 && lens < -.006) light = 1.7;
    s = redGlass(light);
    if (tailFilling == GLASSES && q.x > size.x - cell) s.color = vec3(.5, .14, .01), s.glow = vec3(0);
    if (tailFilling == GLASSES && tailLights > 2.5 && abs(q.x - size.x + 1.5 * cell) < .5 * cell) s.color = vec3(.5), s.glow = vec3(0);
}

// The plate's letters are three dots wide and five high. Each is a number, whose bits are the dots.
void addPlate(inout Surface s, vec3 p, float side) {
    vec2 q = vec2(p.z * side, p.y - plate.x);
    float away = box(q, vec2(plate.y, .058), .012);
    if (away > .008) return;
    s = kPlastic;
    if (away > 0.) return;
    s = Surface(mix(vec3(.75), vec3(.8, .55, .05), plate.z), .4, 0., vec3(.02), 0.);
    if (plate.w > .5 && q.x < -plate.y + .035) s.color = vec3(.01, .05, .35);
    vec2 dots = vec2((q.x + plate.y * .84) / (plate.y * 1.68) * 32., 2.5 - q.y / .0155);
    if (dots.x < 0. || dots.x >= 32. || dots.y < 0. || dots.y >= 5. || mod(dots.x, 4.) >= 3.) return;
    int letter = int(dots.x / 4.), dot_ = int(mod(dots.x, 4.)) + 3 * int(dots.y);
    int dots_ = int(letter < 4 ? plateStart[letter] : plateEnd[letter - 4]);
    if ((dots_ >> dot_ & 1) == 1) s.color = vec3(.01);
}

void addRearFace(inout Surface s, vec3 p, float side) {
    float wide = bodyHalfWidth(0.), chin = underside(0.), deckY = waist(.1);
    if (FORM == PONTOON && bumperBar < .5) {
        if (box(vec2(p.z, p.y - chin), vec2(wide * .68, (bumperY - chin) * .62), .05) < 0. || p.y < chin + .03) s = kPlastic;
        if (cladding > .5 && p.y < bumperY) s = kPlastic;
        if (box(vec2(p.z - wide * .76, p.y - bumperY + .03), vec2(.075, .012), .01) < 0.) s = redGlass(.1);
    }
    float bottom = max(bumperY + .075, plate.x < bumperY + .07 ? 0. : plate.x - .09), lidWidth = wide * (lid == BOOT ? .70 : .80);
    if (lid > .5) seam(s, box(vec2(p.z, p.y - bottom - 2.), vec2(lidWidth, 2.), .07));
    if (lid == BARN_DOORS && p.y > bottom) seam(s, p.z);
    if (lid == TAILGATE && box(vec2(p.z, p.y - deckY + .09), vec2(.12, .028), .02) < 0.) s = kPlastic;
    addTailLamps(s, p);
    addPlate(s, p, side);
    if (lid > .5 && length(vec2(p.z, p.y - max(tailLamp.y, plate.x + .1) - .02)) < .034) s = kChrome;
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
    if (sideIntake == SLASH && box(vec2(q.x, q.y * .6 * (1. + 2. * q.x)), vec2(.11, .15), .04) < 0.) s = kHollow;
    if (sideIntake == SICKLE) {
        vec2 c = vec2(p.x - rearAxle - wheel - .62, (p.y - mix(sill, belt, .62)) * 1.35);
        float moon = max(length(c) - .47, .40 - length(c - vec2(.05, 0.)));
        if (moon < 0. && c.x < .12) s = moon < -.012 ? kPiano : kChrome;
    }
    if (sideIntake == STRAKES && box(vec2(q.x - .20, q.y), vec2(.42, .24), .1) < 0. && repeat(p.y, .062) < .019) s = kHollow;
    if (sideIntake == SHOULDER && box(vec2(q.x + .06, up - .86 + .25 * q.x), vec2(.24, .10), .06) < 0.) s = kHollow;
    if (sideIntake == GILLS && abs(up - .5) < .26 && abs(q.x - .02) < .15 && repeat(q.x + .35 * up, .1) < .024) s = kHollow;
    q = vec2(p.x - doorFront + .55, p.y - mix(sill, belt, .52));
    if (roundel > .5 && length(q) < .18) s = Surface(vec3(box(vec2(abs(q.x - .2 * q.y) - .04, q.y), vec2(.018, .095), .0) < 0. ? .01 : .8), 1., 0., vec3(0), 0.);
    if (FORM == PONTOON && cladding > .5 && (opening < .055 || p.y < sill + .1)) s = kPlastic;
    if (FORM == PONTOON && bumperBar < .5 && p.y < sill + .035) s = kPlastic;
    if (box(vec2(p.x, p.y - waist(.1) + .17), vec2(.36 - .12 * bumperBar, .04), .03) < 0.) {
        if (p.x < .14) s = redGlass(.5); else s = lit(vec3(.9, .01, .01) * tailLit);
    }
}

Surface paintAt(vec3 p, vec3 n, vec3 color) {
    if (stripes == 1. && abs(p.z - .13) < .09 && n.z < .6) color = stripePaint;
    if (stripes == 2. && abs(p.y - sill - .17) < .04 && n.z > .6) color = stripePaint;
    if (stripes == 3. && p.y < mix(sill, waist(p.x), .68) && p.x < frontAxle + wheel) color = stripePaint;
    if (stripes == 4. && abs(repeat(p.x - p.y * 1.3 - rearAxle + .1, 9.) - .17) < .12) color = stripePaint;
    if (stripes == 5. && p.y < mix(sill, belt, .30 + .22 * smoothstep(carLength, 0., p.x)) + .05 * sin(p.x * 1.4)) color = stripePaint;
    if (stripes == 6. && p.z < .30 - .10 * smoothstep(cowl, carLength, p.x) && n.z < .6) color = abs(p.z - .27) < .03 ? paint : stripePaint;
    if (stripes == 7. && p.x + .7 * p.y < rearAxle + wheel + .75) color = stripePaint;
    if (stripes == 8. && abs(abs(p.z - .34) - .022) < .008 && n.z < .6) color = stripePaint;
    return painted(color);
}

Surface bodySurface(vec3 p, vec3 n, float side) {
    bool isWheelWell = FORM == PONTOON ? p.z > wheelWell() - .01 && (wings < .05 || n.y < .3) : p.z > bodyHalfWidth(p.x) + .01;
    if (FORM != OPEN_WHEELS && arch(p) < .004 && isWheelWell) return kHollow;
    Surface s = paintAt(p, n, paint);
    if (p.x < .75 && n.x < -.64) {
        addRearFace(s, p, side);
        return s;
    }
    if (p.x < .7 && n.y < -.4) return kPlastic;
    if (n.y > .5 && p.x > cowl - .2) seam(s, box(vec2(p.x - cowl, p.z), vec2(carLength - cowl - .2 - sweep * sq(p.z), bodyHalfWidth(p.x) * (wings > .05 ? .4 : .6)), .1));
    if (vents > .5 && n.y > .4 && p.x > cowl) {
        float back_ = carLength - p.x;
        if (vents == NOSTRILS && box(vec2(back_ - .62, p.z - .22 - .25 * (back_ - .62)), vec2(.17, .075), .06) < 0.) s = kHollow;
        if (vents == DUCT && box(vec2(back_ - .55 - .5 * p.z * p.z, p.z), vec2(.07, .40), .06) < 0.) s = kHollow;
        if (vents == LOUVRES && abs(p.z - halfWidth * .72) < .13 && abs(p.x - frontAxle + .04) < .17 && repeat(p.x, .068) < .021) s = kHollow;
    }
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

Surface cabinSurface(vec3 p, vec3 n, float side) {
    vec4 faces = cabinFaces(p);
    float away = window(p, faces);
    if (n.x < -.3 && p.z < .15 && abs(away + .025) < .009 && p.y > belt + .2 && highLamp > .5) return redGlass(.8);
    if (away > .016) {
        Surface s = paintAt(p, n, p.y > waist(p.x) + .03 ? roofPaint : paint);
        if (n.x < -.64) addRearFace(s, p, side);
        return s;
    }
    if (away > 0.) return trim();
    if (faces.x > -.04 && middlePillar(p) < 0.) { if (bumperBar > .5) return painted(roofPaint); return kPiano; }
    if (n.x < -.1 && faces.z > -.05 && ((slats > .5 && repeat(p.x, .16) < .035) || (lid == BARN_DOORS && p.z < .06))) return painted(roofPaint);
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

Surface seatOrDriver(float part, vec3 p) {
    if (part == SEAT) return Surface(leather, .2, 0., vec3(0), 0.);
    if (part == SUIT) return Surface(vec3(.26, .32, .42), .1, 0., vec3(0), 0.);
    vec3 q = vec3(p.xy, abs(p.z)) - vec3(seatX + .07, belt + .29 - seatDrop(), seatPlace());
    if (IS_OPEN == 0) {  // behind glass, in the shade of the roof, where a light helmet would look like a sign on the pane
        if (q.x > -.01 && abs(q.y) < .055) return Surface(vec3(.012, .014, .018), 1., 0., vec3(0), 0.);
        return Surface(vec3(.20) * (.35 + .65 * ramp(.5 + 4. * q.y)), 1., 0., vec3(0), 0.);
    }
    if (q.x > .03 && abs(q.y - .01) < .04) return Surface(vec3(.20, .26, .33), 1., 0., vec3(0), 0.);
    return Surface(abs(q.z) < .03 ? paint : vec3(.75), 1., 0., vec3(0), 0.);
}

// What is seen from a place behind a window in direction `d`: a seat, the driver, the pillars of the far side, and
// `daylight` between them.
vec3 insideCabin(vec3 p, vec3 d, vec3 daylight) {
    p += d * .04;
    for (int step = 0; step < 60; ++step) {
        vec3 q = vec3(p.xy, abs(p.z));
        vec4 faces = cabinFaces(q);
        vec2 near = seatsAndDriver(p);
        float wall = -cabin(faces, p.y);
        if (near.x < .004) return seatOrDriver(near.y, p).color * (.08 + .6 * ramp(p.y - belt + .05));
        if (wall < .002 && step > 8) return window(q, faces) < 0. && middlePillar(q) > 0. ? daylight : vec3(.004);
        p += d * max(min(near.x, wall + .01), .012);
    }
    return vec3(.004);
}

Surface surface(float part, vec3 p, inout vec3 n) {
    float side = sign(p.z);
    p.z = abs(p.z);
    vec3 outwards = vec3(n.xy, n.z * side);
    if (FORM == COVERED) return Surface(paint, .05, .3, vec3(0), 0.);
    if (part == BODY) return bodySurface(p, outwards, side);
    if (part == CABIN) return cabinSurface(p, outwards, side);
    if (part == WHEEL) return wheelSurface(wheelSpace(p, side), n);
    if (part == PAINT) return painted(paint);
    if (part == SEAT || part == SUIT || part == HELMET) return seatOrDriver(part, p);
    if (part == CHROME || (part == BUMPER && bumperBar < 1.5)) return kChrome;
    if (part == EXHAUST) {
        if (n.x < -.6 && (engine > .5 || length(vec2(abs(p.z - exhaust.x) - exhaust.w, p.y - exhaust.y)) < exhaust.z * .8)) return kHollow;
        return kChrome;
    }
    if (part == SNORKEL) {
        if (n.x > .85 && length(p.zy - vec2(0., snorkel.y)) < .09) return kHollow;
        return painted(roofPaint);
    }
    if (part == SPARE) {
        float r = length(vec2(p.z, p.y - spareWheel)) / wheel;
        if (r > .72) return Surface(vec3(.017) * step(.01, repeat(p.x, .05)), .1, 0., vec3(0), 0.);
        if (r > .68 || r < .12) return kChrome;
        return painted(paint);
    }
    if (part == POD && p.x < rearAxle) {
        Surface s = kChrome;
        if (n.x < -.4) addTailLamps(s, p);
        return s;
    }
    if (part == POD) {
        if (n.x > .55 && length(p.zy - lamp.xy) < lamp.w + .008) return roundLamp(p.zy - lamp.xy, lamp.w + .008);
        if (FORM == PONTOON) return painted(paint);
        return kChrome;
    }
    if (part == SPOT && n.x > .6) return roundLamp(vec2(abs(p.z - .24) - .115, p.y - bumperY - .13), .085);
    if (part == SCREEN) {
        if (smax(cabinFaces(p).x, p.y - paneTop + .05 + .06 * sq(p.z), .1) > -.045) return trim();
        return kGlass;
    }
    return kPlastic;
}
