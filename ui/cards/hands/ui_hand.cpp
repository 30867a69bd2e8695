/*
 * Builds the slots of a hand once, then shows hands in them and changes their cards when events
 * ask for it. The slots hold the cards and write attached ones into the match engine's hand; this
 * class picks the slot, and recomputes the total rating from the slots after a change. Showing
 * goes through the Setup overloads, editing through the handlers that OnWillTransitionIn
 * registers. AwakeCallback must have run first, because before it there are no slots to fill.
 */
#include "ui/cards/hands/ui_hand.h"

#include <ranges>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_quick_card_pick_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "player/hands/saved_hands.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHand)

int MatchHandSize(const IMatchEngine& matchEngine) {
    // With 3 challenges this gives 3, and with more than five it gives five. The cap keeps callers
    // that index the slots with this number inside m_handCards.
    return matchEngine.AllChallenges().empty() ? Hand::k_maxHandSize
                                               : std::min(matchEngine.NumChallenges(), Hand::k_maxHandSize);
}

void UIHand::AwakeCallback() {
    UIElement::AwakeCallback();
    // Without a template no slots are made, and the hand then ignores the events that would fill
    // it.
    for (int i = 0; m_handCardTemplate && i < Hand::k_maxHandSize; ++i) {
        SceneObject& object = m_handCardTemplate->Instantiate(m_handCardsParent.Get());
        object.SetName(object.Name() + std::to_string(i));
        UIHandCard& slot = *m_handCards.emplace_back(object.Find<UIHandCard>());
        // The index must be set before a card is attached, since the slot uses it to address the
        // engine's hand.
        slot.SetHandIndex(i);
        slot.SetDragTarget(m_handCardsDragTarget);
        slot.LocaliseTextComponents();
        // This has to happen before the slot transitions in, because that is when it decides
        // whether to listen to events.
        if (m_isSavedHand) {
            slot.SetDisplayOnly();
        }
    }
    // Applies the configured value to the scene object, which may have been left in another state.
    SetHandCardsKeyEnabled(m_handCardsKeyEnabled);
    SetRQLabel();
}

void UIHand::SetHandCardsKeyEnabled(bool isEnabled) {
    m_handCardsKeyEnabled = isEnabled;
    UIUtils::SetGameObjectActive(m_handCardsKey, isEnabled);
}

// ---- Showing a hand

void UIHand::Setup(const SavedPlayerHandData& savedHandData) {
    m_handName = savedHandData.m_name;
    UIUtils::SetText(m_handNameLabel, m_handName);
    bool hasCards = false;
    for (const Ref<UIHandCard>& slot : m_handCards) {
        // The GUIDs are looked up by slot index, so the saved list needs an entry for each slot.
        const GUID& guid = savedHandData.m_cardGuids[slot->HandIndex()];
        if (std::shared_ptr<CardRecord> card = m_playerDeck->GetKeptCard(guid)) {
            // Setup only displays the card. The slot stays unattached, so the match engine's hand
            // is not touched.
            slot->Setup(card);
            hasCards = true;
            continue;
        }
        // An invalid GUID marks a slot that was saved empty, so only a real GUID without a card is
        // worth a warning.
        if (guid != GUID::Invalid) {
            Log::Warning("Could not find kept card for hand card key: " + guid.ToString());
        }
        slot->SetEmpty();
    }
    UIUtils::SetButtonInteractable(m_useButton, hasCards);
    SetRQLabel();
}

void UIHand::Setup(const PlayerHands::HandRecord& handRecord) {
    Setup(SavedPlayerHandData{handRecord.m_name, handRecord.m_cardGuids});
}

