// The words of a race: what it is driven on, how it is won, and who won it.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// What a race is driven on. The values index the tables of tyres and traction.
NAMED_ENUM(SurfaceType, int, AsphaltDry, AsphaltWet, DirtDry, DirtWet, Gravel, Sand, Snow, Ice, GrassDry, GrassWet,
           Water)
inline constexpr int kNumSurfaceTypes = 11;

NAMED_ENUM(WeatherType, int, Dry, Wet, Changeable)

/// What a car is doing at a moment of a race. The values index its performance fingerprints.
NAMED_ENUM(DrivingState, int, Accelerating, Braking, Cornering, Coasting)
inline constexpr int kNumDrivingStates = 4;

NAMED_ENUM(WinCondition, int, FirstToFinish, TopSpeed, GreatestDistance, TopSpeedAcrossFinishLine)

/// The figure of a car that helps most in a race, which the game shows as a hint.
NAMED_ENUM(HintType, int, Unknown = -1, DriveTraction, Zeroto60, Zeroto100, TopSpeed, SixtyTo0, Handling, Mass, Tyres,
           RideHeight, Draw)

/// Who has won a race. Car1 is the player's car.
NAMED_ENUM(ChallengeWinner, int, None = -1, Draw, Car1, Car2)

NAMED_ENUM(MatchType, int, HighestScore, MostWins, BestOf)
NAMED_ENUM(MatchState, int, RoundIntro, WaitForCardSelection, ResolveChallenge, NextRound, ExitMatch)

}  // namespace gridlane
