// The card that follows the finger in front of everything else.
#pragma once

#include "engine/scene/transform.h"
#include "ui/cards/dragging/i_ui_card_drop_handler.h"
#include "ui/framework/ui_element.h"

namespace engine {
class Canvas;
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

class IAsyncResourceLoader;
class IScreenManager;
class UICard;
class UICardDragger;

/// The parameter of Card_BeginDrag and Card_EndDrag. They can also carry plain data.
class IUICardDraggerController {
public:
    virtual ~IUICardDraggerController() = default;
    virtual void OnBeginDrag(UICardDragger& dragger) = 0;
    virtual void OnEndDrag(UICardDragger& dragger) = 0;
};

/// There is only one, on the bottom bar. It reacts to Card_BeginDrag and Card_EndDrag, and knows nothing about grids or
/// slots. Its card is created once and hidden between drags.
class UICardDragger : public UIElement {
    DESCRIBE(UICardDragger, UIElement, m_draggableCardName, m_scaleCardTowardsDragTarget,
             m_cardScaleMultiplierAtDragTarget, m_loader, m_screenManager)
public:
    /// `pointerId` is the index of a touch. On its way to the target, which may be null, the card changes its size.
    void BeginCardDrag(std::shared_ptr<gridlane::CardRecord> cardRecord, int pointerId,
                       const Ref<Transform>& dragTarget);
    /// Hides the card without notifying anybody.
    void EndCardDrag();
    /// Sets who is notified if the next drag is cut short.
    void SetParentEndDragHandler(Ref<ICardDragSource> handler) { m_parentEndDragHandler = handler; }

    /// Null while no card is dragged.
    const std::shared_ptr<gridlane::CardRecord>& CardRecord() const { return m_cardRecord; }
    /// Null until the card is loaded. Lessons use it to show how to drag.
    const Ref<SceneObject>& DraggableCard() const { return m_draggableCard; }
    const Ref<UICard>& DraggableCardUICard() const { return m_draggableCardUICard; }
    glm::vec3 DraggableCardStartLocalScale() const { return m_draggableCardStartLocalScale; }

    void OnWillTransitionIn() override;

protected:
    void AwakeCallback() override;
    void UpdateCallback() override;
    void OnDisableCallback() override;
    void OnDestroyCallback() override;
    void OnPause(bool paused) override;

private:
    void OnTemplateLoaded(const std::shared_ptr<ObjectTemplate>& card);
    void MakeDraggableCard();
    void OnCardBeginDrag(const Param& parameter);
    void OnCardEndDrag(const Param& parameter);
    bool HasTouch(const gridlane::CardRecord& card, int pointerId) const;
    Ref<Canvas> TopCanvas() const;
    void ProcessTouchPosition(glm::vec2 screenPoint);
    float DistanceToDragTargetSqr() const;
    void ScaleTowardsDragTarget();
    void CutShort();

    std::string m_draggableCardName = "DraggedCard";
    bool m_scaleCardTowardsDragTarget = false;
    float m_cardScaleMultiplierAtDragTarget = 1;
    Use<IAsyncResourceLoader> m_loader;
    Use<IScreenManager> m_screenManager;

    std::shared_ptr<ObjectTemplate> m_draggableCardTemplate;
    Ref<SceneObject> m_draggableCard;
    Ref<UICard> m_draggableCardUICard;
    glm::vec3 m_draggableCardStartLocalScale{1};

    // The state of the current drag.
    std::shared_ptr<gridlane::CardRecord> m_cardRecord;
    int m_pointerId = -1;
    Ref<Canvas> m_draggableCardParentCanvas;
    glm::vec3 m_dragTargetWorldPosition{0};
    float m_draggableCardStartDistanceToDragTargetSqr = 0;  // the card keeps its size if this is 0
    Ref<ICardDragSource> m_parentEndDragHandler;
};

}  // namespace gridlane
