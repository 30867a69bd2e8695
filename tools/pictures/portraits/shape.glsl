// The shape of a car, as a function that gives the distance from any point to it. Coordinates are in metres: x from the
// tail to the nose, y up from the road, z from the middle outwards. The figures come from design.py.

uniform float carLength, halfWidth, height, sill, belt, wedge, nose, tailDrop, crown, edge, corner, sweep, rake, barrel;
uniform float rearAxle, frontAxle, wheel, rim, tyreWidth, archGap, archSquare, flare, wings, wingFall, crease, scallop;
uniform float cowl, header, roofEnd, deck, roofArc, cabinEdge, tumble, cabinInset, bed, seatX, paneTop;
uniform float seatZ;     // how far the seats are from the middle, as a share of the body's width
uniform float wheelAt;   // the side with the steering wheel: -1 left, 1 right
uniform float spokes, spokeWidth, spokeSplit, tread, steer;
uniform float bumperY, bumperBar, lampPods, spoiler, rails, scoop, spotLamps, hoops, fins;
uniform vec4 lamp;    // the middle (z, y), and half the width and height
uniform vec4 grille;  // the same for the grille
uniform vec2 grilleForm;  // how much wider it is at the top, and how round its corners are
uniform vec4 tailLamp;  // the same for the tail lamps
uniform vec4 exhaust;   // the middle of a pair of pipes, their radius, and half the distance between them
uniform vec4 snorkel;   // an intake on the roof: where it begins (x, y) and ends
uniform vec4 backFin;   // a fin on the spine: the upper edge's ends
uniform float wingForm, spats, splitter;
uniform float tailPods, tailStep, diffuser, spareWheel, engine;

const float BODY = 0., CABIN = 1., WHEEL = 2., BLACK = 3., CHROME = 4., PAINT = 5., SEAT = 6., POD = 7., SCREEN = 8.,
            BUMPER = 9., SPOT = 10., EXHAUST = 11., SPARE = 12., SUIT = 13., HELMET = 14., SNORKEL = 15.;
const float PYLONS = 0., HOOP = 1., TAIL_FINS = 2., TWO_DECKS = 3.;

float sq(float a) { return a * a; }
float ramp(float a) { return max(a, 0.); }
float smin(float a, float b, float k) { return min(a, b) - sq(ramp(k - abs(a - b))) / (4. * k); }
float smax(float a, float b, float k) { return -smin(-a, -b, k); }
float box(vec2 p, vec2 size, float r) { vec2 q = abs(p) - size + r; return length(max(q, 0.)) + min(max(q.x, q.y), 0.) - r; }
float box(vec3 p, vec3 size, float r) {
    vec3 q = abs(p) - size + r;
    return length(max(q, 0.)) + min(max(q.x, max(q.y, q.z)), 0.) - r;
}
float rod(vec3 p, vec3 a, vec3 b, float r) {
    p -= a, b -= a;
    return length(p - b * clamp(dot(p, b) / dot(b, b), 0., 1.)) - r;
}
float repeat(float a, float step) { return abs(fract(a / step + .5) - .5) * step; }
float bell(float a) { return sq(ramp(1. - a * a)); }
void join(inout vec2 nearest, float away, float part) { nearest = away < nearest.x ? vec2(away, part) : nearest; }

// The place of a point as seen from the nearer axle.
vec2 fromAxle(vec3 p) { return vec2(p.x - (p.x > .5 * (rearAxle + frontAxle) ? frontAxle : rearAxle), p.y - wheel); }
float roundWheel(vec3 p) {
    vec2 q = fromAxle(p);
    float r = wheel + archGap;
    return box(vec2(q.x, ramp(q.y)), vec2(r), r * (1. - archSquare));
}
// The distance to the wheel's opening in the body. Spats cover the rear one.
float arch(vec3 p) { return roundWheel(p) + (p.x < .5 * (rearAxle + frontAxle) ? spats : 0.); }

// How far from the middle a wheel's hollow begins. The bonnet between high wings is lower than the wheels.
float wheelWell() { return halfWidth - tyreWidth - (wings > .05 ? .10 : .18); }

