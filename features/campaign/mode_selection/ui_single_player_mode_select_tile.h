// The tile of one thing to play alone: the driving lessons, a campaign or a festival.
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

/// Badges on the tile get the same controller: it fills those whose IUIElementController it is as well.
class IUISinglePlayerModeTileController : public IUIElementController<UISinglePlayerModeSelectTile>,
                                          public IUIElementController<UISinglePlayerModeSelectTileProgress> {
public:
    virtual void OnButtonClicked() = 0;
    /// Other tiles have taken its place. A screen may hold it a while longer, but it must not act any more.
    virtual void Dispose() {}
};

/// The list hands it one controller after the other; each begins with a tile that shows no lock and no festival parts.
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

/// The bar at the foot of a tile.
class UISinglePlayerModeSelectTileProgress : public UIElement {
    DESCRIBE(UISinglePlayerModeSelectTileProgress, UIElement, m_progressObject, m_percentageText, m_fillImage)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// From 0 to 1. Any progress at all shows as one per cent.
    void SetProgress(float progress);
    void EnableProgressDisplay(bool isEnabled) { UIUtils::SetGameObjectActive(m_progressObject, isEnabled); }

private:
    Ref<SceneObject> m_progressObject;
    Ref<Label> m_percentageText;
    Ref<Image> m_fillImage;
};

}  // namespace gridlane
