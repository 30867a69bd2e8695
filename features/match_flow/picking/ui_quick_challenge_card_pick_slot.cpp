/*
 * Keeps one race of the match together with the card picked for it, and moves cards between slots
 * and the hand. Setup binds the race and empties the slot; PerformDropCard then fills it, asking
 * Accepts first, noting the record, showing it and routing Card_Dropped. In both OnCardDrop
 * overloads this slot is where the drag began and the argument is where it ended, so they must run
 * before OnDragCutShort clears the drag flag. The noted record and the shown card are separate
 * state, which PerformDropCard and ClearAttachedCard keep in step.
 */
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/match_flow/previews/ui_track_preview.h"
#include "foundation/log/debug_utils.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIQuickChallengeCardPickSlot)

UIQuickChallengeCardPickSlot::UIQuickChallengeCardPickSlot()
    : m_cardDraggerController(std::make_shared<SimpleUICardDraggerController>()) {}

// ---- Its race

void UIQuickChallengeCardPickSlot::Setup(int challengeIndex) {
    const auto& races = m_matchEngine->AllChallenges();
    // A negative index turns into a huge unsigned one, so the single comparison below rejects it
    // too. The early return leaves the slot with its former race and card.
    auto index = static_cast<size_t>(challengeIndex);
    if (index >= races.size() || !races[index]) {
        LogForQELM(Format("challengeData is null for index: {0}", challengeIndex));
        return;
    }
    if (races[index]->DisplayName().empty()) {
        LogForQELM(Format("challengeData.DisplayName is null or empty for index: {0}", challengeIndex));
    }
    m_challengeIndex = challengeIndex;
    m_challengeData = races[index];
    ClearAttachedCard();
    SetDisabled(false);
    // A round without a sprite of its own keeps the one shown before: with three sprites, index 3
    // changes nothing.
    if (index < m_roundNumberSprites.size()) {
        m_roundNumber->SetSprite(m_roundNumberSprites[index]);
    }
    m_race->Setup(*m_challengeData);
    // SetDisabled has already reset m_enabled without an animation, so the resting state is played
    // directly to make the picture agree with it.
    m_animator->Play(kDeselectedState);
}

// The first selection found names the match: event, then single player match, then ladder. With
// none of them selected, nothing is logged.
void UIQuickChallengeCardPickSlot::LogForQELM(const std::string& message) const {
    std::string context;
    if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        context = Format("Event: {0} - ChallengeSetGuid: {1} - IsClubEvent: {2}", event->m_eventData.m_name,
                         event->m_challengeSetGuid.ToString(), event->m_isClubEvent);
    } else if (Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch()) {
        context = Format("SinglePlayer Match: {0} - ChallengeSetGuid: {1} - IsFestivalMatch: {2}", match->Name(),
                         match->GetChallengeSetData()->Guid().ToString(), match->IsFestivalMatch());
    } else if (std::shared_ptr<LadderGL> ladder = m_matchEngine->SelectedLadder()) {
        context = "Ladder: " + ladder->m_ladderData.m_name;
    } else {
        return;
    }
    DebugUtils::LogError(this, message + ". " + context);
}

void UIQuickChallengeCardPickSlot::SetDisabled(bool isDisabled) {
    m_isDisabled = isDisabled;
    m_enabled = false;  // otherwise a slot that is away would have to move back, which never ends
    Owner().SetActive(!isDisabled);
}

// ---- Its card

bool UIQuickChallengeCardPickSlot::HasDroppedCard() const {
    // Asks the shown card, not m_attachedCardRecord, so the answer can differ from
    // HasAttachedCardRecord after a bare AttachCard.
    return m_card->HasCardDataOrRecord();
}

// Null is refused in every case, and PerformDropCard relies on that. While the first story
// restricts the choice, a card needs an entry whose own story has started and whose id matches;
// with no such entry, each card is refused.
bool UIQuickChallengeCardPickSlot::Accepts(const std::shared_ptr<CardRecord>& card) const {
    if (!card || m_isDisabled) {
        return false;
    }
    if (!CheckRequiredTutorialCards || !m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch)) {
        return true;
    }
    return std::ranges::any_of(m_requiredTutorialCards, [&](const RequiredTutorialCard& required) {
        return m_tutorialManager->IsStoryStarted(required.m_story) &&
               required.m_requiredCardGuid == card->CardData().Guid();
    });
}

// On false the slot still holds what it held before, so a caller that wants it empty must clear
// it.
bool UIQuickChallengeCardPickSlot::PerformDropCard(const std::shared_ptr<CardRecord>& card) {
    if (!Accepts(card)) {
        return false;
    }
    // Noted before the event is routed, so that whoever handles Card_Dropped already finds the new
    // card in the slot.
    m_attachedCardRecord = card;
    AttachCard(card);
    Haptics::Play(HapticFeedback::LightImpact);
    PlaySound(SoundClipName::PlaceCard);
    Route(UIEventCode::Card_Dropped, std::make_shared<CardDropData>(*m_matchEngine, card, this));
    return true;
}

void UIQuickChallengeCardPickSlot::AttachCard(const std::shared_ptr<CardRecord>& card) {
    m_card->Owner().SetActive(false);  // switched off and on, so that the landing starts anew
    m_card->Owner().SetActive(card != nullptr);
    m_card->Setup(card);
    if (Ref<Animator> landing = m_card->Owner().Find<Animator>(); landing && card) {
        landing->Play("Land");
    }
}

