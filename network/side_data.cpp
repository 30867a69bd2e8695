/*
 * Turns the side parts of a server answer into routed events. What an answer lacks is passed over,
 * so a caller can hand on an answer without looking first at what it contains.
 */
#include "network/side_data.h"

#include "contracts/game/game_event_code.h"
#include "contracts/progression/battle_pass_event_code.h"
#include "foundation/events/event_router.h"
#include "network/records/battle_pass_records.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/root_responses.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

void RoutePlayerData(const RootGridlaneNetworkResponseDto& answer) {
    if (answer.user) {
        Route(GameEventCode::Network_ReceivedUserProfile, answer.user);
    }
    if (FeatureSetManager::Milestones()) {
        // At most one battle pass event goes out for an answer: if both parts have come, the
        // player data is routed and battlePassData is left out.
        if (answer.battlePassPlayerData) {
            Route(BattlePassEventCode::Network_ReceivedBattlePassPlayerData, answer.battlePassPlayerData);
        } else if (answer.battlePassData) {
            Route(BattlePassEventCode::Network_ReceivedBattlePassData, answer.battlePassData);
        }
    }
    // With the feature off, achievements that have come are dropped.
    if (FeatureSetManager::Achievements() && answer.achievementsPlayerData) {
        Route(GameEventCode::Achievements_NetworkReceivePlayerData, *answer.achievementsPlayerData);
    }
}

void RouteCards(const OptionalRecords<CardRecordDto>& cards) {
    if (cards) {
        Route(GameEventCode::Network_ReceivedCardRecords, *cards);
    }
}

void RouteItems(const OptionalRecords<VirtualItemDto>& items) {
    if (items) {
        Route(GameEventCode::Network_ReceivedPlayerInventory, *items);
    }
}

}  // namespace gridlane
