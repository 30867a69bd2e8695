// Says which cars the player's hand lacks for a match, and offers to show suitable cars of the garage, or the store.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with the text to show.
class UINotEligiblePopup : public PopupBase {
    DESCRIBE(UINotEligiblePopup, PopupBase, m_showCarsButton, OnShowCarsClicked, OnOpenStoreClicked, OnCloseClicked)
public:
    /// True if the player closed it by asking for suitable cars. The garage then shows only those.
    bool AreFittingCarsWanted() const { return m_areFittingCarsWanted; }

    void OnRefreshContent(const Param& parameter) override;

private:
    void OnShowCarsClicked();
    void OnOpenStoreClicked();
    void OnCloseClicked();

    Ref<SceneObject> m_showCarsButton;  // shown while the player picks a hand
    bool m_areFittingCarsWanted = false;
};

}  // namespace gridlane
