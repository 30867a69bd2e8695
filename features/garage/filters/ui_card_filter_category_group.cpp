/*
 * Marks a tab and shows its page in response to routed events. A click doesn't select the tab
 * directly: it routes the tab itself, and each listening tab compares itself with the one sent, so
 * the old page hides through the same event that shows the new one.
 */
#include "features/garage/filters/ui_card_filter_category_group.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/view/look.h"

namespace gridlane {

DESCRIBED(UICardFilterCategoryGroup)

void UICardFilterCategoryGroup::AwakeCallback() {
    UIElement::AwakeCallback();
    Listen({UIEventCode::CardFilterQuery_Modified}, &UICardFilterCategoryGroup::UpdateSelectedState);
    Listen({UIEventCode::CardFilterQuery_CategoryGroupSelected}, &UICardFilterCategoryGroup::OnCategoryGroupSelected);
    // Pages of tabs that aren't selected are inactive, so without Inactive::Include their
    // categories would be missing from IsOn and from the popup's query.
    m_filterCategories = m_viewport->FindAllBelow<UICardFilterCategory>(Inactive::Include);
}

bool UICardFilterCategoryGroup::IsOn() const {
    return std::ranges::any_of(m_filterCategories, &UICardFilterCategory::IsOn);
}

void UICardFilterCategoryGroup::OnClicked() {
    Route(UIEventCode::CardFilterQuery_CategoryGroupSelected, this);
}

void UICardFilterCategoryGroup::OnCategoryGroupSelected(UICardFilterCategoryGroup& tab) {
    bool isSelected = &tab == this;
    m_selectedIndicator->SetActive(isSelected);
    m_viewport->SetActive(isSelected);
}

void UICardFilterCategoryGroup::UpdateSelectedState() {
    bool isActive = IsOn();
    m_activeIndicator->SetActive(isActive);
    m_buttonText->SetColor(isActive ? m_activeTextColour : Look::kText);
}

}  // namespace gridlane
