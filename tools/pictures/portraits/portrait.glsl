// Draws a car in its setting. For each pixel a ray runs until it meets the car, the ground or the sky.

uniform vec2 pixels;
uniform vec3 eye, target;
uniform float zoom, seed;
uniform float lightSide;  // 1 if the light comes from the car's front, -1 from behind
uniform vec3 zenith, horizon, sunlight, land, ground;
uniform float skyline, wet, rough, sunAt;
out vec4 pixel;

const float HILLS = 0., PEAKS = 1., TOWERS = 2., PINES = 3., MESAS = 4., STANDS = 5., SEA = 6., RING = 7., ARCHES = 8., BEAMS = 9., AURORA = 10.;
vec3 keyLight = normalize(vec3(.5 * lightSide, .68, .6));

float hash(vec2 p) { vec3 q = fract(p.xyx * .1031); q += dot(q, q.yzx + 33.33); return fract((q.x + q.y) * q.z); }
float noise(vec2 p) {
    vec2 i = floor(p), f = smoothstep(0., 1., p - i);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + 1.), f.x), f.y);
}
float clouds(vec2 p) { return .53 * noise(p) + .27 * noise(p * 2.1) + .13 * noise(p * 4.3) + .07 * noise(p * 9.1); }

vec3 air(float up) { return mix(horizon, zenith, smoothstep(0., 1., pow(ramp(up) * 5.5, .7))); }

// The halls and nights in which only legends stand.
vec3 stage(vec2 at) {
    vec2 q = at - vec2(sunAt * .25, 0.);  // the polished floor completes what stands on the horizon
    float haze = clouds(at * vec2(9., 14.) + seed);
    vec3 color = mix(horizon, zenith, smoothstep(-.02, .2, length(q * vec2(.55, 1.)))) * (.6 + .8 * haze);
    if (skyline == RING) {
        float away = abs(length(q) - .150);
        color += sunlight * (2.6 * smoothstep(.0045, .003, away) + .55 * exp(-away * 38.) * (.5 + haze));
    } else if (skyline == ARCHES) {
        for (float i = 0.; i < 5.; ++i) {
            float size = .30 / (1. + .62 * i), away = abs(box(q, vec2(size, size * .72), size * .35));
            color += sunlight * (1.5 * smoothstep(.0042, .0028, away * (1. + .3 * i)) + .22 * exp(-away * 60.)) / (1. + .35 * i);
        }
    } else if (skyline == BEAMS) {
        for (float i = 0.; i < 7.; ++i) {
            vec2 lamp = vec2((i - 3.) * .095, .26), d = at - lamp;
            float lean = d.x / max(-d.y, .01) - .35 * sin(seed + i * 2.1);
            color += sunlight * .42 * exp(-sq(lean * 11.)) * (.45 + haze) * smoothstep(.0, .1, at.y + .06);
        }
    } else {
        float stars = step(.9975, hash(floor(at * 900.))) * hash(floor(at * 900.) + 7.);
        float curtain = at.y - .055 - .05 * clouds(vec2(at.x * 5. + seed, 1.)) - .03 * sin(at.x * 16. + seed);
        float rays = .35 + .9 * noise(vec2(at.x * 70. + seed, 4.)) * noise(vec2(at.x * 23., seed));
        color += stars + sunlight * 1.2 * rays * smoothstep(-.004, .012, curtain) * exp(-ramp(curtain) * 17.);
        float x = at.x * 11. + seed, ridge = (.085 - .15 * abs(clouds(vec2(x, 2.)) - .5) - .03 * noise(vec2(x * .6, 3.))) * .8;
        color = mix(color, mix(land, horizon, .25), smoothstep(.001, -.001, at.y - ridge));
    }
    return color * mix(.85, .4, smoothstep(.09, .17, abs(at.y)));  // the signs of the card are read above
}

