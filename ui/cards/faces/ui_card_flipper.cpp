/*
 * Turns a card about its pivot in a timed routine and exchanges the visible side halfway, when the
 * card is edge-on. A click starts RotateCard, which moves the pivot each frame, calls SwapSides
 * once and blocks taps and tilting until it ends. m_isCardFront says which side is showing, and
 * the two canvas groups follow it. LayFaceUp cuts through all this and restores the resting pose
 * whenever the element is disabled.
 */
#include "ui/cards/faces/ui_card_flipper.h"

#include "engine/program/clock.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_back.h"
#include "ui/widgets/adjusters/ui_tilter.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardFlipper)

namespace {

constexpr float kHalfTurn = 180;

}  // namespace

void UICardFlipper::AwakeCallback() {
    UIElement::AwakeCallback();
    m_eventTrigger = Owner().Find<PointerTrigger>();
    if (m_eventTrigger) {
        m_eventTrigger->Add(PointerEventKind::Click, this, [this](PointerEvent&) { OnClicked(); });
    }
    m_tilter = Owner().FindBelow<UITilter>(Inactive::Include);
    m_faceUpAngles = m_cardPivot->LocalAngles();

    // The back is built half a turn away from the face, so it looks at the viewer the right way
    // round once the pivot stands at 180 degrees.
    Transform& back = m_cardBack->GetTransform();
    back.SetLocalAngles(back.LocalAngles() + glm::vec3(0, kHalfTurn, 0));
    m_cardFrontCanvas = &m_cardFront->Owner().AddComponent<CanvasGroup>();
    m_cardBackCanvas = &m_cardBack->Owner().AddComponent<CanvasGroup>();
    ShowSide();
}

void UICardFlipper::OnDisableCallback() {
    UIElement::OnDisableCallback();
    LayFaceUp();
}

void UICardFlipper::OnClicked() {
    // The trigger is off during a turn, but code can call this directly, so a running turn is
    // checked here too.
    if (!m_turning.IsRunning()) {
        PlaySound(SoundClipName::ButtonForward);
        m_turning = StartRoutine(RotateCard());
    }
}

void UICardFlipper::LayFaceUp() {
    if (!m_cardFrontCanvas) {
        return;  // the card has never been shown
    }
    // The routine must stop first, or its next frame would overwrite the pose set below.
    StopRoutine(m_turning);
    m_isCardFront = true;
    TurnTo(0);
    ShowSide();
    SetTurning(false);
}

Routine UICardFlipper::RotateCard() {
    SetTurning(true);
    bool beganFaceUp = m_isCardFront;
    double start = Clock::RealTime();
    while (true) {
        // The time is real time, so a paused or slowed game doesn't hold up the turn. A duration
        // of zero goes straight to the end and avoids a division by zero.
        float t =
            m_rotateDuration > 0 ? std::min(static_cast<float>(Clock::RealTime() - start) / m_rotateDuration, 1.f) : 1;
        float turned = CurveUtils::ApplyCurve(m_rotationCurveType, t) * kHalfTurn;
        // A turn from the face runs from 0 to 180 degrees and one from the back from 180 to 360,
        // so the card keeps turning the same way.
        TurnTo((beganFaceUp ? 0 : kHalfTurn) + turned);
        // The first condition lets the sides swap only once per turn. With 0.5 seconds and the
        // cubic curve, 0.25 seconds gives t = 0.5 and 90 degrees, and the swap happens there.
        if (m_isCardFront == beganFaceUp && turned >= kHalfTurn / 2) {  // one long frame may be the whole turn
            SwapSides();
        }
        if (t >= 1) {
            break;
        }
        AWAIT(NextFrame);
    }
    SetTurning(false);
}

void UICardFlipper::TurnTo(float degrees) {
    m_cardPivot->SetLocalAngles(m_faceUpAngles + glm::vec3(0, degrees, 0));
}

void UICardFlipper::SwapSides() {
    // The side about to appear is refreshed before it is shown, as the card may have changed while
    // that side was hidden. Both sides take the record from the face.
    if (m_isCardFront) {
        m_cardBack->Setup(m_cardFront->CardRecord());
    } else {
        m_cardFront->SetupDetailsOnly(m_cardFront->CardRecord());
        m_cardFront->ShowHoldingState();
        m_cardFront->ShowServicingState();
        m_cardFront->ShowFusingState();
    }
    m_isCardFront = !m_isCardFront;
    ShowSide();
}

void UICardFlipper::ShowSide() {
    UIUtils::SetCanvasGroupActive(m_cardFrontCanvas, m_isCardFront);
    UIUtils::SetCanvasGroupActive(m_cardBackCanvas, !m_isCardFront);
}

void UICardFlipper::SetTurning(bool isTurning) {
    UIUtils::SetBehaviourActive(m_tilter, !isTurning);
    UIUtils::SetBehaviourActive(m_eventTrigger, !isTurning);
}

}  // namespace gridlane
