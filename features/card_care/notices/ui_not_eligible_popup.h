// Says which cars the player's hand lacks for a match. It offers to show those in the garage, and the store.
#pragma once

#include "ui/framework/popup_base.h"

namespace gridlane {

/// Opened with its text.
class UINotEligiblePopup : public PopupBase {
    DESCRIBE(UINotEligiblePopup, PopupBase, m_showCarsButton, OnShowCarsClicked, OnOpenStoreClicked, OnCloseClicked)
public:
    /// How it was closed: the garage then shows only the cars that fit.
    bool AreFittingCarsWanted() const { return m_areFittingCarsWanted; }

    void OnRefreshContent(const Param& parameter) override;

private:
    void OnShowCarsClicked();
    void OnOpenStoreClicked();
    void OnCloseClicked();

    Ref<SceneObject> m_showCarsButton;  // while a hand is picked
    bool m_areFittingCarsWanted = false;
};

}  // namespace gridlane
