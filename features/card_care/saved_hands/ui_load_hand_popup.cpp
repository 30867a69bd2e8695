/*
 * Carries out what the player chooses in the list of saved hands: deleting a hand, renaming it in
 * an overlay, or selecting it, which closes the popup. A rename stores the cards under the new
 * name before it removes the old entry, then announces both names.
 */
#include "features/card_care/saved_hands/ui_load_hand_popup.h"

#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/card_care/saved_hands/ui_hand_name_field.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/hands/saved_hands.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UILoadHandPopup)

namespace {
constexpr const char* kCollection = PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME;
}

void UILoadHandPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({UIEventCode::Hand_Deleted}, &UILoadHandPopup::OnHandDeleted);
    Listen({UIEventCode::Hand_Selected}, &PopupBase::ClosePopup);
    Listen({UIEventCode::Hand_NameChangeRequested}, &UILoadHandPopup::OnHandNameChangeRequested);
}

void UILoadHandPopup::OnHandDeleted(UIHand& deleted) {
    auto hands = PlayerHandsResourceFactory::ConstructNew();
    hands->DeleteHand(kCollection, deleted.HandName());
    // A missing collection counts as empty: after the last hand is deleted there is nothing to
    // list.
    if (auto left = hands->GetCollection(kCollection); !left || left->SavedPlayerHands().empty()) {
        ClosePopup();
    }
}

void UILoadHandPopup::OnHandNameChangeRequested(UIHand& hand) {
    m_currentRenamedHand = &hand;
    if (m_currentRenamedHand && FeatureSetManager::HandEditing()) {
        // The list is switched off under the overlay, so no other hand can be chosen or deleted
        // during the rename.
        UIUtils::SetCanvasGroupActive(m_listPanel, false);
        m_nameChangeOverlay->SetActive(true);
        m_nameChangeField->Begin(m_currentRenamedHand->HandName());
    }
}

void UILoadHandPopup::OnHandNameSave() {
    // Both names are taken now, because the row is set up with the new hand before the event is
    // sent.
    HandNameChangedData names{m_currentRenamedHand->HandName(), m_nameChangeField->Name()};
    auto hands = PlayerHandsResourceFactory::ConstructNew();
    // Saving comes before deleting, so the cards are stored under one name at all times. The names
    // must differ, or the delete would remove what was just saved; the name field ensures this by
    // disabling OK for a taken name, including the present one.
    hands->SaveHand(kCollection, names.newName, hands->LoadHand(kCollection, names.oldName, *m_playerDeck).value());
    hands->DeleteHand(kCollection, names.oldName);
    m_currentRenamedHand->Setup(*hands->GetCollection(kCollection)->GetSavedHand(names.newName));
    EndRenaming();
    Route(UIEventCode::Hand_NameChanged, names);
}

void UILoadHandPopup::EndRenaming() {
    m_nameChangeOverlay->SetActive(false);
    UIUtils::SetCanvasGroupActive(m_listPanel, true);
}

}  // namespace gridlane
