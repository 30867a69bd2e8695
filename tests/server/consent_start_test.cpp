// What a player is asked before they can play, by the region that they are in.
#include <unicode/locid.h>

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/ads/mediation/corvex_ads.h"
#include "features/consent/basic_age_gate_strategy.h"
#include "features/consent/consent_dialog.h"
#include "features/consent/consent_manager.h"
#include "features/home/popups/targeted_ads_popup.h"
#include "features/home/popups/terms_of_service_popup.h"
#include "foundation/events/event_router.h"
#include "game/network_sync.h"
#include "tests/server/started_game.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

// Plays the start of the game as a player in a chosen region and notes the questions in the order
// they come.
class ConsentStartTest : public GameTest {
protected:
    ConsentStartTest() {
        // Stored answers outlive a start, so those of an earlier test would keep questions from
        // being asked here.
        CorvexPlayerPrefs::DeleteAll();
        Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
    }
    // The default locale belongs to the whole process, so it is put back for the tests that
    // follow.
    ~ConsentStartTest() override { PlayIn("en_US"); }

    static void PlayIn(const char* region) {
        UErrorCode error = U_ZERO_ERROR;
        icu::Locale::setDefault(icu::Locale(region), error);
    }
    /// Answers every question until the player is logged in.
    static std::string QuestionsOfAStart() {
        // Only the scene is thrown away. Stored preferences stay, so a second call shows which
        // answers were kept.
        Scene::Clear();
        SceneLoader::Load("Main", LoadScene::Replace);
        std::string questions;
        // The condition is called again and again and answers what is on screen as a side effect.
        // In en_GB the text grows from "age " to "age consent ".
        EXPECT_TRUE(RunFramesUntil([&questions] {
            questions += AnswerQuestion();
            return CorvexBackend::Exists() && CorvexBackend::Get()->IsLoggedIn();
        }));
        return questions;
    }

private:
    // Answers at most one question in a call. With nothing to answer it returns an empty text,
    // which leaves the notes as they are.
    static std::string AnswerQuestion() {
        if (Ref<BasicAgeGateStrategy> ages = Scene::Find<BasicAgeGateStrategy>(Inactive::Skip)) {
            ages->AgeGroup3Selected();
            return "age ";
        }
        if (Ref<ConsentDialog> dialog = Scene::Find<ConsentDialog>(Inactive::Skip)) {
            dialog->Owner().Broadcast("OnAcceptAll", {}, Inactive::Skip);
            return "consent ";
        }
        Ref<UITargetedAdsPopup> ads = Scene::Find<UITargetedAdsPopup>(Inactive::Skip);
        // While the popup is still moving in it gets no click, and a later call finds it again.
        if (ads && ads->HasTransitionedIn()) {
            ads->Owner().Broadcast("OnYesClicked", {}, Inactive::Skip);
            return "ads ";
        }
        return "";
    }
};

TEST_F(ConsentStartTest, TheRegionDecidesWhatIsAskedOnce) {
    // Each row holds a region, the questions expected there in order, and the consent region that
    // the game must derive.
    for (auto [region, questions, name] : {std::tuple("en_GB", "age consent ", ConsentRegion::UK),
                                           {"fr_FR", "consent ", ConsentRegion::EUEEA},
                                           {"en_US", "ads ", ConsentRegion::ROW}}) {
        PlayIn(region);
        EXPECT_EQ(QuestionsOfAStart(), questions) << region;
        EXPECT_EQ(ConsentManager::Get()->GetConsentRegion(), name);
        EXPECT_EQ(QuestionsOfAStart(), "") << region;
        // A new player is asked again.
        Game::Get()->DeleteSaveGame(false);
        EXPECT_EQ(QuestionsOfAStart(), questions) << region;
        // The argument stays set for one start only. The start after it runs without the argument
        // and must find the answers that were given during the reset.
        Phone::Current().launchArguments = "-reset";
        EXPECT_EQ(QuestionsOfAStart(), questions) << region;
        Phone::Current().launchArguments.clear();
        EXPECT_EQ(QuestionsOfAStart(), "") << region << ", though the answers were given after the reset";
        // The round ends with nothing stored, as the next region has to begin like a new player.
        Route(GameEventCode::SaveGameDeleted);
        CorvexPlayerPrefs::DeleteAll();
    }
}

TEST_F(ConsentStartTest, ANoToTargetedAdvertsHoldsInTheNextRunToo) {
    PlayIn("en_US");
    // A refusal that is already stored stands for one given in an earlier run. Without it this
    // region would ask "ads ".
    CorvexPlayerPrefs::SetString("TargetedAdsConsent", "LimitDataUse", false);
    EXPECT_EQ(QuestionsOfAStart(), "");
    EXPECT_EQ(CorvexAds::Get()->GetGDPRConsent(), CorvexAds::GDPRConsent::Unknown);
}

TEST_F(ConsentStartTest, NewTermsAreAgreedToOnce) {
    PlayIn("en_US");
    QuestionsOfAStart();
    ASSERT_TRUE(RunFramesUntil([] { return Game::ScreenManager()->HasScreen("TopBarScreen"); }));
    // The check in the loop counts any popup, so whatever the start itself brings up needs time to
    // pass first.
    RunSeconds(5);
    // The same date comes twice: the first time it asks, the second time it has been agreed to.
    // The later date asks again.
    for (auto [date, isAsked] : {std::pair("2024-01-01T00:00:00.000Z", true),
                                 {"2024-01-01T00:00:00.000Z", false},
                                 {"2025-01-01T00:00:00.000Z", true}}) {
        server.SetTermsDate(date);
        // The date is changed on the server only, so the game has to sync before it can notice.
        Game::NetworkSync()->StartBootSync();
        RunSeconds(2);
        auto terms = [] { return Scene::Find<UITermsOfServicePopup>(Inactive::Skip); };
        EXPECT_EQ(Game::ScreenManager()->IsAnyPopupLoadingOrActive(), isAsked) << date;
        if (isAsked) {
            ASSERT_TRUE(RunFramesUntil([&] { return terms() && terms()->HasTransitionedIn(); }));
            RunSeconds(1);
            // Going back must leave the popup open, so that agreeing is the only way on that is
            // tried here.
            Route(UIEventCode::TopBar_BackButtonClicked);
            EXPECT_TRUE(Game::ScreenManager()->IsPopupOpen()) << "going back is no agreement";
            terms()->Owner().Broadcast("OnAgreeClick", {}, Inactive::Skip);
            RunSeconds(1);
        }
    }
}

}  // namespace
}  // namespace gridlane