// Routes no event, unlike a drop. It also undoes the dimming, which a slot emptied in the middle
// of a drag would otherwise keep.
void UIQuickChallengeCardPickSlot::ClearAttachedCard() {
    m_attachedCardRecord = nullptr;
    SetPicked(false);
    AttachCard(nullptr);
}

void UIQuickChallengeCardPickSlot::SetPicked(bool isPicked) {
    m_cardCanvasGroup->SetAlpha(isPicked ? m_blockedCanvasGroupAlpha : 1);
    m_cardCanvasGroup->SetBlocksPointer(!isPicked);
    if (isPicked) {
        PlaySound(SoundClipName::PickCard);
    }
}

GUID UIQuickChallengeCardPickSlot::GetRequiredCardGuidForTutorialStory(TutorialStory story) const {
    // If a story is listed twice, the first entry counts.
    auto required = std::ranges::find(m_requiredTutorialCards, story, &RequiredTutorialCard::m_story);
    return required == m_requiredTutorialCards.end() ? GUID() : required->m_requiredCardGuid;
}

// ---- Standing out

void UIQuickChallengeCardPickSlot::Enable(bool isEnabled) {
    // Animates on a change alone, so repeated calls with the same value don't restart it. After
    // EnableWithoutAnimation(true), Enable(true) plays nothing.
    if (std::exchange(m_enabled, isEnabled) != isEnabled) {
        isEnabled ? PlayEnablingAnimation() : PlayDisablingAnimation();
    }
}

void UIQuickChallengeCardPickSlot::PlayEnablingAnimation() {
    if (m_animator->State() != kSelectedState && !IsSelecting()) {
        m_animator->Play(kSelectingState);
    }
}

void UIQuickChallengeCardPickSlot::PlayDisablingAnimation() {
    if (m_animator->State() != kDeselectedState && !IsDeselecting()) {
        m_animator->Play(kDeselectingState);
    }
}

// ---- Touches. The pointer drags a slot also when its card wasn't lifted.

void UIQuickChallengeCardPickSlot::OnPointerClick(PointerEvent&) {
    if (m_attachedCardRecord && !m_cardBeingDragged) {
        Route(UIEventCode::Card_Selected, m_card);
    }
}

void UIQuickChallengeCardPickSlot::OnBeginDrag(PointerEvent& event) {
    // The press must have begun within m_scaleRoot. If it didn't, the flag stays false, and the
    // later drop and end of this drag have no effect.
    if (CanDrag() && event.pressed && event.pressed->IsBelow(*m_scaleRoot)) {
        m_cardBeingDragged = true;
        SetPicked(true);
        m_cardDraggerController->SetupDrag(m_attachedCardRecord, event.pointerId, m_dragTarget, this);
        Route(UIEventCode::Card_BeginDrag, m_cardDraggerController);
    }
}

void UIQuickChallengeCardPickSlot::OnDragCutShort() {
    // Taking the flag and clearing it in one step lets this run twice for one drag, yet
    // Card_EndDrag is routed once.
    if (std::exchange(m_cardBeingDragged, false)) {
        SetPicked(false);
        Route(UIEventCode::Card_EndDrag, m_cardDraggerController);
    }
}

void UIQuickChallengeCardPickSlot::OnCardDrop(ICardPickSlot& target) {
    auto& other = dynamic_cast<UIQuickChallengeCardPickSlot&>(target);
    // Both cards are read before either slot changes, because the first drop overwrites
    // m_attachedCardRecord.
    std::shared_ptr<CardRecord> mine = m_attachedCardRecord;
    std::shared_ptr<CardRecord> theirs = other.m_attachedCardRecord;
    // Each refusal is checked before anything moves, so a swap happens whole or not at all.
    if (!m_cardBeingDragged || &other == this || !other.Accepts(mine) || (theirs && !Accepts(theirs))) {
        return;
    }
    // An empty target gives null, which PerformDropCard refuses, and this slot is cleared instead.
    // With A here and B there, this slot takes and reports B, then the other takes and reports A.
    if (!PerformDropCard(theirs)) {
        ClearAttachedCard();
    }
    other.PerformDropCard(mine);
}

void UIQuickChallengeCardPickSlot::OnCardDrop(UIHandCard& handCard) {
    std::shared_ptr<CardRecord> mine = m_attachedCardRecord;
    std::shared_ptr<CardRecord> theirs = handCard.AttachedCard();
    if (!m_cardBeingDragged || !mine || (theirs && !Accepts(theirs))) {
        return;
    }
    handCard.AttachCardLightweight(mine);
    if (!PerformDropCard(theirs)) {  // a car that comes in exchange is heard itself
        PlaySound(SoundClipName::PlaceCard);
        ClearAttachedCard();
    }
    // Left empty, the slot stands out as one to fill; with a card taken in exchange it settles
    // back.
    Enable(!theirs);
    // Reports the card that went to the hand; one that came in exchange was already reported by
    // PerformDropCard.
    Route(UIEventCode::Card_Dropped, std::make_shared<CardDropData>(*m_matchEngine, mine, &handCard));
}

}  // namespace gridlane
