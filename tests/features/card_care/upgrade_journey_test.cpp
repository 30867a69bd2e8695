/*
 * Plays the upgrading, fusing and retuning of a car by taps and drags, and checks the outcome in
 * the popups, the deck, the purse and the reports. A test first stocks the player with Give, where
 * Upgraded stands straight after the card it raises, then opens the car or its upgrade popup and
 * acts on screen objects by name. A part takes three upgrades per stage and then needs a fuse,
 * paid with other cars or a token, before the next stage. Fuses are not counted in the "n/24"
 * figure. Tests that end in a restart check that the result outlives the running game.
 */
#include "cards/card_list.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/scene/routine.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/fuse/ui_card_fuse_slot.h"
#include "features/card_care/fuse/ui_card_fusing.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "match/engine/hand.h"
#include "player/deck/player_deck.h"
#include "tests/features/card_care/card_care_test.h"
#include "tests/support/reports.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

namespace {

class UpgradeTest : public CardCareTest {
protected:
    // Candidates are counted from 1. A card keeps its number while it lies in a slot: with just
    // three cards on offer, the third is still found as number 3 after the first two have been
    // dropped.
    void DragCandidate(int number, const std::string& slot) {
        Drag(Format("CardFuseGridPanel/Candidate#{0}", number), slot);
    }
    UICardFuseSlot& Slots() { return *Find("Top/Slots").Find<UICardFuseSlot>(); }
    // The tier is fixed at 5, the tier of kCar, so this tells nothing about tokens held for cars
    // of other tiers.
    int Tokens(CardTokenKind kind) {
        auto tokens = Game::Find<IFuseAndUpgradeTokensService>();
        return kind == CardTokenKind::Fuse ? tokens->GetFuseTokenCountByTier(5) : tokens->GetUpgradeTokenCountByTier(5);
    }
};

TEST_F(UpgradeTest, UpgradesForCashFusesAndFinishesForGold) {
    // The fourteen tier 4 cars come back in the Fusion.Start report as CardsAvailable. The upgrade
    // tokens are of tier 2 while the car is of tier 5, so the upgrades below are paid in cash.
    Give(gifts::Card(kCar), gifts::CardsOfTier(4, 14), gifts::Item("UpgradeToken2", 5));
    OpenCard();
    ExpectLessonTarget(LessonTarget::kUpgradeCardButton);
    TakePictureInAllShapes("information");
    Tap("CardInfoPopup/Card");
    See("FtueHighlightGroundClearance");
    Tap("UpgradeCardButton");
    ExpectLessonTarget(LessonTarget::kEngineButton);
    ExpectLessonTarget(LessonTarget::kCashBalance);
    TakePictureInAllShapes("upgrade");

    // The popup shows the gain and not the new speed, so it is added to the present one. Both must
    // be read before the tap, which changes the record.
    float previewed = Kept()->TopSpeed() + std::stof(Read("Engine/TopSpeed/Value"));
    int price = Figure("Engine/Cash/Price");
    QuickTap("Engine/Cash");
    TakeStrip("upgrade_effect", 9, 1.2s);
    See("1/24");
    EXPECT_NEAR(Kept()->TopSpeed(), previewed, 0.01);
    EXPECT_EQ(Cash(), 50000 - price);

    OpenUpgrades();  // no retune is offered after a single upgrade
    // The engine stands at 1.1 here. Two taps bring it to 1.2 and 1.3, and the third, on the same
    // button, opens the choice of cars for a fuse.
    Tap("Engine/Cash");
    Tap("Engine/Cash");
    Tap("Engine/Cash");
    SeeText("CARD_UPGRADE_MULTIPLE_FUSE_CARDS_REQUIRED", 3, 2);
    ExpectLessonTarget(LessonTarget::kFuseCandidates);
    DragCandidate(1, "Slot1");
    DragCandidate(2, "Slot2");
    // Two of the three slots are filled, which must not be enough to buy.
    EXPECT_FALSE(CanTap("Engine/Buy"));
    TakePictureInAllShapes("fuse");
    DragCandidate(3, "Slot3");
    See("Your car will be in the workshop for *h.");  // without "0m"
    size_t cards = Deck().KeptCards().size();
    Tap("Engine/Buy");
    SeeNo("CardUpgradePopup");
    // The three cars that were fed are gone as soon as the fuse starts, while the upgraded car
    // still counts as kept in the workshop.
    EXPECT_EQ(Deck().KeptCards().size(), cards - 3);
    TakePicture("information_fusing");

    // The price for finishing at once is noted before time passes, because it has to sink as the
    // remaining time gets shorter.
    int fullPrice = Figure("UpgradeCardButton/Price");
    Wait(90min);
    Tap("UpgradeCardButton");
    ExpectLessonTarget(LessonTarget::kSpeedUpBuyButton);
    // This replaces the upgrade price from above. The gold check and the DeliveryCost in the last
    // report both rely on the variable holding the speed-up price from here on.
    price = Figure("BuyButton/Price");
    EXPECT_LT(price, fullPrice);
    TakePicture("speed_up");
    Tap("BuyButton");
    // Still 3, although the engine has moved on from 1.3 to 2.0, because a fuse is no upgrade in
    // this count.
    See("3/24");
    EXPECT_EQ(Gold(), 500 - price);

    Restart();
    AgreeWithServer();
    EXPECT_EQ(TuneOfCard(), "2.0, 1.0, 1.0");
    EXPECT_FALSE(Kept()->FuseRequested());

    using testing::ElementsAre;
    auto upgrade = [](const char* stage, const char* number) {
        return Says({{"UpgradeStage", stage}, {"UpgradeNumber", number}, {"UpgradeType", "Engine"}});
    };
    // ElementsAre wants exactly these reports in this order, so a repeated one would fail too. The
    // fuse reports stage S2 but keeps number 3, as it adds no upgrade.
    EXPECT_THAT(Reported("Upgrade"),
                ElementsAre(upgrade("S1.1", "1"), upgrade("S1.2", "2"), upgrade("S1.3", "3"), upgrade("S2", "3")));
    EXPECT_THAT(
        Reported("Fusion.Start"),
        ElementsAre(Says({{"CardType", Kept()->CardData().Name()}, {"CardsAvailable", "14"}, {"Affordable", "True"}})));
    EXPECT_THAT(
        Reported("Fusion.Complete"),
        ElementsAre(Says({{"CardTier", "5"}, {"Car1_Tier", "4"}, {"Car3_Tier", "4"}, {"CurrencyUsed", "Cash"}})));
    EXPECT_THAT(Reported("Fusion.Delivered"), ElementsAre(Says({{"UpgradeType", "Engine"},
                                                                {"DeliveryMethod", "Expedited"},
                                                                {"DeliveryCost", std::to_string(price)}})));
}

TEST_F(UpgradeTest, APartThatIsFinishedPreviewsNothing) {
    // Eight upgrades put the engine at 3.2, so a single one is left. After it the part is at 3.3
    // and the top speed has to lose its preview colour.
    Give(gifts::Card(kCar), gifts::Upgraded(8, 0, 0));
    OpenUpgrades();
    auto topSpeedColour = [this] { return Find("CardUpgradePopup/Info/TopSpeed/Value").Find<Label>()->GetColor(); };
    EXPECT_EQ(topSpeedColour(), UICard::kUpgradeStatPlus);
    Tap("Engine/Cash");
    See("9/24");
    EXPECT_EQ(topSpeedColour(), Color(1, 1, 1));
}

TEST_F(UpgradeTest, CardsInTheSlotsCanBeSwappedTakenOutAndGivenBack) {
    // Three upgrades bring the weight to 1.3, where a fuse is due. The 21 tokens are what is
    // missing to 24, and the five fuse tokens cover the fuses, so cars and tokens are both open as
    // ways to go on.
    Give(gifts::Card(kCar), gifts::Upgraded(0, 3, 0), gifts::CardsOfTier(4, 20), gifts::Item("UpgradeToken5", 21),
         gifts::Item("FuseToken5", 5));
    OpenUpgrades();
    Tap("Weight/Select");
    TakePicture("upgrade_either_way");
    Tap("Weight/Cash");
    SeeNo("Presets");
    DragCandidate(1, "Slot1");
    DragCandidate(2, "Slot2");
    // A copy from before the swap, against which the later states are compared. The list follows
    // the slots and has a null for an empty one.
    CardRecordList dropped = Slots().DroppedCardRecords();
    Drag("Slot1", "Slot2");
    EXPECT_EQ(Slots().DroppedCardRecords(), (CardRecordList{dropped[1], dropped[0], nullptr}));

    // The same way as the drag further down that does take the card out, but the game is minimised
    // before the finger lifts. The release after the return must not count as a drop.
    Press("Slot1");
    MoveTo("CardUpgradePopup/Missing");
    Minimise();
    Restore();
    Release();
    EXPECT_EQ(Slots().NumberOfCardsDropped(), 2) << "a drag that is cut short changes nothing";
    Drag("Slot1", "CardUpgradePopup/Missing");
    // The card in the second slot stays where it is and does not move up into the gap.
    EXPECT_EQ(Slots().DroppedCardRecords(), (CardRecordList{nullptr, dropped[0], nullptr}));

    Tap("Slot2");
    SeeNo("UpgradeCardButton");
    Back();

    UICardFuseGrid& grid = Find("Upgrades/Fuse").Find<UICardFusing>()->CardFuseGrid();
    // Pages move by five candidates: 0 to 5 to 10 and back to 0. Only the first entry spells out
    // the pair, and the braces after it take its type.
    for (auto [button, first] : {std::pair("PageRight", 5), {"PageRight", 10}, {"PageLeft", 5}, {"PageLeft", 0}}) {
        Tap(button);
        EXPECT_NEAR(grid.Progress(), grid.ProgressAt(first), 0.01) << button << " to " << first;
    }
    EXPECT_FALSE(CanTap("PageLeft"));

    Tap("Top/Cancel");
    See("Chassis");
    See("Presets");
    Tap("Weight/Cash");
    // Cancelling gives the cards back, so opening the fuse again must start with empty slots and
    // not with the card left in the second one.
    EXPECT_EQ(Slots().NumberOfCardsDropped(), 0);
}

TEST_F(UpgradeTest, ACarThatIsDroppedForAFuseLeavesTheHandOfTheModeAlone) {
    Give(gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 14));
    // Builds a fresh list from the match engine at each call, so the hands before and after the
    // visit to the garage can be compared.
    auto hand = [] { return HandUtils::CreateCardRecordList(*Game::Find<IMatchEngine>()->PlayerHand()); };
    ReachHome();
    ReachMatch(*this, 1);
    FillHand(*this);
    CardRecordList picked = hand();
    Back();
    Back();
    See("PickLocationScreen");
    Tap("My cars");
    TapCard();
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    DragCandidate(1, "Slot1");
    // Makes sure that a car really lies in a slot, as the comparison of the hands below would
    // otherwise prove nothing.
    EXPECT_EQ(Slots().NumberOfCardsDropped(), 1);

