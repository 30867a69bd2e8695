// The events between the festivals, the single-player selection and their tutorials.
#pragma once

#include "foundation/events/event_codes.h"

namespace gridlane {

class FestivalMainPlayerData;
struct FestivalSyncData;

// clang-format off
EVENT_CODES(FestivalEventCode,
    (REQUEST_SYNC_MAIN_PLAYER_DATA, 0)
    (REQUEST_SYNC_MAIN_PLAYER_DATA_SUCCESS, 1, FestivalSyncData)
    (REQUEST_SYNC_MAIN_PLAYER_DATA_FAIL, 2)
    (FTUE_SINGLEPLAYER_MODE_SELECT_SCREEN_CLICKED, 3)
    (FTUE_FESTIVAL_AREA_SCREEN_CLICKED, 4)
    (FTUE_FESTIVAL_COMPLETE, 5)
    (FESTIVAL_PLAYER_AREA_DATA_UPDATED, 6, FestivalMainPlayerData))
// clang-format on

}  // namespace gridlane
