// When looking after a card doesn't go as planned: too little money, a server that says no, time that runs out.
#include "contracts/cards/car_types.h"
#include "contracts/game/i_network_sync_service.h"
#include "engine/core/format.h"
#include "features/card_care/fuse/ui_card_fuse_grid.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/information/ui_card_options.h"
#include "foundation/sheets/design_table.h"
#include "platform/feature_sets/feature_set_collection.h"
#include "tests/features/card_care/card_care_test.h"

namespace gridlane {

namespace {

// Adds helpers that take a picture of the player's state as text, let a purchase go wrong, and
// compare the two.
class CardCareMishapTest : public CardCareTest {
protected:
    // Needs the upgrade popup with the engine ready for a fuse, where the cash button leads to the
    // candidates. At least three of them must be there, one for each slot.
    void FillFuseSlots() {
        Tap("Engine/Cash");
        for (int i = 1; i <= 3; ++i) {
            Drag(Format("CardFuseGridPanel/Candidate#{0}", i), Format("Slot{0}", i));
        }
    }

    void ExpectStoreInsteadOfPurchase(const char* button) {
        std::string before = State();
        Tap(button);
        See("StorePopup");
        Back();
        // The way back from the store has to end at the same button, so that the player can try
        // again.
        See(button);
        EXPECT_EQ(State(), before) << button;
    }

    /// Does `buy` twice: the first time the server refuses, which must change nothing, and the second time it must
    /// work. `buy` can start from any screen.
    void RefuseOnce(const char* path, const std::function<void()>& buy) {
        // Names the request in any failure below, since one test calls this helper several times.
        SCOPED_TRACE(path);
        ReachHome();
        std::string before = State();
        // Refuses a single request with status 400, so the second purchase goes through
        // undisturbed.
        Disturb(Json{{"path", path}, {"times", 1}, {"status", 400}}.dump());
        buy();
        Tap("NetworkRequestScreen/Touch");
        ReachHome();
        AgreeWithServer();
        EXPECT_EQ(State(), before);
        buy();
        AgreeWithServer();
        // The purchase must change something that State prints, or this check can't tell that it
        // worked.
        EXPECT_NE(State(), before);
    }

