/*
 * Waits for a full sync, checks it and applies it to the war, then reports the outcome once.
 * Finish is the common exit for success, failure, time-out and Cancel.
 */
#include "features/clubs/commands/process_full_sync_command.h"

#include <algorithm>

#include "engine/program/clock.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

Command::ExecuteResult ProcessFullSyncCommand::Execute(ClubsManager& manager) {
    if (m_failReason) {
        return Finish(m_failReason);
    }
    if (!m_fullSyncMessage) {
        m_currentWaitTime += Clock::FrameTime();
        return m_currentWaitTime < kMaxWaitTimeSecs ? PROCESSING : Finish(FailReason::TIMED_OUT);
    }
    // The map is unlocked even if the message turns out to be faulty and isn't applied.
    manager.ChangeWar().SetMapLocked(false);
    std::optional<FailReason> fault = FindFault();
    if (!fault) {
        manager.ChangeWar().ReceiveFullSync(*m_fullSyncMessage);
    }
    return Finish(fault);
}

std::optional<ProcessFullSyncCommand::FailReason> ProcessFullSyncCommand::FindFault() const {
    auto hasId = [](const auto& event) { return event->Id().IsValid(); };
    // HasEvents is needed as well, because all_of is true for an empty list.
    if (!m_fullSyncMessage->HasEvents() || !std::ranges::all_of(m_fullSyncMessage->currentSeasonClubEvents, hasId)) {
        return FailReason::CLUB_EVENTS_ISSUE;
    }
    return m_fullSyncMessage->IsMapForCurrentSeason() ? std::nullopt : std::optional(FailReason::MAP_ISSUE);
}

Command::ExecuteResult ProcessFullSyncCommand::Finish(std::optional<FailReason> failure) {
    m_fullSyncMessage = nullptr;
    // The exchange empties the callback before it is called, so a later Cancel can't report a
    // second time.
    if (Finished finished = std::exchange(m_finished, nullptr)) {
        finished(failure);
    }
    return FINISHED;
}

}  // namespace gridlane
