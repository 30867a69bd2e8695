// Asks whether the player likes the game, and then leads to the store's page or to the help desk.
#pragma once

#include "engine/ui/toggle.h"
#include "features/home/popups/yes_no_popup.h"

namespace gridlane {

/// Its templates are "RateUsPopup" and "RateUsPopup_v2".
class UIRateUsPopup : public UIYesNoPopup {
    DESCRIBE(UIRateUsPopup, UIYesNoPopup, m_overrideStartStage, m_askAgainToggle)
public:
    /// Of the setting that says whether it may come again.
    static constexpr const char* kShowAgainKey = "DoShowRateUsPopupAgain";
    NAMED_ENUM_IN_CLASS(Stage, int, LikeUs, RateUs, Support)

    void OnWillTransitionIn() override;

private:
    void OnAnswer(EnumValue answer, const Param& popup);
    void Ask(Stage stage);

    Stage m_overrideStartStage = Stage::LikeUs;
    Ref<Toggle> m_askAgainToggle;  // on: never again
    Stage m_stage = Stage::LikeUs;
};

}  // namespace gridlane
