/*
 * Fills a list with the player's saved hands and sets up its rows. ReadSavedHands rebuilds
 * m_savedHands, which is the data source of the grid, so it has to run before the base class
 * refreshes or looks for changes. SetupCallback then passes a row's data object on to its UIHand.
 */
#include "ui/cards/hands/ui_hand_grid.h"

#include "contracts/player/i_player_hands_resource.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/ui/careful_button.h"
#include "player/hands/saved_hands.h"
#include "ui/cards/hands/ui_hand.h"

namespace gridlane {

DESCRIBED(UIHandGrid)
DESCRIBED(UIHandGridEntry)

void UIHandGrid::OnRefreshContent(const Param& parameter) {
    ReadSavedHands();
    UIGrid::OnRefreshContent(parameter);
}

void UIHandGrid::OnWillTransitionIn() {
    UIGrid::OnWillTransitionIn();
    Listen({UIEventCode::Hand_Deleted}, &UIHandGrid::OnHandDeleted);
}

void UIHandGrid::OnHandDeleted() {
    ReadSavedHands();
    DetectGridChanges(false);
    CarefulButton::NoteNewMeaning(Owner());  // the next hand has moved under the finger
}

void UIHandGrid::ReadSavedHands() {
    m_savedHands.clear();
    auto store = PlayerHandsResourceFactory::ConstructNew();
    // Without this collection the list stays empty, as it was cleared above.
    if (auto collection = store->GetCollection(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME)) {
        for (const SavedPlayerHandData& hand : collection->SavedPlayerHands()) {
            m_savedHands.push_back(Param::Of(hand));
        }
    }
}

void UIHandGridEntry::SetupCallback() {
    UIGridEntry::SetupCallback();
    // Two kinds of record are accepted; with other data the row's hand isn't set up again.
    if (const auto* hand = m_dataObject.As<SavedPlayerHandData>()) {
        m_gridHand->Setup(*hand);
    } else if (const auto* olderHand = m_dataObject.As<PlayerHands::HandRecord>()) {
        m_gridHand->Setup(*olderHand);
    }
}

}  // namespace gridlane
