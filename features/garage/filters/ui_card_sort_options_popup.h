// "Sort": picks at most one figure by which a grid's cards are ordered.
#pragma once

#include "features/garage/filters/ui_card_sort_toggle.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with the parameter of the last CardSort_Selected; OK and "Reset" route the next.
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
