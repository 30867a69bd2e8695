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

ShowMapFailReason ReasonFor(ProcessFullSyncCommand::FailReason reason) {
    constexpr ShowMapFailReason kInItsOrder[] = {UNKNOWN, FULL_SYNC_TIMEOUT, FULL_SYNC_MAP_ISSUE,
                                                 FULL_SYNC_CLUB_EVENTS_ISSUE, FULL_SYNC_DESERIALISATION_ISSUE};
    return kInItsOrder[static_cast<int>(reason)];
}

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

/// The rewards of battles come first, then those of seasons.
std::vector<std::shared_ptr<ClaimRewardCommand>> WaitingClaims(const ClubsManager& manager) {
    std::vector<std::shared_ptr<ClaimRewardCommand>> claims;
    for (const ClubEventPlayerData& entry : manager.GetRewardsReadyEventsList()) {
        claims.push_back(std::make_shared<ClaimEndOfEventRewardCommand>(entry.m_eventId));
    }
    for (const ClubFactionPlayerSeason& season : manager.GetRewardsReadySeasonsList()) {
        claims.push_back(std::make_shared<ClaimEndOfSeasonRewardCommand>(season.m_factionSeasonId,
                                                                         ClaimEndOfSeasonRewardCommand::Then::GoOn));
    }
    return claims;
}

}  // namespace

Command::ExecuteResult RequestShowWarMapScreenCommand::Execute(ClubsManager& manager) {
    switch (m_state) {
        case State::START:
            Start(manager);
            break;
        case State::EXECUTE_RECONNECT:
            m_reconnectSocketCommand->Execute(manager);
            break;
        case State::WAIT_FOR_FULL_SYNC:
            WaitForFullSync(manager);
            break;
        case State::JOIN_SEASON:
            JoinSeason(manager);
            break;
        case State::CHECK_FOR_REWARDS:
            CheckForRewards(manager);
            break;
        case State::PROCESS_REWARDS:
            ProcessRewards(manager);
            break;
        case State::FINISH_SUCCESS:
        case State::FINISH_FAIL:
            return Finish(manager);
    }
    return PROCESSING;
}

void RequestShowWarMapScreenCommand::Cancel(ClubsManager& manager) {
    if (m_reconnectSocketCommand) {
        m_reconnectSocketCommand->Cancel(manager);
        m_claimRewardsCommandQueue.Clear(&manager);
        Route(GameEventCode::Network_RequestSucceeded, kOverlay);
    }
}

void RequestShowWarMapScreenCommand::Start(ClubsManager& manager) {
    auto onConnected = [this, &manager](const ClubSocket& socket) {
        manager.SetWarMapSocket(socket);
        m_state = State::WAIT_FOR_FULL_SYNC;
    };
    m_reconnectSocketCommand.emplace(ClubSocketFactory::ForWarMap(), manager.WarMapSocket(), onConnected,
                                     [this] { Fail(RECONNECT_TIMEOUT); });
    Route(GameEventCode::Network_RequestStarted, kOverlay);
    m_state = State::EXECUTE_RECONNECT;
}

void RequestShowWarMapScreenCommand::WaitForFullSync(const ClubsManager& manager) {
    using enum ClubsWarMapSocketHandler::HandlerStateEnum;
    const auto* handler = dynamic_cast<const ClubsWarMapSocketHandler*>(manager.WarMapSocket().handler.get());
    if (!handler) {
        Fail(UNKNOWN);
    } else if (handler->CurrentState() == FULLSYNC_FAILED) {
        Fail(ReasonFor(handler->FailReason()));
    } else if (handler->CurrentState() == NORMAL || handler->CurrentState() == WAITING_FOR_MISSING_MESSAGE) {
        m_state = State::JOIN_SEASON;
    } else if (!manager.WarMapSocket().IsOpenOrOpening()) {
        Fail(FULL_SYNC_TIMEOUT);
    }
}

void RequestShowWarMapScreenCommand::JoinSeason(ClubsManager& manager) {
    if (m_joinSeasonCommand.Execute(manager) != FINISHED) {
        return;
    }
    if (std::optional<JoinSeasonCommand::FailReason> failure = m_joinSeasonCommand.Failure()) {
        Fail(ReasonFor(*failure));
    } else {
        m_state = State::CHECK_FOR_REWARDS;
    }
}

void RequestShowWarMapScreenCommand::CheckForRewards(ClubsManager& manager) {
    if (m_clubsScreenTransitionAnalyticsHandler) {
        m_clubsScreenTransitionAnalyticsHandler->SetSectorPrizeCount(std::ssize(manager.GetRewardsReadyEventsList()));
        m_clubsScreenTransitionAnalyticsHandler->SetEndOfSeasonPrizeCount(
            std::ssize(manager.GetRewardsReadySeasonsList()));
    }
    bool comeFirst = !IsFromDeepLink() && ClaimRewardCommand::CanBeginHere(manager);
    for (const std::shared_ptr<ClaimRewardCommand>& claim : WaitingClaims(manager)) {
        comeFirst ? m_claimRewardsCommandQueue.Enqeue(claim) : manager.EnqueueClaim(claim);
    }
    m_state = m_claimRewardsCommandQueue.HasCommands() ? State::PROCESS_REWARDS : State::FINISH_SUCCESS;
}

void RequestShowWarMapScreenCommand::ProcessRewards(ClubsManager& manager) {
    m_claimRewardsCommandQueue.Update(&manager);
    if (!m_claimRewardsCommandQueue.HasCommands()) {
        m_state = State::FINISH_SUCCESS;
    }
}

void RequestShowWarMapScreenCommand::Fail(ShowMapFailReason reason) {
    m_showMapFailReason = reason;
    m_state = State::FINISH_FAIL;
}

Command::ExecuteResult RequestShowWarMapScreenCommand::Finish(ClubsManager& manager) {
    Route(GameEventCode::Network_RequestSucceeded, kOverlay);
    if (IsFromDeepLink()) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, manager.GameModeEnum());
    }
    if (m_state == State::FINISH_FAIL) {
        manager.EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(manager.WarMapSocket()));
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail, m_showMapFailReason);
        return FINISHED;
    }
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Success, manager.WarMap());
    return FINISHED;
}

}  // namespace gridlane
