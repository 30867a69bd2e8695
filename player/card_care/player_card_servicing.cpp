/*
 * Restores cards in two ways: by a request to the server when a screen asks for a service, and by
 * a local check once the waiting time is over. Both end in the same
 * PlayerCardServicing_CardServiced event, so listeners needn't know which way was taken. The
 * request path also drives the tutorial about the first service, which decides what is sent and is
 * completed by the answer.
 */
#include "player/card_care/player_card_servicing.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "network/requests/deck_requests.h"
#include "player/deck/card_answers.h"

namespace gridlane {

DESCRIBED(PlayerCardServicing)

void PlayerCardServicing::OnCreated() {
    m_subscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Card_Service}, &PlayerCardServicing::OnCardService);
}

void PlayerCardServicing::OnFrame() {
    // The next check starts at 0, so the first one runs at once; after that they are at least a
    // second apart.
    if (Clock::UnscaledTime() >= m_nextServiceCompletionCheckTime) {
        m_nextServiceCompletionCheckTime = Clock::UnscaledTime() + 1;
        CheckForServiceCompletion();
    }
}

void PlayerCardServicing::OnCardService(const Param& parameter) {
    std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter);
    if (!card) {
        return;
    }
    // The answer comes after this method has returned, when the component may be gone. The lambda
    // is generic because two kinds of request share it.
    auto answered = WhileAlive(this, [this](const auto& answer) { OnServiced(answer->cardRecord); });
    Game::SetRequestContext(RequestAnalyticsContext::Service, card->Guid().ToString(), "");
    // During the tutorial story the first service is claimed for free instead of being requested
    // as an ordinary one.
    if (m_tutorialManager->IsStoryStarted(TutorialStory::FirstServiceCard)) {
        m_genericNetworkRequestHandler->Send(ClaimFreeServiceRequest{card->Guid()}, answered);
    } else {
        m_genericNetworkRequestHandler->Send(ServiceCardRequest{card->Guid()}, answered);
    }
}

void PlayerCardServicing::OnServiced(const std::shared_ptr<CardRecordDto>& card) {
    if (HasCard(*this, card, "NetworkServiceCard", "cardRecord")) {
        m_playerDeckService->NetworkUpdateKeptCardWithEvent(*card, GameEventCode::PlayerCardServicing_CardServiced);
    }
    // Doesn't depend on the card check above: the story is completed by the arrival of the answer.
    // It has to be still running here, so a second answer doesn't complete it again.
    if (m_tutorialManager->IsStoryStarted(TutorialStory::FirstServiceCard)) {
        Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FirstServiceCard);
        Route(AnalyticsEventCode::Flow_ServicingEnd);
    }
}

void PlayerCardServicing::CheckForServiceCompletion() {
    if (m_playerDeckService->KeptCards().empty()) {
        return;  // before the deck has come, the server's time may be unknown too
    }
    auto isDue = [now = m_serverDateTimeService->GetServerDateTime()](const std::shared_ptr<CardRecord>& card) {
        // A card whose interval is 0 or less never becomes due by waiting.
        return card->RequiresService() && card->CardData().ServiceInterval() > 0 &&
               card->ServiceCompletesAtDateTime() <= now;
    };
    // Collected first, because completing a service and the listeners of the event may change the
    // deck, which would upset a loop over KeptCards(). The shared pointers keep the cards alive
    // meanwhile.
    CardRecordList due;
    std::ranges::copy_if(m_playerDeckService->KeptCards(), std::back_inserter(due), isDue);
    for (const std::shared_ptr<CardRecord>& card : due) {
        card->CompleteService();
        Route(GameEventCode::PlayerCardServicing_CardServiced, card);
    }
}

}  // namespace gridlane
