/*
 * Takes the scripted player through a match by touching what its screens show: cars are dragged
 * into the hand, set against races, the races tapped through and prize cards turned over.
 * PlayMatch joins the middle part, from the hand screen to the result, while the prizes are left
 * to PickPrizes. The match engine and the slots on the screen hold all the state, and the helpers
 * look them up anew for each drag, because a drag changes both.
 */
#include "tools/play/features/match.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "engine/scene/scene.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/match_flow/prizes/ui_prize_board_card.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/engine/hand.h"
#include "tools/play/script.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

using namespace std::chrono_literals;

namespace {

const ScriptStep s_fillHand("fill hand", "", "drags the first cars of the garage into the hand",
                            [](Journey& journey, const Arguments&) { FillHand(journey); });
const ScriptStep s_placeCards("place cards", "", "sets the hand against the races, which starts the match",
                              [](Journey& journey, const Arguments&) { PlaceCards(journey); });
const ScriptStep s_pickPrizes("pick prizes", "", "turns cards of the prize board until no pick is left",
                              [](Journey& journey, const Arguments&) { PickPrizes(journey); });

// The hand bar must be on screen. A slot that it doesn't have throws, as does a race in PickSlot.
UIHandCard& HandCard(int slot) {
    return *Scene::FindObject("PlayerHand", Inactive::Skip)->Find<UIHand>()->HandCards().at(static_cast<size_t>(slot));
}

UIQuickChallengeCardPickSlot& PickSlot(int race) {
    auto screen = Scene::Find<UIQuickChallengeCardPickScreen>(Inactive::Skip);
    return *screen->QuickChallengeCardPickSlots().at(static_cast<size_t>(race));
}

// Finds the leftmost card that can still go into the hand: faces without a record and cars already
// held are dropped, and the rest sorted by their x. What is returned is the object above the face
// that handles drags, not the face itself. Throws if no card is left.
SceneObject& FirstFreeCard(SceneObject& grid) {
    std::vector<Ref<UICard>> faces = grid.FindAllBelow<UICard>(Inactive::Skip);
    std::erase_if(faces, [](const Ref<UICard>& face) {
        return !face->CardRecord() || Game::Find<IMatchEngine>()->PlayerHand()->HoldsCard(face->CardRecord());
    });
    std::ranges::stable_sort(faces, {}, [](const Ref<UICard>& face) { return face->GetTransform().Position().x; });
    return faces.at(0)->Owner().FindAbove<IDrag>(Inactive::Skip).As<Component>()->Owner();
}

}  // namespace

SceneObject& HandSlot(int slot) {
    return HandCard(slot).Owner();
}

SceneObject& RaceSlot(int race) {
    return *PickSlot(race).Owner().FindChild("Content/Place");
}

void FillHand(Journey& journey, int cards) {
    journey.See("PickPlayerDeckScreen");
    if (journey.Shows("CampaignMatchPreview/Close")) {
        journey.Tap("CampaignMatchPreview/Close");
    }
    // Goes by slots: if 5 cards are wanted and slots 0 and 1 are filled, three drags fill slots 2
    // to 4. The free card is looked for anew each time, so the one just dropped isn't taken again.
    for (int slot = 0; slot < cards; ++slot) {
        if (!HandCard(slot).HasAttachedCard()) {
            journey.Drag(FirstFreeCard(journey.Find("CardGrid")), HandSlot(slot));
        }
    }
}

SceneObject& FaceInGarage(Journey& journey, const std::shared_ptr<CardRecord>& card) {
    return journey.ScrollUntil(card->CardData().Name(), [&card] {
        Ref<SceneObject> face;
        Scene::Find<UIPickPlayerDeckScreen>(Inactive::Skip)->QueryCardDeckGridCardSlots([&](UICardGridEntry& cell) {
            // Compares records and not names, so that of two cars of the same model the wanted one
            // is found. An empty `face` makes the journey scroll on.
            face = cell.GridCard()->CardRecord() == card ? Ref(cell.GridCard()->Owner()) : face;
        });
        return face;
    });
}

void BuildHand(Journey& journey, const CardRecordList& wanted) {
    if (journey.CanTap("PREVIEW_CLOSE")) {
        journey.Tap("PREVIEW_CLOSE");  // the preview covers half of the garage
    }
    Ref<Hand> hand = Game::Find<IMatchEngine>()->PlayerHand();
    for (int slot = 0; const std::shared_ptr<CardRecord>& card : wanted) {
        if (!hand->HoldsCard(card)) {
            // Passes over slots whose card is wanted, so only unwanted cards are replaced. With A,
            // B and C wanted and A, X, Y in the hand, B goes to slot 1; the next search finds B
            // there, moves on and puts C into slot 2. The wanted cards must fit into the hand.
            while (std::ranges::count(wanted, hand->GetCardRecord(slot)) > 0) {
                ++slot;
            }
            journey.Drag(FaceInGarage(journey, card), HandSlot(slot));
        }
    }
}

