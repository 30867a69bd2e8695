// New cars are kept and sold before the server knows. Whatever happens in between, nobody loses a car or cash.
#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/currency_type.h"
#include "contracts/ui/ui_event_data.h"
#include "player/currency.h"
#include "tests/player/owner_test.h"

namespace gridlane {
namespace {

using enum UIEventCode;

// Plays out choices about won cars while the game is killed, the server is away, or requests are
// refused or go unanswered, and compares the number of kept cars and the cash before and after. A
// car is delivered as held, a choice about it is routed as a UI event, time passes, and the game
// is brought home before it is checked against the server. One parameterised test runs each deed
// of one table through each mishap of another; the single tests after it script overlaps the
// tables cannot express.
class NewCarsTest : public OwnerTest {
protected:
    struct Wealth {
        int cars;
        int cash;
        bool operator==(const Wealth&) const = default;
        // GoogleTest finds this by argument-dependent lookup, so a failed comparison prints
        // readable amounts instead of raw bytes.
        friend void PrintTo(const Wealth& wealth, std::ostream* out) {
            *out << wealth.cars << " cars and " << wealth.cash << " cash";
        }
    };
    static Wealth Own() {
        // Held cars are left out, so keeping one adds 1 car, while selling one changes only the
        // cash.
        return {static_cast<int>(Deck().KeptCards().size()), Game::Currency()->GetBalance(CurrencyType::Cash)};
    }
    std::shared_ptr<CardRecord> Win() {
        Give(gifts::CardsOfTier(2, 1, CardServerState::kHeld));
        DeliverHeldCards(*this);
        // Taken from the back because an earlier win may still be held, as in the test that wins
        // two cars before it sells either.
        return Deck().HeldCards().back();
    }
    void Fail(const char* path, const std::string& how, int times = 1) {
        // Doubled braces are literal ones for fmt. The text in how is pasted in as a raw JSON
        // member, and times 0 stands for every request.
        Disturb(fmt::format(R"({{"path": "{}", "times": {}, {}}})", path, times, how));
    }
    /// Returns whether a message had to be read on the way.
    bool GoHome() {
        bool isTold = false;
        for (const char* message : {"ConfirmationPopup/BUTTON_OK", "MessagePopup/OK", "NetworkRequestScreen/Touch"}) {
            // After a mishap that ended the run there is nothing to tap, so the result is false
            // and ReachHome has to bring the game back.
            if (IsRunning() && CanTap(message)) {
                Tap(message);
                isTold = true;
            }
        }
        ReachHome();
        return isTold;
    }
};

// ---- Whatever the player does, and whatever goes wrong within the next seconds

struct Deed {
    const char* name;
    const char* path;
    int cars;  // what it changes
    // Both numbers are differences from the wealth before the deed: a fusion has -3 and -500, as
    // three feeders and its price go.
    int cash;
    void (*act)(const std::shared_ptr<CardRecord>& card);
    bool (*isFor)(const CardRecord& card) = nullptr;  // null: for a new car

