/*
 * Checks a hand's name on each change and enables the OK button only for a new, non-empty one.
 * Begin must run first, as it fetches the saved hands to compare with.
 */
#include "features/card_care/saved_hands/ui_hand_name_field.h"

#include "player/hands/saved_hands.h"

namespace gridlane {

DESCRIBED(UIHandNameField)

void UIHandNameField::Begin(const std::string& name) {
    m_savedHands =
        PlayerHandsResourceFactory::ConstructNew()->GetCollection(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME);
    m_firstName = name;
    m_inputField->SetTextSilently(name);
    m_inputField->Activate();
    OnInputFieldValueChanged();
}

void UIHandNameField::OnInputFieldValueChanged() {
    bool isTaken = !Name().empty() && m_savedHands && m_savedHands->DoesSaveHandExist(Name());
    // Starting with the taken name "Rain" shows no error but still disables OK, since nothing
    // would change.
    m_errorLabel->SetActive(isTaken && Name() != m_firstName);
    m_okButton->SetInteractable(!Name().empty() && !isTaken);
}

void UIHandNameField::OnEntered() {
    PointerEvent press;
    // Goes through the button's own click, so Enter follows the same rule.
    m_okButton->OnPointerClick(press);
}

}  // namespace gridlane