// The height of the upper edge of bonnet, doors and boot.
float waist(float x) {
    float ahead = ramp(x - cowl + .25) / (carLength - cowl + .25);
    return belt + wedge * ramp(cowl - x) - (belt - nose) * ahead * ahead * (1.5 - .5 * ahead) - tailDrop * sq(ramp(1. - x / 1.2));
}

float bodyHalfWidth(float x) {
#if FORM == VINTAGE
    return halfWidth * mix(.80, .36, smoothstep(cowl - .7, carLength + .2, x));
#elif FORM == OPEN_WHEELS
    return halfWidth * mix(.74, .34, smoothstep(cowl - .7, frontAxle + .1, x)) * mix(.7, 1., smoothstep(rearAxle, rearAxle + .8, x));
#else
    return halfWidth * (1. - .065 * sq(2. * x / carLength - .95));
#endif
}

float grilleOutline(vec3 p) {
    vec2 q = vec2(p.z - grille.x, p.y - grille.y);
    q.x /= 1. + grilleForm.x * clamp(q.y / grille.w, -1., 1.);
    return box(q, grille.zw, min(grille.z, grille.w) * grilleForm.y);
}

float front(vec3 p) {
    float across = sq(p.z / halfWidth);
    return carLength - sweep * across * (.55 + .45 * across) - rake * sq(ramp(p.y - bumperY)) - (.9 - 2.5 * min(sweep, .33)) * sq(ramp(bumperY - p.y));
}

// The rear end. The bumper stands out a little below the lamps.
float back(vec3 p) {
    float inset = tailStep * smoothstep(bumperY, bumperY + .08, p.y) * smoothstep(.95, .6, p.z / halfWidth);
    return .14 * sq(p.z / halfWidth) + .25 * sq(p.y - .55) + inset;
}

// The body's lower edge, which is higher before the front wheels and behind the rear ones.
float underside(float x) { return sill + (ramp(x - frontAxle - wheel) + ramp(rearAxle - wheel - x)) * (sill - .12) * .8; }

float top(vec3 p) {
    float across = p.z / bodyHalfWidth(p.x), level = waist(p.x) - crown * across * across;
#if FORM == PONTOON
    float overWheel = 2. * wheel + archGap + .065 + wings;
    float wing = smax(overWheel - wingFall * sq(p.x - frontAxle), overWheel + .02 - .2 * sq(p.x - rearAxle), .1);
    level = mix(level, smax(level, wing, .08), smoothstep(.30, .85, across));
    level += .014 * smoothstep(.10, .0, across - .30 - .16 * (carLength - p.x) / (carLength - cowl)) * smoothstep(cowl, cowl + .4, p.x);
    level += fins * sq(ramp(1. - p.x / 1.7)) * smoothstep(.6, .9, across);
#endif
    return level;
}

float body(vec3 p) {
    float shoulder = waist(min(p.x, cowl + .5)), up = (p.y - sill) / (shoulder - sill);
    float side = bodyHalfWidth(p.x) - barrel * sq(up - .55), opening = arch(p);
#if FORM == PONTOON
    side += flare * sq(smoothstep(.30, -.05, opening)) + .010 * smoothstep(.055, .035, opening);
    if (spats > 0. && p.x < .5 * (rearAxle + frontAxle)) side = mix(side, halfWidth + .7 * flare, smoothstep(.25, -.05, roundWheel(p)));
    side += crease * ramp(1. - abs(up - .78) / .13);
    side -= scallop * bell((up - .36 + .07 * (p.x - cowl)) / .26) * smoothstep(.05, .45, opening);
#endif
    float ends = max((p.x - front(p)) * .85, back(p) - p.x);
    float away = smax(smax(p.z - side, ends, corner), (p.y - top(p)) * .9, edge);
    float bottom = underside(p.x);
    away = smax(away, bottom - p.y, .04);
    away = smax(away, -max(p.z - bodyHalfWidth(0.) * .62, p.y - bottom - diffuser * (1. - p.x / .7)) - step(diffuser, 0.), .02);
    away += .022 * smoothstep(.008, -.012, grilleOutline(p)) * step(frontAxle, p.x);
#if FORM == PONTOON
    away = smax(away, -max(opening, wheelWell() - p.z), .015);
#endif
    return away;
}

