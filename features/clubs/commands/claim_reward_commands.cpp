/*
 * Carries a claim from the request to the player's click, one state at a time. Execute doesn't
 * wait by itself: Start sends the request, and the server's callbacks and the button's handler
 * only set m_state, on which a later Execute acts. The two subclasses supply what differs between
 * a battle and a season, such as the request, the screen and the removal of the entry from
 * WarState. A claim that was taken or has failed may also queue the command that ends the season.
 */
#include "features/clubs/commands/claim_reward_commands.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/war_news_commands.h"
#include "foundation/events/event_router.h"
#include "network/records/club_records.h"

namespace gridlane {

bool ClaimRewardCommand::CanBeginHere(const ClubsManager& manager) {
    return manager.IsOnScreen(club_screens::kMap) || manager.IsOnScreen(club_screens::kEventList);
}

std::vector<std::shared_ptr<ClaimRewardCommand>> ClaimRewardCommand::ForAllWaiting(const WarState& war) {
    std::vector<std::shared_ptr<ClaimRewardCommand>> claims;
    for (const ClubEventPlayerData& entry : war.GetRewardsReadyEventsList()) {
        claims.push_back(std::make_shared<ClaimEndOfEventRewardCommand>(entry.m_eventId));
    }
    for (const ClubFactionPlayerSeason& season : war.GetRewardsReadySeasonsList()) {
        // With GoOn, a season from this list ends the active one only if HasSeasonEnded says so,
        // through the base class's EndsSeason.
        claims.push_back(std::make_shared<ClaimEndOfSeasonRewardCommand>(season.m_factionSeasonId,
                                                                         ClaimEndOfSeasonRewardCommand::Then::GoOn));
    }
    return claims;
}

Command::ExecuteResult ClaimRewardCommand::Execute(ClubsManager& manager) {
    switch (m_state) {
        case State::START:
            return Start(manager);
        case State::WAIT_FOR_SERVER_RESPONSE:
        case State::WAIT_FOR_REWARD_SCREEN_BUTTON_CLICK:
            return PROCESSING;
        case State::PROCESS_RESPONSE:
            // The state changes before the screen is requested, so a click that came during
            // ShowReward would not be overwritten. Without prizes the command finishes here and
            // reaches neither Forget nor EndsSeason.
            m_state = State::WAIT_FOR_REWARD_SCREEN_BUTTON_CLICK;
            return ShowReward(manager) ? PROCESSING : FINISHED;
        case State::FINISH:
            Forget(manager);
            break;
        // Forget is skipped, so the entry stays in WarState for a later claim, but the season's
        // end is still checked below.
        case State::FAILED:
            break;
    }
    if (EndsSeason(manager)) {
        manager.EnqeueClubSocketCommand(std::make_shared<EndOfSeasonCommand>());
    }
    return FINISHED;
}

Command::ExecuteResult ClaimRewardCommand::Start(ClubsManager& manager) {
    // Once the season is over, the player is told so on the map, and then leaves it. The rewards wait until the map is
    // opened again.
    bool isSeasonOver =
        WarState::HasSeasonEnded(manager.War().ActiveSeason()) && !manager.IsRequestShowWarMapScreenInQueue();
    // The state is still START after a REQUEUE, so each attempt tests all of this anew. A season
    // that is over doesn't hold the claim back while a request to show the map is queued.
    if (!CanBeginHere(manager) || isSeasonOver || !Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup)) {
        return REQUEUE;
    }
    if (!DoesGuidExist(manager)) {
        return FINISHED;
    }
    m_rewardScreenButtonClickSub =
        EventRouter::Global().Subscribe(this, {UIEventCode::ClubEventScreen_ClaimRewardButtonClick},
                                        &ClaimRewardCommand::OnRewardScreenClaimRewardButtonClick);
    // Set before the request goes out, so that an answer given at once isn't overwritten by the
    // waiting state.
    m_state = State::WAIT_FOR_SERVER_RESPONSE;
    NetworkClaimReward(manager);
    return PROCESSING;
}

void ClaimRewardCommand::OnRewardScreenClaimRewardButtonClick(GUID id) {
    // The event isn't addressed to one claim, so the id tells whether the click was on this one's
    // screen.
    if (id == m_id) {
        m_state = State::FINISH;
    }
}

