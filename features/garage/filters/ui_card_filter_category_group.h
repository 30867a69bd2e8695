// A tab of the filter popup, with a page of categories.
#pragma once

#include "engine/ui/label.h"
#include "features/garage/filters/ui_card_filter_category.h"

namespace gridlane {

/// One tab is selected, and shows its page. A tab has a mark while any of its choices is on.
class UICardFilterCategoryGroup : public UIElement {
    DESCRIBE(UICardFilterCategoryGroup, UIElement, m_selectedIndicator, m_activeIndicator, m_activeTextColour,
             m_buttonText, m_viewport, m_isBarredFromAllCarsFilters, OnClicked)
public:
    const std::vector<Ref<UICardFilterCategory>>& FilterCategories() const { return m_filterCategories; }
    bool IsOn() const;
    /// Whether the category can't filter all cars, because it asks for something that only a player's card has.
    bool IsBarredFromAllCarsFiltering(const UICardFilterCategory& category) const {
        return m_isBarredFromAllCarsFilters && !category.OverrideDisableCategory();
    }

protected:
    void AwakeCallback() override;

private:
    void OnClicked();
    void OnCategoryGroupSelected(UICardFilterCategoryGroup& tab);
    void UpdateSelectedState();

    Ref<SceneObject> m_selectedIndicator;
    Ref<SceneObject> m_activeIndicator;
    Color m_activeTextColour{1, 1, 1};
    Ref<Label> m_buttonText;
    Ref<SceneObject> m_viewport;  // the tab's page
    bool m_isBarredFromAllCarsFilters = false;
    std::vector<Ref<UICardFilterCategory>> m_filterCategories;
};

}  // namespace gridlane
