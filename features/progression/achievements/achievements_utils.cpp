/*
 * Chooses the words, icon and analytics source that go with a type of track. Both texts come from
 * one table of localisation keys, read through WordFor, while the icon and the source depend on
 * whether the type is Onboarding.
 */
#include "features/progression/achievements/achievements_utils.h"

#include "network/records/boot_sync_records.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

using enum AchievementsTrackType;

namespace {

struct TrackWords {
    AchievementsTrackType type;
    const char* pointsName;
    const char* screenTitle;
};

constexpr TrackWords kTrackWords[] = {
    {Onboarding, "ACHIEVEMENTS_LICENSE_POINTS", "ONBOARDING_ACHIEVEMENTS_TITLE"},
    {Repeating, "ACHIEVEMENTS_POINTS", "BUTTON_ACHIEVEMENTS"},
    {Permanent, "ACHIEVEMENTS_POINTS", "BUTTON_ACHIEVEMENTS"},
    {DateLimited, "ACHIEVEMENTS_POINTS", "BUTTON_ACHIEVEMENTS"},
};

// The member pointer picks the column, so Repeating with &TrackWords::pointsName localises
// "ACHIEVEMENTS_POINTS". For a type without a row, find returns the end of the table, which must
// not be dereferenced; a fixed key is used then.
std::string WordFor(AchievementsTrackType type, const char* TrackWords::* word) {
    const TrackWords* words = std::ranges::find(kTrackWords, type, &TrackWords::type);
    return Localisation::Localise(words == std::end(kTrackWords) ? "ACHIEVEMENTS_LICENSE_POINTS" : words->*word);
}

}  // namespace

bool AchievementsUtils::IsFeatureEnabled(const GameSyncResponseDto& bootSync) {
    // A missing list and an empty one both count as disabled. The first test guards the
    // dereference in the second.
    return bootSync.achievementTracks && !bootSync.achievementTracks->empty();
}

std::string AchievementsUtils::GetPrizeAnalayticsSource(AchievementsTrackType type) {
    return type == Onboarding ? "Onboarding" : "DailyObjective";
}

const std::string& AchievementsUtils::GetIconRepresentation(AchievementsTrackType type) {
    return UIUtils::GetIcon(type == Onboarding ? UIUtils::Icons::LicensePoints : UIUtils::Icons::AchievementPoints);
}

std::string AchievementsLocalisationProvider::GetPointsName(AchievementsTrackType type) {
    return WordFor(type, &TrackWords::pointsName);
}

std::string AchievementsLocalisationProvider::GetScreenTitle(AchievementsTrackType type) {
    return WordFor(type, &TrackWords::screenTitle);
}

}  // namespace gridlane
