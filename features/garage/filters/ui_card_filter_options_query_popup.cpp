/*
 * Loads the grid's query into the categories, recounts the cards whenever a choice changes, and
 * gathers the choices again on OK. The choices live in the categories until then, while the mode
 * is written to the shared data at once. Every count starts from a cached list of eligible cards,
 * which is fetched on opening and after a switch of mode. OnRefreshContent must run before the
 * transition methods, because they use the data that it sets.
 */
#include "features/garage/filters/ui_card_filter_options_query_popup.h"

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/filters/ui_card_filter_query_button.h"
#include "platform/languages/localisation.h"
#include "ui/cards/filter_options/card_filter_options_query.h"
#include "ui/framework/screen_manager.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardFilterOptionsQueryPopup)

// ---- Opening

void UICardFilterOptionsQueryPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_filterQueryPopupData = parameter.Share<CardFilterOptionsQueryBase>();
    if (!m_filterQueryPopupData) {  // opened by a tool: there are no cards, but the popup can be looked at and closed
        m_filterQueryPopupData =
            std::make_shared<CardFilterOptionsQuery>(nullptr, *m_cardFilteringManager, *Game::CardList());
    }
    for (const Ref<UICardFilterCategory>& category : Categories()) {
        category->UpdateCategoryUIStateFromData(m_filterQueryPopupData->FilterQueryData());
    }
    // Components that are restored from a list switch on with Notify::No, so this one event brings
    // the marks of the tabs up to date.
    Route(UIEventCode::CardFilterQuery_Modified);
    RefreshCachedCardLists();
    SetAllMyCarButtonsAsToggle();
}

void UICardFilterOptionsQueryPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({UIEventCode::CardFilterQuery_Modified}, &UICardFilterOptionsQueryPopup::OnFiltersModified);
    Listen({UIEventCode::CardFilterQuery_CategoryGroupSelected},
           &UICardFilterOptionsQueryPopup::OnCategoryGroupSelected);
    Listen({UIEventCode::CardFilterQuery_SwitchToMyCars}, &UICardFilterOptionsQueryPopup::OnSwitchedToMyCars);
    // Must come after the Listen calls, because the popup learns its current tab from its own
    // event. There has to be at least one tab.
    Route(UIEventCode::CardFilterQuery_CategoryGroupSelected, m_categoryGroups.front());
    // Events heard while the popup was being filled don't count as changes by the player.
    m_filterChanged = false;
    m_allCarsButtonDisabled = Game::ScreenManager()->IsNamedPopupOpen("HeldCardsPopup");
    // Repeated because m_allCarsButtonDisabled has only now been determined; the call in
    // OnRefreshContent used the earlier value.
    SetAllMyCarButtonsAsToggle();
}

void UICardFilterOptionsQueryPopup::OnHasTransitionedIn() {
    QueryData barred;
    for (const Ref<UICardFilterCategory>& category : BarredCategories()) {
        // Takes the choices that are off as well, unlike GetFilterQueryData, which takes only
        // those that are on.
        category->ReportAllFilterQueryData(barred);
    }
    m_filterQueryPopupData->SetBarredFromAllCarsFilterQueryData(barred);
    SwitchOffInvalidAllCarsQueries();
    PopupBase::OnHasTransitionedIn();
}

// ---- What the player does

void UICardFilterOptionsQueryPopup::OnOKClicked() {
    // Without a change the data stays as it was and no Apply is routed. Otherwise the data is
    // written first, so that listeners to Apply find the new query in it.
    if (m_filterChanged) {
        m_filterQueryPopupData->SetFilterQueryData(GetFilterQueryData());
        Route(UIEventCode::CardFilterQueryPopup_Apply, m_filterQueryPopupData);
    }
    ClosePopup();
}

void UICardFilterOptionsQueryPopup::OnResetClicked() {
    Route(UIEventCode::CardFilterQuery_ClearAll);
    for (const Ref<UICardFilterCategory>& category : Categories()) {
        category->ResetCategoryUIState();
    }
    // Sent after all categories have been reset, so that the counts are based on the final state.
    Route(UIEventCode::CardFilterQuery_Modified);
}

void UICardFilterOptionsQueryPopup::OnAllCarsClicked() {
    Route(UIEventCode::CardFilterQuery_SwitchToAllCars, Localisation::Localise("BOTTOM_BAR_ALL_CARS"));
    m_filterQueryPopupData->SetAllCarsModeState(true);
    OnModeSwitched();
}

void UICardFilterOptionsQueryPopup::OnMyCarsClicked() {
    // Only routes the event. The popup listens for it and does the work in OnSwitchedToMyCars, so
    // the event has the same effect when something else sends it.
    Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
}

void UICardFilterOptionsQueryPopup::OnSwitchedToMyCars() {
    m_filterQueryPopupData->SetAllCarsModeState(false);
    OnModeSwitched();
}

void UICardFilterOptionsQueryPopup::OnModeSwitched() {
    // The caller must have stored the new mode already, because the steps below read it from the
    // data. Barred choices go off before the cards are counted, or they would still narrow the
    // totals.
    SwitchOffInvalidAllCarsQueries();
    RefreshCachedCardLists();
    SetAllMyCarButtonsAsToggle();
    // This also sets m_filterChanged through OnFiltersModified, so a switch of mode alone is
    // enough for OK to route Apply.
    Route(UIEventCode::CardFilterQuery_Modified);
}

void UICardFilterOptionsQueryPopup::OnFiltersModified() {
    UpdatePopupTotalPreviewNumbers();
    UpdateCategoryGroupFilterStates();
    m_filterChanged = true;
}

