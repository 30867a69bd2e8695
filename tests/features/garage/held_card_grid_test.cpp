/*
 * Plays the popup of held cards as a player would: gifts put cards on hold, ShowGrid opens the
 * popup by way of the garage, and taps on numbered buttons keep or sell them. Results are read
 * from the grid's ShownCards or from the deck's HeldCards. The tests centre on what one tap may
 * decide: a sale needs a second, separate tap, a fast series of taps must not reach a second car,
 * and an open question goes when its car goes.
 */
#include "engine/assets/assets.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/grids/ui_held_card_grid.h"
#include "tests/features/garage/garage_test.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::SizeIs;

class HeldCardGridTest : public GarageTest {
protected:
    void ShowGrid() {
        ReachHome();
        Tap("My cars");
        Tap("HeldCarsButton");
        // Inactive objects are searched too, so finding the grid does not depend on whether it is
        // active at this moment.
        grid = Find("HeldCardsPopup").FindBelow<UIHeldCardGrid>(Inactive::Include);
    }
    static std::string PrizeCar(size_t index) {
        return DesignTable<CardList>()->PrizeCards().at(index)->FullDisplayNameYearInBrackets();
    }

    // Empty until ShowGrid has run, so a test calls that before it reads ShownCards.
    Ref<UIHeldCardGrid> grid;
};

TEST_F(HeldCardGridTest, KeepsAtOnceAndSellsOnTheSecondTap) {
    Give(gifts::Card("Toupie"), gifts::GarageSlots(30), gifts::HeldCard("Siskin"), gifts::HeldCard("Toupie"),
         gifts::HeldCard("Dabchick"));
    ShowGrid();
    See("HELD_CARD_NEW");
    See(Localisation::LocaliseFormat("CARD_HOLDING_TIME", "*"));
    See("* " + Localisation::Localise("OWNED_CAPS_LABEL"));
    EXPECT_TRUE(Scene::FindObject(LessonTarget::kHeldCardTop, Inactive::Skip));
    EXPECT_TRUE(Scene::FindObject(LessonTarget::kHeldCardKeepButton, Inactive::Skip));
    const CardRecordList held = grid->ShownCards();
    ASSERT_THAT(held, SizeIs(3));

    // The numbers after # count from one, so this is held[1].
    Tap("SellButton#2");
    TakePicture("held_cards");
    Tap("KeepButton#2");
    EXPECT_EQ(grid->ShownCards(), held) << "it only cancels the sale";
    Tap("SellButton#2");
    Tap("SellButton#2");
    EXPECT_THAT(grid->ShownCards(), ElementsAre(held[0], held[2]));
    // After the sale the row is held[0], held[2], so #1 now means held[0].
    Tap("KeepAndLockButton#1");
    EXPECT_THAT(grid->ShownCards(), ElementsAre(held[2]));
    EXPECT_FALSE(Deck().GetKeptCard(held[1]->Guid()));
    ASSERT_TRUE(Deck().GetKeptCard(held[0]->Guid()));
    // The lock may arrive later than the card itself, so it is waited for and not read at once.
    WaitUntil("it is locked", [&] { return Deck().GetKeptCard(held[0]->Guid())->IsLocked(); });
    EXPECT_EQ(std::ranges::count(Shown(), held[0]), 1);
}

TEST_F(HeldCardGridTest, ADoubleTapDecidesAboutOneCarEvenIfTheNextOneMovesUnderTheFinger) {
    Give(gifts::GarageSlots(30), gifts::CardsOfTier(1, 12, CardServerState::kHeld));
    ShowGrid();
    Wait(1s);
    // The count moves along with the checks through --held: four quick taps on one spot may take
    // away one car, and the confirmed sale one more.
    size_t held = Deck().HeldCards().size();
    QuickTap("KeepButton#1");
    for (int tap = 0; tap < 3; ++tap) {
        QuickTap(FingerPlace());
    }
    EXPECT_EQ(Deck().HeldCards().size(), --held);
    Tap("SellButton#1");
    QuickTap("SellButton#1");
    QuickTap(FingerPlace());
    EXPECT_EQ(Deck().HeldCards().size(), --held);
    // The last quick tap fell on the car that moved up. After a pause there must be no sale begun
    // on it either.
    Wait(1s);
    SeeNo("HELD_CARD_SELL_CONFIRM");
}

