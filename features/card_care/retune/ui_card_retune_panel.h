// The panel for a retune in the upgrade popup: the points that are placed, the preset tunes, and the buttons to confirm
// or cancel.
#pragma once

#include <functional>

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

struct Tune;
class UIMaxUpgradesButton;

class UICardRetunePanel;

class IUICardRetunePanelController : public IUIElementController<UICardRetunePanel> {
public:
    virtual void OnWillTransitionOut(UICardRetunePanel& panel) = 0;
    virtual void OnRetuningOKButtonClicked(UICardRetunePanel& panel) = 0;
    virtual void OnRetuningCancelButtonClicked(UICardRetunePanel& panel) = 0;
    /// Called in every frame.
    virtual void OnUpdate(UICardRetunePanel& panel) = 0;
};

/// Hidden without a controller. Like its rows, it is filled again whenever a point has been moved.
class UICardRetunePanel : public UIElement {
    DESCRIBE(UICardRetunePanel, UIElement, m_respecTimerText, m_respecPointsLabel, m_fusePointsLabel,
             m_confirmRetuneButton, m_maxUpgradesPanelRoot, m_maxUpgradesButtons, OnRetuningOKButtonClicked,
             OnRetuningCancelButtonClicked)
public:
    /// The retune can be confirmed when all points of the original tune are placed, and some of them elsewhere.
    void ShowPoints(const Tune& placed, const Tune& original);
    /// Without a callback the presets are hidden.
    void SetMaxUpgradeButtonCallbacks(const std::function<void(int code)>& callback);
    void SetRespecTimerExpiry(const std::string& text) { m_respecTimerText->SetText(text); }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    void Refresh();
    void OnRetuningOKButtonClicked() { m_controller->OnRetuningOKButtonClicked(*this); }
    void OnRetuningCancelButtonClicked() { m_controller->OnRetuningCancelButtonClicked(*this); }

    Ref<Label> m_respecTimerText, m_respecPointsLabel, m_fusePointsLabel;
    Ref<Button> m_confirmRetuneButton;
    Ref<SceneObject> m_maxUpgradesPanelRoot;
    std::vector<Ref<UIMaxUpgradesButton>> m_maxUpgradesButtons;

    std::shared_ptr<IUICardRetunePanelController> m_controller;
};

}  // namespace gridlane
