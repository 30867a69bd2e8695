/*
 * Plays the tutorial match from the introduction at home to the return there. The home step
 * prepares deck, match engine and hand, and then opens the pick screen. The steps during the match
 * read their state from the match engine and from LastDrag, which holds the outcome of the latest
 * awaited drag; several act only in the first race, whose ID is 0. The exit step undoes the setup,
 * completes the story and starts FirstHand before it shows the home screen.
 */
#include "features/onboarding/tutorial/opening/first_match_overlays.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/picking/ui_quick_challenge_card_pick_slot.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "player/deck/player_deck.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

DESCRIBED(UIHomeScreenFirstMatchTutorialOverlay)
DESCRIBED(UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay)
DESCRIBED(UIChallengeCardPickScreenFirstMatchTutorialOverlay)
DESCRIBED(UIRaceScenarioScreenFirstMatchTutorialOverlay)
DESCRIBED(UIChallengeResultsScreenFirstMatchTutorialOverlay)
DESCRIBED(UIChallengeExitMatchScreenFirstMatchTutorialOverlay)

using enum AnalyticsEventCode;

// ---- At home

Routine UIHomeScreenFirstMatchTutorialOverlay::Script() {
    Route(Flow_HomeScreenRace);
    Route(Flow_Campaign);
    Route(Flow_Fixer);
    AWAIT(Enter(Speaker::Fixer));
    AWAIT(Speak(Speaker::Fixer, m_messages.front().m_text));
    // Started but not awaited, so the boss can come in while the fixer is still leaving.
    StartRoutine(Exit(Speaker::Fixer));
    Route(Flow_MonacoBoss);
    AWAIT(Enter(Speaker::Boss));
    // Message 0 was the fixer's; the boss speaks all the others, however many there are.
    for (size_t message = 1; message < m_messages.size(); ++message) {
        AWAIT(Speak(Speaker::Boss, m_messages[message].m_text));
    }
    SetUpMatch();
    AWAIT(Exit(Speaker::Boss));
    m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>();
}

void UIHomeScreenFirstMatchTutorialOverlay::SetUpMatch() const {
    Route(Flow_FTUEMatchStart);
    PlayerDeck& deck = *Scene::Find<PlayerDeck>(Inactive::Include);
    deck.FinaliseFirstTutorialMatch();  // cleans up after an attempt that was given up
    deck.SetupForFirstTutorialMatch();
    m_matchEngine->ResetMatch();  // otherwise it would go on at the race at which that attempt was given up
    // Read only after the deck has been set up, since these cards go both to the hand and to the
    // match. The match has to be selected before SetupMatch is called.
    CardRecordList lent = deck.KeptCards();
    m_matchEngine->SetSelectedMatch(Game::MatchList()->GetEntryByGuid(TutorialManager::kFtueMatchId));
    Route(UIEventCode::Hand_SetWithCards, lent);
    m_matchEngine->SetupMatch(lent);
}

// ---- Setting the cards

namespace {

enum PickMessage { kFiveRaces, kFirstCard, kDragIt, kTheOthers, kWrongCarForSnow, kWrongRaceForWinterCar };
constexpr int kSnowRace = 2;

Ref<SceneObject> PlaceOf(const UIQuickChallengeCardPickScreen& screen, size_t race) {
    return screen.QuickChallengeCardPickSlots().at(race)->Owner().FindChild("Content/Place");
}

}  // namespace

void UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::OnWillTransitionIn() {
    TutorialOverlayBase::OnWillTransitionIn();
    // Registered here and not in Script, because the handler restarts the script and would
    // otherwise be registered again on each pass.
    Listen({UIEventCode::Hand_SetMode}, &UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::OnHandSetMode);
}

/// This mode comes back when the player takes all cards back into the hand. The explanation then starts over.
void UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::OnHandSetMode(HandMode mode) {
    if (mode == HandMode::PickingForChallenge) {
        Restart();
    }
}

Ref<SceneObject> UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::QuickestCard() const {
    const Hand& hand = *m_matchEngine->PlayerHand();
    // Compares the slots by the time of the card in each, and the lowest slot wins a tie: times of
    // 6.1, 3.2, 4.0, 3.2 and 8.5 give slot 1. Every slot must hold a card, as each record is
    // dereferenced.
    int quickest = std::ranges::min(std::views::iota(0, Hand::k_maxHandSize), {},
                                    [&hand](int slot) { return hand.GetCardRecord(slot)->ZeroTo60Time(); });
    return FindInHand(*hand.GetCardRecord(quickest));
}

Routine UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::Script() {
    Route(Flow_PickCar1);
    AWAIT(Tell(kFiveRaces));
    AWAIT(Tell(kFirstCard, QuickestCard()));
    // The prompt points at the first race, but a drop on any pick slot ends the loop. The card is
    // looked up afresh for each attempt.
    do {
        AWAIT(AskForDrag(kDragIt, QuickestCard(), PlaceOf(Parent<UIQuickChallengeCardPickScreen>(), 0)));
    } while (!LastDrag().droppedOn.As<ICardPickSlot>());
    Route(Flow_PickRemainingCars);
    AWAIT(Tell(kTheOthers));
    AWAIT(WatchOtherCards());
}

