/*
 * Switches scene objects to match whether a feature is enabled. One component picks between two
 * objects each time Evaluate is called. The other switches its own object when it awakes or after
 * the boot sync, at each content refresh and, if set so, when the transition in is over. Neither
 * watches the feature itself, so a change shows only at the next of these calls.
 */
#include "spare/ui/feature_set_togglers.h"

#include "contracts/game/game_event_code.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(FeatureSetGameObjectToggler)
DESCRIBED(UIFeatureSetSingleGameObjectToggle)

void FeatureSetGameObjectToggler::Evaluate(FeatureIdentifier feature) {
    bool isEnabled = FeatureSetManager::IsFeatureEnabled(feature);
    UIUtils::SetGameObjectActive(m_featureEnabledGameObject, isEnabled);
    UIUtils::SetGameObjectActive(m_featureDisabledGameObject, !isEnabled);
}

void UIFeatureSetSingleGameObjectToggle::AwakeCallback() {
    UIElement::AwakeCallback();
    // Waiting only puts off the first check. A refresh that comes before the sync still toggles
    // the object.
    if (m_waitForBootSync) {
        m_eventSubscriptions.Listen(this, {GameEventCode::Network_BootSyncComplete},
                                    &UIFeatureSetSingleGameObjectToggle::ToggleObject);
    } else {
        ToggleObject();
    }
}

void UIFeatureSetSingleGameObjectToggle::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    ToggleObject();
}

void UIFeatureSetSingleGameObjectToggle::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    if (m_toggleOnTransitionIn) {
        ToggleObject();
    }
}

void UIFeatureSetSingleGameObjectToggle::ToggleObject() {
    Owner().SetActive(FeatureSetManager::IsFeatureEnabled(m_featureId));
}

}  // namespace gridlane
