// The "Sort" popup. The player chooses the figure by which the grid's cards are sorted, or none.
#pragma once

#include "features/garage/filters/ui_card_sort_toggle.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with the parameter of the last CardSort_Selected. OK and "Reset" route that event again, with the new choice.
class UICardSortOptionsPopup : public PopupBase {
    DESCRIBE(UICardSortOptionsPopup, PopupBase, OnSortToggleValueChanged, OnOKClicked, OnResetClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnSortToggleValueChanged(const Param& tapped);
    void OnOKClicked();
    void OnResetClicked();

    std::vector<Ref<UICardSortToggle>> m_cardSortToggles;
};

}  // namespace gridlane
