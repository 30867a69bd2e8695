/*
 * Entering the campaign fetches the prize boards, then builds a fresh controller and lets it show
 * the landing screen; leaving disposes of that controller. While the mode is active, the
 * controller sends its start, resolve and quit requests through here. The answers to resolve and
 * quit are unpacked first, with progress, prizes and cards passed on to the game, and only then
 * does the caller's callback run. A start answer goes straight to the caller.
 */
#include "features/campaign/campaign_mode_manager.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_prize_service.h"
#include "engine/core/while_alive.h"
#include "features/campaign/campaign_controller.h"
#include "foundation/dependency_injector.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "network/records/card_records.h"
#include "network/requests/match_requests.h"
#include "network/side_data.h"
#include "player/progress/player_match_prizes.h"

namespace gridlane {

DESCRIBED(CampaignModeManager)

namespace {

// Initialising this constant is what registers the mode, during static initialisation; its value
// isn't read in this file.
const bool s_registered = ModuleTable::Register<CampaignModeManager>();

}  // namespace

// ---- Entering and leaving

void CampaignModeManager::OnEnter() {
    StopRoutine(m_landing);  // of an earlier entry, which would take the player away again
    m_landing = StartRoutine(Land());
}

Routine CampaignModeManager::Land() {
    Reply boards = m_playerPrizeNetwork->RequestAllCampaignPrizes();
    AWAIT(boards);
    // The player can leave during the wait, and the request can fail. In both cases the selected
    // match and the controller stay as they are.
    if (!boards || !IsEntered()) {
        co_return;
    }
    m_matchEngine->SelectNothing();

    DisposeController();
    m_campaignController =
        std::make_shared<CampaignController>(*this, RateUsPopupHelper(*m_screenManager), *m_dependencyInjector);
    m_dependencyInjector->Inject(*m_campaignController);
    // Taken once and kept, because both Setup and ShowLandingScreen need the same place.
    Param place = m_gameModeEnum->TakeNavigationData();
    m_campaignController->Setup(place);
    m_campaignController->ShowLandingScreen(place);
}

bool CampaignModeManager::CanExitFromTopBarBackButton(const ScreenBase* topScreen) const {
    return dynamic_cast<const UIPickLocationScreen*>(topScreen) != nullptr;
}

void CampaignModeManager::OnExit() {
    GameModeManager::OnExit();
    DisposeController();
}

void CampaignModeManager::DisposeController() {
    // The member is emptied before Dispose runs, so a nested or repeated call finds nothing to do,
    // while the local pointer keeps the controller alive until Dispose has returned.
    if (auto controller = std::exchange(m_campaignController, nullptr)) {
        controller->Dispose();
    }
}

// ---- A match

void CampaignModeManager::RequestStartMatch(const MatchData& match, const Hand& playerHand,
                                            OnAnswer<RootNetworkResponseDto> success, FailureAction failure) {
    m_genericNetworkRequestHandler->Send(
        StartCampaignMatchRequest{match.Guid(), HandUtils::GeneratePickOrderedHandCardGuids(playerHand)},
        std::move(success), std::move(failure));
}

void CampaignModeManager::RequestResolveMatch(const MatchData& match, const Hand& playerHand,
                                              OnAnswer<ResolveCampaignMatchResponseDto> success,
                                              FailureAction failure) {
    // The match is captured by reference, so the caller must keep it alive until the answer
    // arrives; the callback is copied.
    auto resolved = [this, &match, success](const std::shared_ptr<ResolveCampaignMatchResponseDto>& answer) {
        if (answer->campaignProgress) {
            Route(GameEventCode::Network_ReceivedCampaignProgressLocation, answer->campaignProgress);
        }
        if (answer->prizeBoard) {  // at the highest level, a win replaces its experience by cash
            Route(GameEventCode::Network_RecievedUnlockedCampaignPrizeBoard, answer->prizeBoard);
        }
        if (answer->bossCardPrize) {
            m_matchPrizes->ReceiveBossCardPrize(match, *answer->bossCardPrize);
            Route(GameEventCode::Network_ReceivedCampaignBossCardPrize, answer->bossCardPrize);
        }
        RouteCards(answer->playerCards);
        if (success) {
            success(answer);
        }
    };
    // Resolving sends the cards in the order of play, whereas RequestStartMatch sends them in the
    // order in which they were picked.
    m_genericNetworkRequestHandler->Send(
        ResolveCampaignMatchRequest{match.Guid(), HandUtils::GeneratePlayOrderedHandCardGuids(playerHand)},
        WhileAlive(this, resolved), std::move(failure));
}

void CampaignModeManager::RequestQuitMatch(OnAnswer<QuitMatchResponseDto> success, FailureAction failure,
                                           bool doQuietRequest) {
    // This captures only the callback and not the manager, so it needs no WhileAlive and still
    // delivers the cards if the mode has gone by then.
    auto quit = [success](const std::shared_ptr<QuitMatchResponseDto>& answer) {
        RouteCards(answer->playerCards);
        if (success) {
            success(answer);
        }
    };
    m_genericNetworkRequestHandler->Send(QuitCampaignMatchRequest{}, quit, std::move(failure),
                                         {.quiet = doQuietRequest, .priority = RequestPriority::High});
}

}  // namespace gridlane