void UIHand::Setup(Mode mode, const Hand& hand, int challengeCount) {
    // OnReceivedDeck reads this flag to leave the slots alone while cards are being assigned to
    // races.
    m_isInMatch = mode != Mode::PickingForMatch;
    for (const Ref<UIHandCard>& slot : m_handCards) {
        // Slots from challengeCount on count as having no card, whatever the hand holds there.
        std::shared_ptr<CardRecord> card =
            slot->HandIndex() < challengeCount ? hand.GetCardRecord(slot->HandIndex()) : nullptr;
        // When picking for a challenge, a slot without a card is left as it is. When picking for a
        // match, it is cleared without a Card_Returned event.
        if (mode == Mode::PickingForChallenge && card) {
            slot->AttachCardLightweight(card);
        } else if (mode == Mode::PickingForMatch && card) {
            slot->Setup(card);
        } else if (mode == Mode::PickingForMatch) {
            slot->ClearAttachedCard(UIHandCard::Notify::No);
        }
    }
    SetRQLabel();
}

void UIHand::UpdateHandAssistanceState(int currentHandTotalRQ, int targetHandRQ, int numChallenges) {
    auto isWaiting = [&](const Ref<UIHandCard>& slot) {
        return slot->HandIndex() < numChallenges && !slot->HasAttachedCard();
    };
    int waiting = static_cast<int>(std::ranges::count_if(m_handCards, isWaiting));
    // The need is never negative, and never more than the waiting slots could supply with cards of
    // the highest rating.
    int need = std::clamp(targetHandRQ - currentHandTotalRQ, 0, waiting * Game::CardList()->MaxCardHandRating());
    // Hiding all labels first removes those of slots that have been filled since the last call.
    HideHandAssistance();
    for (int place = 0; const Ref<UIHandCard>& slot : m_handCards | std::views::filter(isWaiting)) {
        slot->SetActiveTargetRQAmountLabel(true);
        // With 32 missing and 3 waiting slots, 32 / 3 is 10 and the remainder 2, so the slots show
        // 11, 11 and 10. If no slot is waiting, the filtered loop has no elements and the division
        // by zero never happens.
        slot->SetTargetRQAmount(need / waiting + (place++ < need % waiting ? 1 : 0));
    }
}

void UIHand::HideHandAssistance() {
    for (const Ref<UIHandCard>& slot : m_handCards) {
        slot->SetActiveTargetRQAmountLabel(false);
    }
}

void UIHand::SetRQLabel() {
    CardRecordList cards;
    for (const Ref<UIHandCard>& slot : m_handCards) {
        // A card that is only displayed counts as well, so the total is also right for saved
        // hands, whose slots have nothing attached.
        cards.push_back(slot->HasAttachedCard() ? slot->AttachedCard() : slot->Card()->CardRecord());
    }
    UIUtils::SetText(m_handRQLabel, HandUtils::TotalRating(cards));
}

// ---- The buttons of a saved hand

void UIHand::OnSelected() {
    Route(UIEventCode::Hand_Selected, this);
}

void UIHand::OnDeleteClicked() {
    Route(UIEventCode::Hand_Deleted, this);
}

void UIHand::OnNameRequestChange() {
    Route(UIEventCode::Hand_NameChangeRequested, this);
}

// ---- Events that change the player's hand

void UIHand::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    // A saved hand must not follow changes to the player's hand. Without slots, handlers such as
    // SetSlot would index into an empty vector.
    if (m_isSavedHand || m_handCards.empty()) {
        return;
    }
    Listen({UIEventCode::Screen_HasTransitionedIn}, &UIHand::OnScreenHasTransitionedIn);
    Listen({UIEventCode::Hand_SetWithCard}, &UIHand::OnHandSetWithCard);
    Listen({UIEventCode::Hand_SetWithCards}, &UIHand::OnHandSetWithCards);
    Listen({GameEventCode::PlayerDeck_ReceivedDeck}, &UIHand::OnReceivedDeck);
}

void UIHand::OnScreenHasTransitionedIn(ScreenBase& screen) {
    if (screen.As<IQuickCardPickScreen>()) {
        HideHandAssistance();
    }
}