    // Needs the fixture's car in the garage: its tune, fuse and races are read through Kept(),
    // which is null without it.
    static std::string State() {
        return fmt::format("{}, fusing {}, {} races, {} cards, {} cash, {} gold", TuneOfCard(), Kept()->FuseRequested(),
                           Kept()->ServiceInterval(), Deck().KeptCards().size(), Cash(), Gold());
    }
};

TEST_F(CardCareMishapTest, TooLittleCashLeadsToTheStoreAndBuysNothing) {
    Give(gifts::Cash(999), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 5));
    OpenUpgrades();
    Tap("Weight/Choose");
    ExpectStoreInsteadOfPurchase("Weight/Cash");
    Tap("Engine/Choose");
    FillFuseSlots();
    ExpectStoreInsteadOfPurchase("Engine/Buy");
    // The three chosen cards are still in their slots after the detour to the store.
    See("3/3");
    AgreeWithServer();
}

TEST_F(CardCareMishapTest, AFuseThatEndsBehindTheStoreClosesOnlyTheOfferToFinishIt) {
    Give(gifts::Gold(0), gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::Fusing(CardUpgradeType::Engine));
    OpenCard();
    Tap("UpgradeCardButton");
    ExpectStoreInsteadOfPurchase("BuyButton");
    // Opens the store a second time and stays there, so the fuse ends while the offer to finish it
    // lies underneath.
    Tap("BuyButton");
    Wait(3h);
    Wait(2s);
    See("StorePopup");
    // The offer has lost its purpose and must be gone, but the store on top has to stay open.
    EXPECT_FALSE(Game::ScreenManager()->IsNamedPopupOpen("SpeedUpConfirmationPopup"));
    Back();
    See("3/24");
}

TEST_F(CardCareMishapTest, WhatCostsMoneyCanBeRefusedAndBoughtAgain) {
    Give(gifts::Card(kCar), gifts::Upgraded(2, 0, 0), gifts::RacesLeft(0), gifts::CardsOfTier(4, 5));
    auto payForTime = [this](const char* button) {
        OpenCard();
        Tap(button);
        Tap("BuyButton");
    };
    // The order matters, because each call ends with a purchase that worked and the next builds on
    // it. The worn car is serviced, the engine goes from step 2 to 3, step 3 makes it ready for a
    // fuse, and the running fuse can then be cut short.
    RefuseOnce("api/game/servicecard_v2", [&] { payForTime("ServiceButton"); });
    RefuseOnce("api/game/upgradecard", [this] {
        OpenUpgrades();
        Tap("Engine/Cash");
    });
    RefuseOnce("api/game/fusecard_v3", [this] {
        OpenUpgrades();
        FillFuseSlots();
        Tap("Engine/Buy");
    });
    RefuseOnce("api/game/skipfuse_v2", [&] { payForTime("UpgradeCardButton"); });
}

TEST_F(CardCareMishapTest, APresetAndARetuneCanBeRefusedAndTriedAgain) {
    // Enough for the whole preset 996: 9 + 9 + 6 = 24 steps and 2 + 2 + 1 = 5 fuses.
    Give(gifts::Card(kCar), gifts::Item("UpgradeToken5", 24), gifts::Item("FuseToken5", 5));
    auto choosePreset = [this](const char* button, const char* preset) {
        OpenCard();
        Tap(button);
        Tap(preset);
        Tap("Yes");
    };
    // Announced before the refusal that brings it about.
    ExpectError("Error Processing MaxUpgrade");
    RefuseOnce("api/game/turboupgradecard", [&] { choosePreset("UpgradeCardButton", "Presets/996"); });
    // Retuning from 996 to 969 relies on the preset that was bought in the call before.
    RefuseOnce("api/game/retunecard", [&] { choosePreset("RetuneCardButton", "Presets/969"); });
}

TEST_F(CardCareMishapTest, ASecondTapWhileTheServerIsSlowBuysNoSecondStep) {
    Give(gifts::Card(kCar));
    OpenUpgrades();
    int price = Figure("Engine/Cash/Price");
    // Holds the answer back, so the second tap falls while the first purchase is still under way.
    // The wait below is longer than the delay, so a second purchase would show in the balance.
    Disturb(R"({"path": "api/game/upgradecard", "times": 1, "late": 2})");
    QuickTap("Engine/Cash");
    QuickTap(FingerPlace());
    Wait(5s);
    AgreeWithServer();
    EXPECT_EQ(Cash(), 50000 - price);
}

TEST_F(CardCareMishapTest, ASyncLeavesNoPopupWithACardThatItHasReplaced) {
    Give(gifts::Card(kCar));
    OpenUpgrades();
    Tap("Engine/Cash");
    // Keeps the old record alive for the comparison below, which is by pointer: an equal card in a
    // new record counts as replaced.
    std::shared_ptr<CardRecord> before = Kept();
    Game::Find<INetworkSyncService>()->StartBootSync();  // the game does so after a refused sale
    WaitUntil("the card is replaced", [&] { return Kept() != before; });
    SeeNo("CardUpgradePopup");
    SeeNo("CardInfoPopup");
    TapCard();
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    // The first step was bought on the old record and the second on the new one. A total of 2
    // shows that the replacement carried the first step over.
    See("2/24");
}

TEST_F(CardCareMishapTest, TheEndOfRetuningClosesItsPopups) {
    Give(gifts::Card(kCar), gifts::Upgraded(9, 9, 6));
    OpenCard();
    // Retuning now ends in 600 seconds, so the 11 minutes below pass its end.
    DesignTable<FeatureSetCollection>()->SetFeatureExpiryDate("Retuning",
                                                              Game::ServerTime() + TimeSpan::FromSeconds(600));
    See("RetuneEnds");
    Tap("RetuneCardButton");
    Tap("Engine/Refund");
    Wait(11min);
    SeeNo("CardUpgradePopup");
    SeeNo("CardInfoPopup");
    // The refund was opened but not confirmed, so the tune is still the full one: 9 steps read as
    // 3.3 and 6 as 2.3.
    EXPECT_EQ(TuneOfCard(), "3.3, 3.3, 2.3");
}

TEST_F(CardCareMishapTest, ACandidateListensOnceHoweverOftenItsListIsRefreshed) {
    // Makes the inherited member nameable from here. The pointer taken through it still belongs to
    // the base type, so it works on a candidate that is no Inside.
    struct Inside : UICardFuseGridEntry {
        using UICardFuseGridEntry::m_eventSubscriptions;
    };
    Give(gifts::Card(kCar), gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(4, 5));
    OpenUpgrades();
    Tap("Engine/Cash");
    UICardFuseGridEntry& candidate =
        *Find("CardFuseGridPanel/Candidate#1").FindAbove<UICardFuseGridEntry>(Inactive::Skip);
    // Called by hand to stand for two refreshes of the list; the subscriptions must not pile up.
    candidate.IsOnscreenCallback();
    candidate.IsOnscreenCallback();
    EXPECT_EQ((candidate.*&Inside::m_eventSubscriptions).size(), 1u);
}

TEST_F(CardCareMishapTest, APrizeThatIsOnlyPromisedCanBeNeitherKeptNorSold) {
    ReachHome();
    // This card is made on the spot and never enters the player's deck.
    auto card = std::make_shared<CardRecord>(gifts::CarNamed(kCar));
    GUID match = GUID::Generate();
    Game::ScreenManager()->Open<UICardInfoPopup>(Param::Of(CardWithSource{card, match}));
    See("CardInfoPopup/Card");
    // The popup was opened with a card and a match, and the match must end up as the card's
    // source.
    EXPECT_EQ(card->SourceID(), match.ToString());
    for (const char* action : {"KeepButton", "More/Hold", "More/Sell"}) {
        EXPECT_FALSE(Shows(action)) << action;
    }
}

}  // namespace

}  // namespace gridlane
