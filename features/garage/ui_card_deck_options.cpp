/*
 * Runs the controls above a grid of cards. Sorting and filtering open popups, the search writes to
 * the grid's filter, and the requirements work with that same filter unless a game mode brings its
 * own query. A refresh first clears the bar and then lets either a controller or the selected
 * match fill it. The refresh dereferences the grid's filter, so the grid must have made it by
 * then. One member holds the list that is open, and the touch detector is switched together with
 * it.
 */
#include "features/garage/ui_card_deck_options.h"

#include "cards/filters/card_group.h"
#include "contracts/game/same_player.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/notices/ui_not_eligible_popup.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/filters/ui_card_filter_options_query_popup.h"
#include "features/garage/filters/ui_card_sort_options_popup.h"
#include "features/garage/ui_hands_menu.h"
#include "features/garage/ui_match_requirements.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "match/engine/match_utils.h"
#include "platform/languages/localisation.h"
#include "ui/cards/grids/ui_card_grid_base.h"
#include "ui/lists/quick_search.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardDeckOptions)

// ---- Showing and hiding

void UICardDeckOptions::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // Clearing comes first because ShowSelectedMatch may return without showing anything, and a
    // controller may set only some of the parts.
    m_requirements->Hide();
    SetInfoLabel("");
    SetMode(PickPlayerDeckMode::CardManagement);
    // CloseBeforeGoingBack needs this: a bar that was opened with all cars has no own cars to go
    // back to.
    m_beganWithAllCars = parameter.As<PickPlayerDeckMode>() == PickPlayerDeckMode::CardManagementAllCards;
    HideEligibilityDropdown();
    m_quickSearch->ShowSearchOf(*m_grid->Filter());
    m_quickSearch->Setup(WhileAlive(this, &UICardDeckOptions::Search));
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
    // The garage being on top doesn't mean that this bar is part of it, so the bar looks through
    // its own parents, inactive ones included. The surface is shown only for a match without a
    // selected event or ladder.
    bool isInGarage = static_cast<bool>(Owner().FindAbove<UIPickPlayerDeckScreen>(Inactive::Include));
    if (isInGarage && match && !m_matchEngine->SelectedEvent() && !m_matchEngine->SelectedLadder()) {
        SetInfoLabel(MatchUtils::DetermineSurfaceLabelForMatch(*match));
    }
    SetMatchEligibility();
    SetMode(garage->CurrentMode());
}

void UICardDeckOptions::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::CardSort_Selected}, &UICardDeckOptions::OnCardSortSelected);
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::Card_Selected, UIEventCode::Hand_SkipToRQRequest},
           &UICardDeckOptions::HideEligibilityDropdown);
    Listen({UIEventCode::Popup_Closed}, &UICardDeckOptions::OnPopupClosed);
    Listen({UIEventCode::CardFilterQuery_SwitchToMyCars}, &UICardDeckOptions::OnSwitchedToMyCars);
    // The exchange stores the current number and returns the former one, so the order is reset
    // once for each change of player.
    if (std::exchange(m_player, PlayerOfThisRun::Number()) != PlayerOfThisRun::Number()) {
        // The next player doesn't find the last one's order. Other grids may have theirs already.
        OnCardSortSelected({});
        m_grid->SortBy({});
    }
}

void UICardDeckOptions::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    HideEligibilityDropdown();
    // The callback is taken away before the input is emptied, so that this can't start another
    // search in the grid.
    m_quickSearch->Setup(nullptr);
    m_quickSearch->ResetInput();
    m_quickSearch->ShowSearchbox(false);
}

void UICardDeckOptions::OnPopupClosed(PopupBase& popup) {
    if (popup.As<UICardInfoPopup>()) {
        HideEligibilityDropdown();
    } else if (popup.As<UIHeldCardsPopup>() && m_grid->Filter()->HasActiveFilters()) {
        // Clearing empties the whole filter. Search then lets the quick search write its text to
        // it again and applies the result to the grid.
        m_grid->Filter()->ClearAllFilterData();
        Search();
    } else if (auto* refusal = popup.As<UINotEligiblePopup>(); refusal && refusal->AreFittingCarsWanted()) {
        m_requirements->ShowFittingCars();
    }
}

