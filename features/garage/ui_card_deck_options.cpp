#include "features/garage/ui_card_deck_options.h"

#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_hands_resource.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/notices/ui_not_eligible_popup.h"
#include "features/card_care/saved_hands/ui_load_hand_popup.h"
#include "features/card_care/saved_hands/ui_save_hand_popup.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/filters/ui_card_filter_options_query_popup.h"
#include "features/garage/filters/ui_card_sort_options_popup.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/hands/saved_hands.h"
#include "ui/cards/filter_options/card_filter_options_query_factory.h"
#include "ui/cards/grids/ui_card_grid_base.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardDeckOptions)

// ---- Showing and hiding

void UICardDeckOptions::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    ForgetRequirements();
    SetInfoLabel("");
    SetMode(PickPlayerDeckMode::CardManagement);
    m_replaceHandButton->SetActive(false);
    m_currentLoadedHandName.clear();
    HideEligibilityDropdown();
    LookForSavedHands();
    m_quickSearch->Setup(WhileAlive(this, &UICardDeckOptions::TriggerEligibilityFilterQueryChangeEvent));
    if (auto* controller = parameter.As<IUICardDeckOptionsController>()) {
        controller->RefreshUI(*this);
    } else {
        ShowSelectedMatch();
    }
}

void UICardDeckOptions::ShowSelectedMatch() {
    auto* garage = m_screenManager->TopScreen().As<UIPickPlayerDeckScreen>();
    if (!garage || !garage->IsPickingHand()) {
        return;
    }
    Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch();
    bool isInGarage = static_cast<bool>(Owner().FindAbove<UIPickPlayerDeckScreen>(Inactive::Include));
    if (isInGarage && match && !m_matchEngine->SelectedEvent() && !m_matchEngine->SelectedLadder()) {
        SetInfoLabel(MatchUtils::DetermineSurfaceLabelForMatch(*match));
    }
    SetMatchEligibility(
        CardFilterOptionsQueryFactory::CreateInstance(*m_matchEngine, *m_cardFilteringManager, *Game::CardList()));
    SetMode(garage->CurrentMode());
}

void UICardDeckOptions::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::CardSort_Selected}, &UICardDeckOptions::OnCardSortSelected);
    Listen({UIEventCode::CardFilterQueryPopup_Apply}, &UICardDeckOptions::OnFilterPopupApplied);
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::Card_Selected, UIEventCode::Hand_SkipToRQRequest},
           &UICardDeckOptions::HideEligibilityDropdown);
    Listen({UIEventCode::Popup_Closed}, &UICardDeckOptions::OnPopupClosed);
    Listen({UIEventCode::BottomBar_AllCarsClicked, UIEventCode::BottomBar_MyCarsClicked,
            UIEventCode::CardFilterQuery_SwitchToAllCars, UIEventCode::CardFilterQuery_SwitchToMyCars},
           &UICardDeckOptions::OnSwitchCars);
    if (FeatureSetManager::HandEditing()) {
        Listen({UIEventCode::Hand_Selected}, &UICardDeckOptions::OnHandSelected);
        Listen({UIEventCode::Hand_NameChanged}, &UICardDeckOptions::OnHandNameChanged);
        Listen({UIEventCode::Hand_Deleted}, &UICardDeckOptions::OnHandDeleted);
    }
}

/// Forgets all filters, as the grid does at the same moment.
void UICardDeckOptions::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    HideEligibilityDropdown();
    m_lastCardFilterPopupData = nullptr;
    m_quickSearch->Setup(nullptr);
    m_quickSearch->ResetInput();
    m_quickSearch->ShowSearchbox(false);
}

void UICardDeckOptions::OnPopupClosed(const Param& popup) {
    LookForSavedHands();
    if (popup.As<UICardInfoPopup>()) {
        HideEligibilityDropdown();
    } else if (m_lastCardFilterPopupData && popup.As<UIHeldCardsPopup>()) {
        m_lastCardFilterPopupData->ClearAllFilterData();
        TriggerEligibilityFilterQueryChangeEvent();
    } else if (auto* refusal = popup.As<UINotEligiblePopup>(); refusal && refusal->AreFittingCarsWanted()) {
        ShowFittingCars();
    }
}

// ---- What it shows

void UICardDeckOptions::UpdateCallback() {
    UIElement::UpdateCallback();
    size_t searches = m_quickSearch->IsSearchActive() ? 1 : 0;
    m_filterActive->SetActive(m_lastCardFilterPopupData &&
                              m_lastCardFilterPopupData->FilterQueryData().size() > searches);
    m_optionsButton->SetInteractable(m_hasSavedHands || CanSaveHand());
}

void UICardDeckOptions::SetMode(PickPlayerDeckMode mode) {
    bool isPicking = mode == PickPlayerDeckMode::PickingForMatch || mode == PickPlayerDeckMode::PickingForClubEvent;
    UIUtils::SetGameObjectActive(m_optionsButton, isPicking);
}

void UICardDeckOptions::SetInfoLabel(const std::string& text) {
    SetPlainInfoLabel(text);
    m_infoTitle->SetText(Localisation::Localise("SURFACE_TITLE"));
    UIUtils::SetGameObjectActive(m_infoTitle, !text.empty());
}

void UICardDeckOptions::SetPlainInfoLabel(const std::string& text) {
    m_infoLabel->SetText(text);
    UIUtils::SetGameObjectActive(m_infoTitle, false);
}

void UICardDeckOptions::DropDown(SceneObject& list) {
    HideEligibilityDropdown();
    list.SetActive(true);
    m_touchDetector->SetActive(true);
}

