// The three slots into which the player drags the cards that a fuse will use up.
#pragma once

#include "cards/fuse_paths.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/signal.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "ui/cards/dragging/i_ui_card_drop_handler.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardRecord;
class IMatchEngine;
class SimpleUICardDraggerController;
class UICard;
struct CardFuseUpgradeConfirmParams;

/// It tells the grid which cards lie in the slots by Card_Dropped and Card_Returned. The player can move a card to
/// another slot, or drag it out. When the part's row confirms the fuse, the slots request it by Card_FuseCards, and are
/// empty again.
class UICardFuseSlot : public UIElement,
                       public ICardFuseSlot,
                       public IDrop,
                       public IBeginDrag,
                       public IDrag,
                       public IEndDrag,
                       public IPointerClick,
                       public ICardDragSource,
                       public IUICardDropHandler<ICardFuseSlot> {
    DESCRIBE(UICardFuseSlot, UIElement, m_cardFuseCountLabel, m_hint, m_slots, m_blockedCanvasGroupAlpha, m_matchEngine)
public:
    static constexpr int kNumSlots = 3;

    struct Place {
        Ref<RectTransform> area{};
        Ref<UICard> card{};
        Ref<CanvasGroup> cardCanvasGroup{};
        Ref<SceneObject> inactiveMarker{};  // shown when the slot needs no card
        Ref<SceneObject> numberText{};      // shown while the slot waits for a card
        MEMBERS(Place, area, card, cardCanvasGroup, inactiveMarker, numberText)
    };

    /// Tells how long the card is away when that part is fused.
    static std::string TimeHint(const CardRecord& card, CardUpgradeType part);

    /// Raised when a card is added. The ways to fuse (IFusePath) may then change what the slots hold and need.
    Signal<> CardAttached;

    const CardRecordList& DroppedCardRecords() const override { return m_droppedCardRecords; }
    int NumberOfCardsDropped() const override;
    int NumCardsRequired() const { return m_numberOfCardsRequired; }
    SceneObject& AreaOf(size_t slot) const { return m_slots.at(slot).area->Owner(); }
    bool HoldsDroppedCard(const std::shared_ptr<CardRecord>& card) const;
    void SetNumberOfCardsRequired(int count) override;
    /// Replaces the text that asks for several cards.
    void SetOverwriteFuseCountMessageLocalizationKey(std::string key) { m_fuseCountMessageKey = std::move(key); }
    /// Puts the card into the slot on which the player last dropped one.
    void AttachCard(const std::shared_ptr<CardRecord>& card) override;
    void ClearCards() override;

    void OnDrop(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDragCutShort() override;
    void OnCardDrop(ICardFuseSlot& slots) override;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override { ClearCards(); }

private:
    std::optional<size_t> GetSlotIndex(glm::vec2 screenPoint) const;
    void PerformDropCard(size_t slot, std::shared_ptr<CardRecord> card);
    void ReturnCard(size_t slot);
    void Show();
    std::string CountText() const;
    /// Tells the player to drag cards here, and once the slots are full, how long the fuse will take.
    std::string HintText() const;

    void OnFuseStart(CardUpgradeType part);
    void OnFuseConfirm(const CardFuseUpgradeConfirmParams& confirmed);
    void EndFuse();

    Ref<Label> m_cardFuseCountLabel, m_hint;
    std::vector<Place> m_slots;
    float m_blockedCanvasGroupAlpha = 0.4f;
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<CardRecord> m_cardRecord;          // the card that is fused
    std::optional<CardUpgradeType> m_fuseUpgradeType;  // set while the player puts a fuse together
    CardRecordList m_droppedCardRecords = CardRecordList(kNumSlots);
    int m_numberOfCardsRequired = kNumSlots;
    std::string m_fuseCountMessageKey = "CARD_UPGRADE_MULTIPLE_FUSE_CARDS_REQUIRED";
    std::optional<size_t> m_pickedUpSlotIndex;  // set while the player drags its card
    std::optional<size_t> m_droppedSlotIndex;
    std::shared_ptr<SimpleUICardDraggerController> m_cardDraggerController;
};

}  // namespace gridlane
