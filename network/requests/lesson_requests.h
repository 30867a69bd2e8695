// Tells the server how far the player has come in a lesson.
#pragma once

#include "contracts/network/request.h"
#include "network/records/ftue_records.h"

namespace gridlane {

struct SetLessonStateRequest {
    std::string ftueStory{};  // the lesson's identifier
    std::string ftueState{};  // "Started" or "Completed"
    int ftuePrizeIndex = 0;   // the player's choice, if the lesson offers one
    POST_REQUEST(SetLessonStateRequest, "api/game/ftueprogress/setftueflag_v2", SetFtueFlagV2ResponseDto, ftueStory,
                 ftueState, ftuePrizeIndex)
};

}  // namespace gridlane