// The background of the car. `at` has the place across the picture and the height above the horizon.
vec3 backdrop(vec2 at) {
    if (skyline >= RING) return stage(at);
    vec2 fromSun = at - vec2(sunAt, .03);
    vec3 color = air(at.y) + sunlight * (.55 * exp(-length(fromSun * vec2(7., 16.))) + .8 * exp(-length(fromSun) * 55.));
    color = mix(color, horizon * .8 + sunlight * .12, .5 * smoothstep(.5, .8, clouds(at * vec2(7., 55.) + seed)));
    for (float layer = 0.; layer < 3.; ++layer) {
        float x = at.x * (9. + 3. * layer) + seed + 17. * layer, wave = clouds(vec2(x, layer)), tall = 1. - .3 * layer;
        float ridge = .075 * wave * tall, lights = 0.;
        if (skyline == PEAKS) ridge = (.105 - .17 * abs(wave - .5) - .045 * noise(vec2(x * .6, 3.))) * tall * tall;
        if (skyline == MESAS) ridge = (.05 * smoothstep(.48, .56, wave) + .04 * wave) * tall;
        if (skyline == SEA) ridge = .16 * (wave - .45) * tall;
        if (skyline == PINES && layer > 0.) ridge += .03 * (.4 + hash(vec2(floor(x * 9. + .5), layer))) * (1. - 2. * repeat(x * 9., 1.));
        if (skyline == TOWERS) {
            ridge = (.02 + .095 * sq(hash(vec2(floor(x * 3.5), layer)))) * tall;
            vec2 pane = vec2(x * 28., at.y * 260.);
            lights = step(.8, hash(floor(pane))) * step(.35, fract(pane.x)) * step(.45, fract(pane.y)) * .3 * layer;
        }
        if (skyline == STANDS && layer == 2.) {
            ridge = repeat(x, 3.) < 1. ? .04 : .012;
            lights = at.y < .033 && at.y > .013 ? .22 * hash(floor(at * 600.)) * step(.3, fract(at.y * 200.)) : 0.;
            vec2 mast = vec2(repeat(x, 1.7) / 15., at.y - .08);
            if (mast.x < .0007) ridge = .08;
            color += vec3(.9, .95, 1.) * (step(box(mast, vec2(.007, .003), .001), 0.) * 2. + .5 * exp(-length(mast) * 90.));
        }
        vec3 shade = mix(mix(horizon, zenith, .35), land, .38 + .27 * layer);
        shade = mix(shade, horizon, .3 * smoothstep(ridge, -.02, at.y)) + lights * vec3(1., .75, .4);
        color = mix(color, shade, smoothstep(.0007, -.0007, at.y - ridge));
    }
    return color;
}

// What the paint reflects: the sky, a dark horizon, and a photographer's lights.
vec3 surroundings(vec3 d) {
    float ridge = .05 + .03 * sin(d.x * 7. + seed) + .015 * sin(d.z * 17.);
    d.x *= lightSide;
    vec3 sky = mix(horizon * 1.3 + .55, zenith * 1.3 + .10, smoothstep(0., .55, d.y));
    vec3 color = mix(mix(land * .25, ground * .9, smoothstep(-.03, -.4, d.y)), sky, smoothstep(-.012, .012, d.y - ridge));
    color += 3.0 * smoothstep(.05, -.05, box(vec2(d.x + .1, d.z + .12) / max(d.y, .01), vec2(1.5, .42), .2));
    return color + 2.2 * smoothstep(.03, -.03, box(vec2(d.y - .42, d.x + .35), vec2(.07, .55), .05)) * step(0., d.z);
}

// The distance to the car and the part that the ray meets, which is below 0 if the ray misses the car.
vec2 trace(vec3 from, vec3 d) {
    vec3 a = (vec3(-.3, 0., -halfWidth - .2) - from) / d, b = (vec3(carLength + .15, height + .30, halfWidth + .2) - from) / d;
    vec3 near = min(a, b), far = max(a, b);
    float t = ramp(max(near.x, max(near.y, near.z))), end = min(far.x, min(far.y, far.z));
    vec2 nearest = vec2(1., -1.);
    for (int step = 0; step < 110 && t < end && nearest.x > .0012; ++step) {
        nearest = car(from + d * t);
        t += nearest.x * .85;
    }
    return vec2(t, t < end ? nearest.y : -1.);
}

