// One device, two players, and no restart between them. A restart can know only what the server says, so it shows how
// the game must look after the change.
#include <regex>

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/accounts/i_social_login_service.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/ui/image.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/local_accounts.h"
#include "features/clubs/clubs_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/progression/achievements/achievements_context.h"
#include "features/progression/milestones/milestone_context.h"
#include "features/store/offers/player_offers.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_prize_data.h"
#include "network/corvex_backend.h"
#include "platform/audio/audio_manager.h"
#include "platform/corvex_player_prefs.h"
#include "platform/phone.h"
#include "platform/services/corvex_notifications.h"
#include "player/deck/player_deck.h"
#include "player/hands/saved_hands.h"
#include "player/player_default_user_profile.h"
#include "player/progress/player_match_history.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "tests/features/store/offers_test.h"
#include "tools/play/features/accounts.h"
#include "tools/play/features/achievements.h"
#include "tools/play/features/analytics.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/events.h"
#include "tools/play/features/festivals.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/progression.h"
#include "tools/play/features/stories.h"
#include "tools/play/uninvited.h"

namespace gridlane {

namespace {

// Needs at least one prize car in the sheets. The first star leads from the iterator to the
// pointer, the second to the car.
const CardData& APrizeCar() {
    return **std::ranges::find_if(DesignTable<CardList>()->AllCards(), &CardData::IsPrizeCar);
}

// Changes the player's record on the server, not in the running game, and replaces the whole list
// of prize cars with this one.
Gift HadAPrizeCar() {
    return [](ServerPlayer& player, GameServer&) {
        player.Change<PlayerCards>().prizeCars = std::vector<OptionalText>{APrizeCar().Guid().ToString()};
    };
}

// The tests change the player on a running game and then look for traces of the last one.
// LookAround collects texts by the place they were found, and ExpectAllAsAfterARestart compares
// such a collection with one made after a restart.
class AnotherPlayerTest : public OffersJourneyTest {
protected:
    using Impressions = std::map<std::string, std::string>;

    // Signing in with Facebook succeeds unless a test sets another answer.
    AnotherPlayerTest() { LocalAccounts::Current().facebook.answer = "Accept"; }

    /// Has something of everything, has used the store and an event, and is linked to an account.
    void PlayAsVeteran() {
        Give(gifts::Level(150), gifts::Gold(900), gifts::Cash(54321), gifts::FestivalPasses(7), gifts::CampaignWins(12),
             gifts::FestivalAreasWon(1), gifts::RungsBeaten("FirstGear", 3), gifts::Trophies(400), gifts::Faction(1),
             gifts::MilestonePoints(250), gifts::Item("FuseToken3", 2),
             gifts::CardsOfTier(2, 2, CardServerState::kHeld), HadAPrizeCar());
        ReachOffers();
        OpenEvent(*this);
        SpendTicket(*this);
        RaceOpponent(*this);
        LeaveLeaderboard(*this);
        ReachHome();
        Route(UIEventCode::Offer_Claim,
              OfferClaimData{.offer = Available("Test drive"), .currency = CurrencyType::Gold});
        OpenThePack();
        ReachHome();
        // Leaves a sort order that differs from the default, which the next player must not find.
        Tap("MyCarsButton");
        Tap("SortButton");
        Tap("ByYear");
        Tap("OK");
        LinkAccount();
    }

    // Links the current game if the account has none yet. If it already has one, the game asks,
    // and the answer here is yes, so the same call also leads back to the player who linked the
    // account earlier.
    void LinkAccount() {
        ReachHome();
        Tap("Options");
        Tap("Facebook");
        Wait(10s);
        if (Shows("CHANGE_OF_GAME_TITLE")) {
            TakePictureInAllShapes("change_of_game");
            Tap("CHANGE_OF_GAME_YES");
            Wait(10s);
        }
    }

    /// From home to the answer.
    void DeleteAccount(const char* answer = "AccountDeletedPopup") {
        Tap("Options");
        Tap("DeleteAccount");
        Tap("YesNoPopup/Yes");
        // The question ends with the code of four characters that has to be typed in.
        std::string question = Read("CodeInputPopup/Message");
        Type("CodeInputPopup/Code", question.substr(question.size() - 4));
        Tap("CodeInputPopup/Confirm");
        See(answer);
    }

    // The qualified name is needed: inside the class the plain one finds this method, which takes
    // no argument.
    void BeginAsNewcomer() { gridlane::BeginAsNewcomer(*this); }

