/*
 * Lets the player put together the cards for a fuse. OnFuseStart opens a fuse for one part; cards
 * are then dropped, swapped or dragged out until a confirmation sends Card_FuseCards, or another
 * event ends the fuse. m_droppedCardRecords holds the truth, with null for an empty slot, and Show
 * redraws everything from it. Changes to it go through PerformDropCard and ReturnCard, which send
 * the events that other views follow.
 */
#include "features/card_care/fuse/ui_card_fuse_slot.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/i_card_view.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/ui/canvas.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/cards/dragging/card_slots.h"
#include "ui/cards/dragging/simple_ui_card_dragger_controller.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UICardFuseSlot)

namespace {

/// "15m", or "1h 30m". This is no countdown, in which the smaller units have to be seen even while they are zero.
std::string DurationText(TimeSpan span) {
    // Units that are zero are left out, even in the middle: 5400 seconds give hours and minutes,
    // 3605 seconds give hours and seconds. A span of zero gives an empty text.
    std::string text;
    for (auto [count, unit] : {std::pair(span.Days(), "TIME_DAY"), std::pair(span.Hours(), "TIME_HOUR"),
                               std::pair(span.Minutes(), "TIME_MINUTE"), std::pair(span.Seconds(), "TIME_SECOND")}) {
        if (count > 0) {
            text += (text.empty() ? "" : " ") + std::to_string(count) + Localisation::Localise(unit);
        }
    }
    return text;
}

}  // namespace

void UICardFuseSlot::OnRefreshContent(const Param& parameter) {
    m_cardRecord = ICardView::CardOf(parameter);
}

void UICardFuseSlot::OnWillTransitionIn() {
    Listen({UIEventCode::Card_FuseStart}, &UICardFuseSlot::OnFuseStart);
    Listen({UIEventCode::Card_FuseConfirm}, &UICardFuseSlot::OnFuseConfirm);
    Listen({UIEventCode::CardUpgrade_Selected, GameEventCode::PlayerCardUpgrades_CardUpgraded},
           &UICardFuseSlot::EndFuse);
}

// ---- The fuse

void UICardFuseSlot::OnFuseStart(CardUpgradeType part) {
    m_fuseUpgradeType = part;
    Show();
}

void UICardFuseSlot::OnFuseConfirm(const CardFuseUpgradeConfirmParams& confirmed) {
    // A confirmation that doesn't pay with cards is ignored here, as is one without a started fuse
    // or with cards that don't pass the rules.
    if (confirmed.IsUsingCardsToFuse && m_fuseUpgradeType &&
        HasValidCardRecordsSetForFuse(m_cardRecord, m_droppedCardRecords, m_numberOfCardsRequired)) {
        // The request has to go out before EndFuse, which empties the slots and forgets the part.
        Route(UIEventCode::Card_FuseCards,
              CardFuseCardsData{m_cardRecord, m_droppedCardRecords, *m_fuseUpgradeType, m_numberOfCardsRequired});
        EndFuse();
    }
}

void UICardFuseSlot::EndFuse() {
    // Only the first call after a start clears the slots. The part is already unset when
    // ClearCards redraws, so the labels keep their last text.
    if (std::exchange(m_fuseUpgradeType, std::nullopt)) {
        ClearCards();
    }
}

// ---- The cards

int UICardFuseSlot::NumberOfCardsDropped() const {
    return kNumSlots - static_cast<int>(std::ranges::count(m_droppedCardRecords, nullptr));
}

bool UICardFuseSlot::HoldsDroppedCard(const std::shared_ptr<CardRecord>& card) const {
    // Empty slots are null, so without the first test a null card would count as held.
    return card && std::ranges::count(m_droppedCardRecords, card) > 0;
}

void UICardFuseSlot::SetNumberOfCardsRequired(int count) {
    m_numberOfCardsRequired = count;
    Show();
}

