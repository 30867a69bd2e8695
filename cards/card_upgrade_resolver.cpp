/*
 * Simulates runs from rest in small time steps and remembers their results. PrepareRun reads the
 * design tables and reduces car, tyres, upgrades and surface to plain floats, Drive integrates
 * speed and distance from them, and DrivenRuns maps the bits of those floats to the result.
 * CalculateUpgradeResult goes through these steps on the calling thread. CalculateAhead prepares
 * its runs in the same way but hands the driving to workers. Both meet in s_drivenRuns, whose
 * mutex guards the map.
 */
#include "cards/card_upgrade_resolver.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <mutex>
#include <unordered_map>

#include "cards/card_record.h"
#include "cards/physics_constants.h"
#include "cards/tables/card_grip_tables.h"
#include "engine/program/workers.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

namespace {

// Results depend on the step length, and times come out as multiples of it. A run of 120 seconds
// takes about 7200 steps.
constexpr float kStep = 1 / 60.f;  // seconds

/// Everything that the result of a test drive depends on, as plain numbers: they are the key by which a result is found
/// again, and any thread can drive with them. Masses in kilograms, speeds in m/s.
struct StraightLineRun {
    // Key must be exactly as large as this struct, or std::bit_cast doesn't compile: the twelve
    // floats below and five words for the curve make 17. A new field needs a larger Key. A value
    // that influences Drive but isn't stored here would make different runs share one result.
    PerformanceCurve curve;
    float mass;
    float carMass;  // without upgrades
    float engine;   // upgrade fraction
    float engineMultiplier;
    float drag;
    float traction;  // the share of the drive force that reaches the road
    float gripLimit;
    float rollingResistance;
    float carRollingResistance;
    float driveFactor;
    float topSpeed;
    float secondSpeed;  // that of the car's second acceleration figure

    using Key = std::array<uint32_t, 17>;