    ReachHome();
    ReachMatch(*this, 1);
    EXPECT_EQ(hand(), picked);
}

TEST_F(UpgradeTest, ACarOfTheHandThatWasOfferedForAFuseIsInTheHandOnce) {
    Give(gifts::EmptyGarage(), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 7));
    ReachHome();
    Game::ScreenManager()->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::PickingForMatch);
    See("CardGrid");
    CardRecordList picked = Game::Find<PlayerDeck>()->KeptCardsSortedByHandRating();
    // The garage has to hold at least a full hand, or resize would fill up with null records.
    // Eight cars are given above.
    picked.resize(Hand::k_maxHandSize);
    Route(UIEventCode::Hand_SetWithCards, picked);
    TapCard();
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    const std::string offered = picked[0]->CardData().Model();
    Drag("CardFuseGridPanel/" + offered, "Slot1");
    EXPECT_EQ(Slots().DroppedCardRecords()[0], picked[0]);
    Back();
    Back();
    // The car is in the hand already, and having lain in a fuse slot must not hide that. Dragging
    // it to a hand slot again has to leave the hand as it was, without a second copy.
    Drag("CardGrid/" + offered, "PlayerHand/HandSlot3");
    EXPECT_EQ(HandUtils::CreateCardRecordList(*Game::Find<IMatchEngine>()->PlayerHand()), picked);
}

