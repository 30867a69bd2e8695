// A card that a tap turns over.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer.h"
#include "foundation/maths/curve_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICard;
class UICardBack;
class UITilter;

/// The template "CardFlipper" has a full face and a back on one pivot. Its owner sets up the face; the side that comes
/// into view shows the card of the face as it is now. When its screen is hidden it lies face up again.
class UICardFlipper : public UIElement {
    DESCRIBE(UICardFlipper, UIElement, m_cardPivot, m_cardFront, m_cardBack, m_rotateDuration, m_rotationCurveType,
             OnClicked)
public:
    const Ref<UICard>& CardFront() const { return m_cardFront; }
    const Ref<UICardBack>& CardBack() const { return m_cardBack; }
    bool IsCardFront() const { return m_isCardFront; }
    /// Hears the tap. RemoveAll leaves a card that only code turns.
    const Ref<PointerTrigger>& EventTrigger() const { return m_eventTrigger; }

    /// Nothing while it turns.
    void OnClicked();
    /// At once, also in the middle of a turn.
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
