/*
 * Takes one card for each race of the match and has the match resolved once all are placed. A drop
 * on a slot is written to the player's hand as a play order, and a drop on a hand card clears it
 * again. The number of filled slots then decides whether the next slot is marked or the closing
 * routine runs. Slots hold the attached cards and the hand holds their race indices, so both have
 * to change together. The variant with the opponent's hand builds on the same steps and compares
 * the two cards of each race.
 */
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/race_view/challenge_renderer.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"
#include "ui/cards/hands/ui_hand_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIQuickChallengeCardPickScreen)
DESCRIBED(UIQuickChallengeCardPickScreenWithOpponentHand)

using Slot = UIQuickChallengeCardPickSlot;

void UIQuickChallengeCardPickScreen::OnRefreshContent(const Param& parameter) {
    SetTitleLabelText(Localisation::Localise("PICK_TITLE"));
    UIChallengeCardPickScreenBase::OnRefreshContent(parameter);
    // The closing routine turns drops off and the input blocker on, so both are set back here for
    // the next visit.
    m_respondToDrop = true;
    for (int race = 0; const Ref<Slot>& slot : m_quickChallengeCardPickSlots) {
        slot->ClearAttachedCard();
        // Slots beyond the number of races are disabled and left empty. With five slots and three
        // races, indices 3 and 4 drop out, and three filled slots are enough to start the match.
        race < m_matchEngine->NumChallenges() ? slot->Setup(race) : slot->SetDisabled(true);
        ++race;
    }
    SetActiveDebugResolveMatchButton(false);
    SetActiveDebugFillAllSlotsButton(false);
    m_inputBlocker->SetActive(false);
    UIChallengeScreenUtil::RouteAppropriateEvent();
}

void UIQuickChallengeCardPickScreen::OnHasTransitionedIn() {
    UIChallengeCardPickScreenBase::OnHasTransitionedIn();
    Listen({UIEventCode::Card_Dropped}, &UIQuickChallengeCardPickScreen::OnCardDropped);
    Listen({UIEventCode::Card_Selected}, &UIQuickChallengeCardPickScreen::OnCardSelected);
    if (m_matchEngine->CurrentChallengeID() == 0) {
        HighlightNextSlot();
    }
}

void UIQuickChallengeCardPickScreen::SetActiveDebugFillAllSlotsButton(bool isActive) {
    UIUtils::SetGameObjectActive(m_debugFillAllSlotsButton, isActive);
}

void UIQuickChallengeCardPickScreen::SetActiveDebugResolveMatchButton(bool isActive) {
    UIUtils::SetGameObjectActive(m_debugResolveMatchButton, isActive);
}

// ---- Placing cards

void UIQuickChallengeCardPickScreen::OnCardDropped(CardDropData& drop) {
    // Ignores drops that come after the last card has been placed, and drops that carry no card.
    if (!m_respondToDrop || !drop.CardRecord()) {
        return;
    }
    if (auto* slot = drop.DropHandler().As<Slot>()) {
        ReceiveDroppedCard(drop.CardRecord(), *slot);
    } else if (drop.DropHandler().As<UIHandCard>()) {
        Hand& hand = *m_matchEngine->PlayerHand();
        // The card has gone back to the hand, so its race is cleared. A card that the hand does
        // not know has nothing to clear.
        if (int index = hand.GetCardIndex(drop.CardRecord()); index != Hand::kInvalidIndex) {
            hand.ResetHasBeenPlayed(index);
        }
    } else {
        return;
    }
    // This counts the cards attached to slots, not the play orders in the hand, so the slot must
    // already hold its card when the event is handled.
    if (NumCardsDropped() == m_matchEngine->NumChallenges()) {
        StartRoutine(DelayedResolveMatchAndSwitchScreen());
    } else {
        StartRoutine([this]() -> Routine {
            AWAIT(EndOfFrame);  // by then the replaced card is back in the hand
            HighlightNextSlot();
        });
    }
}

void UIQuickChallengeCardPickScreen::ReceiveDroppedCard(const std::shared_ptr<CardRecord>& card, const Slot& slot) {
    Hand& hand = *m_matchEngine->PlayerHand();
    // A race can have only one card. If A is set for race 1 and B is dropped there, A is released
    // first and B then takes index 1; otherwise both would claim the same race.
    if (int replaced = hand.GetIndexOfPlayOrder(slot.ChallengeIndex()); replaced != Hand::kInvalidIndex) {
        hand.ResetHasBeenPlayed(replaced);
    }
    hand.PlayCard(card, slot.ChallengeIndex());
    if (m_cardDropVFXController) {
        m_cardDropVFXController->StopCardDropVFX();
        m_cardDropVFXController->PlayCardBackDropVFX(slot.Card()->Owner(), PrizeType::Card, card->CardData().Tier());
    }
}

int UIQuickChallengeCardPickScreen::NumCardsDropped() const {
    return static_cast<int>(std::ranges::count_if(m_quickChallengeCardPickSlots,
                                                  [](const Ref<Slot>& slot) { return slot->HasAttachedCardRecord(); }));
}

