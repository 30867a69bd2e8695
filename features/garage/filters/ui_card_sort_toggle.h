// One line of the sort popup. Each tap takes it a step on: from off to "low to high", to "high to low", and back to
// off.
#pragma once

#include "cards/filters/card_filtering.h"
#include "engine/core/signal.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardSortToggle : public UIElement {
    DESCRIBE(UICardSortToggle, UIElement, m_label, m_check, m_cardGroupGuid, m_onValueChanged, OnClicked)
public:
    Signal<UICardSortToggle*> m_onValueChanged;  // raised after each tap

    gridlane::CardSortType CardSortType() const { return m_cardSortType; }
    /// Raises no signal.
    void SetCardSortType(gridlane::CardSortType sortType);
    /// The id of a sorter in the sheet "CarGroups".
    const GUID& CardGroupGuid() const { return m_cardGroupGuid; }
    void SetCardGroupGuid(const GUID& sorter) { m_cardGroupGuid = sorter; }

protected:
    void AwakeCallback() override;

private:
    void OnClicked();

    Ref<Label> m_label;
    Ref<Image> m_check;
    GUID m_cardGroupGuid;
    gridlane::CardSortType m_cardSortType = CardSortType::None;
    std::string m_initialLabelText;
};

}  // namespace gridlane
