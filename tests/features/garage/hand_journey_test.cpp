/*
 * Fills, changes and submits a hand of cards in the garage and checks the engine's hand against
 * the slots, the picked marks and the messages on screen. HandTest gives every test the same 60
 * cards and a rating limit of 150. Events and requirements are set on the engine before the screen
 * opens or while it is open. Where a test needs a hand prepared or has to count the starts, it
 * passes a TrustingMode, which supplies the hand and counts the validations that get through.
 */
#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_player_hands_resource.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/assets/assets.h"
#include "features/garage/ui_bottom_bar_player_hand.h"
#include "features/match_flow/match_screen_controllers.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/events/event_gl.h"
#include "match/races/challenge_set_list.h"
#include "player/hands/saved_hands.h"
#include "tests/features/garage/garage_test.h"
#include "tests/support/ear.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/cards/hands/ui_hand_grid.h"

namespace gridlane {
namespace {

using ::testing::Each;
using ::testing::ElementsAre;
using ::testing::IsNull;
using ::testing::SizeIs;

/// A mode that leaves the checks to the screen.
struct TrustingMode : Object, IUIPickPlayerDeckScreenController {
    void RefreshUI(IPickPlayerDeckScreen& screen) override {
        // The engine is reset before the screen and the bar enter picking mode, so they do not
        // begin with the state of an earlier match.
        Game::Find<IMatchEngine>()->ResetMatch();
        screen.SetMode(PickPlayerDeckMode::PickingForMatch);
        screen.SetActiveCardDeckGridDragTarget(true);
        Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
        Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    }
    CardRecordList GetCurrentHand() override { return hand; }
    void OnHasTransitionedIn(IPickPlayerDeckScreen&) override {}
    // Called when a hand has passed the screen's own checks, so the count tells whether a refusal
    // really stopped the start.
    void OnHandValidate(IPickPlayerDeckScreen&) override { ++starts; }