TEST_F(UpgradeTest, ACarWithoutRacesCanStillFeedAFuse) {
    // The garage is not emptied first, so the player's own cars remain to race with. With too few
    // left, a fuse is refused, as the test on keeping a hand shows.
    Give(gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 3), gifts::RacesLeft(0));
    OpenUpgrades();
    Tap("Engine/Cash");
    for (int i = 1; i <= 3; ++i) {
        DragCandidate(i, Format("Slot{0}", i));
    }
    Tap("Engine/Buy");
    SeeNo("CardUpgradePopup");
    AgreeWithServer();
}

TEST_F(UpgradeTest, SaysWhereCarsForAFuseCanBeHad) {
    // There are three cars of the right tier, but they are locked, so none can be fed and the
    // popup names the tiers that would do.
    Give(gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 3), gifts::Locked());
    OpenUpgrades();
    Tap("Engine/Cash");
    SeeText("CARD_UPGRADE_ELIGIBILITY_CARDS_MULTIPLE_TIERS", CardTierData::TierToRarityString(4),
            CardTierData::TierToRarityString(5));
    EXPECT_FALSE(CanTap("Engine/Buy"));
    TakePicture("fuse_without_cars");
    Tap("Not now");
    Tap("Engine/Cash");
    // The way to the races must close the whole stack: the upgrade popup, the car's information
    // and the garage grid beneath.
    Tap("NoFuse/Race");
    SeeNo("CardUpgradePopup");
    SeeNo("CardInfoPopup");
    SeeNo("CardGrid");
}

