/*
 * Walks a simulated player through the garage, its popups, the gallery and the held cards, and
 * compares what the screen shows with the deck service and the card catalogue. A test hands out
 * its gifts, reaches the home screen, then drives the screens by taps, flings, typed text and
 * routed events. Shown() gives a reference to the grid's own list, so a test that compares before
 * and after takes a copy first. The last test needs no garage screen and checks how CardPairs lays
 * out its rows.
 */
#include "cards/tables/card_manufacturer_list.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game_event_code.h"
#include "engine/core/file.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/garage/gallery/ui_manufacturer_grid.h"
#include "features/garage/grids/card_pairs.h"
#include "features/garage/grids/ui_held_card_grid.h"
#include "server/player_cards.h"
#include "tests/features/garage/garage_test.h"
#include "tests/support/heard_log.h"
#include "tools/play/features/campaign.h"

namespace gridlane {
namespace {

using ::testing::SizeIs;

// Takes the shared pointer rather than the card, so it can serve directly as the projection when a
// CardRecordList is checked for order.
int RatingOf(const std::shared_ptr<CardRecord>& card) {
    return card->CardData().HandRating();
}

TEST_F(GarageTest, TheCarsAreScrolledSortedFilteredAndSearched) {
    // The garage is emptied first so that the counts are exact: 203 slots less 200 cards leave the
    // 3 free ones that the buy button shows and that the end of the grid must hold.
    Give(gifts::EmptyGarage(), gifts::Cards(200), gifts::GarageSlots(203));
    ReachHome();
    Tap("My cars");
    See("PickPlayerDeckScreen");
    EXPECT_EQ(Figure("BuySlotsButton"), 3);
    ASSERT_THAT(Shown(), SizeIs(200));
    // With std::greater the list may not rise anywhere, but neighbours of equal rating are
    // accepted.
    EXPECT_TRUE(std::ranges::is_sorted(Shown(), std::greater(), RatingOf));
    TakePictureInAllShapes("my_cars");

    // The limit of 60 flings ends the loop if the grid stops moving, and the checks below then
    // fail instead of the test hanging. Progress is a float, so 0.999 counts as the end.
    for (int flings = 0; flings < 60 && Garage().CardDeckGrid()->Progress() < 0.999f; ++flings) {
        Fling("@0.7,0.6", Direction::Left);
    }
    See(CellOf(Shown().back()));
    EXPECT_THAT(ReadAll("CARD_EMPTY_SLOT"), SizeIs(3));
    TakePicture("my_cars_end");
    Tap("BackToStart");
    See(CellOf(Shown().front()));

    Tap("SortButton");
    Tap("ByTopSpeed");
    // The second tap on the same key leaves the order descending, which both the list and the
    // arrow in the button's label must show.
    Tap("ByTopSpeed");
    Tap("OK");
    EXPECT_TRUE(std::ranges::is_sorted(Shown(), std::greater(), &CardRecord::TopSpeed));
    See("SortButton/* ∨");

    Tap("FilterButton");
    Tap("Drive/RWD");
    Tap("Tabs/Figures");
    // The lower handle moves up and the upper one down, so the range of years narrows from both
    // ends.
    DragBy("Year/Min", {0.15f, 0});
    DragBy("Year/Max", {-0.08f, 0});
    // The figure is read while the popup is still open; once it is closed, the grid must hold
    // exactly that many cards.
    int count = Figure("Count/Figure");
    Tap("OK");
    ASSERT_THAT(Shown(), SizeIs(count));
    // Keeps the checks below from being empty: all_of holds for an empty list, and front() and
    // back() need at least one card.
    ASSERT_GT(count, 4);
    EXPECT_TRUE(std::ranges::all_of(Shown(), [](auto& card) { return card->DriveTractionType() == DriveType::RWD; }));
    EXPECT_TRUE(std::ranges::is_sorted(Shown(), std::greater(), &CardRecord::TopSpeed));
    See(CellOf(Shown().front()));

    // A copy of the pointer, because the search is about to change the list it comes from. The
    // last card is also one that the grid has to bring into view after the search.
    std::shared_ptr<CardRecord> wanted = Shown().back();
    Tap("Search/Toggle");
    Type("Search/Field", wanted->CardData().Name());
    // The search narrows the filtered list further, so fewer cards than the filter let through
    // must remain.
    EXPECT_LT(std::ssize(Shown()), count);
    See(CellOf(wanted));
    TakePicture("my_cars_searched");
    Type("Search/Field", "Tractor");
    See("GARAGE_NOTHING_FOUND");
    TakePicture("my_cars_nothing_found");
    // Search and filter are undone separately: without the search the filtered count returns, and
    // only the filter's own reset brings back all 200.
    Tap("Search/Reset");
    EXPECT_THAT(Shown(), SizeIs(count));
    Tap("FilterButton");
    Tap("CardFilterOptionsPopup/Reset");
    Tap("OK");
    EXPECT_THAT(Shown(), SizeIs(200));

    Tap("All cars");
    EXPECT_THAT(Shown(), SizeIs(Game::CardList()->AllCards().size()));
    SeeNo("BuySlotsButton");
    TakePictureInAllShapes("all_cars");
    Type("Search/Field", "Tractor");
    See("GARAGE_NOTHING_FOUND");
    TakePictureInAllShapes("all_cars_nothing_found");
    Tap("Search/Reset");
    // In the catalogue a cell is fully opaque exactly when the player keeps a card of that type,
    // so a dimmed owned car fails here as much as a bright one that is not owned.
    Garage().QueryCardDeckGridCardSlots([](UICardGridEntry& cell) {
        bool isOwned = Deck().HasKeptCardOfType(cell.CardRecord()->CardData());
        EXPECT_EQ(cell.Owner().FindBelow<CanvasGroup>(Inactive::Skip)->Alpha() == 1, isOwned);
    });
    Tap("My cars");
    EXPECT_THAT(Shown(), SizeIs(200));

    // Held by a copied pointer so that it can still be compared after the grid has sorted itself
    // again. Three engine upgrades should carry it away from index 100.
    std::shared_ptr<CardRecord> upgraded = Shown()[100];
    for (int level = 0; level < 3; ++level) {
        upgraded->PerformUpgrade(CardUpgradeType::Engine);
    }
    // The upgrade was made on the record itself; this event tells the open screen about it.
    Route(GameEventCode::PlayerCardUpgrades_CardUpgraded, upgraded);
    EXPECT_NE(Shown()[100], upgraded);
    // Speeds are compared as whole numbers, so cars whose speeds round to the same figure may
    // stand in either order.
    EXPECT_TRUE(
        std::ranges::is_sorted(Shown(), std::greater(), [](auto& card) { return std::lround(card->TopSpeed()); }));
    Back();
    See("HomeScreen");
}

TEST_F(GarageTest, OnTheTwentiethOfDecemberTheLightsHangThereTooButNotBehindTheTermsOfAMatch) {
    ReachHome();
    // The wait is measured from the current clock, so the test lands on the date whenever before
    // it the test begins. The restart then lets the game start on that day.
    Wait(Duration((DateTime::Of(2026, 12, 20) - Clock::UtcNow()).TotalSeconds()));
    Restart();
    See("Paddock/WinterLights");
    Tap("My cars");
    See("MyCars/WinterLights");
    ReachHome();
    ReachMatch(*this, 1);
    EXPECT_FALSE(Shows("MyCars/WinterLights"));
    PlayBestHand(*this);
    Tap("@0.5,0.1");
    See("CardAwardScreen");
    // The award screen is in front by now, yet the track view behind it must still carry its
    // lights.
    EXPECT_TRUE(Shows("TrackViewScreen/Season/WinterLights"));
}

TEST_F(GarageTest, AVisitBeginsWithoutTheSearchOfTheLastOne) {
    ReachHome();
    Tap("All cars");
    Tap("Search/Toggle");
    Type("Search/Field", "Siskin");
    ASSERT_FALSE(Shown().empty());
    // What is found among all cars is a stock card from the catalogue, not a record from the
    // player's deck.
    EXPECT_TRUE(Shown().front()->IsStockCard());
    Garage().AddCurrentToWishlist();
    // The wishlist is asked by the guid of the card data, so the check holds for a model and not
    // for one particular record.
    EXPECT_TRUE(std::ranges::all_of(Shown(), [](auto& card) {
        return Game::Find<ICarWishlistService>()->IsCarInAWishlist(card->CardData().Guid());
    }));
    // The garage is left with the search still on, so the next visit would show a shortened list
    // if the text were carried over.
    Tap("TopBarScreen/Home");
    Tap("My cars");
    SeeNo("Search/Field");
    EXPECT_THAT(Shown(), SizeIs(Deck().KeptCards().size()));
}

TEST_F(GarageTest, TheFilterPopupSwitchesFromAllCarsToMine) {
    ReachHome();
    Tap("All cars");
    Tap("FilterButton");
    EXPECT_EQ(Figure("Count/Figure"), std::ssize(Shown()));
    Tap("Mode/MyCars");
    // No OK is tapped: the grid behind the popup changes with the mode at once, and the popup's
    // figure has to follow it.
    EXPECT_THAT(Shown(), SizeIs(Deck().KeptCards().size()));
    EXPECT_EQ(Figure("Count/Figure"), std::ssize(Shown()));
    EXPECT_TRUE(CanTap("Mode/AllCars"));
}

TEST_F(GarageTest, TheGalleryComesBackToTheSamePlace) {
    Give(gifts::Cards(200));
    ReachHome();
    Tap("Collection");
    See("PickManufacturerScreen");
    TakePictureInAllShapes("gallery");
    const CardManufacturerData& maker = *Game::CardManufacturerList()->GetEntryByName("Hoshikawa");
    // The grid is held across the visits to other screens, so its progress can be compared before
    // and after each of them.
    Ref<UIManufacturerGrid> makers = Find("Makers/Content").Find<UIManufacturerGrid>();
    DragBy("@0.8,0.6", {-0.3f, 0});
    ScrollTo(maker.Name());
    Tap(maker.Name());
    float place = makers->Progress();
    // At place 0 the check after Back would prove nothing, since a grid that returned to its start
    // would pass as well.
    ASSERT_GT(place, 0);

    // A set of card data counts models rather than cards: three kept cards of one model add one to
    // the progress. Makers are compared by address, so the maker has to come from the same list as
    // the one the cards point to.
    std::set<const CardData*> collected;
    for (const std::shared_ptr<CardRecord>& card : Deck().KeptCards()) {
        if (card->CardData().Manufacturer() == &maker) {
            collected.insert(&card->CardData());
        }
    }
    EXPECT_EQ(Read("Maker/Progress"), fmt::format("{}/{}", collected.size(), maker.NumModels()));
    TakePictureInAllShapes("maker");
    Back();
    See(maker.Name());
    EXPECT_NEAR(makers->Progress(), place, 0.001f);

    Tap("My cars");
    See("PickPlayerDeckScreen");
    Tap("GalleryButton");
    See("PickManufacturerScreen");
    // Coming from the garage is a new visit and starts at the beginning, unlike the return from a
    // maker above. Back then leads home, not to the garage the player came from.
    EXPECT_NEAR(makers->Progress(), 0, 0.001f);
    Back();
    See("HomeScreen");
}

TEST_F(GarageTest, TheBackOfACardLeadsToWhatIsToReadAboutItsMaker) {
    ReachHome();
    std::string page = File::Read("data/pages/makers.html").value();
    for (const CardManufacturerData& maker : Game::CardManufacturerList()->AllCardManufacturers()) {
        // The name must stand in the page as an id, letter for letter, so a new or renamed maker
        // needs the same change in the page.
        EXPECT_THAT(page, ::testing::HasSubstr(fmt::format(R"(id="{}")", maker.Name())));
    }
}

TEST_F(GarageTest, CardsComeAndGoWhileAFilterIsOn) {
    // The 30 cards and the Siskin fill 31 of 40 slots, and the two held cards take none yet.
    // Keeping both leaves the 7 free slots checked below, and selling one card then leaves 32 in
    // the garage.
    Give(gifts::EmptyGarage(), gifts::Cards(30), gifts::Card("Siskin"), gifts::GarageSlots(40),
         gifts::HeldCard("Siskin"), gifts::HeldCard("Toupie"));
    ReachHome();
    EXPECT_EQ(Read("MyCarsButton/Dot/Value"), "2") << "they are sold unless they are kept in time";
    Tap("My cars");
    EXPECT_EQ(Figure("HeldCarsButton"), 2);
    Tap("Search/Toggle");
    Type("Search/Field", "Siskin");
    CardRecordList before = Shown();

    // A list of its own to loop over, because each keep takes a card out of the held ones.
    CardRecordList held = Deck().HeldCards();
    for (const std::shared_ptr<CardRecord>& card : held) {
        Route(UIEventCode::Card_Keep, card);
    }
    WaitUntil("both are kept", [] { return Deck().HeldCards().empty(); });
    // Only the Siskin matches the search, so the shown list grows by one although two cards were
    // kept.
    ASSERT_THAT(Shown(), SizeIs(before.size() + 1));
    EXPECT_TRUE(std::ranges::is_sorted(Garage().CardDeckGrid()->MasterCardList(), std::greater(), RatingOf));
    EXPECT_EQ(Figure("BuySlotsButton"), 7);

    // The sale needs the grid's card and not the record, so it is taken from the cell that shows
    // the record at this moment.
    Route(UIEventCode::Card_Sell, CellOf(before.front()).Find<UICardGridEntry>()->GridCard());
    WaitUntil("it is sold", [&] { return Shown().size() == before.size(); });
    Tap("Search/Reset");
    EXPECT_THAT(Shown(), SizeIs(32));
    // Another Siskin remains, so the count alone would not tell whether the right record was sold.
    EXPECT_EQ(std::ranges::count(Shown(), before.front()), 0);

    // All those refreshes have left each cell with one subscription.
    size_t cells = 0;
    Garage().QueryCardDeckGridCardSlots([&](UICardGridEntry&) { ++cells; });
    // The event is sent without a card, and each subscription answers with one line in the log.
    // The error is announced beforehand so that it does not fail the test. A cell that had
    // subscribed twice would push the number of lines above the number of cells.
    ExpectError("CardGridEntry_SetPicked");
    HeardLog log;
    Route(EnumValue(UIEventCode::CardGridEntry_SetPicked));
    EXPECT_THAT(log.Lines(), SizeIs(cells));

    Back();
    See("HomeScreen");
    SeeNo("MyCarsButton/Dot/Value");
}

TEST_F(GarageTest, EqualCarsStandInTheSamePlacesAfterARestart) {
    // Cards of one model tie when they are sorted, so only a fixed rule for ties can give them the
    // same places twice.
    Give(gifts::Card("Siskin"), gifts::Card("Siskin"), gifts::HeldCard("Siskin"), gifts::HeldCard("Siskin"),
         gifts::HeldCard("Siskin"));
    // Guids are collected rather than pointers, because the restart may build new records for the
    // same cards.
    auto places = [this] {
        Tap("My cars");
        std::vector<GUID> cards;
        std::ranges::transform(Shown(), std::back_inserter(cards), &CardRecord::Guid);
        return cards;
    };
    ReachHome();
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(Deck().HeldCards())) {
        Route(UIEventCode::Card_Keep, card);
    }
    std::vector<GUID> before = places();
    Restart();
    EXPECT_EQ(places(), before);
}

TEST_F(GarageTest, SearchingTheNewCarsLeavesTheGarageWhereItWas) {
    Give(gifts::Cards(60), gifts::GarageSlots(100), gifts::HeldCard("Siskin"), gifts::HeldCard("Toupie"));
    ReachHome();
    Tap("My cars");
    CardRecordList mine = Shown();
    Fling("@0.7,0.6", Direction::Left);
    // The fling has to run out first, or the place read next would still be changing.
    Wait(2s);
    float place = Garage().CardDeckGrid()->Progress();
    ASSERT_GT(place, 0);
    Screens().Open<UIHeldCardsPopup>();
    Tap("HeldCardsPopup/Search/Toggle");
    Type("HeldCardsPopup/Search/Field", "Siskin");
    // A reference to the popup's own list, so the check after the new arrival sees the change
    // without asking again.
    const CardRecordList& found = Find("HeldCardsPopup").FindBelow<UIHeldCardGrid>(Inactive::Include)->ShownCards();
    ASSERT_THAT(found, SizeIs(1));
    // A new record of the same card data is a second Siskin and therefore matches the search.
    Route(UIEventCode::Card_Hold, std::make_shared<CardRecord>(found.front()->CardData()));
    EXPECT_THAT(found, SizeIs(2)) << "a car that arrives meanwhile is found, too";
    // Compared with the copy made before the popup opened, so a search that reached the grid
    // beneath would show.
    EXPECT_EQ(Shown(), mine);
    Back();
    SeeNo("HeldCardsPopup");
    EXPECT_EQ(Garage().CardDeckGrid()->Progress(), place);
}

TEST_F(GarageTest, PairsHoldButtonsCardsAndFreeSlots) {
    ReachHome();
    struct Case {
        size_t cards;
        CardPairs::Extras extras;
        std::string pairs;  // B: the buttons, c: a card, _: a free slot
    };
    // In the first case 5 cards and 3 free slots make 8 cells, or 4 pairs after the buttons. Of 50
    // free slots only 8 are laid out. With one pair in view, the buttons return at the end for 5
    // cards but not for 4. Without buttons, free slots only complete the last pair.
    const Case cases[] = {
        {5, {.freeSlots = 3, .pairsInView = 10}, "BB cc cc c_ __ "},
        {0, {.freeSlots = 3, .pairsInView = 10}, "BB __ _ "},
        {0, {.freeSlots = 50, .pairsInView = 10}, "BB __ __ __ __ "},
        {4, {.pairsInView = 1}, "BB cc cc "},
        {5, {.pairsInView = 1}, "BB cc cc c BB "},
        {3, {.freeSlots = 5, .showButtons = false}, "cc c_ "},
    };
    // One object serves all cases, so Build must drop the rows of the case before.
    CardPairs pairs;
    for (const auto& [count, extras, expected] : cases) {
        pairs.Build(CardRecordList(count, Deck().KeptCards().front()), extras);
        std::string built;
        for (const std::shared_ptr<GridRow>& pair : pairs.Pairs()) {
            for (const Param& cell : pair->cells) {
                // An empty cell adds no letter, which is how a half-filled pair comes out as a
                // single one.
                built += !cell ? "" : cell.As<CardRecord>() ? "c" : cell == GarageTile::EmptyCardSlot ? "_" : "B";
            }
            built += " ";
        }
        EXPECT_EQ(built, expected);
    }
}

}  // namespace
}  // namespace gridlane
