// Tells players that the game will soon stop serving their region, or has already stopped.
#pragma once

#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/date_time.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIUnsupportedRegionPopup : public PopupBase {
    DESCRIBE(UIUnsupportedRegionPopup, PopupBase, m_warningText, m_findOutMoreLink, m_yesButton, m_screenManager,
             OnYesClicked, OnNoClicked)
public:
    bool MayBeLeft() const override { return m_yesButton->Owner().IsActiveSelf(); }
    /// Its parameter is a controller.
    void OnRefreshContent(const Param& parameter) override;
    void SetYesButtonEnabled(bool enable);
    void SetWarningText(const std::string& text);

private:
    void OnYesClicked();
    void OnNoClicked();

    Ref<Label> m_warningText;
    std::string m_findOutMoreLink;
    Ref<Button> m_yesButton;
    Use<IScreenManager> m_screenManager;
};

/// If the region is no longer served, the popup can't be closed.
class UnsupportedRegionPopupController : public Object, public IUIGenericPopupController<UIUnsupportedRegionPopup> {
public:
    UnsupportedRegionPopupController(bool isRegionSunset, DateTime regionSunsetDate,
                                     Use<ILocalisationService> localisationService);
    void RefreshUI(UIUnsupportedRegionPopup& popup) override;

private:
    bool m_isRegionSunset;
    DateTime m_regionSunsetDate;
    Use<ILocalisationService> m_localisationService;
};

}  // namespace gridlane