// How far a point lies outside the side windows, the windscreen, the rear window and the roof.
vec4 cabinFaces(vec3 p) {
    float rise = height - belt, up = (p.y - belt) / rise, across = sq(p.z / halfWidth);
    float side = bodyHalfWidth(min(p.x, cowl - .4)) - cabinInset - tumble * up * (.7 + .3 * up);
    float screenRun = cowl - header, backRun = roofEnd - deck;
    float screen = p.x - (cowl - screenRun * up * (.82 + .18 * up) - (.10 + .36 * screenRun) * across);
    float back = deck + backRun * ramp(up) * (.7 + .3 * up) + .2 * across - p.x;
    float roof = height - roofArc * sq(p.x - mix(roofEnd, header, .6)) - .09 * across;
    return vec4(p.z - side, screen * rise / length(vec2(rise, screenRun)), back * rise / length(vec2(rise, backRun)), p.y - roof);
}

float cabin(vec4 faces, float y) {
    float outline = smax(max(faces.y, faces.z), faces.w, cabinEdge * 1.3);
    return max(smax(outline, faces.x, cabinEdge), belt - .22 - y);
}

// How far the seats are from the middle. Under a narrow roof, heads need room beside the windows.
float seatPlace() {
    float room = bodyHalfWidth(seatX) - cabinInset - .65 * tumble - .17;
    return min(bodyHalfWidth(seatX) * seatZ, IS_OPEN == 1 ? 9. : room);
}
// How much lower than usual the driver sits, because of the roof.
float seatDrop() { return IS_OPEN == 1 ? 0. : ramp(belt + .53 - height); }
float seats(vec3 p) {
    float x = p.x - seatX + .25 * (p.y - belt), z = p.z - seatPlace();
    return min(box(vec3(x, p.y - belt + .25, z), vec3(.07, .33, .22), .06), box(vec3(x, p.y - belt - .14, z), vec3(.05, .08, .11), .045));
}

// What only one side of a car has: the steering wheel, and the driver. `p` is not mirrored to the right side here.
vec2 driversPlace(vec3 p) {
    p -= vec3(seatX, belt - seatDrop(), wheelAt * seatPlace());
    p.z = abs(p.z);
    vec2 nearest = vec2(length(vec2(length(vec2(p.y + .07, p.z)) - .16, p.x - .62 - .3 * p.y)) - .016, SEAT);
    float suit = box(vec3(p.x - .11 + .25 * p.y, p.y + .13, p.z), vec3(.11, .25, .19), .10);
    suit = smin(suit, min(rod(p, vec3(.09, .03, .19), vec3(.30, -.13, .25), .05), rod(p, vec3(.30, -.13, .25), vec3(.57, -.02, .15), .042)), .03);
    join(nearest, suit, SUIT);
    join(nearest, length((p - vec3(.07, .29, 0.)) * vec3(.9, .95, 1.)) - .125, HELMET);
    return nearest;
}
vec2 seatsAndDriver(vec3 p) {
    vec2 nearest = driversPlace(p);
    join(nearest, seats(vec3(p.xy, abs(p.z))), SEAT);
    return nearest;
}

// The coordinates of a point as seen from the nearest wheel: z runs along its axle, and is 0 at the outer face.
vec3 wheelSpace(vec3 p, float side) {
    vec3 q = vec3(fromAxle(p), p.z - (halfWidth + flare * .7 - .025 - tyreWidth / 2.));
    float turn = p.x > .5 * (rearAxle + frontAxle) ? steer * side : 0.;
    q.xz += turn * vec2(q.z, -q.x) - .5 * turn * turn * q.xz;
    q.z -= tyreWidth / 2.;
    return q;
}
float tyre(vec3 q) { return box(vec2(length(q.xy) - .5 * (wheel + rim), q.z + tyreWidth / 2.), vec2(.5 * (wheel - rim), tyreWidth / 2.), min(.04, .45 * (wheel - rim))); }
float wheelShape(vec3 q) {
    float r = length(q.xy);
    return min(tyre(q), max(r - rim - .005, abs(q.z + .07 + .03 * (1. - r / rim)) - .06));
}

