/*
 * Sends the new state of a lesson to the server and hands the progress from the answer to the
 * caller. If the lesson was completed, the prizes in the same answer are routed as events before
 * the caller's callback runs.
 */
#include "features/onboarding/ftue/ftue_network_manager.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "features/onboarding/ftue/ftue_data.h"
#include "foundation/events/event_router.h"
#include "match/prizes/event_reward_data.h"
#include "network/records/inventory_records.h"
#include "network/requests/lesson_requests.h"

namespace gridlane {

namespace {

bool HasValidRewards(const EventRewardData& reward) {
    return !reward.m_individualCards.empty() || !reward.m_cardPackCards.empty() || reward.m_itemId.IsValid();
}

void AnnouncePrizes(const SetFtueFlagV2ResponseDto& answer) {
    // Each part of the inventory is routed on its own, and all of them go out ahead of the awards
    // event.
    for (const std::shared_ptr<InventoryDto>& items : *answer.inventory) {
        Route(GameEventCode::Network_ReceivedPlayerInventory, *items->inventory);
    }
    auto reward =
        std::make_shared<EventRewardData>(answer.cardPackCards, answer.individualCards, answer.inventoryItemPrizes);
    Route(GameEventCode::Network_FtueAwardsReceived, HasValidRewards(*reward) ? reward : nullptr);
}

}  // namespace

void FtueNetworkManager::SetLessonState(IGenericNetworkRequestHandler& requests, const std::string& story,
                                        TutorialStoryState state, int prizeIndex, OnProgress onSuccess) {
    // The lambda holds its own copy of the state and owns the callback, because the answer may
    // come after this function has returned.
    auto answered = [state, onSuccess = std::move(onSuccess)](const std::shared_ptr<SetFtueFlagV2ResponseDto>& answer) {
        auto progress = std::make_shared<FtueProgress>(*Ref<UserFtueProgressDto>(answer->userFtueProgress));
        // Other states skip the prizes, but still pass their progress on.
        if (state == TutorialStoryState::Completed) {
            AnnouncePrizes(*answer);
        }
        onSuccess(progress);
    };
    Game::SetRequestContext(RequestAnalyticsContext::FTUE, "", "");
    requests.Send(SetLessonStateRequest{story, ToText(state), prizeIndex}, answered, nullptr,
                  {.priority = RequestPriority::High});
}

}  // namespace gridlane
