// A category of the filter popup, such as the drive. A card passes if it fits any of the choices that are on.
#pragma once

#include "contracts/cards/i_card_filtering_manager.h"
#include "features/garage/filters/ui_card_filter_query_component.h"

namespace gridlane {

/// The choices are the components on this object and below it, and those that a spawner adds.
class UICardFilterCategory : public UIElement {
    DESCRIBE(UICardFilterCategory, UIElement, m_queryField, m_overrideDisableCategory)
public:
    using QueryData = ICardFilteringManager::QueryData;
    using Components = std::vector<Ref<UICardFilterQueryComponent>>;

    void OnInit(const Param& parameter) override;
    void AddQueryComponent(UICardFilterQueryComponent& component) {
        m_cardFilteringQueryComponents.push_back(component);
    }

    const Components& CardFilteringQueryComponents() const { return m_cardFilteringQueryComponents; }
    bool IsOn() const;
    /// Whether the category can filter all cars, although the rest of its tab can't.
    bool OverrideDisableCategory() const { return m_overrideDisableCategory; }

    /// The query for one of the choices, such as "tier"="1".
    std::string GetCategoryComponentQuery(const UICardFilterQueryComponent& component) const;
    /// Adds the category's keyword with the arguments of the choices that are on; the second function adds those of all
    /// choices. Arguments are in lower case.
    void AddFilterCategoryData(QueryData& queryData) const;
    void ReportAllFilterQueryData(QueryData& queryData) const;

    void ToggleAllButtons(bool isOn);
    void ResetCategoryUIState();
    void UpdateCategoryUIStateFromData(const QueryData& queryData);

private:
    void AddArgument(QueryData& queryData, const UICardFilterQueryComponent& component) const;

    std::string m_queryField;  // the category's keyword, in lower case
    bool m_overrideDisableCategory = false;
    Components m_cardFilteringQueryComponents;
};

}  // namespace gridlane