    bool IsAboutNewCar() const { return !isFor; }
};

void Fuse(const std::shared_ptr<CardRecord>& card) {
    CardRecordList feeders = Game::Find<PlayerDeck>()->KeptCards();
    std::erase_if(feeders, [&](const auto& feeder) { return !CanFeedFuse(*feeder, *card); });
    // Three feeders match the -3 in the table. resize would fill up a shorter list with empty
    // pointers, so the deck must hold at least three that fit.
    feeders.resize(3);
    Route(Card_FuseCards, CardFuseCardsData{card, feeders, CardUpgradeType::Engine, 3});
}

void Upgrade(const std::shared_ptr<CardRecord>& card) {
    Route(Card_Upgrade, CardFuseUpgradeConfirmParams{card, CardUpgradeType::Engine, "", {}, true});
}

// With the code as a template argument each instance is a plain function without captures, which
// is what Deed::act can point to.
template <UIEventCode code>
void Ask(const std::shared_ptr<CardRecord>& card) {
    Route(code, card);
}

// All deeds run in this order on one deck, so each meets what the earlier ones left behind.
const Deed kDeeds[] = {
    {"service", "api/game/servicecard_v2", 0, -50, &Ask<Card_Service>,
     [](const CardRecord& card) { return card.RequiresService(); }},  // first, because races come back
    {"keep", "api/game/keepcards", 1, 0, &Ask<Card_Keep>},
    {"keep and lock", "api/game/keepandlockcards", 1, 0, &Ask<Card_KeepAndLock>},
    {"sell", "api/game/sellcards", 0, 500, &Ask<Card_Sell>},
    {"lock", "api/game/lockcard", 0, 0, &Ask<Card_Lock>, [](const CardRecord& card) { return !card.IsLocked(); }},
    {"upgrade", "api/game/upgradecard", 0, -100, &Upgrade,
     [](const CardRecord& card) { return card.CardData().Tier() == 2 && !card.IsUpgraded(); }},
    {"fuse", "api/game/fusecard_v3", -3, -500, &Fuse,
     [](const CardRecord& card) { return CanFuseNow(card, CardUpgradeType::Engine); }},
};

struct Mishap {
    const char* name;
    // A message can be lost together with the run, so the test does not insist on one in that
    // case.
    bool endsRun;
    bool isRefusal;
    // Gets the deed as a callback because the moment matters: Refusal prepares the server before
    // it calls act, while Kill calls act first.
    std::function<void(Journey& journey, const char* path, const std::function<void()>& act)> happen;
};

const Mishap kMishaps[] = {
    {"Kill", true, false,
     [](Journey& journey, const char*, const std::function<void()>& act) {
         act();
         journey.Wait(0.05s);
         journey.Kill();
         // One day past kHoldTime, so that the choice has to count even after the time for holding
         // the car is over.
         journey.Wait(kHoldTime + 24h);
     }},
    {"QuitWithoutServer", true, false,
     [](Journey& journey, const char*, const std::function<void()>& act) {
         // The server goes before the deed and returns only after the game has quit, so the choice
         // can reach it only from what the game has saved.
         journey.KillServer();
         act();
         journey.Wait(1s);
         journey.Quit();
         journey.StartServer();
         journey.Wait(48h);
     }},
    {"TwoDaysMinimised", false, false,
     [](Journey& journey, const char*, const std::function<void()>& act) {
         journey.KillServer();
         act();
         journey.Minimise();
         journey.Wait(48h);
         journey.StartServer();
         journey.Restore();
     }},
    {"Refusal", false, true,
     [](Journey& journey, const char* path, const std::function<void()>& act) {
         journey.Disturb(fmt::format(R"({{"path": "{}", "status": 400}})", path));
         act();
     }},
    {"ExpiredTokenAfterTrouble", false, false,
     [](Journey& journey, const char* path, const std::function<void()>& act) {
         // The path meets two different troubles in a row, so the attempt after the 503 has to
         // cope with an expired token as well.
         journey.Disturb(
             fmt::format(R"([{{"path": "{0}", "status": 503}}, {{"path": "{0}", "expired": true}}])", path));
         act();
     }},
    {"BootSync", false, false,
     [](Journey& journey, const char*, const std::function<void()>& act) {
         act();
         journey.Wait(1s);
         // The sync starts one second after the deed, and what it brings must neither undo the
         // choice nor repeat it.
         Game::Find<INetworkSyncService>()->StartBootSync();
     }},
};

class NewCarsMishapTest : public NewCarsTest, public testing::WithParamInterface<Mishap> {};

TEST_P(NewCarsMishapTest, CostsNoCarAndNoCashAndWhatIsUndoneIsTold) {
    // These cards must include a match for each deed on a kept card, because the search below
    // dereferences its result directly.
    Give(gifts::CardsOfTier(2, 5), gifts::CardsOfTier(1, 1), gifts::RacesLeft(0), gifts::CardsOfTier(2, 1),
         gifts::Upgraded(3, 0, 0));
    ReachHome();
    for (const Deed& deed : kDeeds) {
        SCOPED_TRACE(deed.name);
        CardRecordList cards = Deck().KeptCards();
        std::shared_ptr<CardRecord> card =
            deed.IsAboutNewCar() ? Win()
                                 : *std::ranges::find_if(cards, [&](const auto& any) { return deed.isFor(*any); });
        // Measured after Win, whose car is still held. With 10 kept cars, keep expects 11
        // afterwards and fuse expects 7.
        Wealth before = Own();
        Wealth after{before.cars + deed.cars, before.cash + deed.cash};

        GetParam().happen(*this, deed.path, [&] { deed.act(card); });
        if (IsRunning()) {
            Wait(10s);
        }
        bool isTold = GoHome();
        AgreeWithServer();
        // Without a refusal, only a deed on a kept card may come to nothing. Lock changes neither
        // number, so it takes this branch even when it has worked.
        if (GetParam().isRefusal || (Own() == before && !deed.IsAboutNewCar())) {
            EXPECT_EQ(Own(), before);
            // A lock that worked makes isFor false, so no message is demanded. New cars are tested
            // first because their isFor is null.
            bool isLeftToDo = deed.IsAboutNewCar() || deed.isFor(*Deck().GetKeptCard(card->Guid()));
            EXPECT_TRUE(isTold || GetParam().endsRun || !isLeftToDo);
        } else {
            EXPECT_EQ(Own(), after);
            EXPECT_FALSE(isTold);
        }
    }
    Wealth last = Own();
    // A saved request that was sent again would show here, for example as another 500 for a sale.
    Restart();
    EXPECT_EQ(Own(), last) << "nothing is done once more";
}

// The mishap names become part of the test names and therefore have no spaces; the deed names go
// only into traces and may have them.
INSTANTIATE_TEST_SUITE_P(, NewCarsMishapTest, testing::ValuesIn(kMishaps),
                         [](const auto& mishap) { return mishap.param.name; });

// ---- What else can come in between

TEST_F(NewCarsTest, ASaleWhoseAnswersAreLostIsPaidOnceAndRaisesNoAlarm) {
    ReachHome();
    Wealth before = Own();
    Fail("api/game/sellcards", R"("never": true)", 2);
    std::shared_ptr<CardRecord> later = Win();
    Route(Card_Sell, Win());
    for (int second = 0; second < 80; ++second) {
        Wait(1s);
        if (second == 10) {
            Route(Card_Sell, later);  // is answered before the first is sent again
        }
    }
    Route(Card_Sell, Win());  // goes out together with the first
    Wait(10s);
    EXPECT_FALSE(GoHome());
    AgreeWithServer();
    // Three sales at 500 each; the number of cars stays, as none of the three was ever kept.
    EXPECT_EQ(Own(), (Wealth{before.cars, before.cash + 1500}));
}

TEST_F(NewCarsTest, ChoicesOutlastNoticesThatEndTheRun) {
    ReachHome();
    Wealth before = Own();
    for (int status : {426, 451}) {
        SCOPED_TRACE(status);
        Fail("api/game/*", fmt::format(R"("status": {})", status));
        ExpectError("");
        Route(Card_Keep, Win());
        Wait(5s);
        Kill();
        Wait(48h);
        ReachHome();
        AgreeWithServer();
        // Counts up in each round, because the car kept under 426 is still there when 451 has its
        // turn.
        EXPECT_EQ(Own().cars, ++before.cars);
    }
}

TEST_F(NewCarsTest, WhatThePlayerDoesNextWithACarWaitsUntilItIsKept) {
    ReachHome();
    // The first element fixes the tuple type, so the braces after it can convert. Keeping and
    // upgrading gives +1 and -100; keeping and selling gives 0 and +500.
    for (auto [act, cars, cash] : {std::tuple(&Upgrade, 1, -100), {&Ask<Card_Sell>, 0, 500}}) {
        Wealth before = Own();
        Fail("api/game/keepcards", R"("status": 503)", 3);
        std::shared_ptr<CardRecord> card = Win();
        Route(Card_Keep, card);
        // Routed at once, while keeping still has three failures ahead, so this deed has to wait
        // for a car the server does not yet count as kept.
        act(card);
        Wait(20s);
        EXPECT_FALSE(GoHome());
        AgreeWithServer();
        EXPECT_EQ(Own(), (Wealth{before.cars + cars, before.cash + cash}));
    }
}

TEST_F(NewCarsTest, TroubleWithThemIsNotShownToAPlayerWhoWaitsForSomethingElse) {
    ReachHome();
    Wealth before = Own();
    Fail("api/game/keepcards", R"("status": 503)", 2);
    Route(Card_Keep, Win());
    // The player now waits for the lock, and the failures of keeping in the background must not
    // put a message in the way.
    Route(Card_Lock, Deck().KeptCards()[0]);
    Wait(15s);
    EXPECT_FALSE(GoHome());
    AgreeWithServer();
    EXPECT_EQ(Own(), (Wealth{before.cars + 1, before.cash}));
}

TEST_F(NewCarsTest, ChoicesThatKeepFailingLetThePlayersRequestGoFirst) {
    ReachHome();
    Fail("api/game/keepcards", R"("status": 503)", 0);  // all of them
    Route(Card_Keep, Win());
    std::shared_ptr<CardRecord> card = Deck().KeptCards()[0];
    Route(Card_Lock, card);
    // Keeping cannot succeed here, so only the lock is awaited and the wealth is not compared at
    // the end.
    WaitUntil("it is locked", [&] { return card->IsLocked(); });
}

}  // namespace
}  // namespace gridlane
