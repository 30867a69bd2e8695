/*
 * Plays whole journeys through the game's screens and then reads what the local analytics services
 * have written about them. The fixture's helpers each play one feature; many end on the home
 * screen, so that they can be chained. The tests differ in the consent given at the start: agreed,
 * withdrawn and given again, or a child's. Reports are checked one by one right after a step, and
 * the order of events and the written files as a whole at the end. Both the step order and the
 * numbers of cards and sales matter, because expected counters build on everything played before.
 */
#include "cards/card_record.h"
#include "engine/core/file.h"
#include "features/store/currency/ui_store_popup.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"
#include "platform/data_folder.h"
#include "platform/services/corvex_store.h"
#include "server/players.h"
#include "tests/features/analytics/analytics_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/events.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/match.h"
#include "ui/cards/grids/ui_card_grid_entry.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

using namespace testing;

class AnalyticsJourneyTest : public AnalyticsTest {
protected:
    // Runs before any test starts the game, so the first start already finds these gifts. The tier
    // 4 card is there for Sell(4), and the cash has to cover a pack for 1500 and an upgrade.
    AnalyticsJourneyTest() {
        SendWebHits();
        SetFeature("UpdatedStore", false);
        Give(gifts::Level(150), gifts::StarterCards(), gifts::CardsOfTier(4, 1), gifts::Cash(20000), gifts::Gold(0),
             gifts::GarageSlots(80));
    }

    void AcceptAllInTheEEA() {
        // The region has to be set before Start, since the consent dialog is expected during that
        // start.
        SetRegion("fr_FR");
        Start();
        Tap("ConsentDialog/Accept");
        ReachHome();
    }
    // The answer is the name of a button in the consent dialog, such as Accept or Deny.
    void AnswerAgain(const std::string& answer) {
        Tap("Options");
        Tap("Account/Privacy");
        Tap("ConsentDialog/" + answer);
        ReachHome();
    }
    void WinCampaignMatch() {
        ReachMatch(*this, 1);
        PlayBestHand(*this);
        Tap("@0.5,0.1");
        PickPrizes(*this);
        ReachHome();
    }
    void OpenPack() {
        Tap("Store");
        ScrollTo("Barn find");
        Tap("Barn find");
        Tap("CardPackConfirmationPopup/CashButton");
        for (int tap = 0; tap < 4; ++tap) {
            Tap("TapCatcher");
        }
        ReachHome();
    }
    void BuyGold() {
        Game::ScreenManager()->Open<UIStorePopup>(ProductType::Gold);
        Tap("GoldProducts/ProductTile#1");
        Tap("BillingDialog/Buy");
        // The purchase goes on after the tap, so this waits for its report. One earlier
        // Purchase.Complete is enough to end the wait, which makes it meaningful for a test's
        // first purchase only.
        WaitUntil("the gold has come", [] { return !Reported("Purchase.Complete").empty(); });
        AgreeWithServer();
    }
    /// Opens a car of that tier in the garage.
    const CardData& OpenCard(int tier) {
        ReachHome();
        const CardRecordList& kept = Game::Find<IPlayerDeckService>()->KeptCards();
        // Takes the first kept card of the tier. The result is dereferenced at once, so the player
        // must own such a card; tests give enough of them beforehand.
        const CardData& car = (*std::ranges::find(kept, tier, &CardRecord::EconomicTier))->CardData();
        Tap("My cars");
        ScrollTo("CardGrid/" + car.Model());
        // The model's name finds something inside the grid entry, and the tap goes to the entry
        // around it.
        Tap(Find("CardGrid/" + car.Model()).FindAbove<UICardGridEntry>(Inactive::Skip)->Owner());
        return car;
    }
    // Callers still read the returned data after the sale, for example its name, so it must
    // outlive the card's record in the deck.
    const CardData& Sell(int tier) {
        const CardData& car = OpenCard(tier);
        Tap("More/Sell");
        Tap("Yes");
        SeeNo("CardInfoPopup");
        ReachHome();
        return car;
    }
    void WatchAdvert() {
        Tap("AdsButton");
        QuickTap("CashLadder/Rung1");
        See("CardAwardPopup");
        Wait(1s);  // nobody skips a prize unseen
        Tap("@0.5,0.1");
        ReachHome();
    }
    void PlayEventMatch() {
        OpenEvent(*this);
        SpendTicket(*this);
        RaceOpponent(*this);
        LeaveLeaderboard(*this);
        ReachHome();
    }
    void PlayLadderMatch() {
        ReachLadder(*this, "FirstGear");
        Tap("@0.5,0.9");
        Tap("PlayRound");
        PlayBestLadderHand(*this);
        CollectLadderPrizes(*this);
        ReachHome();
    }
    // Picks the sector first, because the gifts depend on it: the cars must suit that sector. The
    // gifts come while the game is running, hence the Restart before the clubs are entered. Unlike
    // the other match helpers it does not go home at the end.
    void PlayClubMatch() {
        std::string sector = CalmBorderSector(Server(), 0);
        Give(gifts::Level(500), gifts::Faction(0), gifts::CarsForSector(sector));
        Restart();
        EnterClubs(*this);
        OpenBattle(*this, sector);
        JoinBattle(*this);
        RaceOpponent(*this);
        LeaveLeaderboard(*this);
    }
    /// Writes to the help desk, and returns the ticket.
    Json WriteToTheHelpDesk() {
        Tap("Options");
        Tap("Help and support");
        Tap("Write to us");
        Type("Field", "Where is my gold?");
        // Waits for the confirmation, so that the ticket is stored before its file is read.
        See("HELP_MESSAGE_STORED");
        return ParseJson(
            File::Read(DataFolder::Path() / "support" / CorvexBackend::Get()->UserId() / "ticket.json").value());
    }

