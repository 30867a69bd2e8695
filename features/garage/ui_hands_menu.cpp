/*
 * Drives the drop-down list with which the player saves, loads, randomises or replaces a hand.
 * Besides the number of cards in the hand, two pieces of state decide what is offered: whether the
 * collection of player-made hands holds anything, and the name of the hand last loaded. The first
 * is looked up on refresh and whenever a popup closes; the second follows select, rename and
 * delete events. Each entry closes the list before it opens a popup, sends an event or saves.
 */
#include "features/garage/ui_hands_menu.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_hands_resource.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/card_care/saved_hands/ui_load_hand_popup.h"
#include "features/card_care/saved_hands/ui_save_hand_popup.h"
#include "features/garage/ui_card_deck_options.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/hands/saved_hands.h"
#include "ui/cards/hands/ui_hand.h"

namespace gridlane {

DESCRIBED(UIHandsMenu)

void UIHandsMenu::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // A refresh forgets the loaded hand, so replacing isn't offered until one is selected again.
    m_currentLoadedHandName.clear();
    LookForSavedHands();
}

void UIHandsMenu::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    // The save and load popups opened from this menu may have changed the collection, so a closed
    // popup prompts a new lookup.
    Listen({UIEventCode::Popup_Closed}, &UIHandsMenu::LookForSavedHands);
    // With hand editing off nothing sets the loaded name, so it stays empty and the replace entry
    // stays hidden.
    if (FeatureSetManager::HandEditing()) {
        Listen({UIEventCode::Hand_Selected}, &UIHandsMenu::OnHandSelected);
        Listen({UIEventCode::Hand_NameChanged}, &UIHandsMenu::OnHandNameChanged);
        Listen({UIEventCode::Hand_Deleted}, &UIHandsMenu::OnHandDeleted);
    }
}

void UIHandsMenu::UpdateCallback() {
    UIElement::UpdateCallback();
    // Checked on each update because this menu listens to no event for cards put into or taken out
    // of the hand.
    m_optionsButton->SetInteractable(m_hasSavedHands || CanSaveHand());
}

bool UIHandsMenu::CanSaveHand() const {
    // A partly filled hand can't be saved: if the match takes 5 cards, 4 set cards give false and
    // 5 give true.
    return m_matchEngine->PlayerHand()->NumCardsSet() == MatchHandSize(*m_matchEngine);
}

void UIHandsMenu::LookForSavedHands() {
    auto saved =
        PlayerHandsResourceFactory::ConstructNew()->GetCollection(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME);
    // A missing collection counts the same as an empty one.
    m_hasSavedHands = saved && !saved->SavedPlayerHands().empty();
}

// ---- The loaded hand

void UIHandsMenu::OnHandSelected(UIHand& saved) {
    m_currentLoadedHandName = saved.HandName();
}

void UIHandsMenu::OnHandNameChanged(const HandNameChangedData& change) {
    // Hands are matched by name. With "A" loaded, a rename from "A" to "B" makes a later replace
    // write to "B". The empty test keeps a rename from naming a loaded hand when there is none.
    if (!m_currentLoadedHandName.empty() && change.oldName == m_currentLoadedHandName) {
        m_currentLoadedHandName = change.newName;
    }
}

void UIHandsMenu::OnHandDeleted(UIHand& deleted) {
    if (deleted.HandName() == m_currentLoadedHandName) {
        m_currentLoadedHandName.clear();
    }
}

// ---- The list

void UIHandsMenu::OnOptionsClicked() {
    m_dropDownSaveHandButton->SetActive(CanSaveHand());
    m_dropDownLoadHandButton->SetActive(m_hasSavedHands);
    // Replacing needs both a full hand to store and a name to store it under.
    m_replaceHandButton->SetActive(CanSaveHand() && !m_currentLoadedHandName.empty());
    m_bar->DropDown(*m_dropDownRoot);
}

void UIHandsMenu::OnDropDownSaveHandClicked() {
    m_bar->HideEligibilityDropdown();
    m_screenManager->Open<UISaveHandPopup>();
}

void UIHandsMenu::OnDropDownLoadHandClicked() {
    m_bar->HideEligibilityDropdown();
    m_screenManager->Open<UILoadHandPopup>();
}

void UIHandsMenu::OnDropDownRandomHandClicked() {
    m_bar->HideEligibilityDropdown();
    Route(UIEventCode::CardDeckOptions_RandomHandClicked);
}

void UIHandsMenu::OnReplaceHandButtonClicked() {
    m_bar->HideEligibilityDropdown();
    // Saves without asking for a name. OnOptionsClicked hides this entry while the loaded name is
    // empty, so there is one to save under.
    PlayerHandsResourceFactory::ConstructNew()->SaveHand(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME,
                                                         m_currentLoadedHandName,
                                                         HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()));
}

}  // namespace gridlane
