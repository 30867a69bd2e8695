// The choices of the filter popup about one thing, such as the drive: a card passes with any of those that are on.
#pragma once

#include "contracts/cards/i_card_filtering_manager.h"
#include "features/garage/filters/ui_card_filter_query_component.h"

namespace gridlane {

/// Its choices are those on its object and below it, and those that a spawner adds.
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
    /// It applies to all cars, although its tab doesn't.
    bool OverrideDisableCategory() const { return m_overrideDisableCategory; }

    /// The term of one of its choices: "tier"="1".
    std::string GetCategoryComponentQuery(const UICardFilterQueryComponent& component) const;
    /// Adds its keyword with the arguments, in lower case, of the choices that are on; of all its choices.
    void AddFilterCategoryData(QueryData& queryData) const;
    void ReportAllFilterQueryData(QueryData& queryData) const;

    void ToggleAllButtons(bool isOn);
    void ResetCategoryUIState();
    void UpdateCategoryUIStateFromData(const QueryData& queryData);

private:
    void AddArgument(QueryData& queryData, const UICardFilterQueryComponent& component) const;

    std::string m_queryField;  // a keyword, in lower case
    bool m_overrideDisableCategory = false;
    Components m_cardFilteringQueryComponents;
};

}  // namespace gridlane
