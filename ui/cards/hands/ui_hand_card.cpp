/*
 * Shows one card of a hand, and keeps the match engine's hand in step with the card attached to
 * it. AttachCard clears the old card, displays the new one through AttachCardLightweight and
 * Setup, then writes it to the engine and reports it. ClearAttachedCard undoes this and ends in
 * SetEmpty. Events either clear the slot or redraw it, depending on m_attachedCardRecord and
 * m_handMode. The hand index must be set before the first attachment, as it starts at -1.
 */
#include "ui/cards/hands/ui_hand_card.h"

#include "cards/card_data.h"
#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/i_opponent_skip_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"
#include "platform/assets/i_asset_management_service.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/screen_images.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHandCard)

UIHandCard::UIHandCard() : m_cardDraggerController(std::make_shared<SimpleUICardDraggerController>()) {}

void UIHandCard::AwakeCallback() {
    UIElement::AwakeCallback();
    // The highlighter may be absent, so its users check for it first.
    m_cardStatHighlighter = m_card->Owner().Find<UICardStatHighlighter>();
}

// ---- The slot's card

void UIHandCard::AttachCard(std::shared_ptr<CardRecord> card, HandAttachOptions options) {
    // Leaving early for the same card avoids reporting it as returned and dropped although nothing
    // changed.
    if (!card || card == m_attachedCardRecord) {
        return;
    }
    // The old card has to go first: clearing works on the same hand index, and would remove the
    // new card if it came later.
    ClearAttachedCard(options.notifyClearAttachedCard ? Notify::Yes : Notify::No);
    if (options.useDraggerCardImageAsPlaceholder) {
        // Clearing has just hidden the card object, so it must be shown again for the placeholder
        // to be visible.
        m_card->Owner().SetActive(true);
        m_card->SetCarImage(m_assetManagementService->LoadAssetAsync<Texture>(card->CardData().GetCardThumbnailPath()));
    }
    AttachCardLightweight(card);
    // Keeping the new pictures after the old ones were released also preserves a picture that both
    // cards share.
    KeepPictures(*card, true);
    m_matchEngine->PlayerHand()->SetCard(m_handIndex, card);
    // The event goes out last, when the slot and the engine's hand already hold the new card.
    if (options.notifyCardDropped) {
        Tell(UIEventCode::Card_Dropped, card, *this);
    }
}

void UIHandCard::ClearAttachedCard(Notify notify) {
    // This copy keeps the record available for the event. If nothing is attached, the engine's
    // hand is left alone and only SetEmpty runs.
    if (std::shared_ptr<CardRecord> card = m_attachedCardRecord) {
        Hand& hand = *m_matchEngine->PlayerHand();
        // The card must leave the hand before the loop below, or the loop would mark its pictures
        // to be kept again.
        hand.ClearCard(m_handIndex);
        KeepPictures(*card, false);
        // Another slot may show the same car, or one of the same maker, and still need the pictures.
        for (const std::shared_ptr<CardRecord>& other : HandUtils::CreateCardRecordList(hand)) {
            if (other) {
                KeepPictures(*other, true);
            }
        }
        if (notify == Notify::Yes) {
            // At this point the engine's hand no longer has the card, but the slot's
            // m_attachedCardRecord is still set until SetEmpty.
            Tell(UIEventCode::Card_Returned, card, *this);
        }
    }
    SetEmpty();
}

void UIHandCard::AttachCardLightweight(std::shared_ptr<CardRecord> card) {
    if (!card) {
        SetEmpty();
        return;
    }
    // Setup doesn't touch the empty content, so that is hidden separately. The pointer is moved
    // only at the end, because Setup still needs it.
    Setup(card);
    SetEmptyContentActive(false);
    m_attachedCardRecord = std::move(card);
}

void UIHandCard::SetEmpty() {
    // SetPicked asks m_card whether it is being fused or serviced, so it must run before Clear. It
    // restores the full opacity and the touches that a picked card had lost.
    if (m_attachedCardRecord) {
        SetPicked(false);
    }
    m_card->Clear();
    m_card->Owner().SetActive(false);
    m_attachedCardRecord = nullptr;
    SetEmptyContentActive(true);
}

void UIHandCard::Setup(const std::shared_ptr<CardRecord>& card, bool hasCardBeenPlayed,
                       const ChallengeData* currentChallenge) {
    m_card->Owner().SetActive(true);
    m_card->Setup(card);
    SetCardStatHightlighting(*card, currentChallenge);
    // A played card skips the fusing and servicing displays, and is dimmed by SetPicked instead.
    if (!hasCardBeenPlayed) {
        m_card->ShowFusingState();
        m_card->ShowServicingState();
    }
    SetPicked(hasCardBeenPlayed);
}