void PlaceCards(Journey& journey, const CardRecordList& byRace) {
    journey.See("QuickChallengeCardPickScreenWithOpponentHand");
    for (int race = 0; const std::shared_ptr<CardRecord>& card : byRace) {
        // The slot is asked for by card, so the hand may be in any order: with D, E in the hand
        // and E, D wanted, slot 1 goes to race 0 and slot 0 to race 1. Each card must be in the
        // hand.
        journey.Drag(HandSlot(Game::Find<IMatchEngine>()->PlayerHand()->GetCardIndex(card)), RaceSlot(race++));
    }
}

void PlaceCards(Journey& journey) {
    journey.See("QuickChallengeCardPickScreenWithOpponentHand");
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        if (HandCard(slot).HasAttachedCard()) {
            int race = 0;
            // Takes the first race that is both free and open to this card: if race 0 is taken and
            // race 1 refuses it, race 2 gets it. If no race does, PickSlot throws past the last
            // one, which ends the search.
            while (PickSlot(race).HasAttachedCardRecord() || !PickSlot(race).Accepts(HandCard(slot).AttachedCard())) {
                ++race;
            }
            journey.Drag(HandSlot(slot), RaceSlot(race));
        }
    }
}

void TapThroughRace(Journey& journey) {
    Ref<UIRaceScenarioScreen> race = Scene::Find<UIRaceScenarioScreen>(Inactive::Skip);
    // Without this wait, the loop below would end at once during the head to head, when the race
    // isn't running yet.
    journey.WaitUntil("the race has started", [race] { return race->IsRacing(); });
    while (race->IsRacing()) {
        journey.QuickTap("@0.5,0.5");
        journey.Wait(0.25s);
    }
    journey.See("ChallengeResultsScreen");
}

static void SeeMatchEnd(Journey& journey) {
    // Popups in front of the screen don't matter here, because a boss's car may cover it at once.
    journey.WaitUntil("the match is over", [] {
        return Game::Find<IScreenManager>()->Get<UIChallengeExitMatchScreen>()->HasTransitionedIn();
    });
}

void WatchMatch(Journey& journey) {
    for (int races = Game::Find<IMatchEngine>()->NumChallenges(); races > 0; --races) {
        TapThroughRace(journey);
        // After each race but the last, the button leads to another race: a match of five has four
        // such taps, then one to continue.
        journey.Tap(races > 1 ? "CHALLENGE_NEXT_RACE" : "MATCH_CONTINUE");
    }
    SeeMatchEnd(journey);
}

void SkipMatch(Journey& journey) {
    TapThroughRace(journey);
    // A match can be skipped only from the result of a race, and only if more races follow; a
    // single race just continues to the end.
    if (Game::Find<IMatchEngine>()->NumChallenges() > 1) {
        journey.Tap("SkipElement");
        journey.Tap("YesNoPopup/Yes");
    } else {
        journey.Tap("MATCH_CONTINUE");
    }
    SeeMatchEnd(journey);
}

void PlayMatch(Journey& journey) {
    journey.Tap("GoButton");
    // Setting the last card starts the match, so no tap is needed before WatchMatch.
    PlaceCards(journey);
    WatchMatch(journey);
}

void PickPrize(Journey& journey) {
    Ref<UICardAwardScreen> screen = Scene::Find<UICardAwardScreen>(Inactive::Skip);
    auto cards = screen->Owner().FindAllBelow<UIPrizeBoardCard>(Inactive::Skip);
    auto card = std::ranges::find_if(cards, [](const auto& any) { return any->CanClaimPrize(); });
    // With no pick left, or no card that can be claimed yet, it only lets half a second pass. The
    // caller can't tell the two outcomes apart by a return value.
    screen->NumPicksToMake() > 0 && card != cards.end() ? journey.Tap((*card)->Owner()) : journey.Wait(0.5s);
}

void PickPrizes(Journey& journey) {
    journey.See("CardAwardScreen");
    Ref<UICardAwardScreen> screen = Scene::Find<UICardAwardScreen>(Inactive::Skip);
    for (int picks = screen->NumPicksToMake(); picks > 0; --picks) {
        PickPrize(journey);
        journey.See("AWARD_TAP_TO_TAKE");
        journey.Tap("@0.5,0.1");
        // The counter has to fall before the next turn: with 3 picks, the loop goes on only at 2
        // or fewer. Otherwise the next card might be tapped while this pick is still pending.
        journey.WaitUntil("the pick is counted", [&] { return screen->NumPicksToMake() < picks; });
    }
    journey.SeeNo("CardAwardScreen");
}

}  // namespace gridlane
