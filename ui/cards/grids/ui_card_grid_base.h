// A scrolling grid of cards that the player sorts and filters.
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

/// It keeps all its cards (the master list) and those that pass the filters, both in the chosen order; a subclass says
/// where the cards come from and makes items of them. Filters reach only the grid that was refreshed last, so that a
/// popup's grid and the one beneath don't both follow them. The order reaches all.
class UICardGridBase : public UIPooledScroll, public IInjectable {
    DESCRIBE(UICardGridBase, UIPooledScroll, m_dragTarget, m_nothingFound, m_cardFilteringManager, m_matchEngine)

public:
    /// None while no grid is shown.
    static Ref<UICardGridBase> CurrentActiveCardGridBase();

    /// The list itself, for queries that must never see a card which has left.
    std::shared_ptr<const CardRecordList> MasterCardList() const { return m_masterCardList; }
    const CardRecordList& FilteredCardList() const { return m_filteredCardList; }
    /// One of the two.
    const CardRecordList& ShownCards() const { return IsFiltered() ? m_filteredCardList : *m_masterCardList; }

    Param GridDataSourceFocus() const override { return m_focusObject; }
    void ResetToFocusObject();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    /// Fills the master list, in its order.
    virtual void BuildMasterCardList() = 0;
    /// Makes the items for ShownCards.
    virtual void BuildGridData() = 0;
    virtual Param ChooseFocusObject() const { return {}; }
    /// The order without a sorter, which also decides between cards that a sorter finds equal: the highest rating
    /// first, then by name.
    virtual void SortByDefault(CardRecordList& cards) const;

    void SortCardList(CardRecordList& cards) const;
    void KeepCardRecord(const std::shared_ptr<CardRecord>& card);
    void RemoveCardRecords(const CardRecordList& cards);
    /// After the lists have changed. Without a reset the grid stays where it is.
    void ShowCards(bool reset);

    bool IsFiltered() const { return m_currentFilterPopupData != nullptr; }
    bool IsInAllCarsMode() const;

    OptionalRef<RectTransform> m_dragTarget;  // where its cards can be dragged to
    std::shared_ptr<CardRecordList> m_masterCardList = std::make_shared<CardRecordList>();

private:
    void OnSwitchToAllCars();
    void OnSwitchToMyCars();
    void OnFilterApplied(const Param& query);
    void OnSortSelected(const Param& parameter);
    void OnCardStatusChanged() { RefreshDisplayedCardGrid(false); }
    void OnReceivedDeck();

    bool IsCurrent() const { return CurrentActiveCardGridBase().Get() == this; }
    void RefreshDisplayedCardGrid(bool reset);
    void RunFilter();

    static inline std::vector<Ref<UICardGridBase>> m_currentActiveCardGridBases;  // the last refreshed first

    OptionalRef<SceneObject> m_nothingFound;  // shown while no card passes the filters
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IMatchEngine> m_matchEngine;

    Param m_focusObject;
    CardSortSelectedData m_sort;
    std::shared_ptr<CardFilterOptionsQueryBase> m_currentFilterPopupData;  // null: all cards are shown
    CardRecordList m_filteredCardList;
    std::vector<RouterSubscription> m_switchSubscriptions;  // from the refresh on
};

}  // namespace gridlane
