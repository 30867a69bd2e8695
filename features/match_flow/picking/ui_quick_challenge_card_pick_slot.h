// One race of the match, with a slot for the card that will drive it.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/animation/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "ui/cards/dragging/card_slots.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ITutorialManager;
class SimpleUICardDraggerController;
class UICard;
class UIHandCard;
class UITrackPreview;

/// A card is dragged here from the hand or from another slot, and swaps places with the card that is already here.
/// Card_Dropped reports each card that a slot takes. In the first story a slot takes only the car that the player was
/// asked to place, and cards swap only if both slots accept their new one.
class UIQuickChallengeCardPickSlot : public UIElement,
                                     public ICardPickSlot,
                                     public ICardDragSource,
                                     public IPointerClick,
                                     public IBeginDrag,
                                     public IDrag,
                                     public IEndDrag,
                                     public IDrop,
                                     public IUICardDropHandler<ICardPickSlot>,
                                     public IUICardDropHandler<UIHandCard> {
    DESCRIBE(UIQuickChallengeCardPickSlot, UIElement, m_requiredTutorialCards, m_card, m_roundNumber,
             m_roundNumberSprites, m_race, m_scaleRoot, m_blockedCanvasGroupAlpha, m_cardCanvasGroup, m_dragTarget,
             m_animator, m_matchEngine, m_tutorialManager)
public:
    static constexpr std::string_view kSelectedState = "QuickChallengeCardSlotSelected";
    static constexpr std::string_view kSelectingState = "QuickChallengeCardSlotSelecting";
    static constexpr std::string_view kDeselectedState = "QuickChallengeCardSlotDeselected";
    static constexpr std::string_view kDeselectingState = "QuickChallengeCardSlotDeselecting";

    struct RequiredTutorialCard {
        TutorialStory m_story = TutorialStory::None;
        GUID m_requiredCardGuid{};  // the id of a car
        MEMBERS(RequiredTutorialCard, m_story, m_requiredCardGuid)
    };

    UIQuickChallengeCardPickSlot();

    // ---- Its race
    /// Empties the slot for that race, and takes away the mark of the next slot to fill.
    void Setup(int challengeIndex);
    int ChallengeIndex() const { return m_challengeIndex; }
    const std::shared_ptr<gridlane::ChallengeData>& ChallengeData() const { return m_challengeData; }
    /// Takes a slot away for which the match has no race; the others then close up in the middle.
    void SetDisabled(bool isDisabled);
    bool IsDisabled() const override { return m_isDisabled; }

    // ---- Its card
    const Ref<UICard>& Card() const { return m_card; }
    std::shared_ptr<CardRecord> AttachedCard() const override { return m_attachedCardRecord; }
    bool HasAttachedCardRecord() const { return m_attachedCardRecord != nullptr; }
    bool HasDroppedCard() const;
    bool Accepts(const std::shared_ptr<CardRecord>& card) const;
    bool PerformDropCard(const std::shared_ptr<CardRecord>& card) override;
    /// Shows the card, without noting it as the slot's card or telling anybody.
    void AttachCard(const std::shared_ptr<CardRecord>& card);
    void ClearAttachedCard();
    /// Dims the slot while its card is being dragged.
    void SetPicked(bool isPicked);
    /// The car that the slot asks for in that story; the invalid id if it asks for none.
    GUID GetRequiredCardGuidForTutorialStory(TutorialStory story) const;

    // ---- Standing out as the next to fill
    void Enable(bool isEnabled) override;
    void EnableWithoutAnimation(bool isEnabled) { m_enabled = isEnabled; }
    void PlayEnablingAnimation();
    void PlayDisablingAnimation();
    bool IsSelecting() const { return m_animator->State() == kSelectingState; }
    bool IsDeselecting() const { return m_animator->State() == kDeselectingState; }

    // ---- Touches
    bool CanDrag() const { return HasAttachedCardRecord(); }
    void OnPointerClick(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override { OnDragCutShort(); }
    void OnDragCutShort() override;
    void OnDrop(PointerEvent& event) override { DropCardOn<ICardPickSlot>(*this, event); }
    void OnCardDrop(ICardPickSlot& target) override;
    void OnCardDrop(UIHandCard& handCard) override;

    bool CheckRequiredTutorialCards = true;

private:
    /// Logs an error, and says in which match it happened.
    void LogForQELM(const std::string& message) const;

    std::vector<RequiredTutorialCard> m_requiredTutorialCards;
    Ref<UICard> m_card;
    Ref<Image> m_roundNumber;
    std::vector<std::shared_ptr<Sprite>> m_roundNumberSprites;
    Ref<UITrackPreview> m_race;
    Ref<SceneObject> m_scaleRoot;
    float m_blockedCanvasGroupAlpha = 0.4f;
    Ref<CanvasGroup> m_cardCanvasGroup;
    OptionalRef<RectTransform> m_dragTarget;
    Ref<Animator> m_animator;
    Use<IMatchEngine> m_matchEngine;
    Use<ITutorialManager> m_tutorialManager;

    int m_challengeIndex = 0;
    std::shared_ptr<gridlane::ChallengeData> m_challengeData;
    std::shared_ptr<CardRecord> m_attachedCardRecord;
    bool m_enabled = false;
    bool m_isDisabled = false;
    bool m_cardBeingDragged = false;
    std::shared_ptr<SimpleUICardDraggerController> m_cardDraggerController;
};

}  // namespace gridlane
