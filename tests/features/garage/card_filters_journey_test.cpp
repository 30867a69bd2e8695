#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "cards/query/card_filtering_manager.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/preferences.h"
#include "features/garage/filters/ui_card_filter_criteria.h"
#include "features/garage/filters/ui_card_filter_options_query_popup.h"
#include "features/garage/filters/ui_card_filter_query_component.h"
#include "features/garage/filters/ui_card_sort_options_popup.h"
#include "spare/features/card_filtering_category_data_saver.h"
#include "tests/support/heard_log.h"
#include "tests/support/journey_test.h"
#include "tools/play/gifts.h"
#include "ui/cards/filter_options/card_filter_options_query.h"
#include "ui/cards/filter_options/card_sort_selected_data.h"
#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::SizeIs;

/// Stands in for a grid, and records what the popups tell it.
struct Grid : Object {
    void Hear(const Param& parameter) { heard.push_back(parameter); }

    // Collects the messages in the order they arrive, from both popups, so the tests can tell the
    // first OK from the second by index. Must be declared before the subscription that fills it.
    std::vector<Param> heard;
    RouterSubscription subscription = EventRouter::Global().Subscribe(
        this, {UIEventCode::CardFilterQueryPopup_Apply, UIEventCode::CardSort_Selected}, &Grid::Hear);
};

class CardFiltersJourneyTest : public JourneyTest {
protected:
    void SetUp() override {
        // The garage is emptied first, so the 200 cards are the whole deck and the totals in the
        // tests can be fixed numbers.
        Give(gifts::EmptyGarage(), gifts::Cards(200));
        ReachHome();
        deck = std::make_shared<CardRecordList>(Game::Find<IPlayerDeckService>()->KeptCards());
        filters = std::make_shared<CardFilterOptionsQuery>(nullptr, *Game::CardFilteringManager(), *Game::CardList());
        // The query shares the deck by pointer instead of copying it, so it filters the same
        // records that CardsWhere returns.
        filters->SetUnfilteredPlayerDeckList(deck);
    }

    // Copies the deck and removes what doesn't fit, so the order stays and the entries still point
    // to the deck's own records. Comparing such a list with a filtered one therefore checks both
    // order and identity.
    CardRecordList CardsWhere(const std::function<bool(const CardData&)>& holds) const {
        CardRecordList cards = *deck;
        std::erase_if(cards, [&](const auto& card) { return !holds(card->CardData()); });
        return cards;
    }
    void OpenFilters() {
        Game::Find<IScreenManager>()->Open<UICardFilterOptionsQueryPopup>(filters);
        See("CardFilterOptionsPopup");
    }
    void SeeCount(size_t passing, size_t total) {
        EXPECT_EQ(Read("Count/Figure"), fmt::format("{} / {}", passing, total));
    }
    static bool IsRear(const CardData& car) { return car.DriveTractionType() == DriveType::RWD; }

    std::shared_ptr<CardRecordList> deck;
    std::shared_ptr<CardFilterOptionsQueryBase> filters;
    Grid grid;
};

TEST_F(CardFiltersJourneyTest, TheGameAndItsServerAnswerQueriesAlike) {
    Ref<ICardFilteringManager> game = Game::Find<ICardFilteringManager>();
    // Alternatives stand in parentheses and are joined to the next condition by &. The expected
    // list states the same rule in code: tier 1 or 2, and rear-wheel drive.
    const std::string rule = R"(("tier"="1"|"tier"="2")&("drivetype"="RWD"))";
    CardRecordList expected = CardsWhere([](const CardData& car) { return car.Tier() <= 2 && IsRear(car); });
    ASSERT_FALSE(expected.empty());
    EXPECT_EQ(game->ApplyQueryCardRecordList(rule, *deck), expected);
    // A manager constructed on its own, without the game around it, has to give the same list.
    EXPECT_EQ(CardFilteringManager().ApplyQueryCardRecordList(rule, *deck), expected);

    // The first card of the deck serves as the known car; the search by its full name and year
    // must find it and nothing else.
    const CardRecordList dabchick{deck->front()};
    EXPECT_EQ(game->ApplyQueryCardRecordList({{"stringsearch", {"Dabchick (1961)"}}}, *deck), dabchick);
    EXPECT_EQ(game->ApplyQueryCardRecordList(R"("wishlisted"="true")", *deck), CardRecordList());
    Game::Find<ICarWishlistService>()->AddCar(dabchick[0]->CardData().Guid(), {}, "Test", true);
    EXPECT_EQ(game->ApplyQueryCardRecordList(R"("wishlisted"="true")", *deck), dabchick);

    HeardLog log;
    // Two parentheses open and one closes. Such a rule gives no result at all, which differs from
    // the empty list that a valid rule without matches gives above, and it logs a single line.
    EXPECT_FALSE(game->ApplyQueryCardRecordList(R"(("tier"="1")", *deck));
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("Parenthesis quantity")));
}

