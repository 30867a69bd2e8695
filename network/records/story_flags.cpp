/*
 * Builds one table from each story to its field in FtueProgressDto, by matching the field names of
 * GRIDLANE_FTUE_STEPS with the texts of TutorialStory. The list of stories, the field lookup and
 * the state query all read that table, which is made on the first call and never changes
 * afterwards.
 */
#include "network/records/story_flags.h"

#include <map>
#include <ranges>

#include "engine/core/members.h"

namespace gridlane {

namespace {

using Flag = std::shared_ptr<FtueFlagDto> FtueProgressDto::*;

struct Flags {
    MEMBERS(FtueProgressDto, GRIDLANE_FTUE_STEPS)
};

std::map<TutorialStory, Flag> FindFlags() {
    std::map<TutorialStory, Flag> flags;
    Flags::Members([&flags](const char* name, Flag flag) {
        // A field whose name is no story is skipped, so FlagOf throws std::out_of_range for a
        // story without a field.
        if (std::optional<TutorialStory> story = EnumFromText<TutorialStory>(name)) {
            flags[*story] = flag;
        }
    });
    return flags;
}

const std::map<TutorialStory, Flag>& FlagsOfStories() {
    static const std::map<TutorialStory, Flag> kFlags = FindFlags();
    return kFlags;
}

}  // namespace

std::span<const TutorialStory> AllStories() {
    static const auto kKeys = std::views::keys(FlagsOfStories());
    // The span needs contiguous memory that outlives the call, hence the static copy of the keys.
    static const std::vector<TutorialStory> kStories(kKeys.begin(), kKeys.end());
    return kStories;
}

Flag FlagOf(TutorialStory story) {
    return FlagsOfStories().at(story);
}

TutorialStoryState StateIn(const FtueProgressDto& progress, TutorialStory story) {
    const std::shared_ptr<FtueFlagDto>& flag = progress.*FlagOf(story);
    // Completed is tested first, so a flag with both marks counts as Completed; a null flag gives
    // None.
    return flag && flag->Completed == true ? TutorialStoryState::Completed
           : flag && flag->Started == true ? TutorialStoryState::Started
                                           : TutorialStoryState::None;
}

}  // namespace gridlane
