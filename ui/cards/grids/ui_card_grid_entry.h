// One card in a grid. The player can tap it, drag it out of the grid, or scroll the grid with it.
#pragma once

#include <memory>
#include <optional>

#include "cards/fuse_paths.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/scroll_view.h"
#include "foundation/injectable.h"
#include "ui/cards/dragging/card_slots.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class CardDropData;
class IMatchEngine;
class IPlayerDeckService;
class SimpleUICardDraggerController;
class UICard;
class UIHandCard;
struct CardGridEntrySetPickedData;

/// Its template is CardGridEntry, and its item is a CardRecord. A short touch selects the card, unless the grid is
/// moving. A drag towards the drag target lifts the card after two steps in that direction; any other drag scrolls the
/// grid.
class UICardGridEntry : public UIGridEntry,
                        public IInjectable,
                        public IPointerDown,
                        public IPointerUp,
                        public IBeginDrag,
                        public IDrag,
                        public IEndDrag,
                        public ICardDragSource,
                        public IUICardDropHandler<UIHandCard>,
                        public IUICardDropHandler<ICardFuseSlot> {
    DESCRIBE(UICardGridEntry, UIGridEntry, m_blocker, m_gridCard, m_compactCard, m_canvasGroup,
             m_showPlayerHandPickedState, m_broadcastCardSelectedEvent, m_matchEngine, m_playerDeckService)

public:
    UICardGridEntry();

    /// Null while the cell shows no card.
    std::shared_ptr<gridlane::CardRecord> CardRecord() const;
    /// The face that is in use.
    Ref<UICard> GridCard() const { return m_isCompact ? Ref<UICard>(m_compactCard) : m_gridCard; }
    bool CardBeingDragged() const { return m_cardBeingDragged; }

    /// Without a target, or while the target is switched off, no card can be lifted.
    void SetDragTarget(const Ref<RectTransform>& target) { m_dragTarget = target; }
    /// For a grid that is shown smaller than it was designed: uses the face with fewer and larger texts.
    void SetCompact(bool isCompact);

    /// Dims the card, because it is in the hand or in a slot.
    void SetPicked(bool isPicked);
    /// The card stays dimmed when its drag ends. Null undoes that.
    void MarkAsDropped(const Ref<Object>& dropHandler);

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDragCutShort() override { EndPotentialDrag(); }
    void OnCardDrop(UIHandCard& handCard) override;
    void OnCardDrop(ICardFuseSlot& fuseSlot) override;

protected:
    void OnDisableCallback() override;
    void OnDisabled() override;

private:
    /// A drag that may still lift the card.
    struct PotentialDrag {
        int pointerId = -1;
        glm::vec2 position{0};  // where the last step ended
        int stepsTowardsTarget = 0;
    };

    void OnSetPicked(const CardGridEntrySetPickedData& data);
    void OnCardReturned(CardDropData& drop);
    void OnCardChanged(const std::shared_ptr<gridlane::CardRecord>& card);

    void SetupCard();
    void ShowLook(bool isPicked, float alpha);

    Ref<ScrollView> ParentScrollRect() const { return Owner().FindAbove<ScrollView>(Inactive::Include); }
    bool IsScrollViewStationary() const;
    void FollowPotentialDrag(glm::vec2 position);
    bool IsValidCardDragDirection(glm::vec2 from, glm::vec2 to) const;
    void BeginCardDrag();
    void EndPotentialDrag();

    OptionalRef<SceneObject> m_blocker;
    Ref<UICard> m_gridCard;
    OptionalRef<UICard> m_compactCard;
    OptionalRef<CanvasGroup> m_canvasGroup;
    bool m_showPlayerHandPickedState = true;
    bool m_broadcastCardSelectedEvent = true;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerDeckService> m_playerDeckService;

    bool m_isCompact = false;
    bool m_isPicked = false;
    std::optional<double> m_pointerDownTime;  // set while a touch may become a tap
    Ref<RectTransform> m_dragTarget;
    std::optional<PotentialDrag> m_potentialDrag;
    bool m_cardBeingDragged = false;
    Ref<Object> m_dropHandler;
    std::shared_ptr<SimpleUICardDraggerController> m_cardDraggerController;
};

}  // namespace gridlane
