/*
 * Guides the player on the hand screen, from the first two hands to upgrades, services and the
 * limit of a hand. The scripts read the garage grid and the match engine's hand, and change the
 * hand by sending events rather than by writing to it. The first two end by completing their story
 * and sending the Next event, while others hand on to a popup whose own overlay continues. A
 * script may be stopped at a wait and run again from its start, so its steps must bear repeating.
 */
#include "features/onboarding/tutorial/overlays/hand_overlays.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/program/clock.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/grids/ui_card_deck_grid.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "features/store/offers/player_offers.h"
#include "foundation/log/debug_utils.h"
#include "foundation/maths/curve_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "platform/haptics.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenFirstLocationTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenSecondMatchTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenHoldingPoolTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay)
DESCRIBED(UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay)

namespace {

using Cells = std::vector<Ref<UICardGridEntry>>;

constexpr double kTimeToSettle = 0.5;  // seconds

/// Those that show a card, from the left.
Cells CellsOf(const UIPickPlayerDeckScreen& screen) {
    Cells cells;
    screen.QueryCardDeckGridCardSlots([&cells](UICardGridEntry& cell) { cells.emplace_back(cell); });
    return cells;
}

/// None while it is out of view. A cell shows other cards as the garage scrolls.
Ref<SceneObject> CellOf(const UIPickPlayerDeckScreen& screen, const std::shared_ptr<CardRecord>& card) {
    for (const Ref<UICardGridEntry>& cell : CellsOf(screen)) {
        // Records are compared as pointers, so another record object for the same card would not
        // match.
        if (cell->CardRecord() == card) {
            return cell->Owner();
        }
    }
    return nullptr;
}

/// It lies over the garage.
void FoldPreviewAway(const ScreenBase& screen) {
    if (GuideTarget(LessonTarget::kMatchPreview).Find()) {
        screen.Owner().FindBelow<UITrackWithOpponentsPreviewPanel>(Inactive::Include)->OnPanelCloseButtonClicked();
    }
}

void PutIntoHand(const std::shared_ptr<CardRecord>& card, int slot) {
    HandSetWithCardData data{};
    data.cardRecord = card;
    data.slot = slot;
    Route(UIEventCode::Hand_SetWithCard, Param::Of(data));
}

/// The match that follows can't be given up.
void TakeQuitButtonAway(const IScreenManager& screens) {
    using PickScreen = UIQuickChallengeCardPickScreenWithOpponentHand;
    // Both callers do this before they send the Next event, so the flag is already set when that
    // event leads on.
    screens.GetScreen(TemplateNameOf<PickScreen>()).As<PickScreen>()->m_showQuitButton = false;
    Haptics::Play(HapticFeedback::LightImpact);
}

}  // namespace

// ---- The first two hands

Routine UIPickPlayerDeckScreenFirstLocationTutorialOverlay::Script() {
    enum { kFiveCars, kGo };
    Route(AnalyticsEventCode::OnBoarding_PlayerDeck);
    FoldPreviewAway(*ParentScreen());
    AWAIT(Tell(kFiveCars));
    AWAIT(TakeMessageOut());
    Cells cells = CellsOf(Parent<UIPickPlayerDeckScreen>());
    // A short garage fills fewer slots: three cells with cards give slots 0 to 2.
    for (int slot = 0; slot < std::min(static_cast<int>(cells.size()), Hand::k_maxHandSize); ++slot) {
        AWAIT(Carry(cells[slot]->CardRecord(), cells[slot]->Owner(), slot));
    }
    AWAIT(Seconds(kTimeToSettle));
    AWAIT(AskForTap(kGo));
    TakeQuitButtonAway(*m_screenManager);
    Complete();
    // Started as mandatory, so the server is told, and before the Next event, so the story has
    // begun when the game moves on.
    Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::SecondMatch);
    Route(UIEventCode::BottomBar_NextClicked);
}

// The card and the cell are taken by value: a routine keeps such copies across its waits, where
// references could dangle.
Routine UIPickPlayerDeckScreenFirstLocationTutorialOverlay::Carry(std::shared_ptr<CardRecord> card,
                                                                  Ref<SceneObject> from, int slot) {
    SceneObject& flying = *Owner().FindChild("FlyingCard");
    // Both ends are measured in the overlay's own space, since the flying card is placed in it.
    glm::vec2 start = AreaSeenFrom(*Owner().GetRect(), *from).Center();
    glm::vec2 end = AreaSeenFrom(*Owner().GetRect(), HandCard(slot).Owner()).Center();
    flying.GetRect()->SetAnchoredPosition(start);
    flying.SetActive(true);
    flying.Find<UICard>()->Setup(card);
    Route(UIEventCode::CardGridEntry_SetPicked, Param::Of(CardGridEntrySetPickedData{card, true}));
    AWAIT(Seconds(m_draggableCardMoveDelay));
    double began = Clock::UnscaledTime();
    for (float way = 0; way < 1;) {
        AWAIT(NextFrame);
        // After 0.14 s of the default 0.35 s, way is 0.4, which the curve then bends. The cap at 1
        // puts the last frame exactly on the slot, however long that frame took.
        way = std::min(static_cast<float>(Clock::UnscaledTime() - began) / m_draggableCardMoveToHandTime, 1.f);
        flying.GetRect()->SetAnchoredPosition(
            glm::mix(start, end, CurveUtils::ApplyCurve(CurveUtils::CurveType::kSineOut, way)));
    }
    AWAIT(Seconds(m_draggableCardDropDelay));
    // The copy is hidden before the hand gets the card, so that the card isn't seen twice.
    flying.SetActive(false);
    PutIntoHand(card, slot);
}

