/*
 * Keeps a grid's master list and filtered list in line with the cards, the filter and the chosen
 * order. Most changes take the same path: the master list is rebuilt or sorted, RunFilter derives
 * the filtered list from it, and ShowCards has the subclass make new items before the scroll looks
 * for differences. A full refresh does these steps itself and leaves the display to the base
 * class. The filter holds the same master list object as the grid, so changes to its content reach
 * both.
 */
#include "ui/cards/grids/ui_card_grid_base.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "cards/sort_by_car.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/text/compare.h"
#include "ui/cards/filter_options/card_filter_options_query_factory.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardGridBase)

namespace {

bool ComesFirstByDefault(const CardData* a, const CardData* b) {
    // A rating of 90 comes before 85; two cars rated 80 are ordered by name. If both are equal,
    // the result is false either way round, as a sort's comparison must be.
    return a->HandRating() != b->HandRating() ? a->HandRating() > b->HandRating()
                                              : CompareAlphabetically(a->Name(), b->Name()) < 0;
}

}  // namespace

// ---- Showing and hiding the grid

void UICardGridBase::OnRefreshContent(const Param& parameter) {
    // Reading the flag also clears it, so the request holds for one refresh only.
    bool staysAsLeft = std::exchange(m_staysAsLeft, false);
    glm::vec2 place = ParentScrollRect()->NormalizedPosition();
    // The subscription also marks that the grid has been refreshed since it was last shown.
    // OnWillTransitionOut drops it, so the next refresh counts as a new showing and makes a new
    // filter.
    if (!m_switchSubscription) {  // otherwise the screen is only brought up to date
        if (!staysAsLeft) {
            MakeFilter();
        }
        m_switchSubscription = EventRouter::Global().Subscribe(
            this, {UIEventCode::CardFilterQuery_SwitchToMyCars, UIEventCode::CardFilterQuery_SwitchToAllCars},
            &UICardGridBase::OnSwitchCars);
    }
    BuildMasterCardList();
    RunFilter();
    BuildGridData();
    // Chosen after the lists are up to date and before the base class refreshes, so that
    // GridDataSourceFocus already gives the new object.
    m_focusObject = ChooseFocusObject();
    UIPooledScroll::OnRefreshContent(parameter);
    if (staysAsLeft) {
        ParentScrollRect()->SetNormalizedPosition(place);
    }
}

void UICardGridBase::OnWillTransitionIn() {
    UIPooledScroll::OnWillTransitionIn();
    Listen({UIEventCode::CardFilterQueryPopup_Apply}, &UICardGridBase::OnFilterPopupApplied);
    Listen({UIEventCode::CardSort_Selected}, &UICardGridBase::SortBy);
    Listen({GameEventCode::PlayerDeck_CardLocked, GameEventCode::PlayerDeck_CardUnlocked,
            GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::PlayerCardUpgrades_CardFused,
            GameEventCode::PlayerDeck_KeptCardSold, GameEventCode::PlayerDeck_HeldCardSold,
            GameEventCode::PlayerDeck_HeldCardKept, GameEventCode::PlayerDeck_HeldCardExpired,
            GameEventCode::PlayerDeck_CardFusing, GameEventCode::CarAddedToWishlist,
            GameEventCode::CarRemovedFromWishlist},
           &UICardGridBase::OnCardStatusChanged);
    Listen({GameEventCode::PlayerDeck_ReceivedDeck}, &UICardGridBase::ReloadCards);
}

void UICardGridBase::OnWillTransitionOut() {
    UIPooledScroll::OnWillTransitionOut();
    m_switchSubscription.reset();
}

void UICardGridBase::ResetToFocusObject() {
    m_focusObject = ChooseFocusObject();
    DetectGridChanges(true);
}

// ---- Filters

/// The match decides which kind of filter suits its requirements.
void UICardGridBase::MakeFilter() {
    m_filter =
        CardFilterOptionsQueryFactory::CreateInstance(*m_matchEngine, *m_cardFilteringManager, *Game::CardList());
    // The filter shares this list object. BuildMasterCardList must therefore refill it, because a
    // new list put in its place would leave the filter reading the old one.
    m_filter->SetUnfilteredPlayerDeckList(m_masterCardList);
}