void UIHand::OnHandSetWithCard(const Param& parameter) {
    // A bare card goes into the first free slot, while HandSetWithCardData names its slot and can
    // also clear or disable it.
    if (std::shared_ptr<CardRecord> card = parameter.Share<CardRecord>()) {
        FillFirstFreeSlot(card);
    } else if (const auto* data = parameter.As<HandSetWithCardData>()) {
        SetSlot(*data);
    } else {
        DebugUtils::LogError(this,
                             "UIHand:OnHandSetWithCard expected to received a CardRecord or a two entry object[] "
                             "containing a CardRecord and a hand card index!");
    }
    SetRQLabel();
}

void UIHand::FillFirstFreeSlot(const std::shared_ptr<CardRecord>& card) {
    // Only the slots that the match needs are searched. If they are all taken, the card is
    // ignored.
    auto slots = std::span(m_handCards).first(MatchHandSize(*m_matchEngine));
    auto free = std::ranges::find_if(slots, [](const Ref<UIHandCard>& slot) { return !slot->HasAttachedCard(); });
    if (free != slots.end()) {
        (*free)->AttachCard(card);
    }
}

void UIHand::SetSlot(const HandSetWithCardData& data) {
    // An index out of range is moved to the nearest slot: with five slots, 7 becomes 4 and -1
    // becomes 0.
    UIHandCard& slot = *m_handCards[std::clamp(data.slot, 0, Hand::k_maxHandSize - 1)];
    if (data.cardRecord) {
        slot.AttachCard(data.cardRecord,
                        {.notifyCardDropped = data.notifyDropped, .notifyClearAttachedCard = data.notifyCleared});
        // This must follow AttachCard, which makes the slot touchable again. The two calls after
        // it then hide the contents that SetDisabled may have switched on, so that the card stays
        // visible.
        slot.SetDisabled(data.isDisabled.value_or(false));
        slot.SetDisableContentActive(false);
        slot.SetEmptyContentActive(false);
        return;
    }
    slot.ClearAttachedCard();
    // Without a value, the slot keeps its present disabled state.
    if (data.isDisabled) {
        slot.SetDisabled(*data.isDisabled);
    }
    // This comes last because SetDisabled switches the same two contents, and would otherwise
    // overwrite the choice made here.
    if (data.showDisabledContent) {
        slot.SetDisableContentActive(*data.showDisabledContent);
        slot.SetEmptyContentActive(*data.showDisabledContent);
    }
}

void UIHand::OnHandSetWithCards(const CardRecordList& cards) {
    // The list must have an entry for each slot, even if the match needs fewer. A wrong size
    // returns before anything has changed.
    if (cards.size() != Hand::k_maxHandSize) {
        DebugUtils::LogError(
            this, Format("UIHand:OnHandSetWithCards expected to receive {0} card records, but only received {1}",
                         Hand::k_maxHandSize, static_cast<int>(cards.size())));
        return;
    }
    // All slots are emptied first, so that no old card remains where the new entry is null or lies
    // beyond the size of the match.
    for (const Ref<UIHandCard>& slot : m_handCards) {
        if (slot->HasAttachedCard()) {
            slot->ClearAttachedCard();
        }
    }
    for (int i = 0; i < MatchHandSize(*m_matchEngine); ++i) {
        m_handCards[i]->AttachCard(cards[i]);
    }
    SetRQLabel();
}

/// A sync replaces all cards with new objects. A match must go on with the cards that it has started with: they change
/// places among the slots, and that must not be written back into the engine's hand.
void UIHand::OnReceivedDeck() {
    if (m_isInMatch) {
        return;
    }
    for (const Ref<UIHandCard>& slot : m_handCards) {
        // The copied pointer keeps the old record alive after the slot lets go of it, since its
        // GUID is still needed to find the new one. If the card is no longer kept, AttachCard
        // ignores the null and the slot stays empty.
        if (std::shared_ptr<CardRecord> before = slot->AttachedCard()) {
            slot->ClearAttachedCard();
            slot->AttachCard(m_playerDeck->GetKeptCard(before->Guid()));
        }
    }
    SetRQLabel();
}

}  // namespace gridlane
