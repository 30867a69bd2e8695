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
    if (!m_isShown && HasTransitionedOut()) {  // the screen may already be shown in the frame in which it was created
        Rest();
    }
}

void EfficientScreenBase::SetActive(bool isActive) {
    m_isShown = isActive;
    m_canvasGroup->SetAlpha(isActive ? 1.0f : 0.0f);
}

void EfficientScreenBase::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    m_mainCanvas->SetEnabled(true);
    if (IsOutOfSight()) {
        GetTransform().SetLocalPosition(m_placeInSight);
    }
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
    Transform& transform = GetTransform();
    if (!IsOutOfSight()) {
        m_placeInSight = transform.LocalPosition();
    }
    glm::vec3 position = transform.Position();
    transform.SetPosition({position.x, position.y + 50, 0});
    m_restingPlace = transform.LocalPosition();
}

/// A canvas moves back in front of its camera by itself, but only when the camera or the window has changed.
bool EfficientScreenBase::IsOutOfSight() const {
    return m_restingPlace == GetTransform().LocalPosition();
}

}  // namespace gridlane
