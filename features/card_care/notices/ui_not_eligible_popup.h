// Says which cars the player lacks for a match, and offers the store.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with its text.
class UINotEligiblePopup : public PopupBase {
    DESCRIBE(UINotEligiblePopup, PopupBase, OnOpenStoreClicked, OnCloseClicked)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnOpenStoreClicked();
    void OnCloseClicked();
};

}  // namespace gridlane
