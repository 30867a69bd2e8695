// A race that has already been decided, as it is played back.
#pragma once

#include "engine/program/clock.h"
#include "features/race_view/playback/race_graphs.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"

namespace gridlane {

enum class Racer : uint8_t { Player, Opponent };

constexpr Racer Other(Racer racer) {
    return racer == Racer::Player ? Racer::Opponent : Racer::Player;
}

/// The race screen keeps the clock. It starts at 0 or, for a rolling start, at -1.
struct Playback {
    std::shared_ptr<ChallengeData> challenge{};
    std::shared_ptr<ChallengeResult> result{};
    float animDuration = 0;  // the time on the clock when the slower car finishes
    float time = 0;          // on the clock
    float speed = 1;         // above 1 while the player fast-forwards
    float slowMotionMultiplier = 1;  // below 1 while a camera slows the race down

    float LongestTime() const { return std::max(result->m_car1Stats.m_timeTaken, result->m_car2Stats.m_timeTaken); }
    /// Whether the winner has crossed the line.
    bool IsWon() const { return result && result->HasWinnerFinished(time / animDuration * LongestTime()); }
    bool StartsRolling() const { return challenge->StartingSpeed() > 0; }
    /// The seconds by which the cars drive on in this frame.
    float FrameTime() const { return Clock::FrameTime() * speed * slowMotionMultiplier; }

    RaceGraphs GraphsOf(Racer racer) const {
        return {racer == Racer::Player ? result->m_car1Stats : result->m_car2Stats, LongestTime(), animDuration};
    }
    const CardRecord& CardOf(Racer racer) const {
        return racer == Racer::Player ? *result->PlayerCardRecord() : *result->OpponentCardRecord();
    }
};

}  // namespace gridlane