void UICardFuseSlot::AttachCard(const std::shared_ptr<CardRecord>& card) {
    // Ignores a card when the last drop hit no slot, or when the card already lies in one.
    if (!m_droppedSlotIndex || HoldsDroppedCard(card)) {
        return;
    }
    if (m_numberOfCardsRequired == 1) {
        // If one card is enough, the new card replaces whatever lies in any slot. This also sets
        // the required number back to three, until a listener of CardAttached changes it.
        ClearCards();
    }
    // The old card must be returned before its place is overwritten, because PerformDropCard sends
    // no Card_Returned for it.
    ReturnCard(*m_droppedSlotIndex);
    PerformDropCard(*m_droppedSlotIndex, card);
    // Raised before Show, so that changes made by the listeners are drawn as well.
    CardAttached.Raise();
    Show();
}

void UICardFuseSlot::ClearCards() {
    for (size_t slot = 0; slot < kNumSlots; ++slot) {
        ReturnCard(slot);
    }
    SetNumberOfCardsRequired(kNumSlots);
}

// Overwrites the slot without returning the card that was there, so the caller has to return it or
// move it elsewhere. A null card empties the slot without sound or event.
void UICardFuseSlot::PerformDropCard(size_t slot, std::shared_ptr<CardRecord> card) {
    m_droppedCardRecords[slot] = card;
    if (card) {
        Haptics::Play(HapticFeedback::LightImpact);
        PlaySound(SoundClipName::PlaceCard);
        Route(UIEventCode::Card_Dropped, std::make_shared<CardDropData>(*m_matchEngine, card, this));
    }
}

void UICardFuseSlot::ReturnCard(size_t slot) {
    // The slot is emptied before the event goes out, so a listener that calls HoldsDroppedCard
    // already gets false. An empty slot sends nothing.
    if (std::shared_ptr<CardRecord> card = std::exchange(m_droppedCardRecords[slot], nullptr)) {
        Route(UIEventCode::Card_Returned, std::make_shared<CardDropData>(*m_matchEngine, card, this));
    }
}

void UICardFuseSlot::Show() {
    // The same index is used for m_slots and the records, so the layout must have kNumSlots
    // places.
    for (size_t i = 0; i < kNumSlots; ++i) {
        const Place& slot = m_slots[i];
        const std::shared_ptr<CardRecord>& card = m_droppedCardRecords[i];
        slot.card->Owner().SetActive(card != nullptr);
        slot.card->Setup(card);
        // While nothing is picked up the optional is empty and equals no index, so every card is
        // fully opaque.
        slot.cardCanvasGroup->SetAlpha(i == m_pickedUpSlotIndex ? m_blockedCanvasGroupAlpha : 1);
        slot.inactiveMarker->SetActive(!card && m_numberOfCardsRequired == 1);
        slot.numberText->SetActive(!card && m_numberOfCardsRequired != 1);
    }
    // Both texts read the part, which is set only during a fuse.
    if (m_fuseUpgradeType) {
        m_cardFuseCountLabel->SetText(CountText());
        m_hint->SetText(HintText());
    }
}

std::string UICardFuseSlot::CountText() const {
    // With three cards required and one dropped, two are missing. A stage index of 0 gives 2, the
    // number of the following stage when counting from 1.
    int missing = m_numberOfCardsRequired - NumberOfCardsDropped();
    int nextStage = m_cardRecord->GetUpgradeData(*m_fuseUpgradeType).m_stageIndex + 2;
    if (missing == 0) {
        return Localisation::Localise("CARD_UPGRADE_CONFIRM_FUSE");
    }
    return missing == 1 ? Localisation::LocaliseFormat("CARD_UPGRADE_SINGLE_FUSE_CARD_REQUIRED", nextStage)
                        : Localisation::LocaliseFormat(m_fuseCountMessageKey, missing, nextStage);
}

std::string UICardFuseSlot::HintText() const {
    return NumberOfCardsDropped() < m_numberOfCardsRequired ? Localisation::Localise("FUSE_DRAG_HINT")
                                                            : TimeHint(*m_cardRecord, *m_fuseUpgradeType);
}

