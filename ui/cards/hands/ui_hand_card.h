// One of the five slots of a hand.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_hand_slot.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/cards/dragging/card_slots.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardDropData;
class IAssetManagementService;
class IMatchEngine;
class IScreenManager;
class SimpleUICardDraggerController;
class UICard;
class UICardDeckGridReturnCardsSlot;
class UICardStatHighlighter;

/// How a card is attached to a slot.
struct HandAttachOptions {
    bool notifyCardDropped = true;
    bool notifyClearAttachedCard = true;            // for the card that is replaced
    bool useDraggerCardImageAsPlaceholder = false;  // for a card that was dragged here: its picture is loaded already
};

/// A slot is empty, has a card attached, or only shows a card, as in a saved hand. The player can tap and drag only
/// attached cards. While a hand is being picked for a match, each change is written into the match engine's hand, and
/// Card_Dropped and Card_Returned report it. Later, while the cards are assigned to the races, the slots only show
/// which cards are left.
class UIHandCard : public UIElement,
                   public IInjectable,
                   public IHandSlot,
                   public IPointerClick,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag,
                   public IDrop,
                   public ICardDragSource,
                   public IUICardDropHandler<UIHandCard>,
                   public IUICardDropHandler<UICardDeckGridReturnCardsSlot>,
                   public IUICardDropHandler<ICardPickSlot> {
    DESCRIBE(UIHandCard, UIElement, m_card, m_slotEmptyContent, m_slotDisabledContent, m_handAssistTargeTRQLabel,
             m_canvasGroup, m_blockedCanvasGroupAlpha, m_matchEngine, m_assetManagementService, m_screenManager,
             OnSkipToRQButtonClicked)

public:
    enum class Notify { No, Yes };

    UIHandCard();

    // ---- The slot's place in the hand

    int HandIndex() const override { return m_handIndex; }
    void SetHandIndex(int index) { m_handIndex = index; }
    const Ref<RectTransform>& DragTarget() const { return m_dragTarget; }
    void SetDragTarget(const Ref<RectTransform>& target) { m_dragTarget = target; }
    /// For a slot of a saved hand, which must not react to events about the player's hand.
    void SetDisplayOnly() { m_isDisplayOnly = true; }

    // ---- The slot's card

    const Ref<UICard>& Card() const { return m_card; }
    bool HasAttachedCard() const { return m_attachedCardRecord != nullptr; }
    const std::shared_ptr<CardRecord>& AttachedCard() const { return m_attachedCardRecord; }

    /// These two change the match engine's hand. AttachCard does nothing for null, or for the card that is attached
    /// already.
    void AttachCard(std::shared_ptr<CardRecord> card, HandAttachOptions options = {});
    void ClearAttachedCard(Notify notify = Notify::Yes);
    /// These two don't change the match engine's hand, and route no events. Null empties the slot.
    void AttachCardLightweight(std::shared_ptr<CardRecord> card);
    void SetEmpty();
    /// Shows the card without attaching it.
    void Setup(const std::shared_ptr<CardRecord>& card, bool hasCardBeenPlayed = false,
               const ChallengeData* currentChallenge = nullptr);

    // ---- The slot's looks

    /// Dims the slot and ignores touches, while its card is somewhere else.
    void SetPicked(bool isPicked);
    /// For a slot that isn't needed, because the match has fewer races.
    void SetDisabled(bool isDisabled);
    bool IsDisabled() const { return m_isDisabled; }
    void SetDisableContentActive(bool isActive);
    void SetEmptyContentActive(bool isActive);
    /// The rating that a card should have in this slot. If the player taps on it, the garage scrolls to such cards.
    void SetTargetRQAmount(int targetRQValue);
    void SetActiveTargetRQAmountLabel(bool isActive);
    void OnSkipToRQButtonClicked();

    // ---- Touches (ui_hand_card_dragging.cpp)

    bool CanDrag() const;
    void OnPointerClick(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override { EndDrag(); }
    void OnDragCutShort() override { EndDrag(); }
    void OnDrop(PointerEvent& event) override;
    void OnCardDrop(UIHandCard& target) override;
    void OnCardDrop(UICardDeckGridReturnCardsSlot& garage) override;
    void OnCardDrop(ICardPickSlot& pickSlot) override;

    void OnWillTransitionIn() override;

protected:
    void AwakeCallback() override;

private:
    void OnHandClear();
    void OnHandClearCard(const Param& slotOrCard);
    void OnHandSetMode(HandMode mode);
    void OnHandUpdateStatHighlights(ChallengeData& race);
    void OnCardDropped(CardDropData& data);
    void OnCardChanged(EnumValue code, const std::shared_ptr<CardRecord>& card);
    void OnCardsUsedForFusing(const CardRecordList& cards);
    void OnKeptCardSold(const std::shared_ptr<CardRecord>& card);

    void EndDrag();
    void Tell(EnumValue code, const std::shared_ptr<CardRecord>& card, Object& slot) const;
    void KeepPictures(const CardRecord& card, bool keep) const;
    void SetPickedCanvasGroup(bool isPicked);
    void SetTouchable(bool isTouchable);
    void SetCardStatHightlighting(const CardRecord& card, const ChallengeData* challenge);
    bool IsOnOpponentSkipScreen() const;

    Ref<UICard> m_card;
    OptionalRef<SceneObject> m_slotEmptyContent;
    OptionalRef<SceneObject> m_slotDisabledContent;
    OptionalRef<Label> m_handAssistTargeTRQLabel;
    Ref<CanvasGroup> m_canvasGroup;
    float m_blockedCanvasGroupAlpha = 0.4f;
    Use<IMatchEngine> m_matchEngine;
    Use<IAssetManagementService> m_assetManagementService;
    Use<IScreenManager> m_screenManager;

    Ref<UICardStatHighlighter> m_cardStatHighlighter;
    HandMode m_handMode = HandMode::None;
    int m_handIndex = -1;
    bool m_isDisplayOnly = false;
    bool m_isDisabled = false;
    std::shared_ptr<CardRecord> m_attachedCardRecord;
    int m_handAssistTargetValue = 0;

    // The state of the current drag.
    Ref<RectTransform> m_dragTarget;
    std::shared_ptr<SimpleUICardDraggerController> m_cardDraggerController;
    bool m_cardBeingDragged = false;
    int m_dragPointerId = -1;
    Ref<Object> m_dropHandler;  // set when the card was dropped on the slot of the next race
};

}  // namespace gridlane