// The normal of the surface, and in w how much of the sky it sees. There is only one loop, so that the shape is
// compiled only once.
vec4 feel(vec3 p) {
    vec3 n = vec3(0);
    float open = 1.;
    for (int i = int(min(seed, 0.)); i < 7; ++i) {
        vec3 probe = 2. * vec3((i + 3) >> 1 & 1, i >> 1 & 1, i & 1) - 1.;
        float reach = .05 * sq(float(i - 3)) * .6;
        float away = car(p + (i < 4 ? probe * .002 : normalize(n) * reach)).x;
        if (i < 4) n += probe * away; else open -= .36 * ramp(.8 - away / reach);
    }
    return vec4(normalize(n), ramp(open) * mix(.35, 1., smoothstep(.0, .5, p.y)));
}

vec3 shadeCar(vec3 p, vec3 d, float part, out float seenThrough) {
    vec4 felt = feel(p);
    vec3 n = felt.xyz;
    Surface s = surface(part, p, n);
    vec3 bounced = reflect(d, n), seen = surroundings(bounced);
    float facing = ramp(dot(n, -d)), fresnel = .045 + .7 * pow(1. - facing, 4.), key = ramp(dot(n, keyLight));
    vec3 light = mix(ground * .5 + .05, mix(zenith, horizon, .5) * .35 + .30, .5 + .5 * n.y) + vec3(1., .97, .92) * 1.15 * key * key;
    vec3 sheen = light * (.12 + .62 * facing * facing) + seen * .30 + 1.1 * pow(ramp(dot(bounced, keyLight)), 6.);
    vec3 color = s.color * (s.metal > .95 ? seen * .75 + .16 * light : mix(light, sheen, s.metal));
    color += s.gloss * (seen * fresnel + 1.5 * pow(ramp(dot(bounced, keyLight)), 260.));
    color = color * felt.w + s.glow;
    seenThrough = part == SCREEN ? s.glass : 0.;
#if !IS_OPEN
    color += s.glass * (1. - fresnel) * insideCabin(p, d, mix(horizon, land, .4) * .17) * vec3(.8, .95, 1.);
#endif
    return color;
}

// How much light reaches the ground beside and under the car.
float daylight(vec3 p) {
    float under = box(vec2(p.x - carLength * .49, p.z), vec2(carLength * .47, halfWidth * (FORM == OPEN_WHEELS ? .7 : .95)), .4);
    float tyres = box(vec2(fromAxle(p).x, abs(p.z) - halfWidth + tyreWidth / 2.), vec2(.14, tyreWidth / 2.), .05);
    return mix(.015, 1., smoothstep(-.25, .16 + sill, under)) * mix(.5, 1., smoothstep(0., 1.3, under)) * mix(.1, 1., smoothstep(-.02, .18, tyres));
}

vec3 shadeGround(vec3 p, vec2 at) {
    float away = length(p.xz - vec2(carLength / 2., 0.));
    float grain = 1. + (clouds(p.xz * 1.3 + seed) - .5) * (.35 + rough) + (noise(p.xz * 22.) - .5) * (.12 + .4 * rough) * exp(-away * .2);
    vec3 color = ground * grain * (.55 + 1.35 * exp(-sq(away / 4.5)));
    if (skyline >= RING && skyline != AURORA) {  // the edge of the stage shines
        color += sunlight * (1.2 * smoothstep(.03, .015, abs(away - 3.35)) + .10 * exp(-abs(away - 3.35) * 5.));
        return color * smoothstep(30., 4., away) + stage(vec2(at.x, -at.y)) * mix(wet * .5, .9, smoothstep(4., 60., away));
    }
    if (rough < .1 && abs(p.z + 3.2) < .08) color = mix(color, vec3(.6), .6);
    if (skyline == STANDS && abs(p.z + 3.9) < .6) color = fract(p.x * .4) < .5 ? vec3(.42, .03, .025) : vec3(.5);
    if (rough < .1 && p.z < -4.5) color = mix(color, land * grain, .7);
    color += wet * .5 * (air(-at.y) + sunlight * .6 * exp(-abs(at.x - sunAt) * 12.)) * exp(at.y * 9.);
    return mix(color, mix(horizon, land, .55), smoothstep(5., 70., away) * .9);
}

