// What has another name or picture in the first week than on the tracks after it.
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
    /// The symbol for the track's points.
    static const std::string& GetIconRepresentation(AchievementsTrackType type);
};

/// Both texts are in the player's language.
class AchievementsLocalisationProvider {
public:
    static std::string GetPointsName(AchievementsTrackType type);
    static std::string GetScreenTitle(AchievementsTrackType type);
};

}  // namespace gridlane
