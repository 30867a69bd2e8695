/*
 * Stores the match engine's current player hand under the name typed in the field. The field
 * starts empty on each opening, so OK stays disabled until a new name is entered.
 */
#include "features/card_care/saved_hands/ui_save_hand_popup.h"

#include "contracts/match/i_match_engine.h"
#include "features/card_care/saved_hands/ui_hand_name_field.h"
#include "match/engine/hand.h"
#include "player/hands/saved_hands.h"

namespace gridlane {

DESCRIBED(UISaveHandPopup)

void UISaveHandPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_nameField->Begin("");
}

void UISaveHandPopup::OnOKButtonClicked() {
    // The hand is read when OK is pressed, not when the popup opens, and turned into the card
    // records that are saved.
    PlayerHandsResourceFactory::ConstructNew()->SaveHand(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME,
                                                         m_nameField->Name(),
                                                         HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()));
    ClosePopup();
}

}  // namespace gridlane
