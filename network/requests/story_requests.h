// Tells the server how far the player has come in the tutorial stories.
#pragma once

#include "contracts/network/request.h"
#include "network/records/ftue_records.h"

namespace gridlane {

struct SetStoryStateRequest {
    std::string ftueStory{};
    std::string ftueState{};  // "Started" or "Completed"
    POST_REQUEST(SetStoryStateRequest, "api/ftueprogress/setftueflag", SetFtueFlagResponseDto, ftueStory, ftueState)
};

/// The same for several stories, with a state for each story.
struct SetStoryStatesRequest {
    std::vector<std::string> ftueStory{};
    std::vector<std::string> ftueState{};
    POST_REQUEST(SetStoryStatesRequest, "api/ftueprogress/setftueflag", SetFtueFlagResponseDto, ftueStory, ftueState)
};

struct DebugUnsetStoryStateRequest {
    std::string ftueStory{};
    std::string ftueState{};
    POST_REQUEST(DebugUnsetStoryStateRequest, "debug/api/ftueprogress/unsetftueflag", SetFtueFlagResponseDto, ftueStory,
                 ftueState)
};

}  // namespace gridlane
