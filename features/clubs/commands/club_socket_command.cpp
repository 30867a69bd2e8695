/*
 * Carries commands from the queues' untyped commander to the typed Execute and Cancel, and
 * implements two small commands, one that routes an event and one that keeps the spinner going.
 */
#include "features/clubs/commands/club_socket_command.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/clubs/clubs_manager.h"
#include "foundation/events/event_router.h"

namespace gridlane {

Command::ExecuteResult ClubSocketCommand::Execute(Object* commander) {
    auto& manager = dynamic_cast<ClubsManager&>(*commander);
    try {
        return Execute(manager);
    } catch (...) {
        Log::Exception("A command of the clubs");
    }
    Cancel(manager);
    return FINISHED;
}

void ClubSocketCommand::Cancel(Object* commander) {
    Cancel(dynamic_cast<ClubsManager&>(*commander));
}

Command::ExecuteResult RouteSocketCommand::Execute(ClubsManager&) {
    Route(m_code, m_parameter);
    return FINISHED;
}

Command::ExecuteResult WarMapSpinnerCommand::Execute(ClubsManager& manager) {
    if (!manager.HasWarMapWork()) {
        Route(UIEventCode::ClubEvent_HideMapLoadingIcon);
        return FINISHED;
    }
    m_currentWaitTime -= Clock::FrameTime();
    // The wait starts at 0, so the icon is requested in the first frame and then about once a
    // second.
    if (m_currentWaitTime <= 0) {
        Route(UIEventCode::ClubEvent_ShowMapLoadingIcon);
        m_currentWaitTime = MAX_WAIT_TIME;
    }
    // REQUEUE lets other commands run, whereas PROCESSING could hold up the very work it waits
    // for.
    return REQUEUE;
}

}  // namespace gridlane