TEST_F(UpgradeTest, AMatchWhosePrizeWouldFeedTheFuseLeadsToTheRaces) {
    const CardData& car = *DesignTable<CardList>()->GetNormalCardsForTier(2).front();
    // The car is of tier 2 and the rest of tier 3, so the garage has nothing to feed it and the
    // shortcuts appear. The order matters: the upgrades belong to the card given just before them.
    Give(gifts::EmptyGarage(), gifts::CardsOfTier(3, 7), gifts::Card(car.FullDisplayNameYearInBrackets()),
         gifts::Upgraded(3, 0, 0));
    ReachHome();
    ReachMap(*this);  // the map fetches the prize boards
    OpenCard(car.Model());
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    TakePicture("fuse_shortcuts");
    Tap("NoFuse/Match1");
    SeeNo("CardUpgradePopup");
    SeeNo("CardGrid");
}

TEST_F(UpgradeTest, NoFuseLeavesThePlayerWithoutAHand) {
    // That makes 1 + 3 + 4 = 8 cars. A fuse would use up three and send one to the workshop, and
    // the four of tier 1 that remain are too few for a hand.
    Give(gifts::EmptyGarage(), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 3),
         gifts::CardsOfTier(1, 4));
    auto expectRefusal = [this](const char* reason) {
        OpenUpgrades();
        Tap("Engine/Cash");
        for (int i = 1; i <= 3; ++i) {
            DragCandidate(i, Format("Slot{0}", i));
        }
        Tap("Engine/Buy");
        See(reason);
        Tap("OK");
        // A refusal must cost nothing: the eight cars are still kept, and the choice stays in the
        // slots for the player to change.
        EXPECT_EQ(Deck().KeptCards().size(), 8u);
        EXPECT_EQ(Slots().NumberOfCardsDropped(), 3);
    };
    expectRefusal("CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED");  // the fused car is away, too
    Give(gifts::RacesLeft(0));
    // The restart also clears away the popup left open by the first refusal, so that the same
    // steps can run again from the start.
    Restart();
    expectRefusal("CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED_SERVICING");
}

TEST_F(UpgradeTest, NorDoesAFuseWithAToken) {
    // A token uses up no cars, but the fused car itself goes away, and again just four of tier 1
    // would be left.
    Give(gifts::EmptyGarage(), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(1, 4),
         gifts::Item("FuseToken5", 1));
    OpenUpgrades();
    Tap("Engine/Token");
    See("CARD_UPGRADE_FUSE_CHOICE_NOT_ALLOWED");
    Tap("OK");
    EXPECT_EQ(Tokens(CardTokenKind::Fuse), 1);
}

TEST_F(UpgradeTest, ADoubleTapOnTheOfferToFinishAFuseSpendsNoGold) {
    Give(gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::Fusing(CardUpgradeType::Engine));
    OpenCard();
    QuickTap("UpgradeCardButton");
    // Long enough for the confirmation to open under the finger, and short enough to be the second
    // half of a double tap.
    Wait(0.35s);
    QuickTap(FingerPlace());  // now on the button that pays
    Wait(1s);
    See("SpeedUpConfirmationPopup");
    EXPECT_EQ(Gold(), 500);
}