/// An upgrade can change the card's place in the order.
void UICardGridBase::OnCardStatusChanged() {
    // Only the master list needs this, since RunFilter derives the filtered list again and sorts
    // it.
    SortCardList(*m_masterCardList);
    RefreshDisplayedCardGrid(false);
}

/// The way to the gallery sends no title. The grid then fades out with the cars that it shows.
void UICardGridBase::OnSwitchCars(EnumValue code, const Param& title) {
    bool toAllCars = code == UIEventCode::CardFilterQuery_SwitchToAllCars;
    // A switch to the mode that is already on is ignored, as applying the filter would reset the
    // grid for nothing.
    if (title && toAllCars != IsInAllCarsMode()) {
        m_filter->SetAllCarsModeState(toAllCars);
        ApplyFilter();
    }
}

void UICardGridBase::OnFilterPopupApplied(CardFilterOptionsQueryBase& filter) {
    // The event carries the filter that was changed. Other grids may be listening too, so each
    // compares it with its own.
    if (m_filter.get() == &filter) {
        ApplyFilter();
    }
}

bool UICardGridBase::IsInAllCarsMode() const {
    return m_filter && m_filter->IsInAllCarsMode();
}

bool UICardGridBase::IsFiltered() const {
    return IsInAllCarsMode() || (m_filter && m_filter->HasActiveFilters());
}

void UICardGridBase::RefreshDisplayedCardGrid(bool reset) {
    RunFilter();
    ShowCards(reset);
}

void UICardGridBase::RunFilter() {
    m_filteredCardList = IsFiltered() ? m_filter->GetFilteredCardRecordsList() : CardRecordList();
    SortCardList(m_filteredCardList);
    // Without a filter the filtered list is empty on purpose and ShownCards gives the master list,
    // so an empty list alone doesn't mean that nothing was found.
    bool nothingFound = IsFiltered() && m_filteredCardList.empty();
    UIUtils::SetGameObjectActive(m_nothingFound, nothingFound && !IsInAllCarsMode());
    UIUtils::SetGameObjectActive(m_nothingFoundInAllCars, nothingFound && IsInAllCarsMode());
}

void UICardGridBase::ShowCards(bool reset) {
    BuildGridData();
    DetectGridChanges(reset);
}

// ---- Sorting

void UICardGridBase::SortBy(const Param& choice) {
    const auto* chosen = choice.As<CardSortSelectedData>();
    // A choice without a sorter becomes the default one, so two such choices compare as equal
    // below even if their sort types differ.
    CardSortSelectedData sort = chosen && chosen->sorter ? *chosen : CardSortSelectedData();
    if (sort.sortType == m_sort.sortType && sort.sorter == m_sort.sorter) {
        return;
    }
    m_sort = sort;
    SortCardList(*m_masterCardList);
    // The order has no influence on which cards pass, so the filtered list is sorted again without
    // running the filter.
    SortCardList(m_filteredCardList);
    ShowCards(true);
}

void UICardGridBase::SortCardList(CardRecordList& cards) const {
    // This must come first: the sorter then only has to move cards whose values differ, and equal
    // ones keep the default order.
    SortByDefault(cards);
    if (m_sort.sorter && !m_sort.sorter->GetCardRecordFilterParams().empty()) {
        CardFiltering::SortCardRecords(cards, m_sort.sortType,
                                       m_sort.sorter->GetCardRecordFilterParams().front().FilterPropertyPath);
    }
}

void UICardGridBase::SortByDefault(CardRecordList& cards) const {
    SortByCar(cards, ComesFirstByDefault);
}

// ---- Adding and removing cards

void UICardGridBase::KeepCardRecord(const std::shared_ptr<CardRecord>& card) {
    m_masterCardList->push_back(card);
    // The new card was added at the end and has to find its place. The items on display don't
    // change until ShowCards is called.
    SortCardList(*m_masterCardList);
    RunFilter();
}

void UICardGridBase::RemoveCardRecords(const CardRecordList& cards) {
    for (const std::shared_ptr<CardRecord>& card : cards) {
        // Erasing keeps the order of the rest, so no sort is needed. The argument must not be the
        // master list itself, which shrinks during the loop.
        std::erase(*m_masterCardList, card);
    }
    RunFilter();
}

void UICardGridBase::ReloadCards() {
    BuildMasterCardList();
    RefreshDisplayedCardGrid(false);
}

}  // namespace gridlane
