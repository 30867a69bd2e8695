/*
 * Keeps one toggle's sort type, label and check mark in step. Both a tap and the popup change them
 * through SetCardSortType.
 */
#include "features/garage/filters/ui_card_sort_toggle.h"

#include "engine/core/format.h"
namespace gridlane {

DESCRIBED(UICardSortToggle)

void UICardSortToggle::AwakeCallback() {
    UIElement::AwakeCallback();
    // Must be read before the first SetCardSortType, which overwrites the label. Each later text
    // is built from this one, so directions don't pile up.
    m_initialLabelText = m_label->Text();
}

void UICardSortToggle::OnClicked() {
    using enum gridlane::CardSortType;
    SetCardSortType(m_cardSortType == None ? Ascending : m_cardSortType == Ascending ? Descending : None);
    m_onValueChanged.Raise(this);
}

void UICardSortToggle::SetCardSortType(gridlane::CardSortType sortType) {
    m_cardSortType = sortType;
    bool isChosen = sortType != CardSortType::None;
    m_label->SetText(isChosen ? Format("{0} ({1})", m_initialLabelText, CardFiltering::SortTypeToString(sortType))
                              : m_initialLabelText);
    m_check->Owner().SetActive(isChosen);
}

}  // namespace gridlane