TEST_F(HeldCardGridTest, ADoubleTapOnSellOnlyAsks) {
    Give(gifts::HeldCard("Siskin"));
    ShowGrid();
    // Both pauses still belong to a double tap, so the second tap must leave the question open.
    // Keep then withdraws it, and the next round starts from the same single car.
    for (Duration pause : {0.1s, 0.3s}) {
        QuickTap("SellButton");
        Wait(pause);
        QuickTap(FingerPlace());
        Wait(1s);
        EXPECT_THAT(Deck().HeldCards(), SizeIs(1));
        See("HELD_CARD_SELL_CONFIRM");
        Tap("KeepButton");
        SeeNo("HELD_CARD_SELL_CONFIRM");
    }
    EXPECT_THAT(Deck().HeldCards(), SizeIs(1)) << "that has only cancelled the sale";
}

TEST_F(HeldCardGridTest, TheNextCarComesUnderTheFingerAndAFilterThatHidesTheRestSaysSo) {
    Give(gifts::GarageSlots(30), gifts::HeldCard("Siskin"), gifts::CardsOfTier(4, 3, CardServerState::kHeld));
    ShowGrid();
    Tap("KeepButton#1");
    for (size_t left : {2, 1}) {
        // A second's pause takes the tap out of the span in which repeated taps are ignored. Four
        // cars are held at first, the opening Keep leaves three, and the two taps here leave 2 and
        // then 1.
        Wait(1s);
        Tap(FingerPlace());
        EXPECT_THAT(Deck().HeldCards(), SizeIs(left));
    }

    Give(gifts::HeldCard("Toupie"));
    DeliverHeldCards(*this);
    // Two cars are held again. The search for the first one's model hides the other, so keeping
    // the car in view empties the grid while one car is still held.
    std::string model = Deck().HeldCards().front()->CardData().Model();
    Tap("HeldCardsPopup/Search/Toggle");
    Type("HeldCardsPopup/Search", model);
    Tap("KeepButton#1");
    See("HeldCardsPopup/NothingFound");
    EXPECT_THAT(Deck().HeldCards(), SizeIs(1));
}

TEST_F(HeldCardGridTest, ATapOnACarThatHasJustExpiredDoesNothing) {
    Give(gifts::GarageSlots(30), gifts::HeldCard("Siskin"));
    ReachHome();
    // The hour between the two gifts keeps their ends apart, so that one can run out while the
    // other stays.
    Wait(1h);
    Give(gifts::HeldCard("Toupie"));
    DeliverHeldCards(*this);
    ShowGrid();
    const CardRecordList held = grid->ShownCards();
    Ref<UICard> tapped;
    // The face is remembered while its car is still valid, because the sale below is sent for
    // exactly that face.
    Find("HeldCardsPopup").Find<UIHeldCardsPopup>()->QueryHeldCardGridCards([&](UICard& face) {
        tapped = face.CardRecord() == held[0] ? Ref(face) : tapped;
    });
    // The clock goes straight to the end of held[0] and the sale is routed by hand, so it arrives
    // for a car whose time is over. The car must be gone and the other one untouched.
    Clock::Advance((held[0]->DateTime() - Game::ServerTime()).TotalSeconds());
    Route(UIEventCode::HeldCard_Sell, tapped);
    EXPECT_THAT(Deck().HeldCards(), ElementsAre(held[1]));
}

TEST_F(HeldCardGridTest, TheQuestionWhetherToSellAPrizeCarGoesWithThatCar) {
    Give(gifts::GarageSlots(30), gifts::HeldCard(PrizeCar(0)), gifts::HeldCard(PrizeCar(1)));
    ShowGrid();
    const CardRecordList held = grid->ShownCards();
    // For a prize car the second tap does not sell: it opens a further question in a popup.
    auto askToSell = [&] {
        Tap("SellButton#1");
        Tap("SellButton#1");
        See("YesNoPopup");
    };

    askToSell();
    Tap("No");
    // No withdraws the question on the card as well, so the next askToSell begins with its first
    // tap again.
    SeeNo("HELD_CARD_SELL_CONFIRM");
    askToSell();
    // The car is kept by an event while the popup still asks about it. The popup must close, and
    // #1 is held[1] from here on.
    Route(UIEventCode::Card_Keep, held[0]);
    SeeNo("YesNoPopup");
    EXPECT_THAT(Deck().HeldCards(), ElementsAre(held[1]));

    askToSell();
    Tap("Yes");
    WaitUntil("it is sold", [] { return Deck().HeldCards().empty(); });
    See("NoneHeld");
}

TEST_F(HeldCardGridTest, TheQuestionWhetherToSellACarEndsWithItsTime) {
    Give(gifts::GarageSlots(30), gifts::HeldCard("Siskin"));
    ShowGrid();
    Tap("HeldCardRoot/Top#1");
    Tap("CardInfoPopup/More/Sell");
    See("YesNoPopup");
    // The car was put on hold before this point, so a full hold time from here surely outlasts it.
    Wait(kHoldTime);
    SeeNo("YesNoPopup");
}

}  // namespace
}  // namespace gridlane