    /// The texts of all files that the services have written.
    static std::map<std::string, std::string> Files() {
        LinesOf("product");
        std::map<std::string, std::string> files;
        std::error_code missing;
        // With the error code, a missing folder gives an empty loop instead of an exception. A
        // player about whom nothing was written therefore yields an empty map.
        for (const auto& file : std::filesystem::directory_iterator(LocalAnalyticsServices::Folder(), missing)) {
            // Keys are names without extension, so of two files that differ only in the extension
            // one would replace the other.
            files[file.path().stem()] = *File::Read(file.path());
        }
        return files;
    }
    // Looks for the events as a subsequence: others may lie between them, but each search begins
    // behind the last find. Card.Get named twice thus needs two reports. A failed assertion leaves
    // only this helper, and the calling test goes on.
    static void ExpectInOrder(const std::vector<std::string>& story, const std::vector<std::string>& events) {
        auto at = story.begin();
        for (const std::string& event : events) {
            at = std::find(at, story.end(), event);
            ASSERT_NE(at++, story.end()) << event << " is missing or too early in "
                                         << PrintToString(fmt::format("{}", fmt::join(story, " ")));
        }
    }
};

TEST_F(AnalyticsJourneyTest, TheFilesTellWhatAPlayerWhoAgreedHasDone) {
    std::string log;
    int listener = Log::Listen([&log](const LogEntry& entry) { log += entry.message; });
    // A shared_ptr runs its deleter even for a null pointer, so the listener is removed however
    // the test ends. Being declared after the log text, it is destroyed first, and no entry is
    // added to a dead string.
    std::shared_ptr<void> stopListening(nullptr, [listener](void*) { Log::StopListening(listener); });
    AcceptAllInTheEEA();
    StoreReceipt receipt;
    // Has to be in place before BuyGold; the receipt kept here is searched for in the files at the
    // end.
    CorvexStore::Get()->PurchaseReceiptReceived.Add(Game::Get().Get(), [&](StoreReceipt given) { receipt = given; });

    WinCampaignMatch();
    EXPECT_THAT(LastReported("Match.Complete"),
                Says({{"MatchWon", "True"}, {"MatchesPlayed", "1"}, {"CardsOwned", "6"}}));
    OpenPack();
    EXPECT_THAT(Reported("Pack.Get"),
                ElementsAre(Says({{"CurrencyUsed", "Cash"}, {"CurrencyCost", "1500.00"}, {"Total", "1"}})));
    EXPECT_THAT(LastReported("CurrencySpent"),
                Says({{"CurrencyType", "Cash"}, {"Source", "CardPack"}, {"Amount", "1500"}}));
    BuyGold();
    EXPECT_THAT(Reported("Purchase.Complete"),
                ElementsAre(Says(
                    {{"Item", "gold_1"}, {"Value", "0.99"}, {"CurrencyAmount", "100"}, {"FirstPurchase", "True"}})));
    // The price is a number in this report, whereas Purchase.Complete gives it as text.
    EXPECT_THAT(Reported("IAP"), ElementsAre(Says({{"USDPrice", 0.99}, {"Duplicate", "no"}, {"Validated", "yes"}})));
    EXPECT_THAT(LastReported("CurrencyReceived"),
                Says({{"CurrencyType", "Gold"}, {"Amount", "100"}, {"ID", "gold_1"}}));
    Restart();
    OpenCard(1);
    Tap("UpgradeCardButton");
    Tap("Engine/Cash");
    EXPECT_THAT(LastReported("Upgrade"), Says({{"CardTier", "1"}, {"UpgradeStage", "S1.1"}, {"UpgradeNumber", "1"}}));
    Restart();
    const CardData& sold = Sell(4);
    EXPECT_THAT(LastReported("CardDecision"),
                Says({{"Decision", "Sell"}, {"CardType", sold.Name()}, {"CardTier", "4"}}));
    WatchAdvert();
    PlayEventMatch();
    EXPECT_THAT(LastReported("EventMatch.Complete"), Says({{"MatchesPlayed", "1"}, {"Tier_TicketsPlayed", "1"}}));
    PlayLadderMatch();
    EXPECT_THAT(LastReported("LadderMatch.Complete"),
                Says({{"MatchWon", "True"}, {"TimesWon", "1"}, {"ChallengeNumber", "1"}}));
    PlayClubMatch();
    EXPECT_THAT(Reported("ClubEventMatch.Complete"),
                ElementsAre(Says({{"Role", "Attack"}, {"ClubName", "CLUB_NAME_RED"}})));
    Quit();
    // More than 24 hours, so the next start falls on a new day. That brings the second
    // DailyUpdate, while the restarts during the journey bring none, and sets DaysSinceInstall to
    // 1.
    Wait(25h);
    Restart();

    std::vector<std::string> story{"StartSession",
                                   "DailyUpdate",
                                   "Challenge.Complete",
                                   "Match.Complete",
                                   "Card.Get",
                                   "Pack.Get",
                                   "Card.Get",
                                   "Purchase.Selected",
                                   "Purchase.Started",
                                   "Purchase.Complete",
                                   "Upgrade",
                                   "CardDecision",
                                   "Ad.Revenue",
                                   "Event.Register",
                                   "EventMatch.Complete",
                                   "Ladder.Register",
                                   "LadderMatch.Complete",
                                   "Ladder.ClaimPrize",
                                   "ClubEvent.Start",
                                   "ClubEventMatch.Complete",
                                   "StartSession",
                                   "DailyUpdate"};
    ExpectInOrder(StoryOf("product"), story);
    ExpectInOrder(StoryOf("product"), {"Match.Complete", "UserUpdate", "Pack.Get"});
    // The services spell the same event differently: Match_Complete, MatchComplete and
    // Match.Complete. The purchase even has names of its own, purchase and af_purchase.
    ExpectInOrder(StoryOf("social"), {"fb_mobile_activate_app", "Match_Complete", "Pack_Get", "LadderMatch_Complete"});
    ExpectInOrder(StoryOf("app_platform"), {"MatchComplete", "purchase", "LadderMatchComplete"});
    ExpectInOrder(StoryOf("attribution"), {"Match.Complete", "af_purchase", "LadderMatch.Complete"});
    EXPECT_THAT(Reported("DailyUpdate"), SizeIs(2));
    // Reads the balance at the end of the journey, so the expected values follow whatever the
    // steps have earned and spent.
    auto balance = [](CurrencyType type) { return std::to_string(Game::Find<ICurrencyService>()->GetBalance(type)); };
    // MatchedPlayed stays at 1 although event, ladder and club matches were played too: only the
    // campaign match counts. The purchase is about 25 hours old and so still belongs to Spend7.
    EXPECT_THAT(UserProperties(), Says({{"UserId", PlayerOnServer().Id()},
                                        {"DaysSinceInstall", "1"},
                                        {"MatchedPlayed", "1"},
                                        {"TotalPacks", "1"},
                                        {"SpendTotal", "0.99"},
                                        {"Spend7", "0.99"},
                                        {"ExperimentName", "Baseline, LongTermHoldout"},
                                        {"CashBalance", balance(CurrencyType::Cash)},
                                        {"GoldBalance", balance(CurrencyType::Gold)}}));
    Json ticket = WriteToTheHelpDesk();
    EXPECT_THAT(ticket["metadata"], Says({{"Spend", 0.99}}));
    EXPECT_THAT(ticket["tags"].get<std::vector<std::string>>(), Contains("spender"));

    std::map<std::string, std::string> files = Files();
    EXPECT_THAT(files["web"], HasSubstr(R"("ec":"Pack","ea":"Get")"));
    EXPECT_THAT(files["support"], HasSubstr("IAP.gold_1"));
    // The transaction's ID may appear in a file, but the receipt's data may not, as the loop below
    // checks.
    EXPECT_THAT(files["crash_reports"], HasSubstr("Receipt: " + receipt.m_sTransactionID));
    files["the log"] = log;
    for (const auto& [name, text] : files) {
        // If no receipt had been caught, this would fail as well, because searching for an empty
        // text finds it at position 0.
        EXPECT_EQ(text.find(receipt.m_sData), std::string::npos) << name << " holds the receipt";
    }
    // Only with this variable set are the files copied out for a look; nothing is checked here.
    if (const char* folder = std::getenv("GRIDLANE_PICTURES")) {
        std::filesystem::copy(
            LocalAnalyticsServices::Folder(), folder,
            std::filesystem::copy_options::overwrite_existing | std::filesystem::copy_options::recursive);
    }
}