void UIHandCard::Tell(EnumValue code, const std::shared_ptr<CardRecord>& card, Object& slot) const {
    // The event data carries the engine and the slot along with the card, so listeners can tell
    // which slot it concerns.
    Route(code, std::make_shared<CardDropData>(*m_matchEngine, card, &slot));
}

void UIHandCard::KeepPictures(const CardRecord& card, bool keep) const {
    const CardData& car = card.CardData();
    // Images are kept by path and not by card, so releasing one card can affect another with the
    // same path. ClearAttachedCard makes up for that.
    for (const std::string& path :
         {car.GetCardImagePath(), car.GetCardBlurImagePath(), car.GetCardManufacturerImagePath()}) {
        m_screenManager->GetScreenImages()->SetImageCachedUntilRelease(path, keep);
    }
}

// ---- The slot's looks

void UIHandCard::SetPicked(bool isPicked) {
    // A card that is being fused or serviced is never dimmed, even for isPicked true. The slot
    // stays touchable, and no sound is played.
    if (m_card->IsFusingCard() || m_card->IsServiceCard()) {
        SetPickedCanvasGroup(false);
        return;
    }
    m_card->ShowDropShadow(!isPicked);
    m_card->EnableInfoLayer(!isPicked);
    m_card->EnableTierLayer(true);
    SetPickedCanvasGroup(isPicked);
    // Setup with hasCardBeenPlayed also gets here, so showing a played card plays the sound, too.
    if (isPicked) {
        PlaySound(SoundClipName::PickCard);
    }
}

void UIHandCard::SetPickedCanvasGroup(bool isPicked) {
    // With the default alpha of 0.4, a picked slot is drawn at 40 percent opacity. Passing false
    // makes the slot touchable even if m_isDisabled is set, so SetDisabled has to be called after
    // it.
    m_canvasGroup->SetAlpha(isPicked ? m_blockedCanvasGroupAlpha : 1);
    SetTouchable(!isPicked);
}

void UIHandCard::SetTouchable(bool isTouchable) {
    m_canvasGroup->SetInteractable(isTouchable);
    m_canvasGroup->SetBlocksPointer(isTouchable);
}

void UIHandCard::SetDisabled(bool isDisabled) {
    m_isDisabled = isDisabled;
    SetTouchable(!isDisabled);
    SetDisableContentActive(isDisabled);
    // An empty slot shows either the disabled or the empty content, never both after this call. If
    // a card is displayed, the empty content is left as it was.
    if (!m_card->HasCardDataOrRecord()) {
        SetEmptyContentActive(!isDisabled);
    }
}

void UIHandCard::SetDisableContentActive(bool isActive) {
    UIUtils::SetGameObjectActive(m_slotDisabledContent, isActive);
}

void UIHandCard::SetEmptyContentActive(bool isActive) {
    UIUtils::SetGameObjectActive(m_slotEmptyContent, isActive);
}

void UIHandCard::SetTargetRQAmount(int targetRQValue) {
    // The number is stored as well as shown, because the button sends it on as the rating to skip
    // to.
    m_handAssistTargetValue = targetRQValue;
    UIUtils::SetText(m_handAssistTargeTRQLabel, targetRQValue);
}

void UIHandCard::SetActiveTargetRQAmountLabel(bool isActive) {
    UIUtils::SetGameObjectActive(m_handAssistTargeTRQLabel, isActive);
}

void UIHandCard::OnSkipToRQButtonClicked() {
    Route(UIEventCode::Hand_SkipToRQRequest, m_handAssistTargetValue);
}

void UIHandCard::SetCardStatHightlighting(const CardRecord& card, const ChallengeData* challenge) {
    bool isForRace = m_handMode == HandMode::PickingForChallenge;
    // Outside the two picking modes, or without a highlighter, the icon and the rating label also
    // stay as they are.
    if (!m_cardStatHighlighter || (!isForRace && m_handMode != HandMode::PickingForMatch)) {
        return;
    }
    m_card->ShowServiceIcon(!isForRace);
    m_card->ShowHandRatingLabel(!isForRace);  // it has no meaning for a race
    // Highlights compare the card with a race only while picking for a challenge. Otherwise, and
    // on the opponent skip screen, the null arguments reset them.
    if (isForRace && !IsOnOpponentSkipScreen()) {
        m_cardStatHighlighter->Setup(challenge, &card, m_matchEngine->PlayerHand().Get());
    } else {
        m_cardStatHighlighter->Setup(nullptr, nullptr, nullptr);
    }
}