std::string UICardFuseSlot::TimeHint(const CardRecord& card, CardUpgradeType part) {
    // Takes the time from the stage that the part's upgrade data selects in the table of the
    // card's tier, in seconds.
    int seconds = card.GetUpgradeData(part).Stage(card.CardData().TierData()).m_fuseGateTime;
    return Localisation::LocaliseFormat("FUSE_TIME_HINT", DurationText(TimeSpan::FromSeconds(seconds)));
}

// ---- The finger

std::optional<size_t> UICardFuseSlot::GetSlotIndex(glm::vec2 screenPoint) const {
    for (size_t i = 0; i < m_slots.size(); ++i) {
        const RectTransform& area = *m_slots[i].area;
        // The point is converted for each slot, because every area has its own local coordinates.
        if (area.GetRect().Contains(Canvas::ScreenToLocal(screenPoint, area))) {
            return i;
        }
    }
    return std::nullopt;
}

void UICardFuseSlot::OnPointerClick(PointerEvent& event) {
    if (std::optional<size_t> slot = GetSlotIndex(event.position); slot && m_droppedCardRecords[*slot]) {
        Route(UIEventCode::Card_Selected, m_slots[*slot].card);
    }
}

void UICardFuseSlot::OnDrop(PointerEvent& event) {
    // Set before the drop is handled, because AttachCard and OnCardDrop read it. A drop beside the
    // slots clears it.
    m_droppedSlotIndex = GetSlotIndex(event.position);
    if (m_droppedSlotIndex) {
        DropCardOn<ICardFuseSlot>(*this, event);
    }
}

void UICardFuseSlot::OnBeginDrag(PointerEvent& event) {
    // Uses the point where the finger went down, since it may have moved off the card by the time
    // the drag begins.
    std::optional<size_t> slot = GetSlotIndex(event.pressPosition);
    if (!slot || !m_droppedCardRecords[*slot]) {
        return;
    }
    // The card stays in its slot during the drag and is only drawn fainter. What happens to it is
    // decided on release.
    m_pickedUpSlotIndex = slot;
    Show();
    PlaySound(SoundClipName::PickCard);
    m_cardDraggerController = std::make_shared<SimpleUICardDraggerController>();
    m_cardDraggerController->SetupDrag(m_droppedCardRecords[*slot], event.pointerId, nullptr, this);
    Route(UIEventCode::Card_BeginDrag, m_cardDraggerController);
}

void UICardFuseSlot::OnCardDrop(ICardFuseSlot&) {
    if (m_pickedUpSlotIndex && m_droppedSlotIndex && m_pickedUpSlotIndex != m_droppedSlotIndex) {
        // Kept aside because the next line overwrites its slot. If card A is dragged from slot 0
        // onto card B in slot 2, B goes to 0 and A to 2. If slot 2 is empty, slot 0 becomes empty.
        std::shared_ptr<CardRecord> moved = m_droppedCardRecords[*m_pickedUpSlotIndex];
        PerformDropCard(*m_pickedUpSlotIndex, m_droppedCardRecords[*m_droppedSlotIndex]);
        PerformDropCard(*m_droppedSlotIndex, moved);
    }
}

void UICardFuseSlot::OnEndDrag(PointerEvent& event) {
    // Releasing the card outside every slot takes it out of the fuse.
    if (m_pickedUpSlotIndex && !GetSlotIndex(event.position)) {
        ReturnCard(*m_pickedUpSlotIndex);
        // Set directly, without SetNumberOfCardsRequired, because OnDragCutShort redraws the slots
        // right after this.
        m_numberOfCardsRequired = kNumSlots;
    }
    OnDragCutShort();
}

void UICardFuseSlot::OnDragCutShort() {
    // The index is cleared before Show, so the card is drawn fully opaque again. A drag that never
    // picked up a card sends no Card_EndDrag.
    if (std::exchange(m_pickedUpSlotIndex, std::nullopt)) {
        Show();
        Route(UIEventCode::Card_EndDrag, m_cardDraggerController);
    }
}

}  // namespace gridlane