    /// All texts of the screen, but for those that count down or depend on what was seen before.
    std::string TextOfScreen() {
        Wait(3s);
        // Takes out spans such as "12h", clock times such as "4:59" or "1:04:59", the word New,
        // and an exclamation mark at the end. Without that, two looks at the same screen would
        // differ merely because time has passed.
        static const std::regex passing(R"(\b\d+[dhms]\b ?|\d+:\d\d(:\d\d)? ?|\bNew\b ?| !$)", std::regex::icase);
        return std::regex_replace(Read(Place()), passing, "");
    }

    /// What the game remembers of the player, as far as none of the visited screens shows it.
    static std::string Memory() {
        const auto& clubs = *Game::Find<ClubsManager>();
        std::string memory = fmt::format("{} stars, prize car {}, {} tokens, faction {}, {} points; offers:",
                                         Game::Find<PlayerMatchHistory>()->GetTotalNumLocationStarsWon(),
                                         Game::Find<PlayerDeck>()->HasHadPrizeCardWithGuid(APrizeCar().Guid()),
                                         Game::Find<IFuseAndUpgradeTokensService>()->GetFuseTokenCountByTier(3),
                                         clubs.War().HasJoinedFaction(),
                                         Game::Find<MilestoneContext>()->Manager()->BattlePass().GetCurrentPoints());
        // A set sorts the names, so a different order of the offers doesn't count as a difference.
        std::set<std::string> offers;
        for (const std::shared_ptr<OfferData>& offer : Offers().AvailableOffers().value_or(OfferList())) {
            offers.insert(offer->AnalyticsName + (Offers().GetOfferReceipt(*offer) ? " (receipt)" : ""));
        }
        return fmt::format("{} {}", memory, fmt::join(offers, ", "));
    }

    Impressions LookAround() {
        Impressions seen;
        ReachOffers();
        Wait(10s);
        seen["memory"] = Memory();
        seen["home"] = TextOfScreen();
        seen["top bar"] = Read("TopBarScreen");
        for (const char* way : {"HomeScreen/Race", "Modes/Events", "Modes/Challenges", "MyCarsButton", "StoreButton",
                                "MilestonesButton", "EnterAchievementsButton", "DailyReward", "NoticeboardButton"}) {
            // Each way is taken from home, because the last one may have led several screens away.
            ReachHome();
            // A way that can't be tapped for this player gets no entry.
            if (CanTap(way)) {
                Tap(way);
                seen[way] = TextOfScreen();
            }
            // A popup left open would cover the way back home.
            if (Game::Find<IScreenManager>()->IsPopupOpen()) {
                Back();
            }
        }
        ReachHome();
        ReachFirstLocation(*this);
        seen["first location"] = TextOfScreen();
        // Comes last, after the visits have had their chance to change something on either side.
        AgreeWithServer();
        return seen;
    }

