/*
 * Plays a started game against the server and checks that wishes for cars are gathered, sent later
 * and kept through refusals, slow answers, reloads and a change of player. Changes show in
 * CarWishlistContext at once, while the requests follow after a pause, so the tests count what was
 * sent and let seconds pass in between.
 */
#include "cards/wishlist/car_wishlist.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/wishlist/car_wishlist_context.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "tests/server/started_game.h"

namespace gridlane {
namespace {

using ::testing::HasSubstr;

class CarWishlistTest : public GameTest {
protected:
    CarWishlistTest() { Start(&StartGame); }

    // Stands apart from the constructor because ASSERT_TRUE needs a function that returns void.
    void Start(void (*start)()) {
        start();
        ASSERT_TRUE(RunFramesUntil([] {
            auto wishlist = Game::Find<ICarWishlistService>();
            return wishlist && wishlist->IsInitialised();
        }));
        // A restart brings a new context, so it is fetched again. Clearing the list afterwards
        // makes the counts start with the test's own requests.
        m_wishlist = Game::Find<CarWishlistContext>();
        http->sent.clear();
    }
    static const GUID& Car(size_t index) { return DesignTable<CardList>()->AllCards().at(index)->Guid(); }
    void Add(size_t car) { EXPECT_TRUE(m_wishlist->AddCar(Car(car), {}, "Test", true)); }
    size_t Requests(std::string_view verb) {
        return std::ranges::count_if(http->sent, [&](const auto& sent) {
            return sent.path.find("wishlist") != std::string::npos && sent.path.ends_with(verb);
        });
    }

    Ref<CarWishlistContext> m_wishlist;
};

TEST_F(CarWishlistTest, ChangesGoOutTogetherAndSurviveRefusals) {
    // The first two wishlist requests are refused, after which the server accepts them.
    Disturb(R"([{"path": "api/playerdeck/wishlist/*", "times": 2, "status": 400}])");
    Add(0);
    RunSeconds(4);
    Add(1);
    Add(2);
    m_wishlist->RemoveCar(Car(2), {}, "Test");
    EXPECT_FALSE(m_wishlist->AddCar(Car(1), {}, "Test", true)) << "it is there already";
    RunSeconds(4);
    // Eight seconds after the first wish nothing has been sent.
    EXPECT_EQ(Requests("/add"), 0u) << "the player may go on";
    RunSeconds(20);
    // The refused request has to be repeated, which makes at least two.
    EXPECT_GE(Requests("/add"), 2u);
    size_t sent = Requests("/add") + Requests("/remove");
    RunSeconds(20);
    EXPECT_EQ(Requests("/add") + Requests("/remove"), sent) << "the server has it all";

    Start(&RestartGame);
    EXPECT_TRUE(m_wishlist->IsCarInAWishlist(Car(0)));
    EXPECT_TRUE(m_wishlist->IsCarInAWishlist(Car(1)));
    EXPECT_FALSE(m_wishlist->IsCarInAWishlist(Car(2)));
    EXPECT_EQ(m_wishlist->AllWishlistedCardsCount(), 2);
}

TEST_F(CarWishlistTest, ChangesThatWereNotSentYetHoldWhenTheGameLoadsAnew) {
    Add(0);
    // Long enough for the first wish to reach the server. The two changes after it are still
    // unsent when the sync starts, so the server's list has car 0 and lacks car 1, and the local
    // changes must win.
    RunSeconds(10);
    m_wishlist->RemoveCar(Car(0), {}, "Test");
    Add(1);
    Game::Find<INetworkSyncService>()->StartBootSync();
    RunSeconds(2);
    EXPECT_EQ(Requests("/remove"), 0u) << "the sync came first";
    EXPECT_FALSE(m_wishlist->IsCarInAWishlist(Car(0)));
    EXPECT_TRUE(m_wishlist->IsCarInAWishlist(Car(1)));
}

TEST_F(CarWishlistTest, WhoeverChangesTheirMindWhileTheServerIsSlowIsHeard) {
    Disturb(R"([{"path": "api/playerdeck/wishlist/*", "late": 15}])");
    Add(0);
    RunSeconds(6);
    m_wishlist->RemoveCar(Car(0), {}, "Test");
    RunSeconds(6);
    Add(0);
    RunSeconds(20);
    // After a restart the answer comes from the server, so the last change of mind must have
    // arrived there too.
    Start(&RestartGame);
    EXPECT_TRUE(m_wishlist->IsCarInAWishlist(Car(0)));
}

TEST_F(CarWishlistTest, ACarThatThePlayerKeepsIsWishedForNoLonger) {
    Add(0);
    Add(1);
    auto card = std::make_shared<CardRecord>(*DesignTable<CardList>()->AllCards()[0]);
    Route(UIEventCode::Card_KeepAndLock, card);
    EXPECT_FALSE(m_wishlist->IsCarInAWishlist(Car(0)));
    EXPECT_TRUE(m_wishlist->IsCarInAWishlist(Car(1)));
}

TEST_F(CarWishlistTest, AnotherPlayerDoesntInheritTheWishes) {
    Add(0);
    CorvexBackend::Get()->UserChanged.Raise("somebody else");
    RunSeconds(2);
    Add(1);  // at once, before the first wish would have been sent
    RunSeconds(10);
    // One request without car 0 means that the unsent wish of the earlier player was dropped, not
    // sent in the new player's name.
    EXPECT_EQ(Requests("/add"), 1u);
    EXPECT_THAT(http->sent.back().body, Not(HasSubstr(Car(0).ToString())));
}

TEST_F(CarWishlistTest, AFullListTakesNoMore) {
    for (size_t car = 0; car < CarWishlist::kMaxCarsCount; ++car) {
        Add(car);
    }
    // Filling the last place opens no popup, but the refused car after it does.
    EXPECT_FALSE(Game::Find<IScreenManager>()->IsAnyPopupLoadingOrActive());
    EXPECT_FALSE(m_wishlist->AddCar(Car(CarWishlist::kMaxCarsCount), {}, "Test", true));
    EXPECT_TRUE(Game::Find<IScreenManager>()->IsAnyPopupLoadingOrActive());
}

}  // namespace
}  // namespace gridlane