bool UICardDeckOptions::CloseBeforeGoingBack() {
    if (m_touchDetector->IsActiveSelf()) {
        HideEligibilityDropdown();
        return true;
    }
    if (m_isInAllCarsMode) {
        Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
        return true;
    }
    return false;
}

void UICardDeckOptions::HideEligibilityDropdown() {
    m_dropDownEligibilityRootFlexibleCriteria->SetActive(false);
    m_dropDownRoot->SetActive(false);
    m_touchDetector->SetActive(false);
}

// ---- Sort, filter, search

void UICardDeckOptions::OnBackToStartClicked() {
    Route(UIEventCode::CardDeckOptions_BackToStartClicked);
}

void UICardDeckOptions::OnCardSortOptionsClicked() {
    m_screenManager->Open<UICardSortOptionsPopup>(m_lastCardSortEventParameter);
}

void UICardDeckOptions::OnCardSortSelected(const Param& sort) {
    m_lastCardSortEventParameter = sort;
    const auto* chosen = sort.As<CardSortSelectedData>();
    m_cardSortLabel->SetText(chosen && chosen->sorter ? Format("{0} {1}", chosen->sorter->DisplayName(),
                                                               CardFiltering::SortTypeToCharacter(chosen->sortType))
                                                      : Localisation::Localise("SORTER_TITLE"));
}

void UICardDeckOptions::OnCardFilterOptionsClicked() {
    PrepareQuery();
    m_screenManager->Open<UICardFilterOptionsQueryPopup>(m_lastCardFilterPopupData);
}

void UICardDeckOptions::OnFilterPopupApplied(const Param& query) {
    m_lastCardFilterPopupData = query.Share<CardFilterOptionsQueryBase>();
    ShowRequirementsThatFilter();
}

void UICardDeckOptions::OnSwitchCars(EnumValue code) {
    m_isInAllCarsMode =
        code == UIEventCode::BottomBar_AllCarsClicked || code == UIEventCode::CardFilterQuery_SwitchToAllCars;
    if (m_lastCardFilterPopupData) {
        m_lastCardFilterPopupData->SetAllCarsModeState(m_isInAllCarsMode);
    }
}

CardFilterOptionsQueryBase& UICardDeckOptions::PrepareQuery() {
    if (!m_lastCardFilterPopupData) {
        m_lastCardFilterPopupData =
            CardFilterOptionsQueryFactory::CreateInstance(*m_matchEngine, *m_cardFilteringManager, *Game::CardList());
        m_lastCardFilterPopupData->SetAllCarsModeState(m_isInAllCarsMode);
    }
    Ref<UICardGridBase> grid = UICardGridBase::CurrentActiveCardGridBase();
    m_lastCardFilterPopupData->SetUnfilteredPlayerDeckList(
        grid ? grid->MasterCardList() : std::make_shared<const CardRecordList>(m_playerDeck->KeptCards()));
    return *m_lastCardFilterPopupData;
}

void UICardDeckOptions::TriggerEligibilityFilterQueryChangeEvent() {
    m_quickSearch->HandleSearchString(PrepareQuery());
    Route(UIEventCode::CardFilterQueryEligibility_Apply, m_lastCardFilterPopupData);
}

// ---- Saved hands

bool UICardDeckOptions::CanSaveHand() const {
    return m_matchEngine->PlayerHand()->NumCardsSet() == MatchHandSize(*m_matchEngine);
}

void UICardDeckOptions::LookForSavedHands() {
    auto saved =
        PlayerHandsResourceFactory::ConstructNew()->GetCollection(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME);
    m_hasSavedHands = saved && !saved->SavedPlayerHands().empty();
}

void UICardDeckOptions::OnOptionsClicked() {
    m_dropDownSaveHandButton->SetActive(CanSaveHand());
    m_dropDownLoadHandButton->SetActive(m_hasSavedHands);
    DropDown(*m_dropDownRoot);
}

void UICardDeckOptions::OnDropDownSaveHandClicked() {
    HideEligibilityDropdown();
    m_screenManager->Open<UISaveHandPopup>();
}

void UICardDeckOptions::OnDropDownLoadHandClicked() {
    HideEligibilityDropdown();
    m_screenManager->Open<UILoadHandPopup>();
}

void UICardDeckOptions::OnDropDownRandomHandClicked() {
    HideEligibilityDropdown();
    Route(UIEventCode::CardDeckOptions_RandomHandClicked);
}

void UICardDeckOptions::OnHandSelected(const Param& hand) {
    if (const auto* saved = hand.As<UIHand>()) {
        m_replaceHandButton->SetActive(true);
        m_currentLoadedHandName = saved->HandName();
    }
}

void UICardDeckOptions::OnHandNameChanged(const Param& names) {
    if (const auto* change = names.As<HandNameChangedData>(); change && change->oldName == m_currentLoadedHandName) {
        m_currentLoadedHandName = change->newName;
    }
}

void UICardDeckOptions::OnHandDeleted(const Param& hand) {
    if (const auto* deleted = hand.As<UIHand>(); deleted && deleted->HandName() == m_currentLoadedHandName) {
        m_replaceHandButton->SetActive(false);
        m_currentLoadedHandName.clear();
    }
}

void UICardDeckOptions::OnReplaceHandButtonClicked() {
    HideEligibilityDropdown();
    PlayerHandsResourceFactory::ConstructNew()->SaveHand(PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME,
                                                         m_currentLoadedHandName,
                                                         HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()));
}

}  // namespace gridlane
