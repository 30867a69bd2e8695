#include "ui/framework/efficient_screen_base.h"

#include "engine/scene/transform.h"

namespace gridlane {

DESCRIBED(EfficientScreenBase)

void EfficientScreenBase::AwakeCallback() {
    ScreenBase::AwakeCallback();
    m_mainCanvas = m_canvases.at(0);
    m_mainCanvas->SetEnabled(false);
}

void EfficientScreenBase::StartCallback() {
    ScreenBase::StartCallback();
    Rest();
}

void EfficientScreenBase::SetActive(bool isActive) {
    m_canvasGroup->SetAlpha(isActive ? 1.0f : 0.0f);
}

void EfficientScreenBase::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    m_mainCanvas->SetEnabled(true);
}

void EfficientScreenBase::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    m_mainCanvas->SetEnabled(false);
    Rest();
}

void EfficientScreenBase::Rest() {
    if (m_animator) {
        m_animator->SetEnabled(false);
    }
    glm::vec3 position = GetTransform().Position();
    GetTransform().SetPosition({position.x, position.y + 50, 0});
}

}  // namespace gridlane
