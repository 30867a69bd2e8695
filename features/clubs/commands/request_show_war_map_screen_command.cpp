#include "features/clubs/commands/request_show_war_map_screen_command.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/clubs/analytics/clubs_analytics.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/claim_reward_commands.h"
#include "features/clubs/sockets/clubs_war_map_socket_handler.h"
#include "foundation/events/event_router.h"
#include "network/records/club_records.h"

namespace gridlane {

namespace {

constexpr const char* kOverlay = "ClubsNetwork";

using enum ShowMapFailReason;

ShowMapFailReason ReasonFor(ProcessFullSyncCommand::FailReason reason) {
    constexpr ShowMapFailReason kInItsOrder[] = {UNKNOWN, FULL_SYNC_TIMEOUT, FULL_SYNC_MAP_ISSUE,
                                                 FULL_SYNC_CLUB_EVENTS_ISSUE, FULL_SYNC_DESERIALISATION_ISSUE};
    return kInItsOrder[static_cast<int>(reason)];
}

std::optional<ShowMapFailReason> WhyNotJoinSeason(const ClubsManager& manager) {
    const std::optional<ClubSeason>& season = manager.ActiveSeason();
    if (!season) {
        return manager.NextSeason() ? JOIN_SEASON_WAITING_FOR_NEXT_SEASON : JOIN_SEASON_NO_SEASON_ACTIVE;
    }
    if (!manager.WarMap()->IsMapForSeason(season->m_factionSeasonId)) {
        return JOIN_SEASON_MAP_EVENTS_MISMATCH;
    }
    if (!manager.HasClubEventsForSeason()) {
        return JOIN_SEASON_NO_CLUB_EVENTS_RECEIVED;
    }
    if (Game::ServerTime() > season->m_registrationEndDateTime) {
        return JOIN_SEASON_REGISTRATION_CLOSED;
    }
    return std::nullopt;
}

/// Battles first, then seasons.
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
        case State::WAITING_FOR_SERVER:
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
                                     [this](auto) { Fail(RECONNECT_TIMEOUT); });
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
        m_state = manager.HasJoinedCurrentSeason() ? State::CHECK_FOR_REWARDS : State::JOIN_SEASON;
    } else if (!manager.WarMapSocket().IsOpenOrOpening()) {
        Fail(FULL_SYNC_TIMEOUT);
    }
}

void RequestShowWarMapScreenCommand::JoinSeason(ClubsManager& manager) {
    if (std::optional<ShowMapFailReason> reason = WhyNotJoinSeason(manager)) {
        Fail(*reason);
        return;
    }
    m_state = State::WAITING_FOR_SERVER;
    auto onAnswer = [this, &manager](const std::shared_ptr<FactionSeasonJoinResponseDto>& answer) {
        Fail(JOIN_SEASON_NO_PLAYER_DATA);  // unless it has them, and they can be read
        if (answer->factionSeasonPlayerData) {
            manager.ReceiveFactionPlayerSeason(*answer->factionSeasonPlayerData);
            m_state = State::CHECK_FOR_REWARDS;
        }
    };
    manager.RequestJoinSeason(WhileAlive(this, onAnswer), WhileAlive(this, [this] { Fail(UNKNOWN); }));
}

void RequestShowWarMapScreenCommand::CheckForRewards(ClubsManager& manager) {
    if (m_clubsScreenTransitionAnalyticsHandler) {
        m_clubsScreenTransitionAnalyticsHandler->SetSectorPrizeCount(std::ssize(manager.GetRewardsReadyEventsList()));
        m_clubsScreenTransitionAnalyticsHandler->SetEndOfSeasonPrizeCount(
            std::ssize(manager.GetRewardsReadySeasonsList()));
    }
    bool comeFirst = m_from == From::Clubs && ClaimRewardCommand::CanBeginHere(manager);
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
    if (m_state == State::FINISH_FAIL) {
        manager.EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(manager.WarMapSocket()));
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail, m_showMapFailReason);
        return FINISHED;
    }
    if (m_from == From::DeepLink) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, manager.GameModeEnum());
    }
    Route(UIEventCode::ClubEvent_RequestShowWarMapScreen_Success, manager.WarMap());
    return FINISHED;
}

}  // namespace gridlane
