// Shows parts of a screen only while a feature is on, or only while it is off.
#pragma once

#include "platform/feature_sets/feature_identifier.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Shows one of two objects. The layout must call Evaluate with the feature.
class FeatureSetGameObjectToggler : public Component {
    DESCRIBE(FeatureSetGameObjectToggler, Component, m_featureEnabledGameObject, m_featureDisabledGameObject, Evaluate)
public:
    void Evaluate(FeatureIdentifier feature);

private:
    OptionalRef<SceneObject> m_featureEnabledGameObject;
    OptionalRef<SceneObject> m_featureDisabledGameObject;
};

/// Switches its own object on and off. Since it is a UIElement, it still gets the screen's broadcasts while it is off.
class UIFeatureSetSingleGameObjectToggle : public UIElement {
    DESCRIBE(UIFeatureSetSingleGameObjectToggle, UIElement, m_featureId, m_waitForBootSync, m_toggleOnTransitionIn)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

protected:
    void AwakeCallback() override;

private:
    void ToggleObject();

    FeatureIdentifier m_featureId = FeatureIdentifier::INVALID;
    bool m_waitForBootSync = false;
    bool m_toggleOnTransitionIn = false;
};

}  // namespace gridlane