TEST_F(UpgradeTest, OneDuplicateLegendaryDoesForAFuse) {
    const CardDataList& legends = DesignTable<CardList>()->GetNormalCardsForTier(7);
    // Upgraded comes in a call of its own, before the two duplicates are given, so that it raises
    // the first car and not one of them.
    Give(gifts::Card(legends[0]->FullDisplayNameYearInBrackets()), gifts::Upgraded(3, 0, 0));
    Give(gifts::Card(legends[1]->FullDisplayNameYearInBrackets()),
         gifts::Card(legends[1]->FullDisplayNameYearInBrackets()));
    OpenCard(legends[0]->Model());
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    DragCandidate(1, "Slot2");
    See("1/1");
    Tap("Engine/Buy");
    SeeNo("CardUpgradePopup");
    // Three tier 7 cars were given and the fuse takes a single one, so the upgraded car and one
    // duplicate remain.
    EXPECT_EQ(Deck().GetNumTierCardsKept(7), 2);
}

TEST_F(UpgradeTest, TokensTakeACardTo996AndItIsRetunedOnce) {
    Give(gifts::Card(kCar), gifts::Item("UpgradeToken5", 25), gifts::Item("FuseToken5", 5));
    OpenCard();
    TakePicture("information_tokens");
    Tap("UpgradeCardButton");
    Tap("Engine/Token");
    EXPECT_EQ(TuneOfCard(), "1.1, 1.0, 1.0");
    TakePicture("upgrade_tokens");
    Tap("Presets/996");
    TakePicture("max_upgrade");
    Tap("Answers/Yes");
    See("24/24");
    // The preset's digits are upgrades per part: 9, 9 and 6. With three to a stage that reads 3.3,
    // 3.3 and 2.3. It takes 24 of the 25 upgrade tokens and 2 + 2 + 1 = 5 fuse tokens.
    EXPECT_EQ(TuneOfCard(), "3.3, 3.3, 2.3");
    EXPECT_EQ(Tokens(CardTokenKind::Upgrade), 1);
    EXPECT_EQ(Tokens(CardTokenKind::Fuse), 0);
    EXPECT_EQ(Cash(), 50000);

    OpenCard();
    SeeNo("UpgradeCardButton");
    Tap("RetuneCardButton");
    for (int i = 0; i < 4; ++i) {
        Tap("Engine/Refund");
    }
    EXPECT_FALSE(CanTap("Confirm"));
    EXPECT_EQ(TuneOfCard(), "3.3, 3.3, 2.3") << "only a copy is edited";
    Tap("Chassis/Select");
    Tap("Chassis/Spend");
    TakePicture("retune");
    Tap("Retune/Reset");
    // After the reset the copy equals the car, which already has the 996 tune, so neither way may
    // use up the retune.
    EXPECT_FALSE(CanTap("Confirm") || CanTap("Presets/996")) << "the only retune would change nothing";
    Tap("Presets/699");
    SeeText("CARD_RETUNE_CONFIRM", "2.3", "3.3", "3.3");
    Tap("Yes");
    See("UpgradeCardButton");
    SeeNo("RetuneCardButton");

    Restart();
    AgreeWithServer();
    // The preset 699 moves three upgrades from the first part to the last: 6 + 9 + 9 is still 24.
    // The retune stays used up after the restart.
    EXPECT_EQ(TuneOfCard(), "2.3, 3.3, 3.3");
    OpenCard();
    SeeNo("RetuneCardButton");
}

TEST_F(UpgradeTest, ADoubleTapOnAPartBuysNothing) {
    Give(gifts::Card(kCar));
    OpenUpgrades();
    QuickTap("Weight/Select");
    Wait(0.2s);
    QuickTap(FingerPlace());
    // Gives a purchase time to come through, so that a late one would show in the tune.
    Wait(3s);
    EXPECT_EQ(TuneOfCard(), "1.0, 1.0, 1.0");
    Tap("Weight/Cash");
    EXPECT_EQ(TuneOfCard(), "1.0, 1.1, 1.0");
}