void UICardFilterOptionsQueryPopup::OnCategoryGroupSelected(UICardFilterCategoryGroup& tab) {
    m_currentCategoryGroup = &tab;
    UpdateCategoryGroupFilterStates();
}

// ---- What it shows

void UICardFilterOptionsQueryPopup::RefreshCachedCardLists() {
    m_masterCardsToFilterList = m_filterQueryPopupData->GetEligibilityCriteriaFilteredCardRecordsList();
    UpdatePopupTotalPreviewNumbers();
}

void UICardFilterOptionsQueryPopup::SetAllMyCarButtonsAsToggle() {
    bool isInAllCarsMode = m_filterQueryPopupData->IsInAllCarsMode();
    // Only the button for the other mode can be tapped. If m_allCarsButtonDisabled is set, neither
    // can, and the mode stays as it is.
    m_allCarsButton->SetInteractable(!m_allCarsButtonDisabled && !isInAllCarsMode);
    m_myCarsButton->SetInteractable(!m_allCarsButtonDisabled && isInAllCarsMode);
    m_allCarsButtonDisabledObject->SetActive(m_allCarsButtonDisabled);
}

void UICardFilterOptionsQueryPopup::SwitchOffInvalidAllCarsQueries() {
    if (m_filterQueryPopupData->IsInAllCarsMode()) {
        for (const Ref<UICardFilterCategory>& category : BarredCategories()) {
            category->ToggleAllButtons(false);
        }
    }
}

void UICardFilterOptionsQueryPopup::UpdatePopupTotalPreviewNumbers() {
    // If 12 of 40 eligible cards pass, the text is "12 / 40".
    UIUtils::SetText(m_totalCardsToFilterText,
                     fmt::format("{} / {}", CardsThatPass().size(), m_masterCardsToFilterList.size()));
}

/// Counts only for the tab that is visible. The choices of one category are alternatives, so they don't reduce each
/// other's counts; the choices of all other categories do.
void UICardFilterOptionsQueryPopup::UpdateCategoryGroupFilterStates() {
    // Until a tab has been selected there are no buttons to count for.
    if (!m_currentCategoryGroup) {
        return;
    }
    for (const Ref<UICardFilterCategory>& category : m_currentCategoryGroup->FilterCategories()) {
        bool isBarred = m_filterQueryPopupData->IsInAllCarsMode() &&
                        m_currentCategoryGroup->IsBarredFromAllCarsFiltering(*category);
        auto buttons = category->Owner().FindAllBelow<UICardFilterQueryButton>(Inactive::Include);
        // The cards that pass all other categories are found once, and each button then narrows
        // them by its own argument. If 10 cards pass the rest, 4 with one drive and 6 with
        // another, the buttons show 4 and 6 even while only the first is on. A barred category
        // gets an empty list, so its buttons show 0 and can't be switched on.
        CardRecordList cards = isBarred || buttons.empty() ? CardRecordList() : CardsThatPass(category.Get());
        for (const Ref<UICardFilterQueryButton>& button : buttons) {
            auto found =
                m_cardFilteringManager->ApplyQueryCardRecordList(category->GetCategoryComponentQuery(*button), cards);
            button->SetQuantityOfElementsThatMeetCriteria(found ? static_cast<int>(found->size()) : 0);
        }
    }
}

// ---- The choices

std::vector<Ref<UICardFilterCategory>> UICardFilterOptionsQueryPopup::Categories() const {
    std::vector<Ref<UICardFilterCategory>> categories;
    for (const Ref<UICardFilterCategoryGroup>& tab : m_categoryGroups) {
        std::ranges::copy(tab->FilterCategories(), std::back_inserter(categories));
    }
    return categories;
}

// Doesn't look at the mode: the result is the same while the player's own cars are shown. Callers
// that depend on the mode check it themselves.
std::vector<Ref<UICardFilterCategory>> UICardFilterOptionsQueryPopup::BarredCategories() const {
    std::vector<Ref<UICardFilterCategory>> barred;
    for (const Ref<UICardFilterCategoryGroup>& tab : m_categoryGroups) {
        std::ranges::copy_if(tab->FilterCategories(), std::back_inserter(barred),
                             [&tab](const auto& category) { return tab->IsBarredFromAllCarsFiltering(*category); });
    }
    return barred;
}

UICardFilterOptionsQueryPopup::QueryData UICardFilterOptionsQueryPopup::GetFilterQueryData(
    const UICardFilterCategory* ignored) const {
    QueryData choices;
    for (const Ref<UICardFilterCategory>& category : Categories()) {
        // With the default null, no category is left out.
        if (category != ignored) {
            category->AddFilterCategoryData(choices);
        }
    }
    // The search text belongs to no category, so it is carried over from the data. Without this,
    // OK would overwrite the query and lose the text. Entries with other keywords aren't copied,
    // since the categories supply the current ones.
    std::ranges::copy_if(m_filterQueryPopupData->FilterQueryData(), std::back_inserter(choices),
                         [](const auto& filter) { return filter.first == ICardFilteringManager::kSearchKeyword; });
    return choices;
}

CardRecordList UICardFilterOptionsQueryPopup::CardsThatPass(const UICardFilterCategory* ignored) const {
    // No result from the manager counts as no card passing, so the total shows 0.
    return m_cardFilteringManager->ApplyQueryCardRecordList(GetFilterQueryData(ignored), m_masterCardsToFilterList)
        .value_or(CardRecordList());
}

}  // namespace gridlane