// Marks the first enabled slot without a card, in slot order. If slots 0 and 2 are filled, slot 1
// is next. When none is left, each slot gets Enable(false) and `next` is not dereferenced. The
// call is virtual, so the variant below also refreshes its duel marks.
void UIQuickChallengeCardPickScreen::HighlightNextSlot() {
    auto next = std::ranges::find_if(m_quickChallengeCardPickSlots, [](const Ref<Slot>& slot) {
        return !slot->HasAttachedCardRecord() && !slot->IsDisabled();
    });
    bool hasNext = next != m_quickChallengeCardPickSlots.end();
    for (const Ref<Slot>& slot : m_quickChallengeCardPickSlots) {
        slot->Enable(hasNext && slot == *next);
    }
    if (hasNext && (*next)->ChallengeData()) {
        Route(UIEventCode::Hand_UpdateStatHighlights, (*next)->ChallengeData());
    }
}

void UIQuickChallengeCardPickScreen::OnResetButtonClicked() {
    if (NumCardsDropped() == 0) {
        return;
    }
    // Hand and slots are emptied together. If only one were cleared, the count of placed cards and
    // the play orders would disagree.
    m_matchEngine->PlayerHand()->ResetHasBeenPlayed();
    for (const Ref<Slot>& slot : m_quickChallengeCardPickSlots) {
        slot->ClearAttachedCard();
    }
    UIChallengeScreenUtil::RouteAppropriateEvent();
    HighlightNextSlot();
}

Routine UIQuickChallengeCardPickScreen::DelayedResolveMatchAndSwitchScreen() {
    // Drops and input are shut off before the first wait, so the line-up cannot change while cards
    // are still moving or the track is loading.
    m_respondToDrop = false;
    m_inputBlocker->SetActive(true);
    SetQuitButtonActive(false);
    SetActiveRefreshButton(false);
    HighlightNextSlot();
    // The slots are asked from the next frame on, so a move that begins during this one is still
    // waited for.
    AWAIT(NextFrame);
    AWAIT(Until([this] {
        auto isMoving = [](const Ref<Slot>& slot) { return slot->IsSelecting() || slot->IsDeselecting(); };
        return std::ranges::none_of(m_quickChallengeCardPickSlots, isMoving) &&
               !Game::ChallengeRenderer()->TrackLoading();
    }));
    Assets::ReleaseUnused();
    // Unlike the reset button, this keeps the play order, which says which card drives which race.
    m_matchEngine->PlayerHand()->ResetHasBeenPlayedButKeepPlayOrderIndex();
    // Without a single card set there is nothing to resolve, so the screen takes the same way out
    // as the quit button.
    if (m_matchEngine->PlayerHand()->NumCardsSet() == 0) {
        OnQuitButtonClicked();
    } else {
        m_controller->ResolveMatch(*this);
    }
}

void UIQuickChallengeCardPickScreen::OnCardSelected(UICard& face) {
    // A second tap while a popup is loading or open is dropped, so popups do not pile up.
    if (!m_screenManager->IsAnyPopupLoadingOrActive()) {
        PlaySound(SoundClipName::ButtonForward);
        m_screenManager->Open<UICardInfoPopup>(std::make_shared<CarWishlistCardOptionsController>(
            face.CardRecord(), *m_wishlistService, "ChallengePickCardScreen"));
    }
}

// ---- With the opponent's hand

void UIQuickChallengeCardPickScreenWithOpponentHand::OnWillTransitionIn() {
    UIQuickChallengeCardPickScreen::OnWillTransitionIn();
    Listen({UIEventCode::Hand_SetMode}, &UIQuickChallengeCardPickScreenWithOpponentHand::OnHandSetMode);
    for (int race = 0; const Ref<UICard>& face : m_opponentCards) {
        // Faces without a race get a null card and are hidden. The opponent's card for a race is
        // found by the race index.
        std::shared_ptr<CardRecord> card =
            race < m_matchEngine->NumChallenges() ? m_matchEngine->OpponentHand()->GetCardRecord(race) : nullptr;
        face->Owner().SetActive(card != nullptr);
        face->Setup(card);
        face->Owner().Find<UICardStatHighlighter>()->MarkDuel(nullptr, nullptr, nullptr);
        ++race;
    }
}

void UIQuickChallengeCardPickScreenWithOpponentHand::HighlightNextSlot() {
    UIQuickChallengeCardPickScreen::HighlightNextSlot();
    for (size_t race = 0; race < m_opponentCards.size(); ++race) {
        // Slots and opponent cards are matched by index, so there must be at least as many slots
        // as cards. Either card may still be null here. The two calls below swap the sides, so
        // each face is marked from its own point of view.
        const Slot& slot = *QuickChallengeCardPickSlots()[race];
        const CardRecord* ours = slot.AttachedCard().get();
        const CardRecord* theirs = m_opponentCards[race]->CardRecord().get();
        const ChallengeData* challenge = slot.ChallengeData().get();
        slot.Card()->Owner().Find<UICardStatHighlighter>()->MarkDuel(ours, theirs, challenge);
        m_opponentCards[race]->Owner().Find<UICardStatHighlighter>()->MarkDuel(theirs, ours, challenge);
    }
}

void UIQuickChallengeCardPickScreenWithOpponentHand::OnHandSetMode(HandMode mode) {
    // Each mode but Locked empties the slots. The play orders in the hand are not touched here.
    if (mode != HandMode::Locked) {
        for (const Ref<Slot>& slot : QuickChallengeCardPickSlots()) {
            slot->ClearAttachedCard();
        }
    }
}

}  // namespace gridlane