bool ClaimRewardCommand::EndsSeason(const ClubsManager& manager) const {
    return WarState::HasSeasonEnded(manager.War().ActiveSeason());
}

// ---- After a battle

bool ClaimEndOfEventRewardCommand::DoesGuidExist(const ClubsManager& manager) const {
    return manager.War().DidPlayerJoinClubEvent(m_id);
}

void ClaimEndOfEventRewardCommand::NetworkClaimReward(ClubsManager& manager) {
    Game::SetRequestContext(RequestAnalyticsContext::ClubEventPrize, "", "");
    auto onAnswer = [this](const std::shared_ptr<ClaimClubEventPrizeResponseDto>& answer) {
        // Kept for ShowReward, which reads it in a later Execute, so it must be set before the
        // state changes.
        m_responseDto = answer;
        OnAnswered();
    };
    manager.RequestEndOfEventPrize(m_id, WhileAlive(this, onAnswer), WhileAlive(this, [this] { OnFailed(); }));
}

bool ClaimEndOfEventRewardCommand::ShowReward(ClubsManager& manager) {
    manager.ChangeWar().ReceiveFactionPlayerData(m_responseDto->factionPlayerData.get());
    if (!m_responseDto->prizes) {
        return false;
    }
    bool isWinner = manager.War().IsMyFactionTheWinner(GUID(*m_responseDto->winningFactionId));
    auto reward = std::make_shared<EndOfEventReward>(m_id, *m_responseDto->prizes, isWinner,
                                                     manager.War().GetRewardMultiplierValues());
    Route(GameEventCode::Network_ReceivedClubEventEndOfEventReward, reward);
    Route(UIEventCode::ClubEvent_RequestShowEndOfEventRewardScreen, reward);
    return true;
}

void ClaimEndOfEventRewardCommand::Forget(ClubsManager& manager) {
    manager.ChangeWar().RemoveClubEventPlayerData(m_id);
}

// ---- After a season

bool ClaimEndOfSeasonRewardCommand::DoesGuidExist(const ClubsManager& manager) const {
    return manager.War().HasJoinedSeason(m_id);
}

void ClaimEndOfSeasonRewardCommand::NetworkClaimReward(ClubsManager& manager) {
    Game::SetRequestContext(RequestAnalyticsContext::ClubSeasonPrize, "", "");
    auto onAnswer = [this](const std::shared_ptr<ClaimFactionPrizeResponseDto>& answer) {
        m_responseDto = answer;
        OnAnswered();
    };
    manager.RequestEndOfSeasonPrize(m_id, WhileAlive(this, onAnswer), WhileAlive(this, [this] { OnFailed(); }));
}

bool ClaimEndOfSeasonRewardCommand::ShowReward(ClubsManager& manager) {
    manager.ChangeWar().ReceiveFactionPlayerData(m_responseDto->factionPlayerData.get());
    if (!m_responseDto->completedFactionSeasonPrizes) {
        return false;
    }
    auto reward = std::make_shared<EndOfSeasonReward>(m_id, *m_responseDto->completedFactionSeasonPrizes);
    // The season is dropped before its screen opens, unlike a battle, which is dropped after the
    // click. FINISH calls Forget once more, so removing an id that is already gone must do no
    // harm.
    Forget(manager);
    Route(GameEventCode::Network_ReceivedClubEventSeasonReward, reward);
    Route(UIEventCode::ClubEvent_RequestShowEndOfSeasonRewardScreen, reward);
    return true;
}

void ClaimEndOfSeasonRewardCommand::Forget(ClubsManager& manager) {
    manager.ChangeWar().RemovePlayerSeason(m_id);
}

bool ClaimEndOfSeasonRewardCommand::EndsSeason(const ClubsManager& manager) const {
    // Besides the base class's test, a claim made with EndSeason ends the season if its id is that
    // of the active one. A claim for another season doesn't.
    return ClaimRewardCommand::EndsSeason(manager) ||
           (m_then == Then::EndSeason && manager.War().ActiveSeason()->m_factionSeasonId == m_id);
}

}  // namespace gridlane
