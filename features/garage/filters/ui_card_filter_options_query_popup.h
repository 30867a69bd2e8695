// The "Filter" popup: tabs with choices for the cards of a grid. Each choice shows how many cards it would let through.
#pragma once

#include "engine/ui/control.h"
#include "features/garage/filters/ui_card_filter_category_group.h"
#include "ui/cards/filter_options/card_filter_options_query_base.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with the grid's CardFilterOptionsQueryBase. OK writes the choices into it, and routes
/// CardFilterQueryPopup_Apply if any has changed. The switch between the player's cars and all cars takes effect at
/// once.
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
    void OnCategoryGroupSelected(UICardFilterCategoryGroup& tab);

    void OnSwitchedToMyCars();
    void OnModeSwitched();
    void RefreshCachedCardLists();
    void SetAllMyCarButtonsAsToggle();
    void SwitchOffInvalidAllCarsQueries();
    void UpdatePopupTotalPreviewNumbers();
    void UpdateCategoryGroupFilterStates();

    std::vector<Ref<UICardFilterCategory>> Categories() const;
    std::vector<Ref<UICardFilterCategory>> BarredCategories() const;
    /// The choices that are on, and the text in the search box. The choices of the category `ignored` are left out.
    QueryData GetFilterQueryData(const UICardFilterCategory* ignored = nullptr) const;
    CardRecordList CardsThatPass(const UICardFilterCategory* ignored = nullptr) const;

    std::vector<Ref<UICardFilterCategoryGroup>> m_categoryGroups;
    OptionalRef<Label> m_totalCardsToFilterText;
    Ref<Button> m_allCarsButton;
    Ref<SceneObject> m_allCarsButtonDisabledObject;
    Ref<Button> m_myCarsButton;
    Use<ICardFilteringManager> m_cardFilteringManager;

    std::shared_ptr<CardFilterOptionsQueryBase> m_filterQueryPopupData;
    CardRecordList m_masterCardsToFilterList;  // the cards that meet the match's requirements
    Ref<UICardFilterCategoryGroup> m_currentCategoryGroup;
    bool m_filterChanged = false;
    bool m_allCarsButtonDisabled = false;  // true when it filters the held cards
};

}  // namespace gridlane
