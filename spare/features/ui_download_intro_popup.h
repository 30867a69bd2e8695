// Invites the player to download the bundles.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

class UIDownloadIntroPopup : public PopupBase {
    DESCRIBE(UIDownloadIntroPopup, PopupBase, OnStartDownloadClicked)
public:
    void OnStartDownloadClicked();
};

}  // namespace gridlane
