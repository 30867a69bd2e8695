// The stories and pictures of the campaign's bosses. The unlock order of a location tells which boss it has.
#include "contracts/onboarding/i_tutorial_manager.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"
#include "match/engine/match.h"

namespace gridlane {

namespace {

/// Locations 16 to 30 have the same bosses again.
constexpr const char* kBossImages[] = {
    "FTUE_01_UK_Midlands",     "FTUE_02_France_Chamonix",   "FTUE_03_USA_WestCoast",     "FTUE_04_Japan_Atsugi",
    "FTUE_05_Germany_Bavaria", "FTUE_06_Finland_Tykkimaki", "FTUE_07_Colombia_Coralina", "FTUE_08_USA_Nevada",
    "FTUE_09_UK_London",       "FTUE_10_Italy_Milan",       "FTUE_11_Germany_Stuttgart", "FTUE_12_UAE_Dubai",
    "FTUE_13_Japan_Tokyo",     "FTUE_14_USA_NewYork",       "FTUE_15_Monaco_MonteCarlo"};
constexpr int kNumBosses = std::size(kBossImages);
constexpr int kNumBossLocations = 2 * kNumBosses;
constexpr int kMonacoUnlockOrder = 15;
constexpr const char* kMonacoBossBeatenImageFilename = "FTUE_15_Monaco_MonteCarlo_03";

enum class BossStory { Intro, Beaten };

/// TutorialStory has two stories for each location, one after the other, in two blocks of fifteen locations.
TutorialStory StoryOf(int index, BossStory which) {
    TutorialStory first = index < kNumBosses ? TutorialStory::LocationBossUK1 : TutorialStory::Location16Boss;
    return static_cast<TutorialStory>(static_cast<int>(first) + 2 * (index % kNumBosses) + static_cast<int>(which));
}

/// Counts from 0. Returns nothing without a location. If the location has no boss, it also logs the complaint.
std::optional<int> BossIndex(const LocationData* location, std::string_view complaint,
                             std::string_view method = __builtin_FUNCTION()) {
    if (location && (location->m_unlockOrder < 1 || location->m_unlockOrder > kNumBossLocations)) {
        DebugUtils::LogErrorFromStatic(complaint, method);
        return std::nullopt;
    }
    return location ? std::optional(location->m_unlockOrder - 1) : std::nullopt;
}

}  // namespace

TutorialStory Match::GetBossIntroTutorialStoryForSelectedLocation() const {
    std::optional<int> index = BossIndex(m_selected.location, "Match: unrecognised tutorial boss intro story");
    return index ? StoryOf(*index, BossStory::Intro) : TutorialStory::None;
}

TutorialStory Match::GetBossBeatenTutorialStoryForSelectedLocation() const {
    std::optional<int> index = BossIndex(m_selected.location, "Match: unrecognised tutorial boss outro story");
    return index ? StoryOf(*index, BossStory::Beaten) : TutorialStory::None;
}

std::string Match::GetCurrentLocationBossFilename() const {
    std::optional<int> index =
        BossIndex(m_selected.location, "Match: Failed to get boss image filename. Invalid unlock order");
    return index ? kBossImages[*index % kNumBosses] : "";
}

std::string Match::GetCurrentLocationBossBeatenFilename() const {
    bool isMonaco = m_selected.location && m_selected.location->m_unlockOrder == kMonacoUnlockOrder;
    return isMonaco ? kMonacoBossBeatenImageFilename : GetCurrentLocationBossFilename();
}

bool Match::IsBossBeatenStoryStarted() const {
    for (int index = 0; index < kNumBossLocations; ++index) {
        if (m_tutorialManager->IsStoryStarted(StoryOf(index, BossStory::Beaten))) {
            return true;
        }
    }
    return false;
}

}  // namespace gridlane