    std::optional<CardUpgradeResult> Drive() const;
    float Acceleration(float speed) const;
};

float StraightLineRun::Acceleration(float speed) const {
    float carAcceleration = curve.GetAccelerationAtSpeed(speed);
    float dragForce = drag * speed * speed;
    // The curve gives the net acceleration of the car without upgrades, so its rolling resistance
    // and drag are added back to find the force of the drive. The next line then takes off the
    // resistances of the actual car. Without upgrades, on dry asphalt, with full traction and
    // enough grip, all this cancels out and leaves the curve's own acceleration.
    float driveForce = traction * (carRollingResistance + dragForce + carMass * carAcceleration * driveFactor);
    float acceleration = (std::min(driveForce, gripLimit) - dragForce - rollingResistance) / mass;
    if (engine > 0) {
        // The engine's boost grows from 0 at rest and fades again with speed: at about 31.6 m/s,
        // 0.001 * speed * speed is 1, which halves it. It is added after the grip limit, so that
        // limit doesn't cap it.
        float start = speed < 18 ? 1 - std::exp(-speed) : 1;  // at higher speeds the result rounds to 1
        acceleration += std::max(0.f, start / (1 + 0.001f * speed * speed) *
                                          CardRecord::k_prototypeEngineBoostContribution * engine * engineMultiplier);
    }
    return acceleration;
}

/// Empty when the car can't move.
std::optional<CardUpgradeResult> StraightLineRun::Drive() const {
    constexpr float k70MilesPerHour = 31.2928f;
    constexpr float k100MilesPerHour = 44.704f;

    float time60 = 0;
    float time70 = 0;
    float time100 = 0;
    float bestSpeed = 0;
    CardUpgradeResult result;
    float speed = 0;
    bool isSteady = false;  // the speed depends only on the one before, so once it stays the same, it does so for good
    for (float t = 0; t < CardUpgradeResolver::k_longestAccelerationTime; t += kStep) {
        if (!isSteady) {
            float acceleration = Acceleration(speed);
            // Written as a negation so that NaN ends the run too. The small tolerance lets
            // rounding errors around zero pass at a steady speed.
            if (!(acceleration >= -0.0001f)) {
                return std::nullopt;
            }
            // Once the gain is too small to change the float, or the cap is reached, the speed
            // repeats itself. From then on the loop skips the costly Acceleration and in effect
            // only adds up distance.
            float next = std::min(speed + acceleration * kStep, topSpeed);
            isSteady = next == speed;
            speed = next;
        }
        if (speed > bestSpeed) {
            bestSpeed = speed;
            result.m_timeToTopSpeed = t;
        }
        if (result.m_0toSecondSpeedTime == 0 && speed >= secondSpeed) {
            result.m_0toSecondSpeedTime = t;
        }
        // The branches are taken in turn: the 70 mph mark is first looked at in the step after 60
        // mph was recorded, and 100 mph after that.
        if (time60 == 0 && speed >= kSixtyMilesPerHour) {
            time60 = t;
        } else if (time70 == 0 && speed >= k70MilesPerHour) {
            time70 = t;
        } else if (time100 == 0 && speed >= k100MilesPerHour) {
            time100 = t;
        }
        result.m_distanceTravelledMetres += speed * kStep;
    }
    result.m_topSpeedMPH = bestSpeed * k_mpsToMph;
    result.m_0to60time = time60;
    // A car that tops out at 85 mph has time100 == 0, so it reports its time to 70 mph together
    // with the figure 70.
    result.m_0toAccelPoint2time = time100 != 0 ? time100 : time70;
    result.m_accelPoint2MPH = time100 != 0 ? 100.f : time70 != 0 ? 70.f : 0.f;
    return result;
}

/// Shared by all threads. If two ask for the same new run at once, both drive it, which does no harm.
class DrivenRuns {
public:
    std::optional<CardUpgradeResult> Find(const StraightLineRun& run) {
        std::lock_guard lock(m_mutex);
        // Runs match only if every float has the same bits, so even a difference in the last digit
        // makes a new run.
        auto at = m_results.find(std::bit_cast<StraightLineRun::Key>(run));
        return at == m_results.end() ? std::nullopt : std::optional(at->second);
    }
    CardUpgradeResult ResultOf(const StraightLineRun& run) {
        if (std::optional<CardUpgradeResult> known = Find(run)) {
            return *known;
        }
        // Driven without holding the lock, so that other threads can look up and store results
        // meanwhile.
        std::optional<CardUpgradeResult> result = run.Drive();
        if (!result) {
            DebugUtils::LogErrorFromStatic("CardUpgradeResolver: Upgraded car acceleration is negative!",
                                           "CalculateUpgradeResult");
        }
        std::lock_guard lock(m_mutex);
        // A failed run is stored as a result of zeros. Later requests then find it and neither
        // drive nor log again.
        return m_results[std::bit_cast<StraightLineRun::Key>(run)] = result.value_or(CardUpgradeResult());
    }

private:
    struct KeyHash {
        size_t operator()(const StraightLineRun::Key& key) const {
            size_t hash = 0;
            for (uint32_t word : key) {
                hash = (hash ^ word) * 0x9E3779B97F4A7C15ull;
                // A multiplication carries changes only towards the higher bits, so the upper half
                // is folded back into the lower one.
                hash ^= hash >> 32;
            }
            return hash;
        }
    };
    std::mutex m_mutex;
    std::unordered_map<StraightLineRun::Key, CardUpgradeResult, KeyHash> m_results;
};

DrivenRuns s_drivenRuns;  // outlives the workers

/// Returns nothing and logs an error when the tyres don't exist.
std::optional<StraightLineRun> PrepareRun(const CardData& car, const std::string& tyreType, float engineFraction,
                                          float weightFraction, SurfaceType surface) {
    auto* tyres = DesignTable<CardTyreList>();
    const CardTyreData* tyre = tyres ? tyres->GetCardTyreData(tyreType) : nullptr;
    if (!tyre) {
        DebugUtils::LogErrorFromStatic("Couldn't find tyre data for car tyre: " + tyreType, "CalculateUpgradeResult");
        return std::nullopt;
    }
    auto* surfaces = DesignTable<CardSurfaceTractionList>();
    float penalty = surfaces ? surfaces->GetSurfaceTractionPenalty(SurfaceType::AsphaltDry) : 0;
    // A weight fraction of -0.1 turns 1500 kg into 1350 kg. The grip limit and rolling resistance
    // below use this changed mass, while carMass keeps the one that belongs to the curve.
    float mass = car.Mass() * (1 + weightFraction);
    float topSpeed = car.TopSpeedMPS() * (1 + engineFraction * CardRecord::k_prototypeEngineTopSpeedContribution *
                                                  CardRecord::m_engineTopSpeedMultiplier);
    // The initialisers must follow the order of the fields. A penalty of 0.2 with an advantage of
    // 0.5 leaves a traction of 0.9. The limiter is in mph, so 155 caps the speed at about 69.3
    // m/s, and 0 means that there is none.
    return StraightLineRun{
        .curve = car.Curve(),
        .mass = mass,
        .carMass = car.Mass(),
        .engine = engineFraction,
        .engineMultiplier = CardRecord::m_engineTopSpeedMultiplier,
        .drag = car.DragMultiplier(),
        .traction = 1 - penalty * (1 - car.GetAccelerationAdvantage()),
        .gripLimit = mass * k_gravity * car.GetAccelerationTractionModifier(surface),
        .rollingResistance = mass * k_gravity * tyre->GetRollingResistanceCoefficient(surface),
        .carRollingResistance = tyre->GetRollingResistanceCoefficient(SurfaceType::AsphaltDry) * car.Mass() * k_gravity,
        .driveFactor = 1 + engineFraction * CardRecord::k_prototypeEngineTractionContribution *
                               CardRecord::m_engineZeroTo60Multiplier,
        .topSpeed = car.SpeedLimiter() > 0 ? std::min(topSpeed, car.SpeedLimiter() * kMilesPerHour) : topSpeed,
        .secondSpeed = car.AccelPoint2SpeedMPS()};
}

}  // namespace