TEST_F(CardFiltersJourneyTest, TheCountIsWhatTheGridGets) {
    OpenFilters();
    SeeCount(200, 200);
    Tap("Drive/RWD");
    SeeCount(CardsWhere(IsRear).size(), 200);
    EXPECT_EQ(Figure("Drive/FWD/Count"),
              std::ssize(CardsWhere([](const CardData& car) { return car.DriveTractionType() == DriveType::FWD; })))
        << "an alternative isn't narrowed by its neighbours";
    // A tier belongs to another category than the drive, so its count is narrowed by the chosen
    // RWD.
    EXPECT_EQ(Figure("Tier2/Count"),
              std::ssize(CardsWhere([](const CardData& car) { return car.Tier() == 2 && IsRear(car); })));
    TakePictureInAllShapes("car");

    CardFilteringCategoryDataSaver::SaveCategoryData(
        "Drive", Find("Drive/RWD").FindAbove<UICardFilterCategory>(Inactive::Skip)->CardFilteringQueryComponents());
    // One flag per drive option in their order; the chosen RWD is the second.
    EXPECT_EQ(Preferences::GetText("Drive"), "[false,true,false]");

    Tap("Tabs/Figures");
    DragBy("Year/Min", {0.15f, 0});
    DragBy("Year/Max", {-0.08f, 0});
    // The years are read from the labels after dragging, because the place where a drag ends
    // depends on the layout. Both ends belong to the range.
    int from = Figure("Year/From");
    int to = Figure("Year/To");
    CardRecordList expected =
        CardsWhere([&](const CardData& car) { return IsRear(car) && car.Year() >= from && car.Year() <= to; });
    // Makes sure that the drags really excluded cars; otherwise the count below would pass even if
    // the slider did nothing.
    ASSERT_LT(expected.size(), CardsWhere(IsRear).size());
    SeeCount(expected.size(), 200);
    TakePicture("figures");
    for (std::string tab : {"Makers", "Countries", "Tags", "Status"}) {
        Tap("Tabs/" + tab);
        TakePicture(tab);
    }
    // The query has been changing with each tap, but the grid must not hear of it before OK.
    EXPECT_THAT(grid.heard, SizeIs(0));
    Tap("OK");
    EXPECT_THAT(grid.heard, ElementsAre(Param(filters)));
    EXPECT_EQ(filters->GetFilteredCardRecordsList(), expected);

    // The same query is opened again, so the chosen years must show up as a chip, and an OK
    // without a change must not send a second message.
    OpenFilters();
    See(fmt::format("Chips/*{}-{}", from, to));
    SeeCount(expected.size(), 200);
    Tap("OK");
    EXPECT_THAT(grid.heard, SizeIs(1)) << "nothing was touched";
}

TEST_F(CardFiltersJourneyTest, TheTopSpeedSliderGoesByWhatTheCardsShow) {
    // Looks for a card whose upgraded top speed lies above its rounded figure: 150.4 is shown as
    // 150, for example. The check itself upgrades the card, so the cards tried before the match
    // stay upgraded too.
    auto isRoundedDownOnceUpgraded = [](const std::shared_ptr<CardRecord>& card) {
        CardRecord::UpgradeDatas parts;
        parts.fill(UpgradeData{0, 2});
        card->ApplyUpgradesForBatchResolve(parts);
        return card->TopSpeed() > std::round(card->TopSpeed());
    };
    auto found = std::ranges::find_if(*deck, isRoundedDownOnceUpgraded);
    ASSERT_NE(found, deck->end());
    const std::shared_ptr<CardRecord>& card = *found;
    OpenFilters();
    Tap("Tabs/Figures");
    auto slider = Find("Pages/TopSpeed").FindBelow<UIMinMaxSlider>(Inactive::Skip);
    // Sets the upper end to the rounded figure. A comparison with the exact speed, 150.4 against
    // 150, would drop the card although it shows 150.
    slider->SetValues(slider->Values().minLimit, std::round(card->TopSpeed()));
    // Setting the values by code has to be followed by this toggle, with notification, for the
    // query to take them up.
    Find("Pages/TopSpeed").Find<UICardFilterQueryComponent>()->Toggle(true, Notify::Yes);
    Tap("OK");
    CardRecordList shown = filters->GetFilteredCardRecordsList();
    // Some cards must be gone, or finding the card among them would prove nothing about the
    // slider.
    EXPECT_LT(shown.size(), deck->size());
    EXPECT_EQ(std::ranges::count(shown, card), 1);
}

TEST_F(CardFiltersJourneyTest, ChipsAndResetTakeChoicesBackAndClosingChangesNothing) {
    // The search text is set on the query before the popup opens. It has no chip, and everything
    // in the popup has to work within what it finds.
    filters->SetFilterText("stringsearch", "Pellworth");
    CardRecordList found = filters->GetFilteredCardRecordsList();
    OpenFilters();
    Tap("Tabs/Countries");
    EXPECT_FALSE(CanTap("Japan - QueryButton")) << "the search leaves none";
    Tap("GreatBritain - QueryButton");
    Tap("Tabs/Tags");
    Tap("Pages/Open Air");
    // Tapping a chip takes its choice back, so the count returns to what the search alone finds.
    // Reset must do the same for the second choice and leave the search in place.
    Tap("Chips/Open Air");
    SeeCount(found.size(), 200);
    Tap("Pages/Open Air");
    Tap("Reset");
    SeeNo("FilterChip");
    SeeCount(found.size(), 200);

    // A choice followed by Close must be undone in the shared query, not merely go unannounced.
    Tap("Pages/Open Air");
    Tap("Close");
    EXPECT_THAT(grid.heard, SizeIs(0));
    EXPECT_EQ(filters->GetFilteredCardRecordsList(), found);
}

