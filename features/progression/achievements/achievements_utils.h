// What is called or shown differently in the first week than on the tracks after it.
#pragma once

#include <string>

#include "features/progression/achievements/tracks/achievements_track_type.h"

namespace gridlane {

struct GameSyncResponseDto;

class AchievementsUtils {
public:
    /// Whether the server has any tracks.
    static bool IsFeatureEnabled(const GameSyncResponseDto& bootSync);
    static std::string GetPrizeAnalayticsSource(AchievementsTrackType type);
    /// The sign of its points.
    static const std::string& GetIconRepresentation(AchievementsTrackType type);
};

/// In the player's language.
class AchievementsLocalisationProvider {
public:
    static std::string GetPointsName(AchievementsTrackType type);
    static std::string GetScreenTitle(AchievementsTrackType type);
};

}  // namespace gridlane
