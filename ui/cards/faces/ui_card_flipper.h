// A card that turns over when it is tapped.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer.h"
#include "foundation/maths/curve_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;
class UICardBack;
class UITilter;

/// Its template "CardFlipper" has a full face and a back on a common pivot. The owner sets up only the face. Whichever
/// side turns up shows the current state of that card. When the screen is hidden, the card is laid face up again.
class UICardFlipper : public UIElement {
    DESCRIBE(UICardFlipper, UIElement, m_cardPivot, m_cardFront, m_cardBack, m_rotateDuration, m_rotationCurveType,
             OnClicked)
public:
    const Ref<UICard>& CardFront() const { return m_cardFront; }
    const Ref<UICardBack>& CardBack() const { return m_cardBack; }
    bool IsCardFront() const { return m_isCardFront; }
    /// Receives the taps. Call RemoveAll on it for a card that only code may turn.
    const Ref<PointerTrigger>& EventTrigger() const { return m_eventTrigger; }

    /// Does nothing while the card is turning.
    void OnClicked();
    /// Turns the card at once, without an animation, and ends a turn that is under way.
    void LayFaceUp();

protected:
    void AwakeCallback() override;
    void OnDisableCallback() override;
    void OnDisabled() override { LayFaceUp(); }

private:
    Routine RotateCard();
    void TurnTo(float degrees);
    void SwapSides();
    void ShowSide();
    void SetTurning(bool isTurning);

    Ref<Transform> m_cardPivot;
    Ref<UICard> m_cardFront;
    Ref<UICardBack> m_cardBack;
    float m_rotateDuration = 0.5f;  // real seconds
    CurveUtils::CurveType m_rotationCurveType = CurveUtils::CurveType::kCubicInOut;

    Ref<PointerTrigger> m_eventTrigger;
    Ref<UITilter> m_tilter;
    Ref<CanvasGroup> m_cardFrontCanvas;
    Ref<CanvasGroup> m_cardBackCanvas;
    glm::vec3 m_faceUpAngles{0};
    bool m_isCardFront = true;
    Started m_turning;
};

}  // namespace gridlane