bool UIHandCard::IsOnOpponentSkipScreen() const {
    return m_screenManager->TopScreen().As<IOpponentSkipScreen>() != nullptr;
}

// ---- Events

void UIHandCard::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    // SetDisplayOnly must have been called by now, as the flag is not checked again later.
    if (m_isDisplayOnly) {
        return;
    }
    Listen({UIEventCode::Hand_Clear}, &UIHandCard::OnHandClear);
    Listen({UIEventCode::Hand_ClearCard}, &UIHandCard::OnHandClearCard);
    Listen({UIEventCode::Hand_SetMode}, &UIHandCard::OnHandSetMode);
    Listen({UIEventCode::Hand_UpdateStatHighlights}, &UIHandCard::OnHandUpdateStatHighlights);
    Listen({UIEventCode::Card_Dropped}, &UIHandCard::OnCardDropped);
    Listen({GameEventCode::PlayerDeck_CardsUsedForFusing}, &UIHandCard::OnCardsUsedForFusing);
    Listen({GameEventCode::PlayerDeck_KeptCardSold}, &UIHandCard::OnKeptCardSold);
    Listen({GameEventCode::PlayerDeck_CardFusing, GameEventCode::PlayerCardUpgrades_CardUpgraded,
            GameEventCode::PlayerCardServicing_CardServiced, GameEventCode::PlayerCardUpgrades_CardFused},
           &UIHandCard::OnCardChanged);
}

void UIHandCard::OnHandClear() {
    if (m_attachedCardRecord) {
        ClearAttachedCard();
    }
}

void UIHandCard::OnHandClearCard(const Param& slotOrCard) {
    const auto* slot = slotOrCard.As<UIHandCard>();
    const auto* card = slotOrCard.As<CardRecord>();
    if (!slot && !card) {
        // Each listening slot gets this event, and only the one that is named, or holds that very
        // record, clears itself. Records are compared by address, so another object for the same
        // card doesn't match.
        DebugUtils::LogError(this, "UIHandCard:OnHandClearCard expected to receive a UIHandCard or CardRecord!");
    } else if (slot ? slot == this : card == m_attachedCardRecord.get()) {
        ClearAttachedCard();
    }
}

void UIHandCard::OnHandSetMode(HandMode mode) {
    // The mode is stored first because SetCardStatHightlighting reads it.
    m_handMode = mode;
    if (m_attachedCardRecord) {
        SetCardStatHightlighting(*m_attachedCardRecord, m_matchEngine->CurrentChallenge().get());
    } else {
        SetPickedCanvasGroup(false);
        // An empty slot invites a card only while a hand is picked for a match, and not if the
        // slot is disabled.
        SetEmptyContentActive(m_handMode == HandMode::PickingForMatch && !m_isDisabled);
    }
}

void UIHandCard::OnHandUpdateStatHighlights(ChallengeData& race) {
    // Only the highlights are refreshed for the given race. The card isn't set up again, so a
    // dimmed slot stays dimmed.
    if (m_handMode == HandMode::PickingForChallenge && m_cardStatHighlighter && m_attachedCardRecord) {
        m_cardStatHighlighter->Setup(&race, m_attachedCardRecord.get(), m_matchEngine->PlayerHand().Get());
    }
}

void UIHandCard::OnCardChanged(EnumValue code, const std::shared_ptr<CardRecord>& card) {
    bool isServiceDuringMatch =
        code == GameEventCode::PlayerCardServicing_CardServiced && m_handMode == HandMode::PickingForChallenge;
    // Setup would call SetPicked(false), and so undim a card that has already been assigned to a
    // race. That is why servicing is ignored while picking for a challenge.
    if (card == m_attachedCardRecord && !isServiceDuringMatch) {
        Setup(m_attachedCardRecord);
    }
}

void UIHandCard::OnCardsUsedForFusing(const CardRecordList& cards) {
    if (m_attachedCardRecord && std::ranges::count(cards, m_attachedCardRecord) > 0) {
        // Clearing also takes the card out of the engine's hand and reports Card_Returned.
        ClearAttachedCard();
    }
}

void UIHandCard::OnKeptCardSold(const std::shared_ptr<CardRecord>& card) {
    // The sold card is matched by record, so the other slots keep their cards.
    if (card == m_attachedCardRecord) {
        ClearAttachedCard();
    }
}

}  // namespace gridlane