std::optional<CardUpgradeResult> CardUpgradeResolver::CalculateUpgradeResult(const CardRecord& card,
                                                                             SurfaceType surface) {
    return CalculateUpgradeResult(card.CardData(), card.TyreType(), card.EngineUpgradeFraction(),
                                  card.WeightUpgradeFraction(), surface);
}

std::optional<CardUpgradeResult> CardUpgradeResolver::CalculateUpgradeResult(const CardData& car,
                                                                             const std::string& tyreType,
                                                                             float engineFraction, float weightFraction,
                                                                             SurfaceType surface) {
    std::optional<StraightLineRun> run = PrepareRun(car, tyreType, engineFraction, weightFraction, surface);
    // Empty only when PrepareRun found no tyres. A car that can't move yields a result of zeros
    // instead.
    return run ? std::optional(s_drivenRuns.ResultOf(*run)) : std::nullopt;
}

void CardUpgradeResolver::CalculateAhead(const CardRecordList& cards) {
    std::vector<StraightLineRun> runs;
    auto add = [&runs](const CardRecord& card, float engineFraction, float weightFraction) {
        // Prepared on the calling thread, so the workers get plain numbers and touch neither cards
        // nor design tables.
        std::optional<StraightLineRun> run =
            PrepareRun(card.CardData(), card.TyreType(), engineFraction, weightFraction, SurfaceType::AsphaltDry);
        if (run && !s_drivenRuns.Find(*run)) {
            runs.push_back(*run);
        }
    };
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // Cards that already have their display figures are left out, and so are those without
        // engine or weight upgrades. The others need two runs, the bare car and the upgraded one.
        if (!card->HasDisplayStats() && (card->EngineUpgradeFraction() != 0 || card->WeightUpgradeFraction() != 0)) {
            add(*card, 0, 0);
            add(*card, card->EngineUpgradeFraction(), card->WeightUpgradeFraction());
        }
    }
    constexpr size_t kRunsAtOnce = 16;  // take about 3 ms
    for (size_t first = 0; first < runs.size(); first += kRunsAtOnce) {
        auto begin = runs.begin() + static_cast<std::ptrdiff_t>(first);
        auto end = runs.begin() + static_cast<std::ptrdiff_t>(std::min(first + kRunsAtOnce, runs.size()));
        // Each task owns a copy of its share, because `runs` is gone once this function returns.
        // 40 runs make tasks of 16, 16 and 8. Results aren't passed back but wait in s_drivenRuns.
        Workers::Run([some = std::vector(begin, end)] {
            for (const StraightLineRun& run : some) {
                s_drivenRuns.ResultOf(run);
            }
        });
    }
}

}  // namespace gridlane
