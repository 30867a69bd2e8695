// Components that adapt the game to the device's screen for as long as they exist.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Makes sure that a touch must always move by the same distance on the glass to become a drag, whatever the size of
/// the pixels.
class AdaptiveEventSystemDragThreshold : public Component {
    DESCRIBE(AdaptiveEventSystemDragThreshold, Component, m_referenceDPI)
protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    int m_referenceDPI = 100;  // the resolution for which the engine's own threshold was chosen
    int m_thresholdBefore = 0;
};

}  // namespace gridlane