#if FORM == VINTAGE
// Wings that sweep from each wheel down into the running board.
float sweptWings(vec3 p) {
    float r = wheel + .13, z = p.z - halfWidth + .17, x = p.x - frontAxle;
    float ahead = length(vec2(x * (x < 0. ? .40 : .88), ramp(p.y - wheel + .03))) - r;
    x = p.x - rearAxle;
    float behind = length(vec2(x * (x < 0. ? .58 : .9), ramp(p.y - wheel + .03))) - r;
    float wing = smax(smax(min(ahead, behind), abs(z) - .21, .2), sill + .02 - p.y, .03);
    wing = smin(wing, box(vec3(p.x - .5 * (rearAxle + frontAxle), p.y - sill - .04, z), vec3(1.3, .025, .17), .02), .08);
    return smax(wing, -arch(p), .02);
}
#endif

void addFittings(inout vec2 nearest, vec3 p, float hull) {
    float roofMiddle = .5 * (roofEnd + header);
    vec3 mirror = vec3(cowl - .22 - .42 * (cowl - header), belt + .07, bodyHalfWidth(cowl - .4) + .03);
    join(nearest, box(p - mirror, vec3(.045, .048, .085), .04), bumperBar > .5 ? BUMPER : PAINT);

    float bar = box(vec2(hull - .015, p.y - bumperY + .04), vec2(.04, bumperBar > 1.5 ? .058 : .034), .028);
    join(nearest, smax(bar, min(frontAxle + wheel + .12 - p.x, p.x - rearAxle + wheel + .12), .03) + step(bumperBar, .5), BUMPER);

    float wingY = waist(.2) + spoiler;
    float visor = box(vec3(p.x - roofEnd + .02, p.y - height + .05 + roofArc * sq(.6 * (header - roofEnd)) + .09 * p.z * p.z, p.z), vec3(.2, .02, halfWidth - cabinInset - tumble - .04), .02);
    float blade = box(vec3(p.x - .24, p.y - wingY + .16 * (p.x - .24), p.z), vec3(.17, .014, halfWidth * .88), .013);
    if (wingForm == HOOP) {
        float drop = (spoiler + .04) * sq(ramp(p.z / halfWidth - .5) / .4);
        blade = .7 * box(vec3(p.x - .26, p.y - wingY + .16 * (p.x - .26) + drop, p.z), vec3(.17, .018, halfWidth * .91), .016);
    } else if (wingForm == TAIL_FINS) {
        blade = min(box(vec3(p.x - .22, p.y - wingY + .06, p.z), vec3(.15, .014, halfWidth * .80), .013),
                    .7 * box(vec3(p.x - .42 + .9 * (p.y - wingY), p.y - wingY + .13, p.z - halfWidth * .80), vec3(.30, .19, .016), .014));
    } else {
        blade = min(blade, box(vec3(p.x - .24, p.y - wingY, p.z - halfWidth * .88), vec3(.19, .055, .008), .008));
        blade = min(blade, box(vec3(p.x - .34 + .4 * (p.y - wingY + .1), p.y - wingY + .2, p.z - .4), vec3(.055, .2, .012), .01));
        if (wingForm == TWO_DECKS) blade = min(blade, box(vec3(p.x - .32, p.y - wingY + .11 + .2 * (p.x - .32), p.z), vec3(.10, .012, halfWidth * .88), .011));
    }
    join(nearest, (deck > .2 ? blade : visor) + step(spoiler, .01), spoiler > .2 && wingForm != HOOP ? BLACK : PAINT);
    join(nearest, .6 * max(box(vec2(p.x - front(vec3(0., bumperY, p.z)) + .13, p.y - underside(carLength)), vec2(.18, .014), .012), p.z - halfWidth * .9) + step(splitter, .5), BLACK);

    float along = clamp((p.x - snorkel.z) / (snorkel.x - snorkel.z), 0., 1.), over = p.y - mix(snorkel.w, snorkel.y, along);
    float ridge = length(vec3(p.x - mix(snorkel.z, snorkel.x, along), ramp(over), p.z * .7)) - .085;
    join(nearest, smax(ridge, max(p.x - snorkel.x + .2 * over, belt - .1 - p.y), .01), SNORKEL);
    float edgeY = mix(backFin.w, backFin.y, (p.x - backFin.z) / (backFin.x - backFin.z));
    float ends = max(p.x - backFin.x + 1.5 * (p.y - backFin.y), backFin.z - p.x - .6 * (p.y - backFin.w));
    join(nearest, .7 * smax(max(p.z - .014, p.y - edgeY), max(ends, belt - .1 - p.y), .02) + step(backFin.y, 0.), BLACK);

    float railY = height + .005 - roofArc * sq(p.x - mix(roofEnd, header, .6)), railZ = halfWidth - cabinInset - tumble - .13;
    float reach = .5 * (header - roofEnd) - .2;
    float rail = box(vec3(p.x - roofMiddle + .05, p.y - railY, p.z - railZ), vec3(reach, .018, .018), .017);
    vec3 rack = vec3(p.x - roofMiddle, p.y - height - .1, p.z);
    float basket = length(vec2(box(rack.xz, vec2(reach, railZ + .05), .1), abs(rack.y + .02) - .045)) - .014;
    basket = min(basket, box(vec3(abs(abs(rack.x) - reach * .55) - reach * .28, rack.y + .08, p.z - railZ - .05), vec3(.014, .11, .014), .01));
    join(nearest, rails > 1.5 ? basket : rail + step(rails, .5), BLACK);

    float scoopX = mix(cowl, carLength, .36);
    join(nearest, box(vec3(p.x - scoopX, p.y - waist(scoopX) - .07 * (p.x - scoopX), p.z), vec3(.28, .055, .22), .04) + step(scoop, .5), PAINT);
    join(nearest, box(vec2(length(vec2(abs(p.z - .24) - .115, p.y - bumperY - .13)), p.x - carLength - .03), vec2(.09, .045), .03) + step(spotLamps, .5), SPOT);
}

