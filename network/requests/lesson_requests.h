// What the server is told of the lessons.
#pragma once

#include "contracts/network/request.h"
#include "network/records/ftue_records.h"

namespace gridlane {

struct SetLessonStateRequest {
    std::string ftueStory{};  // the lesson
    std::string ftueState{};  // "Started" or "Completed"
    int ftuePrizeIndex = 0;   // where the lesson lets the player choose
    POST_REQUEST(SetLessonStateRequest, "api/game/ftueprogress/setftueflag_v2", SetFtueFlagV2ResponseDto, ftueStory,
                 ftueState, ftuePrizeIndex)
};

}  // namespace gridlane
