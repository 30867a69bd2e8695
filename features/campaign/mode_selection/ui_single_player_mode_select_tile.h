// The tile of something that is played alone: the driving lessons, a campaign or a festival.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class UISinglePlayerModeSelectTile;
class UISinglePlayerModeSelectTileProgress;

/// The badges on the tile get the same controller. A badge appears if the controller is also the IUIElementController
/// of that badge.
class IUISinglePlayerModeTileController : public IUIElementController<UISinglePlayerModeSelectTile>,
                                          public IUIElementController<UISinglePlayerModeSelectTileProgress> {
public:
    virtual void OnButtonClicked() = 0;
    /// Called when other tiles have replaced this one. A screen may still hold the controller for a while, but it must
    /// do nothing any more.
    virtual void Dispose() {}
};

/// The list reuses the tile for one controller after the other. Each starts with a tile without a lock and without the
/// parts for festivals.
class UISinglePlayerModeSelectTile : public UIElement {
    DESCRIBE(UISinglePlayerModeSelectTile, UIElement, m_festivalParts, m_bossCompleteObject, m_lockAssemblyObject,
             m_backgroundImage, m_title, m_subTitle, m_button, OnClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnClicked();

    void SetButtonInteractable(bool isInteractable) { UIUtils::SetButtonInteractable(m_button, isInteractable); }
    void SetActiveFestivalParts(bool isActive) { UIUtils::SetGameObjectActive(m_festivalParts, isActive); }
    void SetActiveBossCompleteObject(bool isActive) { UIUtils::SetGameObjectActive(m_bossCompleteObject, isActive); }
    void SetActiveLockObject(bool isActive) { UIUtils::SetGameObjectActive(m_lockAssemblyObject, isActive); }
    void SetTitle(const std::string& text) { UIUtils::SetText(m_title, text); }
    void SetSubTitle(const std::string& text) { UIUtils::SetText(m_subTitle, text); }
    void SetBackgroundImage(const std::string& path, const std::string& fallback = "");
    void SetBackgroundImageDesaturation(bool isDesaturated);

protected:
    void OnDisableCallback() override;

private:
    Ref<SceneObject> m_festivalParts;
    Ref<SceneObject> m_bossCompleteObject;
    Ref<SceneObject> m_lockAssemblyObject;
    Ref<UILoadedImage> m_backgroundImage;
    Ref<Label> m_title;
    Ref<Label> m_subTitle;
    Ref<Button> m_button;
    Use<IUISinglePlayerModeTileController> m_controller;
};

/// The progress bar at the bottom of a tile.
class UISinglePlayerModeSelectTileProgress : public UIElement {
    DESCRIBE(UISinglePlayerModeSelectTileProgress, UIElement, m_progressObject, m_percentageText, m_fillImage)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// Takes 0 to 1. The smallest progress is shown as one per cent.
    void SetProgress(float progress);
    void EnableProgressDisplay(bool isEnabled) { UIUtils::SetGameObjectActive(m_progressObject, isEnabled); }

private:
    Ref<SceneObject> m_progressObject;
    Ref<Label> m_percentageText;
    Ref<Image> m_fillImage;
};

}  // namespace gridlane
