/*
 * Gathers the filter components below a category and turns those that are on into query arguments.
 * The other methods work on the list that OnInit collects, so before it has run the category
 * counts as off and adds nothing. Arguments are stored in QueryData under m_queryField, and the
 * same field is used to find them again when the buttons are set from saved data.
 */
#include "features/garage/filters/ui_card_filter_category.h"

#include "engine/core/format.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

DESCRIBED(UICardFilterCategory)

void UICardFilterCategory::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    // Inactive components are included, so an option that is hidden at this moment still counts
    // and can be toggled later.
    m_cardFilteringQueryComponents = Owner().FindAllBelow<UICardFilterQueryComponent>(Inactive::Include);
}

bool UICardFilterCategory::IsOn() const {
    return std::ranges::any_of(m_cardFilteringQueryComponents, &UICardFilterQueryComponent::IsOn);
}

std::string UICardFilterCategory::GetCategoryComponentQuery(const UICardFilterQueryComponent& component) const {
    // The field tier with the argument Gold gives "tier"="Gold", quotes included. The case is kept
    // here, while AddArgument lowers it.
    return Format(R"("{0}"="{1}")", m_queryField, component.QueryArgument());
}

void UICardFilterCategory::AddFilterCategoryData(QueryData& queryData) const {
    for (const Ref<UICardFilterQueryComponent>& component : m_cardFilteringQueryComponents) {
        if (component->IsOn()) {
            AddArgument(queryData, *component);
        }
    }
}

void UICardFilterCategory::ReportAllFilterQueryData(QueryData& queryData) const {
    for (const Ref<UICardFilterQueryComponent>& component : m_cardFilteringQueryComponents) {
        AddArgument(queryData, *component);
    }
}

void UICardFilterCategory::AddArgument(QueryData& queryData, const UICardFilterQueryComponent& component) const {
    // Arguments for one field share one entry: adding A and then B leaves a single entry with a
    // and b. The entry is created only when the first argument arrives.
    auto filter = std::ranges::find(queryData, m_queryField, &QueryData::value_type::first);
    if (filter == queryData.end()) {
        filter = queryData.insert(filter, {m_queryField, {}});
    }
    filter->second.push_back(ToLower(component.QueryArgument()));
}

void UICardFilterCategory::ToggleAllButtons(bool isOn) {
    for (const Ref<UICardFilterQueryComponent>& component : m_cardFilteringQueryComponents) {
        // Skips components that are already in the wanted state, so they send no needless
        // notification.
        if (component->IsOn() != isOn) {
            component->Toggle(isOn, Notify::Yes);
        }
    }
}

void UICardFilterCategory::ResetCategoryUIState() {
    for (const Ref<UICardFilterQueryComponent>& component : m_cardFilteringQueryComponents) {
        component->ResetUIState();
    }
}

void UICardFilterCategory::UpdateCategoryUIStateFromData(const QueryData& queryData) {
    auto filter = std::ranges::find(queryData, m_queryField, &QueryData::value_type::first);
    if (filter == queryData.end()) {
        // Without an entry for this field the components stay as they are, and are not switched
        // off.
        return;
    }
    // A copy shared by the components in turn, so whatever they do to the list leaves queryData
    // unchanged.
    std::vector<std::string> arguments = filter->second;
    for (const Ref<UICardFilterQueryComponent>& component : m_cardFilteringQueryComponents) {
        component->UpdateComponentUIStateFromList(arguments);
    }
}

}  // namespace gridlane
