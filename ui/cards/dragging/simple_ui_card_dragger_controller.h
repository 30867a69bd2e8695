// Lets a cell or a slot start and end the drag of its card.
#pragma once

#include "ui/cards/dragging/ui_card_dragger.h"

namespace gridlane {

/// Each cell or slot keeps one of these for all its drags:
///     m_drag->SetupDrag(card, event.pointerId, target, this);
///     Route(UIEventCode::Card_BeginDrag, m_drag);    ...    Route(UIEventCode::Card_EndDrag, m_drag);
class SimpleUICardDraggerController : public Object,
                                      public IUICardDraggerController,
                                      public IUICardDropHandler<ICardDropOverlay> {
public:
    void SetupDrag(std::shared_ptr<CardRecord> cardRecord, int pointerId, Ref<Transform> dragTarget,
                   Ref<ICardDragSource> parentEndDragHandler) {
        m_cardRecord = std::move(cardRecord);
        m_pointerId = pointerId;
        m_dragTarget = dragTarget;
        m_parentEndDragHandler = parentEndDragHandler;
    }

    void OnBeginDrag(UICardDragger& dragger) override {
        dragger.SetParentEndDragHandler(m_parentEndDragHandler);
        dragger.BeginCardDrag(m_cardRecord, m_pointerId, m_dragTarget);
    }
    void OnEndDrag(UICardDragger& dragger) override { dragger.EndCardDrag(); }
    void OnCardDrop(ICardDropOverlay& tutorialOverlay) override { tutorialOverlay.PerformCardDrop(m_cardRecord); }

private:
    std::shared_ptr<CardRecord> m_cardRecord;
    int m_pointerId = -1;
    Ref<Transform> m_dragTarget;
    Ref<ICardDragSource> m_parentEndDragHandler;
};

}  // namespace gridlane