    void ExpectAllAsAfterARestart() {
        // The look before the restart must come first, since the restart wipes out what the
        // running game still remembers.
        Impressions afterChange = LookAround();
        ReachHome();
        Tap("StoreButton");
        afterChange["StoreButton"] = TextOfScreen();  // at the first look its tabs had counters of new offers
        Restart();
        for (const auto& [where, text] : LookAround()) {
            // A place that can be reached only after the restart has no entry in afterChange, is
            // compared with empty text and so is reported too.
            EXPECT_EQ(afterChange[where], text) << where;
        }
    }
};

TEST_F(AnotherPlayerTest, ANewcomerInheritsNothingOfAVeteran) {
    PlayAsVeteran();
    // Opens the screens as the veteran first, so that whatever they keep of a player is really
    // filled when the change comes.
    LookAround();
    BeginAsNewcomer();
    ExpectAllAsAfterARestart();
}

TEST_F(AnotherPlayerTest, ANewcomersOwnOrderStaysWhenTheyLookAtNewCars) {
    ReachHome();
    BeginAsNewcomer();
    ReachHome();
    // Gives the newcomer a held car, so that there are new cars to look at.
    Give(gifts::CardsOfTier(2, 1, CardServerState::kHeld));
    DeliverHeldCards(*this);
    Tap("MyCarsButton");
    Tap("SortButton");
    Tap("ByYear");
    Tap("OK");
    std::string order = Read("SortButton");
    Tap("HeldCarsButton");
    Back();
    // Leaving the held cars brings up a question; declining it must not touch the order chosen
    // before.
    Tap("YesNoPopup/No");
    EXPECT_EQ(Read("SortButton"), order);
}

TEST_F(AnotherPlayerTest, PrizesThatAreStillBeingShownArentHandedToTheNextPlayer) {
    ReachHome();
    bool goesOn = false;
    EventPrizes prizes{std::make_shared<EventPrizeData>(PrizeType::Cash, 100, GUID())};
    // The callback stands for whatever waits for the popup to close. If the change of player
    // closed the popup in the usual way, the callback would run and go on for the wrong person.
    Game::Find<ICardAwardPopups>()->ShowCardAward(prizes, {}, [&] { goesOn = true; });
    See("CardAwardPopup");
    BeginAsNewcomer();
    ReachHome();
    EXPECT_FALSE(goesOn);
}

TEST_F(AnotherPlayerTest, APackThatWaitsForAnotherIsNotOpenedForTheNextPlayer) {
    ReachHome();
    const CardRecordList cards{Game::Find<PlayerDeck>()->KeptCards().front()};
    // The first pack is shown and the second has to wait. Once the first is gone with its player,
    // the second must not take its place.
    for (int i = 0; i < 2; ++i) {
        Game::Find<ICardPackPopups>()->ShowCardPack(DesignTable<CardPackList>()->CardPacks().front(), "", cards,
                                                    nullptr);
    }
    See("CardPackPurchasePopup");
    BeginAsNewcomer();
    SeeNo("CardPackPurchasePopup");
    ReachHome();
}

TEST_F(AnotherPlayerTest, AVeteranWhoSignsInFindsEverythingAndTheirOldCardsAreCorrected) {
    PlayAsVeteran();
    // The id proves later that signing in led back to this very game and didn't make a new one.
    std::string veteran = CorvexBackend::Get()->UserId();
    Give(gifts::CardsOfOlderTiers());
    BeginAsNewcomer();
    Restart();
    LookAround();
    constexpr const char* kSaved = PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME;
    // Saves a hand that exists only for the newcomer; after the change the collection must be
    // gone, not handed to the veteran.
    PlayerHandsResourceFactory::ConstructNew()->SaveHand(kSaved, "The newcomer's", {});

    LinkAccount();
    ASSERT_EQ(CorvexBackend::Get()->UserId(), veteran);
    EXPECT_FALSE(PlayerHandsResourceFactory::ConstructNew()->GetCollection(kSaved));
    // The cards of older tiers are corrected in one go.
    EXPECT_EQ(Reported("CRC.Initiated").size(), 1u);
    // The veteran's level is far above the newcomer's, but that jump is no achievement and must
    // not be reported as one.
    EXPECT_TRUE(Reported("RQLevelAchieved").empty());
    ExpectAllAsAfterARestart();
}

TEST_F(AnotherPlayerTest, WhetherSomebodyKeepsTheirGameOrChangesOverARestartChangesNothing) {
    LocalAccounts::Provider& playGames = LocalAccounts::Current().playGames;
    playGames = {.people = {{"g1", "Sam"}}, .answer = "Accept"};
    ReachHome();  // the start has linked the account
    const std::string first = CorvexBackend::Get()->UserId();
    // Keeps the newcomer from being signed in to the first player's account at the start, as
    // happened to the first player above.
    playGames.answer = "Cancel";
    BeginAsNewcomer();
    ReachHome();
    const std::string newcomer = CorvexBackend::Get()->UserId();
    playGames.answer = "Accept";
    // Signs in from the options, answers the question about the two games, restarts and returns
    // who is playing then.
    auto answer = [this](const char* choice) {
        Tap("Options");
        Tap("OptionsScreen/PlayGames");
        Tap(choice);
        Wait(10s);
        Restart();  // nobody is asked again
        return CorvexBackend::Get()->UserId();
    };
    EXPECT_EQ(answer("CHANGE_OF_GAME_NO"), newcomer);
    // Ties the newcomer to Facebook before they change over. Without this link nothing would lead
    // back: "yes" brings the first player's game, and the second LinkAccount returns to the
    // newcomer by way of Facebook.
    LinkAccount();
    ReachHome();
    EXPECT_EQ(answer("CHANGE_OF_GAME_YES"), first);
    LinkAccount();
    Restart();
    EXPECT_EQ(CorvexBackend::Get()->UserId(), newcomer);
}

TEST_F(AnotherPlayerTest, WhoSignsInOnTheSplashAmidTheFirstStoriesIsAskedThere) {
    // Facebook belongs to this first game, so the newcomer who signs in below is asked which game
    // to keep.
    LinkAccount();
    SetOpening(Opening::Stories);
    BeginAsNewcomer();
    Give(gifts::StoriesToldBut({TutorialStory::SecondMatch}), gifts::CardsOfTier(2, 2));
    Quit();
    Start();
    Tap("Sign in with Facebook");
    Tap("CHANGE_OF_GAME_NO");
    // The tap proves that the splash is usable again after the answer.
    Tap("BootSplashScreen/Start");
}

/// Taps whatever leads on after a failure, until the home screen is there and nobody is being signed in any more.
void GoHome(Journey& journey) {
    // The home screen alone isn't enough: a sign-in that is still pending could replace the game a
    // moment later.
    auto isHome = [] {
        return Game::Find<IScreenManager>()->TopScreen().As<UIHomeScreen>() &&
               !Game::Find<ISocialLoginService>()->IsWaitingForSocialLogin();
    };
    // Also ends when the game no longer runs, as after a kill; the caller starts it again. At most
    // 100 rounds of at least a second are allowed before it counts as stuck.
    for (int taps = 0; journey.IsRunning() && !isHome(); ++taps) {
        ASSERT_LT(taps, 100) << "stuck at " << journey.Place();
        // Null if this place offers nothing to decline; the dialog of the system then takes the
        // first place in the list.
        const char* decline = WayToDecline(journey.Place());
        for (const char* way : {decline ? decline : "SystemDialog/True", "MessagePopup/OK", "BootSplashScreen/Start",
                                "TopBarScreen/Home"}) {
            if (journey.CanTap(way)) {
                journey.Tap(way);
                // One tap a round, since the tap may change the screen and with it what can be
                // tapped.
                break;
            }
        }
        journey.Wait(1s);
    }
}

// Runs through 3 requests, 8 failures and 2 places to sign in, 48 rounds in all. In each, a
// newcomer tries to change to the first player's game, something goes wrong on the way, and the
// game must still reach home in agreement with the server.
TEST_F(AnotherPlayerTest, WhateverFailsWhileSomebodySignsInNobodyGoesOnWithTheLastPlayersGame) {
    constexpr const char* kKill = "the game is killed";
    ExpectError("");
    Give(gifts::Cash(54321));
    LinkAccount();
    for (const char* path : {"api/game/associate", "api/game/login_v2", "api/game/v3/sync/*"}) {
        for (const char* failure : {R"("status": 400)", R"("status": 503)", R"("status": 442)", R"("status": 410)",
                                    R"("never": true)", R"("broken": true)", R"("expired": true)", kKill}) {
            for (bool isAtTheStart : {true, false}) {
                SCOPED_TRACE(
                    fmt::format("{}: {}, {}", path, failure, isAtTheStart ? "at the start" : "in the options"));
                BeginAsNewcomer();
                // BeginAsNewcomer leaves the game at the start, where the sign-in can be tapped as
                // well; otherwise it is tapped in the options.
                if (!isAtTheStart) {
                    ReachHome();
                    Tap("Options");
                }
                // Compares pointers, not texts, which works because the list holds kKill itself.
                // The doubled braces are single ones for fmt, so the rule reads for example
                // {"path": "api/game/associate", "status": 400}.
                failure == kKill ? KillAfter(path) : Disturb(fmt::format(R"({{"path": "{}", {}}})", path, failure));
                Tap("Facebook");
                GoHome(*this);
                // After a kill, GoHome has returned without reaching home, and ReachHome starts
                // the game again.
                if (!IsRunning()) {
                    ReachHome();
                }
                AgreeWithServer();
            }
        }
    }
}

TEST_F(AnotherPlayerTest, ASilencedGameStaysSilentWhenSomebodyBeginsAnew) {
    ReachHome();
    // Only the effects are silenced. The music still has to be at 1 at the end, so the volumes are
    // kept one by one.
    Route(AudioEventCode::Set_SFX_Volume, 0.f);
    BeginAsNewcomer();
    Restart();
    EXPECT_EQ(AudioManager::SFXVolume(), 0);
    EXPECT_EQ(AudioManager::MusicVolume(), 1);
}

TEST_F(AnotherPlayerTest, WhoSignsOutTakesTheirPictureWithThem) {
    // Asks anew at each call, as the sprite is exchanged while the screen stays.
    auto picture = [this] { return Find("TopBarScreen/Picture/Face").Find<Image>()->GetSprite()->name; };
    LinkAccount();
    ReachHome();
    // "Driver" is the picture of somebody who isn't signed in.
    EXPECT_NE(picture(), "Driver");
    CorvexSocial::Get()->LogOut(ESocialProvider::k_eFacebook);
    // Checked without waiting: the picture must change with the sign-out itself.
    EXPECT_EQ(picture(), "Driver");
}

TEST_F(AnotherPlayerTest, ACrashSignsNobodyOutAndNobodyInAgain) {
    auto isSignedIn = [] { return CorvexSocial::Get()->IsLoggedIn(ESocialProvider::k_eFacebook); };
    LinkAccount();
    Kill();
    // A new request to sign in would now be declined, so being signed in after the crash can only
    // come from what was saved before it.
    LocalAccounts::Current().facebook.answer = "Cancel";
    ReachHome();
    EXPECT_TRUE(isSignedIn());
    BeginAsNewcomer();
    // The other direction: the crash must not bring back the account that the newcomer doesn't
    // use.
    Kill();
    ReachHome();
    EXPECT_FALSE(isSignedIn());
}

TEST_F(AnotherPlayerTest, WhatWasPaidForIsNeverGivenToSomebodyElse) {
    // Starting from nothing, the 100 at the end can be told apart as the purchase.
    Give(gifts::Gold(0));
    LinkAccount();
    // The shop takes the payment, but the request that tells the game's server about it gets no
    // answer, so the purchase is still open when the player changes.
    Disturb(R"({"path": "api/game/completepurchase", "never": true})");
    Route(UIEventCode::Product_Selected, "gold_1");
    Tap("BillingDialog/Buy");
    Wait(3s);
    BeginAsNewcomer();
    ReachHome();
    auto gold = [] { return Game::Find<ICurrencyService>()->GetBalance(CurrencyType::Gold); };
    // The newcomer has just the gold that every new player starts with.
    EXPECT_EQ(gold(), Game::PlayerDefaultUserProfile()->DefaultUserProfile().Gold());
    LinkAccount();
    ReachHome();
    // Back in the paying player's game, the open purchase is completed without another tap.
    WaitUntil("the gold is there", [&] { return gold() == 100; });
}

TEST_F(AnotherPlayerTest, AnUnopenedPackWaitsForWhoeverHasPaidForIt) {
    LinkAccount();
    ReachOffers();
    Route(UIEventCode::Product_Selected, "offer_pit_crew");
    Tap("BillingDialog/Buy");
    // The pack is on the screen but unopened, which is the moment at which the player changes.
    See("TapCatcher");
    BeginAsNewcomer();
    ReachHome();
    // Gives a pack that waits the time to appear, so that its absence means something.
    Wait(5s);
    EXPECT_FALSE(Shows("Room"));
    EXPECT_EQ(Held(), 0);
    LinkAccount();
    Tap("BootSplashScreen/Start");
    OpenThePack();
    // The three cards of the pack arrive with the one who paid, after none had reached the
    // newcomer.
    EXPECT_EQ(Held(), 3);
}

TEST_F(AnotherPlayerTest, WhoseAccountIsDeletedElsewhereBeginsAnewAtTheStartAndHasAStore) {
    Give(gifts::Level(150), gifts::CampaignWins(3));
    ReachOffers();
    // The account disappears in the middle of a match, so the match has to be cleared away as
    // well.
    ReachMatch(*this, 2);
    // Answers the next request, whichever it is, with 410, which the game takes as a deleted
    // account; later requests get through again.
    Disturb(R"({"path": "api/*", "times": 1, "status": 410})");
    ExpectError("Account deleted");
    Route(GameEventCode::Network_RequestOffers);  // this request is dropped
    Tap("MessagePopup/OK");
    See("BootSplashScreen");
    ReachOffers();
    // No game mode may be left over from the match that was broken off.
    EXPECT_FALSE(Game::CurrentGameModeManager());
    EnterStore();
    AgreeWithServer();
}

TEST_F(AnotherPlayerTest, WhoIsLedAwayFromTheNoticeOfThatIsToldAgain) {
    ReachHome();
    Disturb(R"({"path": "api/*", "times": 1, "status": 410})");
    ExpectError("Account deleted");
    Route(GameEventCode::Network_RequestOffers);
    See("ACCOUNT_DELETION_MESSAGE");
    // Another screen takes the place of the notice before it was confirmed. The notice must come
    // back, as only its OK leads to the start.
    Game::Find<IScreenManager>()->ShowScreen("OptionsScreen");
    Wait(2s);
    Tap("MessagePopup/OK");
    See("BootSplashScreen");
    ReachHome();
    AgreeWithServer();
}

TEST_F(AnotherPlayerTest, WhoDeletesTheirAccountBeginsAnewWhereverTheyGoNext) {
    auto name = [] { return CorvexSocial::Get()->PlayerUser()->m_sName; };
    LinkAccount();
    EXPECT_EQ(name(), LocalAccounts::Current().facebook.people.front().name);
    ReachHome();
    DeleteAccount();
    // Leaves the popup without its button; the way must end at the start and not in the deleted
    // player's home screen.
    Game::Find<IScreenManager>()->ShowScreen("HomeScreen");  // as a link from outside does
    See("BootSplashScreen");
    ReachHome();
    // The name from the account must be gone along with the game.
    EXPECT_EQ(name(), "Player");
    EXPECT_FALSE(CorvexPlayerPrefs::HasKey("SocialEnabled")) << "the new player hasn't declined to sign in";
    // The second deletion is followed by a crash instead of a tap, so the next start has to find
    // out by itself that the game has ended.
    DeleteAccount();
    Kill();  // nothing may go on with a game that has ended
    Start();
    Tap("MessagePopup/OK");  // the account is deleted
    ReachHome();
    AgreeWithServer();
}

TEST_F(AnotherPlayerTest, WhoStartsWithAResetGameIsNotRemindedOfTheLastOnesCars) {
    ReachHome();
    CorvexNotifications::Get()->AddLocalNotification({"Car", "Ready", "text", "0000", 600, 1, {}});
    // The arguments are read when the game starts, so it has to be closed before they are set.
    // They are cleared again so that a later start doesn't reset the game once more.
    Quit();
    Phone::Current().launchArguments = "-reset";
    ReachHome();
    Phone::Current().launchArguments.clear();
    EXPECT_THAT(CorvexNotifications::Get()->Centre().Scheduled(), testing::IsEmpty());
}

TEST_F(AnotherPlayerTest, WhoseAccountCannotBeDeletedIsToldSoAndCanTryAgain) {
    ReachHome();
    // Fails once only, so the second attempt below reaches the server and succeeds.
    Disturb(R"({"path": "api/game/deleteuser", "times": 1, "status": 400})");
    DeleteAccount("ACCOUNT_DELETION_FAILED");
    TakePicture("account_not_deleted");
    Tap("MessagePopup/OK");
    ReachHome();
    DeleteAccount();
}

TEST_F(AnotherPlayerTest, WhoBeginsAfterADeletionIsAskedForAgeAndConsentBeforeTheLogin) {
    SetRegion("en_GB");
    ReachHome();
    DeleteAccount();
    // Both dialogs are announced before the tap that brings them up.
    Expect("AgeGate");
    Expect("ConsentDialog");
    Tap("AccountDeletedPopup/Restart");
    See("AgeGate");
    TakePicture("next_players_age");
    // Still no user while the age is being asked: the login must wait for the answers.
    EXPECT_TRUE(CorvexBackend::Get()->UserId().empty());
    Tap("AgeGate/Group3");
    See("ConsentDialog");
    TakePicture("next_players_consent");
    Tap("ConsentDialog/Deny");
    ReachHome();
    AgreeWithServer();
}

TEST_F(AnotherPlayerTest, WhoSignsInKeepsTheirFirstWeekThoughTheLastPlayersIsOver) {
    Give(gifts::FreshAchievements());
    LinkAccount();
    BeginAsNewcomer();
    ReachHome();
    // Marks the first week as finished for the newcomer on this device. The returning player has
    // fresh achievements and must still see the first day.
    Game::Find<AchievementsContext>()->Manager().SetSeenOnboardingCompletePopup();
    LinkAccount();
    ReachHome();
    Tap("EnterAchievementsButton");
    See("Day 1");
}

TEST_F(AnotherPlayerTest, TheStoryOfTheEventsIsToldToTheNextPlayerToo) {
    ReachHome();
    SetOpening(Opening::Stories);
    BeginAsNewcomer();
    Give(gifts::Level(150), gifts::StoriesToldBut({TutorialStory::EventsOnboarding}), gifts::NoDailyGift());
    // Fetches the gifts from the server without a restart, so the story has to be told by the game
    // that already ran for the last player.
    Game::Find<INetworkSyncService>()->StartBootSync();
    Wait(5s);
    Tap("BootSplashScreen/Start");
    WaitUntil("it is told", [] { return static_cast<bool>(LeadingOverlay()); });
}

}  // namespace

}  // namespace gridlane
