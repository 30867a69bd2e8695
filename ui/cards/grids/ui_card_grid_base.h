// A scrolling grid of cards that the player can sort and filter.
#pragma once

#include <memory>
#include <vector>

#include "cards/filters/card_filtering.h"
#include "foundation/injectable.h"
#include "ui/cards/filter_options/card_sort_selected_data.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class CardFilterOptionsQueryBase;
class ICardFilteringManager;
class IMatchEngine;

/// It has a list of all its cards (the master list) and one of those that pass the filters, both in the chosen order. A
/// subclass decides where the cards come from, and makes the grid's items of them. Filters affect only the grid that
/// was refreshed last, so that a popup's grid doesn't change the one beneath it. The sort order affects all grids.
class UICardGridBase : public UIPooledScroll, public IInjectable {
    DESCRIBE(UICardGridBase, UIPooledScroll, m_dragTarget, m_nothingFound, m_cardFilteringManager, m_matchEngine)

public:
    /// Null while no grid is shown.
    static Ref<UICardGridBase> CurrentActiveCardGridBase();

    /// The list itself, and not a copy, for queries that must never see a card that has left it.
    std::shared_ptr<const CardRecordList> MasterCardList() const { return m_masterCardList; }
    const CardRecordList& FilteredCardList() const { return m_filteredCardList; }
    /// The filtered list while there is a filter, else the master list.
    const CardRecordList& ShownCards() const { return IsFiltered() ? m_filteredCardList : *m_masterCardList; }

    Param GridDataSourceFocus() const override { return m_focusObject; }
    void ResetToFocusObject();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    /// Must fill the master list and sort it.
    virtual void BuildMasterCardList() = 0;
    /// Makes the grid's items from ShownCards.
    virtual void BuildGridData() = 0;
    virtual Param ChooseFocusObject() const { return {}; }
    /// The order when no sorter is chosen: the highest rating first, then by name. It also decides between cards that
    /// are equal for a sorter.
    virtual void SortByDefault(CardRecordList& cards) const;

    void SortCardList(CardRecordList& cards) const;
    void KeepCardRecord(const std::shared_ptr<CardRecord>& card);
    void RemoveCardRecords(const CardRecordList& cards);
    /// Call it when the lists have changed. Without `reset` the grid keeps its scroll position.
    void ShowCards(bool reset);

    bool IsFiltered() const { return m_currentFilterPopupData != nullptr; }
    bool IsInAllCarsMode() const;

    OptionalRef<RectTransform> m_dragTarget;  // the place to which the player can drag its cards
    std::shared_ptr<CardRecordList> m_masterCardList = std::make_shared<CardRecordList>();

private:
    void OnSwitchToAllCars();
    void OnSwitchToMyCars(const Param& title);
    void OnFilterApplied(const Param& query);
    void OnSortSelected(const Param& parameter);
    void OnCardStatusChanged() { RefreshDisplayedCardGrid(false); }
    void OnReceivedDeck();

    bool IsCurrent() const { return CurrentActiveCardGridBase().Get() == this; }
    void RefreshDisplayedCardGrid(bool reset);
    void RunFilter();

    static inline std::vector<Ref<UICardGridBase>> m_currentActiveCardGridBases;  // the last refreshed grid comes first

    OptionalRef<SceneObject> m_nothingFound;  // shown when no card passes the filters
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IMatchEngine> m_matchEngine;

    Param m_focusObject;
    CardSortSelectedData m_sort;
    std::shared_ptr<CardFilterOptionsQueryBase> m_currentFilterPopupData;  // null when all cards are shown
    CardRecordList m_filteredCardList;
    std::vector<RouterSubscription> m_switchSubscriptions;  // from a refresh until the screen leaves
};

}  // namespace gridlane