    CardRecordList hand;
    int starts = 0;
};

class HandTest : public GarageTest {
protected:
    void SetUp() override {
        // The level of 150 is also the limit for the hand's total. Shared among five empty slots
        // it gives the target of 30 that the first test reads.
        Give(gifts::EmptyGarage(), gifts::Cards(60), gifts::Level(150));
        ReachHome();
    }
    // Inactive objects are included, so the slots are found even while the bar is hidden.
    static UIHand& Slots() {
        return *Screens().GetScreen("BottomBarScreen")->Owner().FindBelow<UIHand>(Inactive::Include);
    }
    /// That many cards with the lowest rating, in a list of five.
    static CardRecordList Weakest(size_t count) {
        // Works on a copy and sorts it stably, so cards of equal rating keep the deck's order and
        // a second call gives the same hand to compare with. The first resize cuts the list to the
        // count, the second fills it up with nulls: Weakest(2) is two cards and three empty
        // places.
        CardRecordList cards = Deck().KeptCards();
        std::ranges::stable_sort(cards, {}, [](auto& card) { return card->CardData().HandRating(); });
        cards.resize(count);
        cards.resize(Hand::k_maxHandSize);
        return cards;
    }
    static void Select(const GUID& group, int count, std::function<void(EventData&)> change = nullptr) {
        auto event = std::make_shared<EventGL>();
        // High enough not to get in the way of tests about other rules; those about the rating
        // lower it through change.
        event->m_eventData.m_maxHandRQ = 500;
        if (count > 0) {
            // The two lists run in parallel: the number at an index belongs to the group at the
            // same index. Whoever adds a group must add a number too.
            event->m_eventData.m_eligibilityCardGroupIds = {group};
            event->m_eventData.m_eligibilityCardsRequired = {count};
        }
        if (change) {
            // Runs last, so it can replace the defaults or append further requirements.
            change(event->m_eventData);
        }
        Engine().SetSelectedEvent(event);
    }
    static const CardGroupData& GroupWith(const std::string& (CardGroupData::*cell)() const) {
        // Takes the first group that is no sorter and has the given cell filled. The result is
        // used without a check, so the card data must contain such a group.
        return *std::ranges::find_if(Game::CardGroupList()->CardGroups(), [&](const CardGroupData& group) {
            return !group.IsSorter() && !(group.*cell)().empty();
        });
    }
    void GoOnAndRead(const std::string& message) {
        // Sends the event of the button instead of tapping it, then closes the message so that the
        // next refusal can be read.
        Route(UIEventCode::BottomBar_NextClicked);
        See(message);
        Back();
    }
};

TEST_F(HandTest, IsFilledSwappedAndEmptiedByDragging) {
    OpenForPicking();
    EXPECT_THAT(ReadAll("PlayerHand/Target"), Each(::testing::HasSubstr("30")));
    EXPECT_FALSE(CanTap("GoButton"));
    TakePictureInAllShapes("hand_empty");

    // The garage begins with the highest ratings, so these five together exceed the limit.
    const CardRecordList best(Shown().begin(), Shown().begin() + 5);
    Ear ear({UIEventCode::Card_BeginDrag, UIEventCode::Card_Dropped, UIEventCode::Card_Returned,
             UIEventCode::Card_EndDrag, UIEventCode::Card_Selected});
    Ear sounds({AudioEventCode::Play_OneShotSound});
    Drag(CellOf(best[0]), Slot(0));
    // No Card_Selected appears: a drag must not count as a tap as well.
    EXPECT_THAT(ear.TakeNames(), ElementsAre("Card_BeginDrag", "Card_Dropped", "Card_EndDrag"));
    EXPECT_THAT(sounds.Take(),
                ElementsAre("Play_OneShotSound SoundClipName.PickCard", "Play_OneShotSound SoundClipName.PlaceCard"));
    TakePicture("hand_begun");
    for (int i = 1; i < 5; ++i) {
        Drag(CellOf(best[i]), Slot(i));
    }
    EXPECT_EQ(InHand(), best);
    EXPECT_TRUE(std::ranges::all_of(best, IsPicked));
    EXPECT_EQ(Figure("HandRQ"), HandUtils::TotalRating(best));
    See("HAND_INVALID_HINT");
    TakePictureInAllShapes("hand_too_high");
    // The button can be tapped although the hand is too strong, and answers with the reason; with
    // an empty hand it could not be tapped at all.
    Tap("GoButton");
    See(Localisation::LocaliseFormat("POPUP_HAND_TOTAL_RATING_TOO_HIGH", HandUtils::TotalRating(best), 150));
    Back();

    // Dropping on a filled slot swaps the two cards, so 0 and 3 change places and the rest stay.
    Drag(Slot(0), Slot(3));
    EXPECT_THAT(InHand(), ElementsAre(best[3], best[1], best[2], best[0], best[4]));
    Drag(Slot(1), "@0.5,0.6");
    EXPECT_FALSE(IsPicked(best[1]));
    // Empties the ear, so that only the events of the next drag are compared.
    ear.Take();
    Drag(Slot(4), Slot(1));
    // Moving into the slot just emptied first returns the card from its old slot and then drops it
    // into the new one, leaving slot 4 empty.
    EXPECT_THAT(ear.TakeNames(), ElementsAre("Card_BeginDrag", "Card_Returned", "Card_Dropped", "Card_EndDrag"));
    EXPECT_THAT(InHand(), ElementsAre(best[3], best[4], best[2], best[0], nullptr));
    EXPECT_TRUE(IsPicked(best[4]));

    Drag(CellOf(best[1]), Slot(0));
    EXPECT_FALSE(IsPicked(best[3])) << "it has made room";
    // The card already lies in slot 0, so dragging its cell from the garage to another slot must
    // not add it again.
    Drag(CellOf(best[1]), Slot(4));
    EXPECT_THAT(InHand()[4], IsNull()) << "a card is in the hand once";

    Route(UIEventCode::Hand_SetWithCards, Weakest(5));
    SeeNo("HAND_INVALID_HINT");
    EXPECT_TRUE(CanTap("GoButton"));
    TakePicture("hand_complete");
}

TEST_F(HandTest, ADragThatLeadsNowhereChangesNothing) {
    OpenForPicking();
    std::shared_ptr<CardRecord> card = Shown()[4];
    // A place that is no slot: the card goes back and is not marked as picked.
    Drag(CellOf(card), "HandRating");
    EXPECT_FALSE(IsPicked(card));
    DragBy(CellOf(card), {-0.1f, 0});
    EXPECT_GT(Garage().CardDeckGrid()->Progress(), 0) << "sideways it scrolls";

    // The first round drags from the grid and ends by putting the card into slot 2, which is where
    // the second round picks it up. So the rounds depend on their order, and the card ends in slot
    // 1.
    for (bool isInHand : {false, true}) {
        SCOPED_TRACE(isInHand);
        isInHand ? Press(Slot(2)) : Press(CellOf(card));
        MoveTo(Slot(0));
        See("DraggedCard");
        // Leaving the app in the middle of a drag has to end it. The finger is released over slot
        // 0 afterwards, and nothing may land there.
        Minimise();
        Restore();
        Release();
        SeeNo("DraggedCard");
        EXPECT_EQ(IsPicked(card), isInHand);
        EXPECT_THAT(InHand(), ElementsAre(nullptr, nullptr, isInHand ? card : nullptr, nullptr, nullptr));
        isInHand ? Drag(Slot(2), Slot(1)) : Drag(CellOf(card), Slot(2));
    }
    EXPECT_EQ(InHand()[1], card);
}

TEST_F(HandTest, ARefreshAtTheEndOfTheGarageTearsNoCardFromTheFinger) {
    OpenForPicking();
    Garage().CardDeckGrid()->ParentScrollRect()->SetNormalizedPosition({1, 0});
    Wait(1s);
    std::shared_ptr<CardRecord> card = Shown().back();
    Press(CellOf(card));
    MoveTo(Slot(0));
    // The refresh arrives while the card is in the air; the drag has to survive it and still end
    // in the slot.
    Route(GameEventCode::PlayerDeck_NumFreeSlotsChanged);
    See("DraggedCard");
    Release();
    EXPECT_EQ(InHand()[0], card);
}

TEST_F(HandTest, OnlyAShortTouchOnAGridThatStandsSelectsACard) {
    OpenForPicking();
    Garage().SetDoBlockCardSelect(true);
    Ear ear({UIEventCode::Card_Selected});
    Hold(CellOf(Shown()[0]), 0.5s);
    EXPECT_THAT(ear.Take(), SizeIs(0));
    Tap(CellOf(Shown()[0]));
    EXPECT_THAT(ear.Take(), SizeIs(1));

    ScrollView& view = *Garage().CardDeckGrid()->ParentScrollRect();
    // The speed is set by hand so that the grid is surely moving when the finger comes down. That
    // press stops it at once and must not select the card beneath.
    view.SetVelocity({-300, 0});
    Press(FingerPlace());
    EXPECT_EQ(view.Velocity().x, 0);
    Release();
    EXPECT_THAT(ear.Take(), SizeIs(0)) << "it has only stopped the grid";
}

TEST_F(HandTest, ASlowHandLiftsACardToo) {
    OpenForPicking();
    Press(CellOf(Shown()[1]));
    // Twenty steps of 0.005 add up to 0.1. Each is tiny, so the lift has to depend on the way
    // since the press and not on a single step.
    for (int step = 0; step < 20; ++step) {
        MoveBy({0, -0.005f});
    }
    See("DraggedCard");
    Release();
}

TEST_F(HandTest, EmptySlotsShareWhatIsMissing) {
    OpenForPicking();
    Route(UIEventCode::Hand_SetWithCard, Weakest(1)[0]);
    auto targets = [](int total, int target, int races) {
        Slots().UpdateHandAssistanceState(total, target, races);
        std::string shown;
        for (const Ref<UIHandCard>& slot : Slots().HandCards()) {
            Ref<SceneObject> label = slot->Owner().FindChild("Empty/Target");
            shown += label->IsActiveInHierarchy() ? label->Find<Label>()->Text() + " " : "- ";
        }
        return shown;
    };
    // One card lies in slot 0, so four races leave three slots to fill. The missing 57 - 20 = 37
    // is shared as 13, 12 and 12, with the remainder going to the first. A total above the target
    // gives 0, and no slot asks for more than the strongest card there is.
    EXPECT_EQ(targets(20, 57, 4), "- 13 12 12 - ");
    EXPECT_EQ(targets(80, 57, 3), "- 0 0 - - ");
    EXPECT_EQ(targets(20, 57, 1), "- - - - - ");
    EXPECT_EQ(targets(0, 900, 2), fmt::format("- {} - - - ", Game::CardList()->MaxCardHandRating()));

    Tap(Slot(1) + "/Target");
    int rating = Figure(Slot(1) + "/Target");
    // The garage is sorted downwards, so the first card at or below the target is the strongest
    // that fits, and the tap must bring it into view.
    See(CellOf(*std::ranges::find_if(Shown(), [&](auto& card) { return card->CardData().HandRating() <= rating; })));
}

TEST_F(HandTest, FollowsItsCardsThroughASaleAndASync) {
    auto mode = std::make_shared<TrustingMode>();
    mode->hand = Weakest(5);
    OpenForPicking(mode);
    EXPECT_EQ(InHand(), mode->hand);
    Route(UIEventCode::Card_Sell, Slots().HandCards()[1]->Card());
    WaitUntil("it has left the hand", [] { return !InHand()[1]; });

    // The deck arrives again after the sale; the sold card must not come back, and the figure has
    // to be that of the four left.
    Route(GameEventCode::PlayerDeck_ReceivedDeck);
    EXPECT_EQ(Engine().PlayerHand()->NumCardsSet(), 4);
    EXPECT_EQ(Figure("HandRQ"), HandUtils::TotalRating(InHand()));
}

TEST_F(HandTest, TheCardsThatAModeOffersStayPickedAfterASync) {
    struct Lender : TrustingMode {
        void RefreshUI(IPickPlayerDeckScreen& screen) override {
            TrustingMode::RefreshUI(screen);
            // Hands the screen the records as they are now; a sync may put others in their place.
            screen.SetOverrideCardRecordList(Deck().KeptCards());
        }
    };
    auto mode = std::make_shared<Lender>();
    mode->hand = Weakest(5);
    OpenForPicking(mode);
    // Remembered by guid, because the cell is looked up by pointer and the record has to be
    // fetched again from the deck after the sync.
    GUID card = Shown().front()->Guid();
    Route(UIEventCode::Hand_SetWithCards, CardRecordList{Shown().front(), {}, {}, {}, {}});
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(5s);
    EXPECT_TRUE(IsPicked(Deck().GetKeptCard(card)));
}

TEST_F(HandTest, ASyncLeavesTheHandOfAMatchAlone) {
    auto mode = std::make_shared<TrustingMode>();
    mode->hand = Weakest(5);
    OpenForPicking(mode);
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
    // Slot 0 now shows the card of slot 1, and slot 1 is emptied, so the slots no longer agree
    // with the engine's hand. If the sync read the hand back from the slots, the comparison below
    // would fail.
    Slots().HandCards()[0]->AttachCardLightweight(mode->hand[1]);  // as when a card comes back from a race's slot
    Slots().HandCards()[1]->SetEmpty();

    Route(GameEventCode::PlayerDeck_ReceivedDeck);
    EXPECT_EQ(InHand(), mode->hand);
}

TEST_F(HandTest, TheScreenSaysWhatKeepsAHandOut) {
    auto mode = std::make_shared<TrustingMode>();
    mode->hand = Weakest(2);
    OpenForPicking(mode);
    GoOnAndRead(Localisation::LocaliseFormat("POPUP_HAND_MISSING_MULTIPLE_CARDS", 3));
    Route(UIEventCode::Hand_SetWithCards, Weakest(4));
    GoOnAndRead("POPUP_HAND_MISSING_ONE_CARD");

    CardRecordList twins = Weakest(5);
    // A different record of the same model, so the check for duplicates has to compare cards by
    // their data.
    twins[4] = std::make_shared<CardRecord>(twins[0]->CardData());
    Route(UIEventCode::Hand_SetWithCards, twins);
    Select({}, 0, [](EventData& event) { event.m_noDuplicates = true; });
    GoOnAndRead("POPUP_HAND_NO_DUPLICATES");

    Route(UIEventCode::Hand_SetWithCards, Weakest(5));
    Select({}, 0, [](EventData& event) { event.m_maxHandRQ = 12; });
    EXPECT_EQ(Read("HandRating/Limit"), "/12");
    GoOnAndRead(Localisation::LocaliseFormat("POPUP_HAND_RATING_ABOVE_MAX", "*", 12));
    CardRecordList strongest(Shown().begin(), Shown().begin() + 5);
    Route(UIEventCode::Hand_SetWithCards, strongest);
    GoOnAndRead(Localisation::LocaliseFormat("POPUP_HAND_RATING_ABOVE_MAX", HandUtils::TotalRating(strongest), 12));
    Route(UIEventCode::Hand_SetWithCards, Weakest(5));
    // Requiring five from one group takes up the whole hand, which has a message of its own.
    Select(GroupWith(&CardGroupData::Country).Guid(), 5);
    GoOnAndRead(Localisation::LocaliseFormat("POPUP_HAND_ELIGIBILITY_FULL_HAND_REQUIRED", "*"));

    Select({}, 0);
    // Kept so that the cards can be made fit again below; the value of the card in slot 3 then
    // serves for both.
    int racesLeft = InHand()[3]->ServiceInterval();
    for (int tired : {1, 3}) {
        // No races left and a service that ends an hour from now lock the card. The message has to
        // name both locked cards in the order of their slots.
        InHand()[tired]->SetServiceInterval(0);
        InHand()[tired]->SetServiceCompletesAtDateTime(Game::ServerTime() + TimeSpan::FromHours(1));
    }
    Route(UIEventCode::BottomBar_NextClicked);
    See(Localisation::LocaliseFormat("POPUP_HAND_CARDS_FUSING_SERVICING_LOCKED",
                                     InHand()[1]->CardData().Name() + ", " + InHand()[3]->CardData().Name()));
    TakePictureInAllShapes("hand_tired");
    Back();
    for (int tired : {1, 3}) {
        InHand()[tired]->SetServiceInterval(racesLeft);
    }
    // None of the refusals above may have reached the mode; the first hand without a fault does so
    // exactly once.
    EXPECT_EQ(mode->starts, 0);
    Tap("GoButton");
    EXPECT_EQ(mode->starts, 1);
}

TEST_F(HandTest, AShortMatchTakesFewerCards) {
    const auto& sets = Game::ChallengeSetList()->Data();
    auto isShort = [](const ChallengeSetData& set) {
        // The predicate also changes the engine: each set is tried on it, and the search stops at
        // the first with three challenges, which is thereby the one in force for the rest of the
        // test.
        Engine().SetChallengeSetData(&set);
        return Engine().NumChallenges() == 3;
    };
    ASSERT_NE(std::ranges::find_if(sets, isShort), sets.end());
    auto mode = std::make_shared<TrustingMode>();
    mode->hand = Weakest(5);
    OpenForPicking(mode);
    // The mode offers five cards, and only the first three are taken.
    EXPECT_EQ(InHand(), Weakest(3));
    Drag(CellOf(Shown()[0]), "@0.69,0.12");
    EXPECT_EQ(InHand(), Weakest(3));
    TakePicture("hand_of_three");
    Tap("GoButton");
    EXPECT_EQ(mode->starts, 1);
}

TEST_F(HandTest, RequirementsFilterTheGarage) {
    const CardGroupData& country = GroupWith(&CardGroupData::Country);
    const CardGroupData& drive = GroupWith(&CardGroupData::DriveType);
    auto cardsOf = [](std::vector<const CardGroupData*> groups) {
        // The expected number comes from the kept cards and not from the grid, so it does not
        // depend on the filter under test.
        return CardRecordUtils::GetCardsUsingCardGroupDatas(Deck().KeptCards(), groups).size();
    };
    Select(country.Guid(), 2);
    OpenForPicking();
    Tap(country.DisplayName() + " x 2");
    EXPECT_THAT(Shown(), SizeIs(cardsOf({&country})));
    TakePicture("one_requirement");
    // A second tap on the button lifts the filter again, and all 60 cards return.
    Tap("RequiredButton/Face");
    EXPECT_THAT(Shown(), SizeIs(60));
    ReachHome();

    Select(country.Guid(), 2, [&](EventData& event) {
        event.m_eligibilityCardGroupIds.push_back(drive.Guid());
        event.m_eligibilityCardsRequired.push_back(1);
    });
    OpenForPicking();
    Tap("MULTIPLE_REQUIREMENTS");
    EXPECT_TRUE(Scene::FindObject(LessonTarget::kRequirementsList, Inactive::Skip));
    // The switches follow the order of the groups in the event: the second is the drive type.
    // Turning on the first as well narrows the list to cards that meet both.
    Tap("CardFilterCriteria/Switch#2");
    EXPECT_THAT(Shown(), SizeIs(cardsOf({&drive})));
    TakePicture("two_requirements");
    Tap("CardFilterCriteria/Switch#1");
    EXPECT_THAT(Shown(), SizeIs(cardsOf({&country, &drive})));
    Tap("@0.3,0.6");
    SeeNo("CardFilterCriteria");

    Tap("FilterButton");
    Tap("Mode/AllCars");
    Tap("OK");
    See("HAND_ALL_CARS_HINT");
    EXPECT_GT(Shown().size(), cardsOf({&country, &drive}));
    // Filtering the shown cards once more by the drive type must remove nothing, even though the
    // grid now holds all cars.
    EXPECT_EQ(CardRecordUtils::GetCardsUsingCardGroupData(Shown(), &drive), Shown()) << "the switches stay on";
}

TEST_F(HandTest, TheCarsThatFitAreShownAtOnceAlsoIfOthersWinABonus) {
    const CardGroupData& country = GroupWith(&CardGroupData::Country);
    Select(country.Guid(), 2, [&](EventData& event) {
        event.m_eligibilityCardGroupIds.push_back(GroupWith(&CardGroupData::DriveType).Guid());
        // A required number of 0 makes the group a bonus and not a condition, so its cards must
        // not decide which cars are shown.
        event.m_eligibilityCardsRequired.push_back(0);
    });
    OpenForPicking();
    Screens().OpenPopup("NotEligiblePopup", "Two cars are missing.");
    Tap("NotEligiblePopup/ShowCars");
    SeeNo("NotEligiblePopup");
    EXPECT_EQ(Shown(), CardRecordUtils::GetCardsUsingCardGroupData(Shown(), &country));
    // Shows that the filter took something away and the list is not simply the whole garage.
    EXPECT_LT(Shown().size(), 60u);
    SeeNo("CardFilterCriteria");
}

TEST_F(HandTest, BackFirstClosesTheListOfRequirementsAlsoAboveTheNewCars) {
    Give(gifts::HeldCard("Siskin"));
    // The card was given after the home screen had been reached, so it has to be delivered before
    // the popup can show it.
    DeliverHeldCards(*this);
    Select(GroupWith(&CardGroupData::Country).Guid(), 2, [&](EventData& event) {
        event.m_eligibilityCardGroupIds.push_back(GroupWith(&CardGroupData::DriveType).Guid());
        event.m_eligibilityCardsRequired.push_back(1);
    });
    OpenForPicking();
    Tap("HeldCarsButton");
    Tap("HeldCardsPopup/MULTIPLE_REQUIREMENTS");
    See("CardFilterCriteria");
    Back();
    SeeNo("CardFilterCriteria");
    EXPECT_EQ(Place(), "HeldCardsPopup");
    Back();
    SeeNo("HeldCardsPopup");
}

TEST_F(HandTest, TheBarMakesWayForTheRacesAndSaysSo) {
    Engine().SetSelectedMatch(Game::AllLocationsList()->Locations().at(0).Matches().at(0));
    auto mode = std::make_shared<TrustingMode>();
    mode->hand = Weakest(5);
    OpenForPicking(mode);
    See("SURFACE_TITLE");
    See("ENTRANCE_RULE_OPEN_MATCH");
    TakePicture("open_match");

    // The ear is set up before the mode changes, so the end of the movement cannot be missed.
    Ear ear({UIEventCode::BottomBar_CompleteTransitionToMid});
    Garage().SetPrevScreen(&Garage());
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
    WaitUntil("the bar has moved", [&] { return !ear.Take().empty(); });
    See("HAND_KEY_TOP_SPEED");
    SeeNo("GoButton");
    TakePicture("hand_for_races");
}

TEST_F(HandTest, ASavedHandIsTakenWithoutTheOthersChanging) {
    auto save = [](const std::string& name, const CardRecordList& cards) {
        // A new resource is built for each save, so the hands are not merely kept in one object's
        // memory.
        PlayerHandsResourceFactory::ConstructNew()->SaveHand("Player-Generated", name, cards);
    };
    save("Small", Weakest(5));
    save("Two", Weakest(2));
    OpenForPicking();
    Ref<UIHandGrid> list = Assets::Get<ObjectTemplate>("SavedHandList")
                               ->Instantiate(&Garage().Owner())
                               .FindBelow<UIHandGrid>(Inactive::Include);
    Garage().Owner().FindChild("Garage")->SetActive(false);
    // The list was instantiated here and not opened as a screen, so the test itself sends what
    // makes it fill and appear.
    list->BroadcastOnRefreshContent({});
    list->BroadcastOnWillTransitionIn();
    TakePicture("saved_hands");

    Tap("SavedHandList/Use#2");
    EXPECT_EQ(InHand(), Weakest(2));
    // Taking the second hand must leave the figure of the first one alone.
    EXPECT_EQ(Figure("SavedHandList/Value#1"), HandUtils::TotalRating(Weakest(5)));

    Tap("HandsButton");
    See("HandsDropDown/LoadHand");
    // Replacing is not on offer while the hand is the pair just loaded; after five other cards
    // have been set, it is.
    SeeNo("ReplaceHand");
    Back();
    Route(UIEventCode::Hand_SetWithCards, CardRecordList(Shown().begin(), Shown().begin() + 5));
    Tap("HandsButton");
    TakePicture("hands_menu");
    Back();
    SeeNo("ReplaceHand");
    EXPECT_EQ(Place(), "PickPlayerDeckScreen");
    Tap("HandsButton");
    Tap("ReplaceHand");
    // The hand taken last is the one replaced, so it is loaded under the name Two through a fresh
    // resource.
    EXPECT_EQ(PlayerHandsResourceFactory::ConstructNew()->LoadHand("Player-Generated", "Two", Deck()), InHand());

    // The saved hand is already gone when its row is deleted, and the row must still disappear
    // without taking the other one along.
    PlayerHandsResourceFactory::ConstructNew()->DeleteHand("Player-Generated", "Small");
    Tap("SavedHandList/Delete#1");
    SeeNo("SavedHandList/Small");
    See("SavedHandList/Two");
}

}  // namespace
}  // namespace gridlane
