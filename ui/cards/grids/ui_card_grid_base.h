// A scrolling grid of cards that the player can sort and filter.
#pragma once

#include <memory>
#include <optional>

#include "cards/filters/card_filtering.h"
#include "foundation/injectable.h"
#include "ui/cards/filter_options/card_sort_selected_data.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class CardFilterOptionsQueryBase;
class ICardFilteringManager;
class IMatchEngine;

/// It has a list of all its cards (the master list) and one of those that pass its filter, both in the chosen order. A
/// subclass decides where the cards come from, and makes the grid's items of them. Each grid has a filter of its own,
/// which the options bar above it and the filter popup change. The sort order affects all grids.
class UICardGridBase : public UIPooledScroll, public IInjectable {
    DESCRIBE(UICardGridBase, UIPooledScroll, m_dragTarget, m_nothingFound, m_nothingFoundInAllCars,
             m_cardFilteringManager, m_matchEngine)

public:
    const CardRecordList& MasterCardList() const { return *m_masterCardList; }
    const CardRecordList& FilteredCardList() const { return m_filteredCardList; }
    /// The filtered list while there is a filter, else the master list.
    const CardRecordList& ShownCards() const { return IsFiltered() ? m_filteredCardList : *m_masterCardList; }

    /// Null until the grid is first refreshed. It begins without any filter each time the grid is shown.
    const std::shared_ptr<CardFilterOptionsQueryBase>& Filter() const { return m_filter; }
    /// The next time the grid is shown, it keeps its filter and its place instead.
    void StayAsLeft() { m_staysAsLeft = true; }
    /// Call it after a change to the filter.
    void ApplyFilter() { RefreshDisplayedCardGrid(true); }
    bool IsInAllCarsMode() const;
    /// Takes the parameter of CardSort_Selected.
    void SortBy(const Param& choice);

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
    /// Takes the cards anew from where they come from. Needed after a sync, which replaces all of them by new objects.
    void ReloadCards();
    /// Call it when the lists have changed. Without `reset` the grid keeps its scroll position.
    void ShowCards(bool reset);

    OptionalRef<RectTransform> m_dragTarget;  // the place to which the player can drag its cards
    std::shared_ptr<CardRecordList> m_masterCardList = std::make_shared<CardRecordList>();

private:
    void MakeFilter();
    bool IsFiltered() const;
    void OnSwitchCars(EnumValue code, const Param& title);
    void OnFilterPopupApplied(CardFilterOptionsQueryBase& filter);
    void OnCardStatusChanged();

    void RefreshDisplayedCardGrid(bool reset);
    void RunFilter();

    // Shown when no card passes the filters. The player's own list still has its free slots then, all cars have
    // nothing.
    OptionalRef<SceneObject> m_nothingFound;
    OptionalRef<SceneObject> m_nothingFoundInAllCars;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IMatchEngine> m_matchEngine;

    Param m_focusObject;
    CardSortSelectedData m_sort;
    std::shared_ptr<CardFilterOptionsQueryBase> m_filter;
    bool m_staysAsLeft = false;
    CardRecordList m_filteredCardList;
    std::optional<RouterSubscription> m_switchSubscription;  // from the first refresh until the screen leaves
};

}  // namespace gridlane
