// Parts of a screen that exist only while a feature is on, or off.
#pragma once

#include "platform/feature_sets/feature_identifier.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Shows one of two objects when Evaluate is called, from the layout, with a feature.
class FeatureSetGameObjectToggler : public Component {
    DESCRIBE(FeatureSetGameObjectToggler, Component, m_featureEnabledGameObject, m_featureDisabledGameObject, Evaluate)
public:
    void Evaluate(FeatureIdentifier feature);

private:
    OptionalRef<SceneObject> m_featureEnabledGameObject;
    OptionalRef<SceneObject> m_featureDisabledGameObject;
};

/// Switches its own object; the broadcasts of its screen still reach it when it is off.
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
