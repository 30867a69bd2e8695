// A pack is bought in every way, from everywhere, while something goes wrong and the player won't sit still.
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_products_service.h"
#include "contracts/store/store_deeplink_payload.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "foundation/events/event_router.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "tests/features/store/offers_test.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

// Both game currencies are charged by the same request, while real money is taken in the shop's
// dialog before its request goes out, so trouble on that path hits a sale that is already paid.
// The last number has to be exactly what the offer delivers, because BuyOnce compares both decks
// with it.
constexpr Payment kPayments[] = {{"Cash", "CARDPACK_BARN_FIND", "CashButton", "api/game/claimoffer", 3},
                                 {"Gold", "CARDPACK_PADDOCK", "GoldButton", "api/game/claimoffer", 5},
                                 {"Money", "Pit crew", "MoneyButton", kCompletePurchaseEndPoint, 3}};

enum class Counter { Store, Home, OfferPopup, PackPopup };
enum class Trouble { None, Slow, FailsOnce, FailsForLong, ServerIsDown, ServerDiesAfterwards };
enum class Player { PressesBack, PressesHome, PressesAgain };

// Runs one journey for each payment: GoTo brings up the button at one of the counters, then
// BuyOnce presses it, makes the trouble and checks that the pack came exactly once.
class PurchaseTest : public OffersJourneyTest, public testing::WithParamInterface<Payment> {
protected:
    void GoTo(Counter counter) {
        // The offer has to be on sale at this moment, since Available gives null otherwise;
        // SellOnly in the test sees to that.
        std::shared_ptr<OfferData> offer = Available(GetParam().offer);
        switch (counter) {
            case Counter::Store:
                Route(GameEventCode::Store_RequestStoreScreen, StoreDeeplinkPayload{.OfferGUID = offer->Guid});
                See("StoreScreenPackPurchaseConfirmationPopup");
                break;
            case Counter::Home:
                Tap("FirstOffer");
                break;
            case Counter::OfferPopup:
                UIOfferPopupBase::Open(offer);
                break;
            case Counter::PackPopup:
                CardPackPopupPurchaseControllerFactory::OpenSale(offer->Pack(), offer, "Store");
        }
        See(GetParam().button);
    }

    void Arrange(Trouble trouble) {
        auto disturb = [this](const char* how) {
            // Doubled braces stand for single ones in fmt, so Slow with gold becomes {"path":
            // "api/game/claimoffer", "late": 12}.
            Disturb(fmt::format(R"({{"path": "{}", {}}})", GetParam().path, how));
        };
        switch (trouble) {
            case Trouble::None:
            // BuyOnce takes the server down by itself, so no rule is needed for it here.
            case Trouble::ServerIsDown:
                break;
            case Trouble::Slow:
                disturb(R"("late": 12)");
                break;
            case Trouble::FailsOnce:
                disturb(R"("status": 503)");
                break;
            case Trouble::FailsForLong:
                disturb(R"("status": 503, "times": 4)");
                break;
            case Trouble::ServerDiesAfterwards:
                disturb(R"("never": true)");  // it has carried out the request, and nobody knows
        }
    }

    // Called at every turn of the loop in BuyOnce, so a press that isn't possible just now is left
    // out and may come at a later turn.
    void Fidget(Player player, const Target& button) {
        if (player == Player::PressesBack && Place() != "HomeScreen") {
            Back();
        } else if (player == Player::PressesHome && CanTap("TopBarScreen/Home")) {
            QuickTap("TopBarScreen/Home");
        } else if (player == Player::PressesAgain) {
            QuickTap(button);  // or whatever lies there now
        }
    }

    /// Whether anything tells the player that the purchase is under way.
    bool TellsWhereItStands() {
        for (const char* sign :
             {"POPUP_WAITING_FOR_PLAY_STORE", "PAYMENT_COMPLETE", "PAYMENT_ON_ITS_WAY", "NetworkRequestScreen"}) {
            if (Shows(sign)) {
                return true;
            }
        }
        return false;
    }

