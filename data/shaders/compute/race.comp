// Simulates one race for many cars at once, each in its own work group. A car's score is its time for a lap in seconds.
//
// It is a rough model of the game's simulation: the car goes metre by metre as fast as its engine, its tyres and the
// corners ahead allow. It leaves out leaning, ramps, upgrades and all targets other than the finish. The structs match
// what GetGPUData of each class returns: floats without gaps.
#pragma kernel CSMain
layout(local_size_x = 1) in;

struct Car {
    float tyreType, driveType, sixtyTo0Distance, sixtyTo0Time, handling, agility, mass, horsepower, groundClearance;
    float width, height, Cd, speedLimiter, hillAbility, dragMultiplier;
    float accelPoint1Time, accelPoint1Speed, accelPoint2Time, accelPoint2Speed, timeToTopSpeed, topSpeed;
    float brakingDecelerationRate, A, B, modelCurveTopSpeed, accPF, brakePF, corneringPF;
};
struct Tyre {
    float friction[8], rollingResistance[8];
};
struct Challenge {
    float winCondition, startingSpeed, nSurfaces, surface[4], isDragRace, scoreMultiplier, nSections, sections[8];
    float splineLength;
};
struct Point {
    float position[3], surfaceIndex, turnCircleRadius, turnAngle, slopeTheta, slopeSinTheta, slopeCosTheta;
    float rampAngle, canBrake;
};
struct Rules {
    float nodeSpacingMetres, startSpeedStepDown, maxSpeedLimit, maxSpeedLimitSquared, dnfTimeout, maxDnfReattempts;
    float accPedalPressTime, accPedalReleaseTime, e, numTiers, tractionBonus[3], brakeScaleFactor, handlingScaleFactor;
    float longestAccelerationTime, numAccelPoints, rho, frictionCoefficientCap, metresInAMile, mphToMps, gravity;
    float simFPS, dt, pointsLossForDNF, challengeScoreMultiplier, minScoreDifference, agilitySpeedLimitScale;
    float minimumCorneringSpeed, rampAngleMax[3], breakoverMax[3], topSpeedWithPoorClearance;
};

layout(std430) readonly buffer cardDataBuffer { Car cars[]; };
layout(std430) readonly buffer tyreDataBuffer { Tyre tyres[]; };
layout(std430) readonly buffer challengeDataBuffer { Challenge challenge; };
layout(std430) readonly buffer splineDataBuffer { Point points[]; };
layout(std430) readonly buffer resolverDataBuffer { Rules rules; };
layout(std430) writeonly buffer outputDataBuffer { float scores[]; };

// There isn't enough memory to keep a speed for each metre, so the track is cut into stretches.
const int kStretches = 128;
const float kStraight = 9999.9;

Car car;
vec4 frictions;  // of the car's tyres on each of the race's surfaces

float FrictionAt(int metre) {
    return frictions[int(points[metre].surfaceIndex)];
}

// Speed limits are squared, because each metre of braking takes a fixed amount off the square of the speed.
float LimitAt(int metre) {
    float radius = points[metre].turnCircleRadius;
    bool isFree = radius >= kStraight || challenge.isDragRace > 0;
    float grip = FrictionAt(metre) * car.handling / rules.handlingScaleFactor * rules.gravity;
    return isFree ? rules.maxSpeedLimitSquared : radius * grip;
}

float BrakingAt(int metre) {
    return 2 * car.brakingDecelerationRate * FrictionAt(metre) * rules.nodeSpacingMetres;
}

float AccelerationAt(int metre, float speed) {
    float rest = max(1 - speed / car.modelCurveTopSpeed, 0);
    float engine = car.A * car.modelCurveTopSpeed / car.B * pow(rest, 1 + 1 / car.A);
    float traction = rules.gravity * (FrictionAt(metre) + rules.tractionBonus[clamp(int(car.driveType), 0, 2)]);
    float slope = points[metre].slopeSinTheta;
    return min(engine, traction) + rules.gravity * slope * (slope < 0 ? 1 - car.hillAbility / 100 : 1);
}

void CSMain() {
    car = cars[gl_WorkGroupID.x];
    for (int i = 0; i < 4; ++i) {
        int surface = min(int(challenge.surface[i]), 7);  // ice is the last surface in the tyres' buffer
        frictions[i] = min(tyres[int(car.tyreType)].friction[surface], rules.frictionCoefficientCap);
    }
    int metres = int(challenge.splineLength);
    int stretch = metres / kStretches + 1;

    // Goes backwards to find how fast the car may enter each stretch and still brake in time for all that follows.
    float mayEnter[kStretches + 1];
    mayEnter[(metres - 1) / stretch + 1] = rules.maxSpeedLimitSquared;
    float allowed = rules.maxSpeedLimitSquared;
    for (int metre = metres - 1; metre >= 0; --metre) {
        allowed = min(allowed + BrakingAt(metre), LimitAt(metre));
        mayEnter[metre / stretch] = allowed;
    }

    float topSpeed = min(car.topSpeed, car.speedLimiter) * rules.mphToMps;
    float speed = challenge.startingSpeed * rules.mphToMps;
    float seconds = 0;
    for (int metre = 1; metre < metres; ++metre) {
        int next = metre / stretch + 1;
        allowed = min(LimitAt(metre), mayEnter[next] + BrakingAt(metre) * (next * stretch - metre));
        float reached = speed * speed + 2 * AccelerationAt(metre, speed) * rules.nodeSpacingMetres;
        float newSpeed = clamp(sqrt(clamp(reached, 0, allowed)), rules.minimumCorneringSpeed, topSpeed);
        seconds += 2 * rules.nodeSpacingMetres / (speed + newSpeed);
        speed = newSpeed;
    }
    scores[gl_WorkGroupID.x] = seconds;
}