Routine UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay::WatchOtherCards() {
    const auto& slots = Parent<UIQuickChallengeCardPickScreen>().QuickChallengeCardPickSlots();
    GUID winterCar = slots.at(kSnowRace)->GetRequiredCardGuidForTutorialStory(TutorialStory::FirstMatch);
    // Has no exit of its own and goes on watching until the routine is stopped from outside. The
    // number of filled slots serves as the index of the race to fill next. The flag makes sure
    // that the right choice is reported at most once, and not after a wrong one.
    for (bool hasChosenForSnow = false;;) {
        StandBack();
        AWAIT(AwaitDrag());
        auto placed = std::ranges::count_if(slots, [](const auto& slot) { return slot->HasAttachedCardRecord(); });
        bool isWinterCar = LastDrag().card && LastDrag().card->CardData().Guid() == winterCar;
        if (LastDrag().droppedOn) {
            if (placed == kSnowRace + 1 && !std::exchange(hasChosenForSnow, true)) {
                Route(Flow_Round4RightCard, "4wd");
            }
        } else if (isWinterCar != (placed == kSnowRace)) {
            hasChosenForSnow = true;
            Route(Flow_Round4WrongCard, isWinterCar ? "4wd" : "non4wd");
            AWAIT(Tell(isWinterCar ? kWrongRaceForWinterCar : kWrongCarForSnow, slots[kSnowRace]->Owner()));
        }
    }
}

namespace {

constexpr int kPlayerHandCardIndexOrder[] = {0, 4, 2, 1, 3};  // the index of the card for each race
constexpr int kRaceOfFreeChoice = 3;
constexpr int kFourWheelAdvice = 5;
constexpr int kDragThatCard = 6;

}  // namespace

// The race's index selects both its message and its card, so race 1 shows message 1 and asks for
// hand card 4. Only race 3 lets the player choose first; if that fails, it goes on to the same
// guided drag as the others.
Routine UIChallengeCardPickScreenFirstMatchTutorialOverlay::Script() {
    int race = m_matchEngine->CurrentChallengeID();
    Ref<SceneObject> slot = Scene::Find<IChallengeCardSlot>(Inactive::Include).As<Component>()->Owner();
    AWAIT(Tell(race));
    if (race == kRaceOfFreeChoice) {
        AWAIT(LetChoose());
        if (LastDrag().droppedOn) {
            co_return;
        }
    }
    do {
        AWAIT(AskForDrag(kDragThatCard, HandCard(kPlayerHandCardIndexOrder[race]).Owner(), slot));
    } while (!LastDrag().droppedOn.As<IChallengeCardSlot>());
}

/// Waits until the player has dropped a card, or has dragged a wrong one, let go of it and been given advice.
Routine UIChallengeCardPickScreenFirstMatchTutorialOverlay::LetChoose() {
    StandBack();
    // Letting go of a four-wheel-drive card, or a drag without a card, just waits for the next
    // drag. Script tells the two ways out apart by LastDrag().droppedOn, which is null after the
    // advice.
    do {
        AWAIT(AwaitDrag());
        if (LastDrag().droppedOn) {
            co_return;
        }
    } while (!LastDrag().card || LastDrag().card->DriveTractionType() == DriveType::FourWD);
    Route(Flow_Round4WrongCard);
    AWAIT(Tell(kFourWheelAdvice));
}

// ---- The races

Routine UIRaceScenarioScreenFirstMatchTutorialOverlay::Script() {
    if (m_matchEngine->CurrentChallengeID() == 0) {
        auto& race = Parent<UIRaceScenarioScreen>();
        // The message has to wait for the intro to begin. Clearing the flag afterwards is what
        // lets the race go on, so it must come after the message has gone.
        AWAIT(Until([&race] { return race.FixerIntroPlaying; }));
        AWAIT(Tell(0));
        AWAIT(TakeMessageOut());
        race.FixerIntroPlaying = false;
    }
    StandBack();
}

Routine UIChallengeResultsScreenFirstMatchTutorialOverlay::Script() {
    if (m_matchEngine->CurrentChallengeID() == 0) {
        AWAIT(Tell(0));
        // Reading the message counts as the tap that would otherwise leave the results.
        Parent<UIChallengeResultsScreen>().OnFullscreenClick();
    }
    StandBack();
}

Routine UIChallengeExitMatchScreenFirstMatchTutorialOverlay::Script() {
    Route(Flow_HomeScreenRace);
    Route(Flow_Campaign);
    AWAIT(Seconds(kTimeForStars));
    AWAIT(Enter(Speaker::Boss));
    for (const MessageData& message : m_messages) {
        AWAIT(Speak(Speaker::Boss, message.m_text));
    }
    AWAIT(Exit(Speaker::Boss));
    Route(Flow_FTUEMatchEnd);
    // The match is dropped before the deck is finalised, so that it doesn't outlast the loan of
    // its cards.
    m_matchEngine->ResetMatch();
    Scene::Find<PlayerDeck>(Inactive::Include)->FinaliseFirstTutorialMatch();
    Complete();
    Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::FirstHand);
    m_screenManager->Show<UIHomeScreen>();
}

}  // namespace gridlane