TEST_F(CardFiltersJourneyTest, AllCarsHaveNoStatusButPrizesAndWishes) {
    OpenFilters();
    Tap("Tabs/Status");
    Tap("CanBeUpgraded");
    // Going over to all cars has to drop the status chosen before, since it applies to cards a
    // player owns. The count then covers the whole card list instead of the 200 in the garage.
    Tap("Mode/AllCars");
    SeeNo("FilterChip");
    SeeCount(Game::CardList()->AllCards().size(), Game::CardList()->AllCards().size());
    Tap("Tabs/Countries");
    TakePicture("all-countries");
    Tap("Tabs/Status");
    EXPECT_FALSE(CanTap("CanBeUpgraded"));
    Tap("IsPrizeCar");
    TakePicture("all-cars");
    Tap("OK");
    EXPECT_THAT(filters->GetFilteredCardRecordsList(), SizeIs(Game::CardList()->PrizeCards().size()));
}

TEST_F(CardFiltersJourneyTest, OneSorterIsChosenAndRemembered) {
    Game::Find<IScreenManager>()->Open<UICardSortOptionsPopup>();
    // Another sorter replaces the first one. The second tap on ByTopSpeed then turns its direction
    // around, which is why the result is descending.
    Tap("ByYear");
    Tap("ByTopSpeed");
    Tap("ByTopSpeed");
    TakePicture("sort");
    Tap("OK");
    const auto* chosen = grid.heard.at(0).As<CardSortSelectedData>();
    ASSERT_TRUE(chosen && chosen->sorter);
    EXPECT_EQ(chosen->sorter->Name(), "By Top Speed");
    EXPECT_EQ(chosen->sortType, CardSortType::Descending);

    // Opening the popup with the earlier message restores its choice, so the next tap on
    // ByTopSpeed carries on from descending.
    Game::Find<IScreenManager>()->Open<UICardSortOptionsPopup>(grid.heard[0]);
    std::vector<GUID> offered;
    // Hidden toggles are included, so a sorter that is merely out of sight isn't taken for
    // missing. Each sorter group must have exactly one toggle, and a group that is no sorter none.
    for (const auto& toggle : Find("Sorters").FindAllBelow<UICardSortToggle>(Inactive::Include)) {
        offered.push_back(toggle->CardGroupGuid());
    }
    for (const CardGroupData& group : Game::CardGroupList()->CardGroups()) {
        EXPECT_EQ(std::ranges::count(offered, group.Guid()), group.IsSorter() ? 1 : 0) << group.Name();
    }
    Tap("ByTopSpeed");
    Tap("OK");
    // The third tap in the cycle leaves nothing chosen, and OK then sends an empty message instead
    // of a sorter.
    EXPECT_TRUE(grid.heard.at(1).IsNone()) << "after high to low comes off";
}

TEST_F(CardFiltersJourneyTest, ARequirementListsItsLinesAndSwitches) {
    Game::Find<IScreenManager>()->Open<UICardSortOptionsPopup>();  // any open popup will do
    SceneObject& place = Find("Sorters");
    // Hides the popup's own sorters, so that their texts can't be mistaken for those of the entry.
    for (SceneObject* sorter : place.Children()) {
        sorter->SetActive(false);
    }
    const ILocalisationService& texts = *Game::Find<ILocalisationService>();
    auto entry = Assets::Get<ObjectTemplate>("CardFilterCriteria")->Instantiate(&place).Find<UICardFilterCriteria>();
    int switches = 0;
    entry->OnEnableToggle.Add(entry.Get(), [&] { ++switches; });
    entry->SetupCriteria({"Year", "Country", "Drive"}, {"1990-1999", "Japan", "RWD"}, 0, texts);
    See("BONUS_POINTS");
    // Sets up the same entry again with two lines instead of three, so the leftover third line,
    // RWD, must disappear.
    entry->SetupCriteria({"Rarity", ""}, {"Common, Rare", "Classics"}, 3, texts);
    See("3x *");
    SeeNo("RWD");
    Tap("Switch");
    EXPECT_TRUE(entry->IsOn());
    EXPECT_EQ(switches, 1);
    TakePicture("requirement");
    Tap("Expand");
    SeeNo("Classics");
    TakePicture("folded");
    Tap("Expand");
    See("Classics");
    // Unfolding must bring back just the two current lines, not the one left over from the first
    // setup.
    SeeNo("RWD");
}

}  // namespace
}  // namespace gridlane