TEST_F(AnalyticsJourneyTest, AfterARefusalNoFileGrowsButCountersGoOn) {
    // Exactly as many as are sold below: three during the refusal, one after the new start and one
    // after consent is given again.
    Give(gifts::CardsOfTier(5, 5));
    AcceptAllInTheEEA();
    Sell(4);
    AnswerAgain("Deny");
    std::map<std::string, std::string> before = Files();
    // Stops here unless files exist, since comparing two empty maps later would prove nothing.
    ASSERT_THAT(before, SizeIs(7));

    WinCampaignMatch();
    for (int sale = 0; sale < 3; ++sale) {
        Sell(5);
    }
    // Drops the refusals held in memory, so the stored ones alone must keep the files from
    // growing.
    StartAfresh();
    // Every sale adds 20, also during the refusal: one of tier 4 and three of tier 5 make 80, and
    // the next one makes 100.
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("SELL_5", 0), 80);
    Sell(5);
    EXPECT_EQ(CorvexPlayerPrefs::GetInt("SELL_5", 0), 100);
    EXPECT_EQ(CorvexAnalytics::GetABTestAttributeString("RefCurrencyCode", ""), "USD");
    EXPECT_TRUE(Files() == before);

    AnswerAgain("Accept");
    Sell(5);
    for (const char* service : {"product", "attribution"}) {
        // The two are the sale before the refusal and the one after the new consent. What happened
        // in between, including the match, is not reported afterwards.
        EXPECT_THAT(Reported("CardDecision", service), SizeIs(2)) << service;
        EXPECT_THAT(Reported("Match.Complete", service), IsEmpty()) << service;
    }
}

TEST_F(AnalyticsJourneyTest, AChildsFilesStayEmpty) {
    SetRegion("en_GB");
    Start();
    Tap("AgeGate/Group0");
    ReachHome();
    WinCampaignMatch();
    StartAfresh();
    // Expects no file at all, not merely empty ones. The match is still counted in the player's
    // own stats.
    EXPECT_THAT(Files(), IsEmpty());
    EXPECT_EQ(Stats().GetInt(stats::kMatchCount, 0), 1);
}

}  // namespace
}  // namespace gridlane
