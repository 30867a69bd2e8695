// Popups that only show a text, which is in their templates.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

class UIEventMatchHistoryPopup : public PopupBase {
    DESCRIBE(UIEventMatchHistoryPopup, PopupBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