Routine UIPickPlayerDeckScreenSecondMatchTutorialOverlay::Script() {
    enum { kDragConvertible, kGo };
    const auto& screen = Parent<UIPickPlayerDeckScreen>();
    const Hand& hand = *m_matchEngine->PlayerHand();
    Route(AnalyticsEventCode::OnBoarding_PlayerDeck);
    AWAIT(Until([this] { return !m_screenManager->IsPopupOpen(); }));  // that of the held cars
    FoldPreviewAway(screen);
    screen.CardDeckGrid()->ResetToFocusObject();
    AWAIT(Seconds(kTimeToSettle));
    std::shared_ptr<CardRecord> convertible;
    // The first open car in the grid is held back for the player to drag, while others are sent to
    // the hand until it is full. Cards already held are passed over, so a restarted script doesn't
    // send them twice.
    for (const Ref<UICardGridEntry>& cell : CellsOf(screen)) {
        if (cell->CardRecord()->IsOpenTopBody() && !convertible) {
            convertible = cell->CardRecord();
        } else if (hand.NumCardsSet() < Hand::k_maxHandSize && !hand.HoldsCard(cell->CardRecord())) {
            Route(UIEventCode::Hand_SetWithCard, cell->CardRecord());
        }
    }
    // A card dropped elsewhere is asked for again. Its cell is looked up anew each time, as the
    // garage may have scrolled, and the target is the last slot. If the grid showed no
    // convertible, the player goes straight on.
    while (convertible && !hand.HoldsCard(convertible)) {
        AWAIT(AskForDrag(kDragConvertible, CellOf(screen, convertible), HandCard(Hand::k_maxHandSize - 1).Owner()));
    }
    AWAIT(AskForTap(kGo));
    TakeQuitButtonAway(*m_screenManager);
    Complete();
    Route(UIEventCode::BottomBar_NextClicked);
    Game::Find<PlayerOffers>()->SetCanCheckOfferAvailability(true);
}

// ---- Looking after cards

Routine UIPickPlayerDeckScreenHoldingPoolTutorialOverlay::Script() {
    FoldPreviewAway(*ParentScreen());
    // The script ends with the offer still standing. The story is completed by the overlay on the
    // popup that the tap opens.
    OfferTap(0, [this] { m_screenManager->Open<UIHeldCardsPopup>(); });
    co_return;
}

Routine UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay::Script() {
    enum { kMatchLostMessageIndex, kPickCardMessageIndex };
    const auto& screen = Parent<UIPickPlayerDeckScreen>();
    FoldPreviewAway(screen);
    Ref<MatchResolver> lastMatch = m_matchEngine->CurrentMatchResolver();
    if (m_matchEngine->SelectedMatch() && lastMatch && lastMatch->Winner() == ChallengeWinner::Car2) {
        AWAIT(Tell(kMatchLostMessageIndex));
    }
    auto hasHand = [&] { return screen.IsPickingHand() && m_matchEngine->PlayerHand()->NumCardsSet() > 0; };
    // Nothing inside ends this loop. It stops with the routine, when the overlay restarts or
    // leaves.
    for (;;) {  // the player may drag the hand empty
        bool pointsAtHand = hasHand();
        Cells cells = CellsOf(screen);
        // Shown anew when hasHand changes: from 0 cards to 1 the pointer moves, from 1 to 2 it
        // doesn't. An empty target makes ShowMessage use the one stored with the message.
        ShowMessage(kPickCardMessageIndex,
                    {.target = pointsAtHand || cells.empty() ? GuideTarget() : cells.front()->Owner()});
        AWAIT(Until([&] { return hasHand() != pointsAtHand; }));
    }
}

Routine UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay::Script() {
    // The lowest slot in need is taken and empty slots are skipped: with slots 2 and 4 due, the
    // message points at 2.
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        std::shared_ptr<CardRecord> card = m_matchEngine->PlayerHand()->GetCardRecord(slot);
        if (card && card->RequiresService()) {
            FoldPreviewAway(*ParentScreen());
            OfferTap(
                0, [this, slot] { m_screenManager->Open<UICardInfoPopup>(HandCard(slot).Card()); },
                HandCard(slot).Owner());
            AWAIT(Until([card] { return !card->RequiresService(); }));  // time does it too
            StandBack();
            co_return;
        }
    }
    // Reached when no card in the hand is due. Standing back then leaves the screen free to use.
    DebugUtils::LogError(
        this, "UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay:OnRefreshContent - no cards require servicing!",
        "OnRefreshContent");
    StandBack();
}

Routine UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay::Script() {
    constexpr int kHighestCard = 1;
    const Hand& hand = *m_matchEngine->PlayerHand();
    // Yields the slot, not the rating. Empty slots count as 0 and the first of equals wins, so
    // ratings 40, 70, none, 70 give slot 1.
    int highest = std::ranges::max(std::views::iota(0, Hand::k_maxHandSize), {}, [&hand](int slot) {
        return hand.GetCardData(slot) ? hand.GetCardData(slot)->HandRating() : 0;
    });
    // The index moves on after the tap, so a message that was interrupted is told again when the
    // script restarts.
    for (; m_currentMessageIdx < std::ssize(m_messages); ++m_currentMessageIdx) {
        GuideTarget about = m_currentMessageIdx == kHighestCard ? HandCard(highest).Owner() : GuideTarget();
        AWAIT(Tell(m_currentMessageIdx, about));
    }
    AWAIT(TakeMessageOut());
    Complete();
    Route(UIEventCode::BottomBar_ShowHandNextButton, true);
}

}  // namespace gridlane