// ---- What it shows

void UICardDeckOptions::SetMode(PickPlayerDeckMode mode) {
    m_handsMenu->Show(mode == PickPlayerDeckMode::PickingForMatch || mode == PickPlayerDeckMode::PickingForClubEvent);
}

void UICardDeckOptions::SetInfoLabel(const std::string& text) {
    // This hides the title, so it must come before the line that shows the title for a text that
    // isn't empty.
    SetPlainInfoLabel(text);
    m_infoTitle->SetText(Localisation::Localise("SURFACE_TITLE"));
    UIUtils::SetGameObjectActive(m_infoTitle, !text.empty());
}

void UICardDeckOptions::SetPlainInfoLabel(const std::string& text) {
    m_infoLabel->SetText(text);
    UIUtils::SetGameObjectActive(m_infoTitle, false);
}

void UICardDeckOptions::SetMatchEligibility(const CardFilterOptionsQueryBase& query) {
    m_requirements->Show(query);
}

void UICardDeckOptions::SetMatchEligibility() {
    m_requirements->Show(*m_grid->Filter());
}

// ---- Lists that drop down

void UICardDeckOptions::DropDown(SceneObject& list) {
    // Closing first keeps a former list from staying visible once the member points to the new
    // one. A list that is already open is closed and opened again, not toggled.
    HideEligibilityDropdown();
    m_openList = &list;
    m_openList->SetActive(true);
    m_touchDetector->SetActive(true);
}

void UICardDeckOptions::HideEligibilityDropdown() {
    if (m_openList) {
        // The member is emptied before the list is switched off, so a call that comes back here
        // meanwhile finds nothing to close.
        std::exchange(m_openList, nullptr)->SetActive(false);
        m_touchDetector->SetActive(false);
    }
}

// Undoes one step for each call and returns true if there was one. With a list open over all cars,
// the first call closes the list and the second asks for the player's own cars. Once the grid has
// switched, the third returns false.
bool UICardDeckOptions::CloseBeforeGoingBack() {
    if (m_openList) {
        HideEligibilityDropdown();
        return true;
    }
    if (m_grid->IsInAllCarsMode() && !m_beganWithAllCars) {
        Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
        return true;
    }
    return false;
}

// ---- Sort, filter, search

void UICardDeckOptions::UpdateCallback() {
    UIElement::UpdateCallback();
    // An active search is itself an entry of the filter. Alone it gives 1 > 1, and the mark stays
    // hidden; with one chosen filter it gives 2 > 1, and the mark appears.
    size_t searches = m_quickSearch->IsSearchActive() ? 1 : 0;
    m_filterActive->SetActive(m_grid->Filter() && m_grid->Filter()->FilterQueryData().size() > searches);
}

void UICardDeckOptions::Search() {
    m_quickSearch->HandleSearchString(*m_grid->Filter());
    m_grid->ApplyFilter();
}

void UICardDeckOptions::OnBackToStartClicked() {
    Route(UIEventCode::CardDeckOptions_BackToStartClicked);
}

void UICardDeckOptions::OnCardSortOptionsClicked() {
    m_screenManager->Open<UICardSortOptionsPopup>(m_lastCardSortEventParameter);
}

void UICardDeckOptions::OnCardSortSelected(const Param& sort) {
    // The parameter is kept whole, because the sort popup is opened with it. An empty one, as for
    // a new player, brings back the plain title.
    m_lastCardSortEventParameter = sort;
    const auto* chosen = sort.As<CardSortSelectedData>();
    m_cardSortLabel->SetText(chosen && chosen->sorter ? Format("{0} {1}", chosen->sorter->DisplayName(),
                                                               CardFiltering::SortTypeToCharacter(chosen->sortType))
                                                      : Localisation::Localise("SORTER_TITLE"));
}

void UICardDeckOptions::OnCardFilterOptionsClicked() {
    m_screenManager->Open<UICardFilterOptionsQueryPopup>(m_grid->Filter());
}

}  // namespace gridlane
