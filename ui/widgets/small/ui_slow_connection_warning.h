// A warning that appears while the internet can't be reached.
#pragma once

#include "engine/scene/scene_object.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Put it beside a CanvasGroup and a ConnectionQuality. Its template is ConnectionWarning.
class UISlowConnectionWarning : public UIElement {
    DESCRIBE(UISlowConnectionWarning, UIElement, m_warningRoot, m_fadeTime)
protected:
    void StartCallback() override;
    void UpdateCallback() override;

private:
    Ref<SceneObject> m_warningRoot;
    float m_fadeTime = 0.75f;  // seconds
    bool m_lastState = true;   // whether the internet could be reached last time
    double m_stateChange = 0;
};

}  // namespace gridlane