// Lamps that stand out, exhaust pipes, the fins of a diffuser, a spare wheel, and the engine of a buggy.
void addRear(inout vec2 nearest, vec3 p) {
    if (p.x > .7) {
        join(nearest, p.x - .4, BLACK);  // the rear is at least that far away
        return;
    }
    vec2 q = p.zy - tailLamp.xy;
    float r = length(q), end = back(vec3(0., tailLamp.yx));
    join(nearest, smax(r - tailLamp.w - .014, max(end - .05 + 3. * r * r - p.x, p.x - end - .2), .015) + step(tailPods, .5), POD);

    end = back(vec3(0., exhaust.yx));
    q = p.zy - exhaust.xy;
    join(nearest, smax(length(vec2(abs(q.x) - exhaust.w, q.y)) - exhaust.z, abs(p.x - end - .08) - .13, .01), EXHAUST);

    float fin = box(vec3(p.x - .25, p.y - underside(.25) - diffuser * .4, repeat(p.z - .1, .2)), vec3(.25, diffuser * .5, .011), .008);
    join(nearest, max(fin, p.z - bodyHalfWidth(0.) * .62) + step(diffuser, 0.), BLACK);

    join(nearest, box(vec2(length(vec2(p.z, p.y - spareWheel)) - .25 * wheel, p.x + .08), vec2(.7 * wheel, .11), .05) + step(spareWheel, 0.), SPARE);

    float block = min(box(vec3(p.x - .02, p.y - belt + .42, p.z), vec3(.2, .13, .17), .03), length(vec2(length(vec2(p.z, p.y - belt + .26)) - .09, p.x + .1)) - .03);
    join(nearest, block + step(engine, .5), BLACK);
    join(nearest, rod(p, vec3(0., belt - .5, .2), vec3(-.2, belt - .14, .26), .036) + step(engine, .5), EXHAUST);
}

