/*
 * Fills two card faces from a list of two cards, marks the stats of each against the other, and
 * labels the right one by whether the player keeps it. While it is open it listens for held cards
 * that expire, and closes if either card shown is among them.
 */
#include "features/card_care/information/ui_card_compare_popup.h"

#include "cards/card_record.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"

namespace gridlane {

DESCRIBED(UICardComparePopup)

static void MarkDuel(const UICard& face, const UICard& rival) {
    // A null challenge means that the cards are compared without a particular race in mind.
    constexpr const ChallengeData* kAnyRace = nullptr;
    face.Owner().Find<UICardStatHighlighter>()->MarkDuel(face.CardRecord().get(), rival.CardRecord().get(), kAnyRace);
}

void UICardComparePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const auto* cards = parameter.As<CardRecordList>();
    // Anything but exactly two cards is logged and leaves the faces as they were.
    if (!cards || cards->size() != 2) {
        DebugUtils::LogError(this, "UICardComparePopup:OnRefreshContent expected to receive a two object[]!");
        return;
    }
    m_leftCardFront->Setup(cards->front());
    m_leftCardFront->ShowHoldingState();
    m_rightCardFront->Setup(cards->back());
    // Marking reads the cards of both faces, so both must be set up by now. Each call marks its
    // first face only, hence the second call with the faces swapped.
    MarkDuel(*m_leftCardFront, *m_rightCardFront);
    MarkDuel(*m_rightCardFront, *m_leftCardFront);
    bool isOwned = m_playerDeck->GetKeptCard(cards->back()->Guid()) != nullptr;
    m_rightLabel->SetText(Localisation::Localise(isOwned ? "COMPARE_GARAGE_CAR" : "COMPARE_OTHER_CAR"));
}

void UICardComparePopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_HeldCardExpired}, &UICardComparePopup::OnHeldCardExpired);
}

void UICardComparePopup::OnContinueComparingClicked() {
    // The left face goes out with the event before the popup starts to close.
    Route(UIEventCode::Card_Compare, m_leftCardFront);
    ClosePopup();
}

void UICardComparePopup::OnHeldCardExpired(const std::shared_ptr<gridlane::CardRecord>& expired) {
    if (expired == m_leftCardFront->CardRecord() || expired == m_rightCardFront->CardRecord()) {
        ClosePopup();
    }
}

}  // namespace gridlane
