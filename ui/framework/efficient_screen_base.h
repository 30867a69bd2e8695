// A screen that is so large that switching it on and off would take too long.
#pragma once

#include <optional>

#include "ui/framework/screen_base.h"

namespace gridlane {

/// It stays active while it is hidden. But its canvas and its animation are paused, and it is moved out of the cameras'
/// view.
class EfficientScreenBase : public ScreenBase {
    DESCRIBE(EfficientScreenBase, ScreenBase)
public:
    void SetActive(bool isActive) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void AwakeCallback() override;
    void StartCallback() override;

    Ref<Canvas> m_mainCanvas;  // the first of its canvases

private:
    void Rest();
    bool IsOutOfSight() const;

    bool m_isShown = false;
    glm::vec3 m_placeInSight{0};
    std::optional<glm::vec3> m_restingPlace;
};

}  // namespace gridlane