vec3 rayThrough(vec2 place) {
    vec3 ahead = normalize(target - eye), right = normalize(cross(ahead, vec3(0, 1, 0)));
    return normalize(ahead * zoom + right * place.x + cross(right, ahead) * place.y);
}

// Turns an amount of light into a colour, as a film would.
vec3 developed(vec3 light) {
    return pow(light * (2.5 * light + .17) / (light * (2.3 * light + .75) + .19), vec3(1. / 2.2));
}

// The mirror image on the ground is the mean of several rays, which the rough surface spreads, mostly up and down.
const int RAYS = 3;
vec3 mirroredRay(vec3 d, int number) {
    vec2 spread = vec2(fract(float(number) * .618), (float(number) + hash(gl_FragCoord.xy)) / float(RAYS)) - .5;
    return normalize(vec3(d.x + spread.x * .012, spread.y * .05 - d.y, d.z));
}
// What one of them adds to the ground's colour if it meets the car at this height. Bright rims would outshine the body.
vec4 mirrored(vec3 shade, float up, vec4 ground_) {
    return .6 * sqrt(wet) * exp(-up * .8) / float(RAYS) * (vec4(min(developed(max(shade, 0.)), .6), 1.) - ground_);
}

#if IS_CUT_OUT

// Draws only the car, its shadow and its mirror image, to be put into another picture. Colours are multiplied by alpha.
void main() {
    vec3 through = rayThrough((gl_FragCoord.xy - pixels / 2.) / pixels.x), d = through, from = eye;
    vec3 floor_ = eye - d * eye.y / min(d.y, -1e-5);
    float light = d.y < 0. ? daylight(floor_) : 1.;
    vec4 shadow = vec4(0., 0., 0., 1. - pow(light, .7));
    pixel = shadow;
    for (int leg = int(min(seed, 0.)); leg <= RAYS; ++leg) {
        vec2 hit = trace(from, d);
        if (hit.y >= 0.) {
            float seenThrough;
            from += d * hit.x;
            vec3 shade = shadeCar(from, d, hit.y, seenThrough);
            if (leg == 0) {
                pixel = vec4(developed(max(shade, 0.)), 1.);
                return;
            }
            pixel += (.3 + .7 * light) * mirrored(shade, from.y, shadow);
        }
        if (through.y >= 0.) return;
        from = floor_, d = mirroredRay(through, leg);
    }
}

#else

void main() {
    vec2 place = (gl_FragCoord.xy - pixels / 2.) / pixels.x;
    vec3 through = rayThrough(place), d = through, from = eye;
    vec2 at = vec2(place.x, d.y * zoom) * .55;
    vec3 floor_ = eye - d * eye.y / min(d.y, -1e-5);
    vec3 behind = d.y < 0. ? shadeGround(floor_, at) * daylight(floor_) : backdrop(at);

    // A ray goes on behind the windscreen of an open car. From a wet road, others go on to the mirror image.
    vec3 color = vec3(0), image = vec3(0);
    float share = 1.;
    int rays = 0;
    for (int leg = int(min(seed, 0.)); leg < 2 + RAYS && rays <= RAYS && share > 0.; ++leg) {
        vec2 hit = trace(from, d);
        if (hit.y >= 0.) {
            float seenThrough;
            from += d * hit.x;
            vec3 shade = shadeCar(from, d, hit.y, seenThrough);
            if (rays > 0) image += share * mirrored(shade, from.y, vec4(developed(behind), 1.)).rgb;
            else color += share * shade, share *= seenThrough * .7, from += d * .09;
        } else if (rays == 0) {
            color += share * behind;
            share *= step(d.y, 0.) * sign(wet);
        }
        if (hit.y < 0. || rays > 0) from = floor_, d = mirroredRay(through, rays++);
    }
    pixel = vec4(developed(max(color, 0.) * (1. - .75 * dot(place, place))) + image, 1.);
}

#endif
