// The game rests, and the server's time goes on. A restarted game knows only what the server says, so it shows what the
// player must find when they are back.
#include <fmt/ranges.h>

#include "contracts/events/i_event_mode_manager.h"
#include "features/ladders/ladder_manager.h"
#include "features/store/currency/periodic_iap_manager.h"
#include "network/corvex_backend.h"
#include "platform/phone.h"
#include "tests/features/store/offers_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

class RestedGameTest : public OffersJourneyTest {
protected:
    void Rest(Duration time) {
        Minimise();
        Wait(time);
        Restore();
    }
    /// All that depends on the day, as the home screen and the store show it.
    std::string News() {
        Wait(10s);
        const OfferList available = Offers().AvailableOffers().value_or(OfferList());
        std::set<std::string> offers;
        for (const std::shared_ptr<OfferData>& offer : available) {
            offers.insert(offer->AnalyticsName + " " + offer->Guid.ToString());
        }
        LadderManager& ladders = *Game::Find<LadderManager>();
        return fmt::format("{} events, {} ladders in {} categories, dot {}; offers: {}",
                           Game::Find<IEventModeManager>()->NumberPlayableEvents(), ladders.Ladders().size(),
                           ladders.GetCategories().size(), Read("Modes/Challenges"), fmt::join(offers, "\n"));
    }
};

TEST_F(RestedGameTest, AfterANightOrAWeekItKnowsWhatARestartedGameKnows) {
    Give(gifts::Level(150));
    ReachOffers();
    for (Duration time : {Duration(25h), Duration(8 * 24h)}) {
        for (bool isMinimised : {true, false}) {  // with its window open the machine may sleep
            isMinimised ? Rest(time) : Wait(time);
            std::string rested = News();
            Restart();
            EXPECT_EQ(rested, News()) << time.count() << (isMinimised ? " minimised" : "");
        }
    }
}

TEST_F(RestedGameTest, TheStoreWaitsForTodaysOffersAndPromisesNoGiftThatIsOver) {
    Give(gifts::Level(160));
    ReachOffers();
    Wait(5 * 24h);
    PeriodicIapManager& gifts = *Game::PeriodicIapManager();
    WaitUntil("it is the weekend", [&] { return gifts.IsPeriodicIapAvailable() && Offers().HasSettled(); });
    GUID saturdays = Available("Pole position")->Guid;
    Rest(3 * 24h);
    EXPECT_FALSE(gifts.IsPeriodicIapAvailable());
    Tap("StoreButton");
    See("Shelf/Pole position");
    EXPECT_NE(Available("Pole position")->Guid, saturdays);

    Disturb(R"({"path": "api/user/activeoffers/*", "times": 1, "status": 400})");
    Rest(24h);
    Wait(30s);
    EXPECT_FALSE(Available("Pole position"));
    Wait(40s);
    See("Shelf/Pole position");
}

TEST_F(RestedGameTest, FromMidnightOnGiftsAndAdvertsPayWhatTheyPromise) {
    Restart();  // the day begins at the first level
    Give(gifts::Level(150));
    Tap("DailyReward");
    EXPECT_EQ(Figure("Day1/Gift"), 500);
    Disturb(R"([{"path": "api/user/dailygift", "times": 1, "status": 400},
                {"path": "api/user/adrewards", "times": 1, "status": 400}])");
    Wait(24h);
    Wait(70s);
    std::string gifts = Read("DailyRewardInfoPopup/Week");
    Tap("DailyRewardInfoPopup/Continue");
    Tap("AdsButton");
    Wait(70s);  // a refused request is sent again after a minute
    std::string adverts = Read("ProgressiveAdsScreen/CashLadder");
    Restart();
    Tap("DailyReward");
    EXPECT_EQ(gifts, Read("DailyRewardInfoPopup/Week"));
    Tap("DailyRewardInfoPopup/Continue");
    Tap("AdsButton");
    EXPECT_EQ(adverts, Read("ProgressiveAdsScreen/CashLadder"));
}

TEST_F(RestedGameTest, AfterHoursWithoutConnectionNothingKeepsThePlayerWaiting) {
    Give(gifts::Level(150));
    ReachOffers();
    Phone::Current().isConnected = false;
    for (int i = 0; i < 60; ++i) {
        Wait(3min);
    }
    Phone::Current().isConnected = true;
    Wait(20s);
    EXPECT_FALSE(CorvexBackend::Get()->HasOpenRequests());
}

}  // namespace

}  // namespace gridlane
