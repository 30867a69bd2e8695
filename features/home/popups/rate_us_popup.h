// Asks whether the player likes the game. If so, it leads to the game's page in the store, otherwise to the help desk.
#pragma once

#include "engine/ui/toggle.h"
#include "features/home/popups/yes_no_popup.h"

namespace gridlane {

/// Uses the templates "RateUsPopup" and "RateUsPopup_v2".
class UIRateUsPopup : public UIYesNoPopup {
    DESCRIBE(UIRateUsPopup, UIYesNoPopup, m_overrideStartStage, m_askAgainToggle)
public:
    /// The key of the setting that says whether the popup may be shown again.
    static constexpr const char* kShowAgainKey = "DoShowRateUsPopupAgain";
    NAMED_ENUM_IN_CLASS(Stage, int, LikeUs, RateUs, Support)

    void OnWillTransitionIn() override;

private:
    void OnAnswer(EnumValue answer, PopupBase& popup);
    void Ask(Stage stage);

    Stage m_overrideStartStage = Stage::LikeUs;
    Ref<Toggle> m_askAgainToggle;  // if it is on, the popup is never shown again
    Stage m_stage = Stage::LikeUs;
};

}  // namespace gridlane
