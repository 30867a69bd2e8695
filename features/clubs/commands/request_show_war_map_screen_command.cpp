/*
 * Prepares the war map while the network's overlay is up, then announces success or the reason for
 * failure. The first Execute starts Prepare as a routine of the manager, later ones only watch it,
 * and Finish runs when it has stopped. Prepare goes through the socket, the full sync, the season
 * and the rewards in that order, and leaves at the first step that fails. It reports to Finish
 * through m_failure alone.
 */
#include "features/clubs/commands/request_show_war_map_screen_command.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/analytics/clubs_analytics.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/claim_reward_commands.h"
#include "features/clubs/sockets/clubs_war_map_socket_handler.h"
#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

constexpr const char* kOverlay = "ClubsNetwork";

using enum ShowMapFailReason;

// The reason's value is the index, so the table must keep the order of FailReason. For example,
// MAP_ISSUE is 2 and gives FULL_SYNC_MAP_ISSUE. A new reason needs its entry here at the same
// place.
ShowMapFailReason ReasonFor(ProcessFullSyncCommand::FailReason reason) {
    constexpr ShowMapFailReason kInItsOrder[] = {UNKNOWN, FULL_SYNC_TIMEOUT, FULL_SYNC_MAP_ISSUE,
                                                 FULL_SYNC_CLUB_EVENTS_ISSUE, FULL_SYNC_DESERIALISATION_ISSUE};
    return kInItsOrder[static_cast<int>(reason)];
}

// Works in the same way: REGISTRATION_CLOSED is 6 and gives the seventh entry,
// JOIN_SEASON_REGISTRATION_CLOSED.
ShowMapFailReason ReasonFor(JoinSeasonCommand::FailReason reason) {
    constexpr ShowMapFailReason kInItsOrder[] = {UNKNOWN,
                                                 JOIN_SEASON_NO_PLAYER_DATA,
                                                 JOIN_SEASON_MAP_EVENTS_MISMATCH,
                                                 JOIN_SEASON_NO_CLUB_EVENTS_RECEIVED,
                                                 JOIN_SEASON_NO_SEASON_ACTIVE,
                                                 JOIN_SEASON_WAITING_FOR_NEXT_SEASON,
                                                 JOIN_SEASON_REGISTRATION_CLOSED};
    return kInItsOrder[static_cast<int>(reason)];
}

/// Executes a command that is in no queue, one step in each frame.
Wait UntilFinished(ClubSocketCommand& command, ClubsManager& manager) {
    // The command is held by reference, so it must outlive the wait; Prepare keeps its commands as
    // locals.
    return Until([&] { return command.Execute(manager) == Command::ExecuteResult::FINISHED; });
}

}  // namespace

Command::ExecuteResult RequestShowWarMapScreenCommand::Execute(ClubsManager& manager) {
    if (!std::exchange(m_hasBegun, true)) {
        Route(GameEventCode::Network_RequestStarted, kOverlay);
        m_preparing = manager.StartRoutine(Prepare(&manager));
    }
    if (m_preparing.IsRunning()) {
        return PROCESSING;
    }
    Finish(manager);
    return FINISHED;
}

void RequestShowWarMapScreenCommand::Cancel(ClubsManager& manager) {
    // Before the first step there is neither a routine to stop nor an overlay to take away.
    if (m_hasBegun) {
        manager.StopRoutine(m_preparing);
        Route(GameEventCode::Network_RequestSucceeded, kOverlay);
    }
}

Routine RequestShowWarMapScreenCommand::Prepare(Ref<ClubsManager> manager) {
    // Set in advance, so each early exit leaves a reason behind, and only the last line of Prepare
    // clears it.
    m_failure = RECONNECT_TIMEOUT;
    ClubSocket map;
    ReconnectSocketCommand connecting(
        ClubSocketFactory::ForWarMap(), manager->WarMapSocket(),
        [&](const ClubSocket& opened) { manager->SetWarMapSocket(map = opened); }, nullptr);
    AWAIT(UntilFinished(connecting, *manager));
    if (!map.socket) {
        co_return;
    }

    const auto& handler = dynamic_cast<const ClubsWarMapSocketHandler&>(*map.handler);
    // A socket that is lost ends the wait too. If the handler then gives no reason, it counts as
    // TIMED_OUT.
    AWAIT(Until([&] { return handler.HasFullSync() || handler.FailReason() || !map.IsOpenOrOpening(); }));
    if (!handler.HasFullSync()) {
        m_failure = ReasonFor(handler.FailReason().value_or(ProcessFullSyncCommand::FailReason::TIMED_OUT));
        co_return;
    }

    JoinSeasonCommand joining;
    AWAIT(UntilFinished(joining, *manager));
    if (joining.Failure()) {
        m_failure = ReasonFor(*joining.Failure());
        co_return;
    }

    // The rewards wait while a message is open, and the player couldn't close it under the overlay.
    Route(GameEventCode::Network_RequestSucceeded, kOverlay);
    CommandQueue claims;
    QueueClaims(*manager, claims);
    AWAIT(Until([&] {
        claims.Update(manager.Get());
        return !claims.HasCommands();
    }));
    m_failure.reset();
}

void RequestShowWarMapScreenCommand::QueueClaims(ClubsManager& manager, CommandQueue& beforeTheMap) const {
    if (m_clubsScreenTransitionAnalyticsHandler) {
        m_clubsScreenTransitionAnalyticsHandler->SetSectorPrizeCount(
            std::ssize(manager.War().GetRewardsReadyEventsList()));
        m_clubsScreenTransitionAnalyticsHandler->SetEndOfSeasonPrizeCount(
            std::ssize(manager.War().GetRewardsReadySeasonsList()));
    }
    // Decided once for all claims. Prepare waits only for those in its own queue, so claims given
    // to the manager don't delay the map.
    bool comeFirst = !IsFromDeepLink() && ClaimRewardCommand::CanBeginHere(manager);
    for (const std::shared_ptr<ClaimRewardCommand>& claim : ClaimRewardCommand::ForAllWaiting(manager.War())) {
        comeFirst ? beforeTheMap.Enqeue(claim) : manager.EnqueueClaim(claim);
    }
}

void RequestShowWarMapScreenCommand::Finish(ClubsManager& manager) const {
    // After a failure in Prepare this takes the overlay away; on success Prepare has done so
    // already.
    Route(GameEventCode::Network_RequestSucceeded, kOverlay);
    if (IsFromDeepLink()) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, manager.GameModeEnum());
    }
    if (m_failure) {
        manager.EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(manager.WarMapSocket()));
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail, *m_failure);
    } else {
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Success, manager.War().WarMap());
    }
}

}  // namespace gridlane