// The distance to the car, and its nearest part.
vec2 car(vec3 p) {
    float side = sign(p.z);
    p.z = abs(p.z);
    float hull = body(p), shell = hull;
    vec4 faces = cabinFaces(p);
#if FORM == COVERED
    float folds = .02 * sin(p.x * 13. + 3. * sin(p.x * 3. + p.y * 2.) + p.z * 15.) * ramp(1. - p.y);
    return vec2(smin(hull, cabin(faces, p.y), .3) * .8 - .03 + folds, PAINT);
#endif
    float podEnd = front(vec3(0., lamp.y, lamp.x)) - (FORM == PONTOON ? .12 * edge - .025 : .12);
    float pod = length(vec2(length(p.zy - lamp.xy), (FORM == PONTOON ? .16 : .55) * ramp(podEnd - .05 - p.x))) - lamp.w - .014;
    pod = smax(pod, p.x - podEnd + 2. * dot(p.zy - lamp.xy, p.zy - lamp.xy), .015) + step(lampPods, .5);
#if FORM == PONTOON
    shell = smin(shell, max(pod + .004, p.x - podEnd + .05), .05);
#elif FORM == VINTAGE
    shell = smin(shell, sweptWings(p), .04);
#endif
    float loadBed = box(vec3(p.x - .5 * deck, p.y - belt, p.z), vec3(.5 * deck - .09, belt - 2. * wheel - archGap - .05, halfWidth - .13), .04);
    shell = smax(shell, -max(loadBed, back(p) + .08 - p.x) - 9. * step(bed, .5), .02);
#if IS_OPEN
    float cockpit = box(vec2(p.x - .5 * (deck + cowl - .3), p.z), vec2(.5 * (cowl - .3 - deck), bodyHalfWidth(cowl - .3) - .15), .2);
    float carved = max(cockpit, belt - .4 - p.y);
    vec2 nearest = vec2(smax(shell, -carved, .03), -carved > shell ? BLACK : BODY);
    float pane = smax(smax(abs(faces.y) - .012, faces.x + .02, .02), smax(faces.x, p.y - paneTop + .05 + .06 * sq(p.z), .1), .02);
    join(nearest, max(pane, belt - .2 - p.y), SCREEN);
    join(nearest, seats(p), SEAT);
    vec2 oneSided = driversPlace(vec3(p.xy, p.z * side));
    join(nearest, oneSided.x, oneSided.y);
    float hoop = length(vec2(box(vec2(p.z - seatPlace(), p.y - belt), vec2(.18, .25), .14), p.x - seatX + .2)) - .024;
    join(nearest, hoop + step(hoops, .5), hoops > 1.5 ? BLACK : CHROME);
#else
    float glasshouse = cabin(faces, p.y);
    vec2 nearest = vec2(smin(shell, glasshouse, .025), glasshouse < shell ? CABIN : BODY);
#endif
    join(nearest, pod, POD);
    join(nearest, wheelShape(wheelSpace(p, side)), WHEEL);
#if FORM == OPEN_WHEELS
    vec3 q = vec3(fromAxle(p), p.z);
    q.x = abs(q.x);
    float tubes = min(rod(q, vec3(.22, .12, .2), vec3(0., .05, halfWidth - .2), .018), rod(q, vec3(.22, -.05, .2), vec3(0., -.09, halfWidth - .2), .018));
    if (tread > .5) {  // a buggy's cage
        vec3 a = vec3(header, height + .08, .46), b = vec3(seatX - .25, height + .1, .48);
        tubes = min(tubes, min(rod(p, vec3(cowl - .1, belt - .1, .5), a, .028), rod(p, a, b, .028)));
        tubes = min(tubes, min(rod(p, b, vec3(seatX - .3, belt - .1, .6), .028), rod(p, b, vec3(.25, belt - .2, .35), .028)));
        tubes = min(tubes, min(rod(p, a, a * vec3(1, 1, 0), .028), rod(p, b, b * vec3(1, 1, 0), .028)));
    } else if (wings < 0.) {  // a racer's front wing
        tubes = min(tubes, box(vec3(p.x - carLength + .16, p.y - .12 + .15 * (p.x - carLength + .16), p.z), vec3(.17, .012, halfWidth - .06), .01));
        join(nearest, box(vec3(p.x - carLength + .16, p.y - .15, p.z - halfWidth + .06), vec3(.19, .07, .01), .01), PAINT);
    }
    join(nearest, tubes, BLACK);
    join(nearest, smax(abs(arch(p) + archGap - .04) - .01, max(abs(p.z - halfWidth + tyreWidth / 2.) - tyreWidth / 2., wheel * 1.55 - p.y - .3 * ramp(-fromAxle(p).x)), .01) + step(wings, .0), PAINT);
#else
    join(nearest, box(vec3(p.x - .5 * carLength, p.y - sill - .12, p.z), vec3(.5 * (frontAxle - rearAxle) + .2, .16, min(halfWidth - .35, bodyHalfWidth(p.x) - .05)), .05), BLACK);
#endif
    addFittings(nearest, p, hull);
    addRear(nearest, p);
    return nearest;
}
