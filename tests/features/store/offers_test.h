// What the journeys through offers and the store with tabs have in common.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "contracts/game/game.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/program/clock.h"
#include "features/store/offers/player_offers.h"
#include "network/formatters/record_formatter.h"
#include "network/records/store_records.h"
#include "platform/services/corvex_store.h"
#include "platform/store/local_billing.h"
#include "server/store/offer_calendar.h"
#include "tests/support/journey_test.h"

namespace gridlane {

/// From now on purchases for real money end like that, without the shop's dialog.
inline void LetShopAnswer(BillingAnswer answer) {
    CorvexStore::Get()->Owner().Find<LocalBilling>()->Settings().answer = answer;
}

/// A way to pay, and an offer that can be bought with it.
struct Payment {
    const char* name;
    const char* offer;
    const char* button;
    const char* path;  // of the request that charges or delivers
    int cars;

    friend void PrintTo(const Payment& payment, std::ostream* out) { *out << payment.name; }
};

/// It begins on a Monday morning, so that neither the day's nor the week's offers change unless a journey waits for it.
class OffersJourneyTest : public JourneyTest {
protected:
    OffersJourneyTest() {
        DateTime now = Clock::UtcNow();
        DateTime monday = now.Date() + TimeSpan::FromDays(8 - now.DayOfWeek()) + TimeSpan::FromHours(8);
        Clock::Advance((monday - now).TotalSeconds());
    }

    static int Held() { return static_cast<int>(Game::Find<IPlayerDeckService>()->HeldCards().size()); }
    static int Gold() { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Gold); }
    static PlayerOffers& Offers() { return *Game::Find<PlayerOffers>(); }

    /// The offer with that name in the server's data; null if it isn't available.
    static std::shared_ptr<OfferData> Available(const std::string& name) {
        return FirstOffer(Offers().AvailableOffers().value_or(OfferList()), name, &OfferData::AnalyticsName);
    }

    /// From now on the server sells only the offers with these names, each changed like that.
    void SellOnly(const std::vector<std::string>& names, const std::function<void(OfferDto&)>& change) {
        RecordList<OfferDto> offers;
        for (const auto& planned : OfferCalendar::Between(Clock::UtcNow(), Clock::UtcNow())) {
            if (std::ranges::count(names, *planned->analyticsName) > 0) {
                change(*offers.emplace_back(std::make_shared<OfferDto>(*planned)));
            }
        }
        Disturb(R"({"path": "api/user/activeoffers/*", "times": 0, "with": {"offers": )" + WriteRecords(offers) + "}}");
    }

    void ReachOffers() {
        ReachHome();
        WaitUntil("the offers are there", [] { return Offers().HasSettled(); });
    }

    void EnterStore() {
        ReachHome();
        Tap("StoreButton");
        See("StoreScreen");
    }

    /// Opens the pack, and returns how many cards it held, including those of rewards.
    int OpenThePack() {
        See("TapCatcher");
        int taps = 0;
        for (; Shows("Room"); ++taps) {
            Tap("TapCatcher");
            Wait(1s);
        }
        return taps - 1;
    }
};

}  // namespace gridlane
