// Saves the hand that the player is picking, under a name.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

class IMatchEngine;
class UIHandNameField;

class UISaveHandPopup : public PopupBase {
    DESCRIBE(UISaveHandPopup, PopupBase, m_nameField, m_matchEngine, OnOKButtonClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnOKButtonClicked();

    Ref<UIHandNameField> m_nameField;
    Use<IMatchEngine> m_matchEngine;
};

}  // namespace gridlane
