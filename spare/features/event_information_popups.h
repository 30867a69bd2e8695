// A popup that only shows a text, which is in its template.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

class UIEventMatchHistoryPopup : public PopupBase {
    DESCRIBE(UIEventMatchHistoryPopup, PopupBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
