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
    return a->HandRating() != b->HandRating() ? a->HandRating() > b->HandRating()
                                              : CompareAlphabetically(a->Name(), b->Name()) < 0;
}

}  // namespace

Ref<UICardGridBase> UICardGridBase::CurrentActiveCardGridBase() {
    std::erase_if(m_currentActiveCardGridBases, [](const Ref<UICardGridBase>& grid) { return !grid; });
    return m_currentActiveCardGridBases.empty() ? nullptr : m_currentActiveCardGridBases.front();
}

// ---- Showing and hiding the grid

void UICardGridBase::OnRefreshContent(const Param& parameter) {
    BuildMasterCardList();
    RunFilter();
    BuildGridData();
    m_focusObject = ChooseFocusObject();

    std::erase(m_currentActiveCardGridBases, Ref(this));
    m_currentActiveCardGridBases.emplace(m_currentActiveCardGridBases.begin(), this);
    m_switchSubscriptions.clear();
    m_switchSubscriptions.push_back(EventRouter::Global().Subscribe(this, {UIEventCode::CardFilterQuery_SwitchToMyCars},
                                                                    &UICardGridBase::OnSwitchToMyCars));
    m_switchSubscriptions.push_back(EventRouter::Global().Subscribe(
        this, {UIEventCode::CardFilterQuery_SwitchToAllCars}, &UICardGridBase::OnSwitchToAllCars));
    UIPooledScroll::OnRefreshContent(parameter);
}

void UICardGridBase::OnWillTransitionIn() {
    UIPooledScroll::OnWillTransitionIn();
    Listen({UIEventCode::CardFilterQueryPopup_Apply, UIEventCode::CardFilterQueryEligibility_Apply},
           &UICardGridBase::OnFilterApplied);
    Listen({UIEventCode::CardSort_Selected}, &UICardGridBase::OnSortSelected);
    Listen({GameEventCode::PlayerDeck_CardLocked, GameEventCode::PlayerDeck_CardUnlocked,
            GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::PlayerCardUpgrades_CardFused,
            GameEventCode::PlayerDeck_KeptCardSold, GameEventCode::PlayerDeck_HeldCardSold,
            GameEventCode::PlayerDeck_HeldCardKept, GameEventCode::PlayerDeck_HeldCardExpired,
            GameEventCode::PlayerDeck_CardFusing},
           &UICardGridBase::OnCardStatusChanged);
    Listen({GameEventCode::PlayerDeck_ReceivedDeck}, &UICardGridBase::OnReceivedDeck);
}

void UICardGridBase::OnWillTransitionOut() {
    UIPooledScroll::OnWillTransitionOut();
    m_switchSubscriptions.clear();
    std::erase(m_currentActiveCardGridBases, Ref(this));
    m_currentFilterPopupData = nullptr;
}

void UICardGridBase::ResetToFocusObject() {
    m_focusObject = ChooseFocusObject();
    DetectGridChanges(true);
}

// ---- Filters

void UICardGridBase::OnSwitchToAllCars() {
    if (!IsCurrent()) {
        return;
    }
    if (!IsFiltered()) {
        m_currentFilterPopupData =
            CardFilterOptionsQueryFactory::CreateInstance(*m_matchEngine, *m_cardFilteringManager, *Game::CardList());
    }
    m_currentFilterPopupData->SetAllCarsModeState(true);
    RefreshDisplayedCardGrid(true);
}

/// The way to the gallery sends no title. The grid then fades out with the cars that it shows.
void UICardGridBase::OnSwitchToMyCars(const Param& title) {
    if (title && IsCurrent() && IsFiltered()) {
        m_currentFilterPopupData->SetAllCarsModeState(false);
        RefreshDisplayedCardGrid(true);
    }
}

void UICardGridBase::OnFilterApplied(const Param& query) {
    if (IsCurrent()) {
        m_currentFilterPopupData = query.Share<CardFilterOptionsQueryBase>();
        RefreshDisplayedCardGrid(true);
    }
}

bool UICardGridBase::IsInAllCarsMode() const {
    return IsFiltered() && m_currentFilterPopupData->IsInAllCarsMode();
}

void UICardGridBase::RefreshDisplayedCardGrid(bool reset) {
    RunFilter();
    ShowCards(reset);
}

/// A query without any filter is dropped, unless it shows all cars of the game.
void UICardGridBase::RunFilter() {
    if (IsFiltered() && (m_currentFilterPopupData->HasActiveFilters() || IsInAllCarsMode())) {
        m_filteredCardList = m_currentFilterPopupData->GetFilteredCardRecordsList();
        SortCardList(m_filteredCardList);
    } else {
        m_currentFilterPopupData = nullptr;
        m_filteredCardList.clear();
    }
    UIUtils::SetGameObjectActive(m_nothingFound, IsFiltered() && m_filteredCardList.empty());
}

void UICardGridBase::ShowCards(bool reset) {
    BuildGridData();
    DetectGridChanges(reset);
}

// ---- Sorting

void UICardGridBase::OnSortSelected(const Param& parameter) {
    const auto* chosen = parameter.As<CardSortSelectedData>();
    CardSortSelectedData sort = chosen && chosen->sorter ? *chosen : CardSortSelectedData();
    if (sort.sortType == m_sort.sortType && sort.sorter == m_sort.sorter) {
        return;
    }
    m_sort = sort;
    SortCardList(*m_masterCardList);
    SortCardList(m_filteredCardList);
    ShowCards(true);
}

void UICardGridBase::SortCardList(CardRecordList& cards) const {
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
    m_masterCardList->insert(m_masterCardList->begin(), card);  // at the front, so before equal cards
    SortCardList(*m_masterCardList);
    RunFilter();
}

void UICardGridBase::RemoveCardRecords(const CardRecordList& cards) {
    for (const std::shared_ptr<CardRecord>& card : cards) {
        std::erase(*m_masterCardList, card);
        std::erase(m_filteredCardList, card);
    }
}

/// A sync replaces all cards with new objects.
void UICardGridBase::OnReceivedDeck() {
    BuildMasterCardList();
    RefreshDisplayedCardGrid(false);
}

}  // namespace gridlane