TEST_F(UpgradeTest, WhoSelectsAPartForItsFuseNeedNotWait) {
    Give(gifts::Card(kCar), gifts::Upgraded(0, 3, 0), gifts::Item("FuseToken5", 1));
    OpenUpgrades();
    Tap("Weight/Select");
    Wait(0.5s);
    EXPECT_TRUE(CanTap("Weight/Token"));
}

TEST_F(UpgradeTest, OneTapTooManyDoesNotFuse) {
    Give(gifts::Card(kCar), gifts::Upgraded(1, 0, 0), gifts::Item("UpgradeToken5", 9), gifts::Item("FuseToken5", 1));
    OpenUpgrades();
    Tap("Engine/Token");
    MoveBy({0, 0.02f});  // to where "Fuse" will be
    // The first of these taps brings the engine to 1.3 and the others land where the fuse is
    // offered. Tokens cannot run out, as nine were given, so it is the gate that must stop them.
    for (int tap = 0; tap < 8; ++tap) {
        QuickTap(FingerPlace());
        Wait(1.2s);  // as somebody does who looks at the new figures in between
    }
    EXPECT_EQ(TuneOfCard(), "1.3, 1.0, 1.0");
    EXPECT_THAT(Read("Engine/Gate"), testing::HasSubstr("workshop"));
    EXPECT_FALSE(CanTap("Engine/Token"));
    // The button stays closed while the finger rests on it. Moving away opens it, and a deliberate
    // tap then fuses.
    MoveTo("Engine/Gate");
    EXPECT_TRUE(CanTap("Engine/Token"));
    Tap("Engine/Token");
    SeeNo("CardUpgradePopup");
    EXPECT_EQ(Tokens(CardTokenKind::Fuse), 0);
}

TEST_F(UpgradeTest, OneTapTooManyAfterTheLastTokenPaysNoCash) {
    Give(gifts::Card(kCar), gifts::Item("UpgradeToken5", 1));
    OpenUpgrades();
    Tap("Engine/Token");
    // With the only token spent, cash is the way left to pay. Taps that go on at the same place
    // must not slip over to it, while the aimed tap below does pay.
    for (int tap = 0; tap < 4; ++tap) {
        QuickTap(FingerPlace());
        Wait(1.2s);
    }
    EXPECT_EQ(TuneOfCard(), "1.1, 1.0, 1.0");
    EXPECT_EQ(Cash(), 50000);
    Tap("Engine/Cash");
    EXPECT_EQ(TuneOfCard(), "1.2, 1.0, 1.0");
}

TEST_F(UpgradeTest, AfterARefusalAllIsAsBeforeAndTheButtonsWork) {
    Give(gifts::Card(kCar), gifts::Upgraded(2, 0, 0), gifts::Item("UpgradeToken5", 1), gifts::Item("FuseToken5", 1));
    OpenUpgrades();
    ExpectError("Error Processing Fuse/Upgrade Token use");
    // A 400 is a refusal: the player has to open the popup anew and finds the tune and the token
    // untouched.
    Disturb(R"({"path": "api/game/upgradecardwithtoken", "times": 1, "status": 400})");
    Tap("Engine/Token");
    Tap("NetworkRequestScreen/Touch");
    OpenUpgrades();
    EXPECT_EQ(TuneOfCard(), "1.2, 1.0, 1.0");
    EXPECT_EQ(Tokens(CardTokenKind::Upgrade), 1);

    // A 503 that happens once is got over without the player's help: the count goes from 2 to 3
    // after a single tap.
    Disturb(R"({"path": "api/game/upgradecardwithtoken", "times": 1, "status": 503})");
    Tap("Engine/Token");
    See("3/24");
    See("Engine/Cash");
    TakePicture("upgrade_gate");
    Tap("Engine/Token");
    SeeNo("CardUpgradePopup");
    See("Finish fusion now");
    Tap("UpgradeCardButton");
    // Enough for the fuse to end by itself, unlike the 90 minutes in the first test. The offer to
    // finish it for gold then has to close.
    Wait(3h);
    SeeNo("SpeedUpConfirmationPopup");
    AgreeWithServer();
    EXPECT_EQ(TuneOfCard(), "2.0, 1.0, 1.0");
    EXPECT_EQ(Cash(), 50000);
}

}  // namespace

}  // namespace gridlane