    void BuyOnce(Trouble trouble, Player player) {
        // The server's cards and the game's are counted separately, so a pack that reaches only
        // one of them, or one of them twice, is noticed at the end.
        size_t before = CardsOnServer();
        int held = Held();
        bool isTold = false;
        Arrange(trouble);
        QuickTap(GetParam().button);
        // The place is kept rather than the button's name, so that PressesAgain can hit the same
        // spot after the button has gone.
        Target button = FingerPlace();
        // The path is a plain pointer to characters; the std::string makes this compare the text
        // and not the address.
        if (GetParam().path == std::string(kCompletePurchaseEndPoint)) {
            Tap("BillingDialog/Buy");
        }
        if (trouble == Trouble::ServerDiesAfterwards) {
            // Without this wait the server could die before it has sold anything, which would be
            // the same case as ServerIsDown.
            WaitUntil("the server has sold it", [&] { return CardsOnServer() > before; });
        }
        if (trouble == Trouble::ServerIsDown || trouble == Trouble::ServerDiesAfterwards) {
            KillServer();
            Wait(3s);
            // Asked while the server is still away, because the loop below only starts once it is
            // back.
            isTold = TellsWhereItStands();
            StartServer();
        }
        while (Held() == held) {
            // Looked up before the message is tapped away, as that message may be the very sign
            // that counts.
            isTold = isTold || TellsWhereItStands();
            if (CanTap("MessagePopup/OK")) {
                Tap("MessagePopup/OK");
            }
            Fidget(player, button);
            EXPECT_FALSE(Shows("BillingDialog")) << "it is sold already";
            Wait(0.5s);
        }
        // The player must have been told in the four troubles that take long; an untroubled
        // purchase or a single failure may be over before any sign appears.
        EXPECT_TRUE(isTold || trouble == Trouble::None || trouble == Trouble::FailsOnce);
        Wait(2s);
        if (!Shows("Room")) {  // the player has gone where no pack follows them
            Tap("TopBarScreen/Home");
        }
        OpenThePack();
        Wait(1s);
        // Left open, the offer to buy again would lie over the next counter.
        if (CanTap("PackRebuyConfirmationPopup/Close")) {
            Tap("PackRebuyConfirmationPopup/Close");
        }
        Wait(2s);
        // Two seconds are left for a second delivery of the same pack to show itself.
        EXPECT_FALSE(Shows("Room")) << "it has been opened already";
        EXPECT_EQ(Held(), held + GetParam().cars);
        EXPECT_EQ(CardsOnServer(), before + static_cast<size_t>(GetParam().cars));
    }

    size_t CardsOnServer() { return PlayerOnServer().Get<PlayerCards>().cards->size(); }
};

TEST_P(PurchaseTest, APackIsPaidDeliveredAndOpenedOnceWhateverHappens) {
    constexpr int kBudget = 1000000;
    SetPatience(5min);
    SellOnly({GetParam().offer}, [](OfferDto& offer) {  // it comes first at home, too, and doesn't run out
        offer.priority = 1000;
        offer.maxClaims = 900;
    });
    Give(gifts::Gold(kBudget), gifts::Cash(kBudget));
    ReachOffers();
    int purchases = 0;
    for (Trouble trouble : {Trouble::None, Trouble::Slow, Trouble::FailsOnce, Trouble::FailsForLong,
                            Trouble::ServerIsDown, Trouble::ServerDiesAfterwards}) {
        // Each counter has one fixed habit of the player, so a payment takes 6 x 4 = 24 purchases
        // instead of the 72 of all combinations.
        for (auto [counter, player] : {std::pair(Counter::Store, Player::PressesAgain),
                                       {Counter::Home, Player::PressesHome},
                                       {Counter::OfferPopup, Player::PressesBack},
                                       {Counter::PackPopup, Player::PressesAgain}}) {
            // The numbers are positions in the enums: "trouble 4, counter 1" is ServerIsDown at
            // Home.
            SCOPED_TRACE(fmt::format("trouble {}, counter {}", static_cast<int>(trouble), static_cast<int>(counter)));
            ReachHome();
            GoTo(counter);
            BuyOnce(trouble, player);
            ++purchases;
        }
    }
    std::shared_ptr<OfferData> offer = Available(GetParam().offer);
    EXPECT_EQ(Gold(), kBudget - purchases * offer->GoldCost());
    // Cash can move both ways, since a pack may bring a cash reward; the clone carries the offer's
    // changes to the pack, so the reward is read from it.
    EXPECT_EQ(Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Cash),
              kBudget + purchases * (offer->Pack()->CloneWithOfferData(*offer)->CashReward() - offer->CashCost()));
    AgreeWithServer();
}

INSTANTIATE_TEST_SUITE_P(, PurchaseTest, testing::ValuesIn(kPayments),
                         [](const auto& payment) { return payment.param.name; });

}  // namespace

}  // namespace gridlane
