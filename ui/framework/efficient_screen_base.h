// A screen too large to be switched on and off.
#pragma once

#include <optional>

#include "ui/framework/screen_base.h"

namespace gridlane {

/// Stays active while it is hidden. Its canvas and its animation rest then, and it lies out of the cameras' sight.
class EfficientScreenBase : public ScreenBase {
    DESCRIBE(EfficientScreenBase, ScreenBase)
public:
    void SetActive(bool isActive) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void AwakeCallback() override;
    void StartCallback() override;

    Ref<Canvas> m_mainCanvas;  // the first

private:
    void Rest();
    bool IsOutOfSight() const;

    bool m_isShown = false;
    glm::vec3 m_placeInSight{0};
    std::optional<glm::vec3> m_restingPlace;
};

}  // namespace gridlane
