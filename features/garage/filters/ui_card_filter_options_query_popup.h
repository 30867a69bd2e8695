// "Filter": tabs of choices over the cards of a grid, each with the number of cards that it would let through.
#pragma once

#include "engine/ui/control.h"
#include "features/garage/filters/ui_card_filter_category_group.h"
#include "ui/cards/filter_options/card_filter_options_query_base.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with the grid's CardFilterOptionsQueryBase. The choices reach it only by OK, which routes
/// CardFilterQueryPopup_Apply if any was touched. The switch between the player's cars and all cars acts at once.
class UICardFilterOptionsQueryPopup : public PopupBase {
    DESCRIBE(UICardFilterOptionsQueryPopup, PopupBase, m_categoryGroups, m_totalCardsToFilterText, m_allCarsButton,
             m_allCarsButtonDisabledObject, m_myCarsButton, m_cardFilteringManager, OnOKClicked, OnResetClicked,
             OnAllCarsClicked, OnMyCarsClicked)
public:
    static constexpr const char* kTemplateName = "CardFilterOptionsPopup";

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    using QueryData = ICardFilteringManager::QueryData;

    void OnOKClicked();
    void OnResetClicked();
    void OnAllCarsClicked();
    void OnMyCarsClicked();
    void OnFiltersModified();
    void OnCategoryGroupSelected(const Param& tab);

    void OnSwitchedToMyCars();
    void OnModeSwitched();
    void RefreshCachedCardLists();
    void SetAllMyCarButtonsAsToggle();
    void SwitchOffInvalidAllCarsQueries();
    void UpdatePopupTotalPreviewNumbers();
    void UpdateCategoryGroupFilterStates();

    std::vector<Ref<UICardFilterCategory>> Categories() const;
    std::vector<Ref<UICardFilterCategory>> BarredCategories() const;
    /// The choices that are on, and what stands in the search box.
    QueryData GetFilterQueryData(const UICardFilterCategory* ignored = nullptr) const;
    CardRecordList CardsThatPass(const UICardFilterCategory* ignored = nullptr) const;

    std::vector<Ref<UICardFilterCategoryGroup>> m_categoryGroups;
    OptionalRef<Label> m_totalCardsToFilterText;
    Ref<Button> m_allCarsButton;
    Ref<SceneObject> m_allCarsButtonDisabledObject;
    Ref<Button> m_myCarsButton;
    Use<ICardFilteringManager> m_cardFilteringManager;

    std::shared_ptr<CardFilterOptionsQueryBase> m_filterQueryPopupData;
    CardRecordList m_masterCardsToFilterList;  // those that meet the requirements
    Ref<UICardFilterCategoryGroup> m_currentCategoryGroup;
    bool m_filterChanged = false;
    bool m_allCarsButtonDisabled = false;  // over the held cards
};

}  // namespace gridlane
