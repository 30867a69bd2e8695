#include "features/accounts/social/corvex_social.h"

#include "engine/program/main_thread.h"
#include "engine/program/test_frame.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {
namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;

/// Signs in without a question and answers all queries with one text.
class TestFacebook : public IFacebookSdk {
public:
    // One text serves for the player and the friends alike. Only Kim has the game installed, so
    // one friend is to be counted.
    std::string answer = R"({"id": "f1", "name": "Robin", "gender": "female", "friends": {"data":
        [{"id": "f2", "name": "Kim", "installed": true}, {"id": "f3", "name": "Sam", "installed": false}]}})";
    std::vector<std::string> asked;
    std::optional<AccessToken> token;

    void Init(std::function<void()> done, std::function<void(bool)>) override {
        MainThread::Answer([self = Use(this), done] {  // the test may end before the answer
            self->m_isInitialized = true;
            done();
        });
    }
    bool IsInitialized() const override { return m_isInitialized; }
    void ActivateApp() override {}
    // The token is there at once, but the caller hears of it only when the main thread delivers
    // the answer.
    void LogIn(const std::vector<std::string>&, std::function<void(const SignInResult&)> answered) override {
        token = {"secret", {}};
        MainThread::Answer([answered] { answered({}); });
    }
    void LogOut() override { token.reset(); }
    // Points into `token`, so it holds only until LogOut or another sign-in.
    const AccessToken* CurrentAccessToken() const override { return token ? &*token : nullptr; }
    std::optional<Profile> CurrentProfile() const override {
        return token ? std::optional(Profile{.userId = "f1", .name = "Robin"}) : std::nullopt;
    }
    void Graph(const std::string& query, bool, const Form& form,
               std::function<void(const GraphResult&)> answered) override {
        // Notes the path without its parameters and the token it was sent with, as in "me as
        // secret". A form without a token makes `at` throw.
        asked.push_back(query.substr(0, query.find('?')) + " as " + form.at("access_token"));
        // `answer` is read on delivery, not when the question is asked, so a test must set it
        // before it runs the frames.
        MainThread::Answer([self = Use(this), answered] { answered({.text = self->answer}); });
    }
    void LoadPicture(const std::string&, std::function<void(std::shared_ptr<Texture>)> loaded) override {
        loaded(nullptr);
    }
    void FeedShare(const std::string&, const std::string&, DialogAnswered) override {}
    void AppRequest(const std::string&, const std::string&, const std::string&, DialogAnswered) override {}
    void SetDataProcessingOptions(const std::vector<std::string>& options) override { limits = options; }
    void SetAdvertiserTrackingEnabled(bool) override {}

    std::vector<std::string> limits;

private:
    bool m_isInitialized = false;
};

class TestPlayGames : public IPlayGamesSdk {
public:
    struct Profile : PlayGamesProfile {
        Profile(const char* profileId, const char* name) {
            id = profileId;
            userName = name;
        }
        std::shared_ptr<Texture> Image() override { return nullptr; }
    };
    std::shared_ptr<PlayGamesProfile> user;
    std::vector<std::string> reported;

    void Activate(const std::vector<std::string>&) override {}
    // The user counts as authenticated before the answer is delivered, as with the token of
    // TestFacebook.
    void Authenticate(bool, std::function<void(bool)> answered) override {
        user = std::make_shared<Profile>("g1", "Speedy");
        MainThread::Answer([answered] { answered(true); });
    }
    bool IsAuthenticated() const override { return user != nullptr; }
    std::shared_ptr<PlayGamesProfile> LocalUser() const override { return user; }
    std::string ServerAuthCode() const override { return "code"; }
    void SignOut() override { user = nullptr; }
    void LoadUsers(const std::vector<std::string>&,
                   std::function<void(const std::vector<std::shared_ptr<PlayGamesProfile>>&)>) override {}
    void ReportScore(int64_t score, const std::string& id) override {
        reported.push_back(fmt::format("{} {}", id, score));
    }
    void ReportProgress(const std::string& id, float percent) override {
        // A whole percent is written without a fraction: 60.0f becomes "60%", 60.5f becomes
        // "60.5%".
        reported.push_back(fmt::format("{} {}%", id, percent));
    }
    void ShowAchievements() override {}
    void ShowLeaderboard(const std::string&) override {}
};

class CorvexSocialTest : public testing::Test, protected TestFrame {
protected:
    CorvexSocialTest() {
        CorvexPlayerPrefs::DeleteAll();
        CorvexSocial::UseSdks(facebook, playGames);
        CorvexSocial::NetworkLogInSuccess.Add(listener.get(), [this](ESocialProvider p) { Note("in", p); });
        CorvexSocial::NetworkLogInFail.Add(listener.get(), [this](ESocialProvider p) { Note("failed", p); });
        CorvexSocial::NetworkLogOut.Add(listener.get(), [this](ESocialProvider p) { Note("out", p); });
        social = SceneObject::Create("Social").AddComponent<CorvexSocial>();
    }
    ~CorvexSocialTest() override {
        // Clears the scene first, so that the component goes while its SDKs are still set.
        Scene::Clear();
        CorvexSocial::UseSdks(nullptr, nullptr);
    }
    void Note(const char* what, ESocialProvider provider) {
        told += fmt::format("{} {}, ", provider == kFacebook ? "Facebook" : "Play Games", what);
    }
    // Returns only what this sign-in caused. Ten frames leave time for a chain of answers, such as
    // initialising, signing in and querying, each of which is queued anew.
    std::string ToldAfter(ESocialProvider logIn) {
        told.clear();
        social->LogIn(logIn, false);
        RunFrames(10);
        return told;
    }

    std::shared_ptr<TestFacebook> facebook = std::make_shared<TestFacebook>();
    std::shared_ptr<TestPlayGames> playGames = std::make_shared<TestPlayGames>();
    std::shared_ptr<Object> listener = std::make_shared<Object>();
    std::string told;
    Ref<CorvexSocial> social;
};

TEST_F(CorvexSocialTest, APersonWhomSeveralProvidersKnowIsOne) {
    EXPECT_EQ(ToldAfter(kPlayGames), "Play Games in, ");
    EXPECT_EQ(social->PlayerUser()->m_sName, "Speedy");
    EXPECT_EQ(ToldAfter(kFacebook), "Facebook in, ");
    EXPECT_TRUE(social->IsLoggedIn(kFacebook | kPlayGames));
    // The later Facebook sign-in replaces the name from Play Games, yet both belong to one user.
    EXPECT_EQ(social->PlayerUser()->m_sName, "Robin");
    EXPECT_EQ(social->PlayerUser()->m_eGender, ESocialUserGender::k_eFemale);
    // When asked for either provider, Facebook's token is preferred to the code of Play Games.
    EXPECT_EQ(social->AccessToken(kFacebook | kPlayGames), "secret");
    EXPECT_EQ(social->AccessToken(kPlayGames), "code");
    EXPECT_EQ(social->NumFriends(kFacebook), 1) << "only those who play too";
    EXPECT_EQ(social->Users().All().size(), 1);

    social->LogOut(kFacebook);
    EXPECT_FALSE(social->IsLoggedIn(kFacebook));
    EXPECT_TRUE(social->IsLoggedIn(kPlayGames));
    // With Facebook gone, the same combined question falls back to the Play Games id.
    EXPECT_EQ(social->PlayerUser()->SocialId(kFacebook | kPlayGames), "g1");
}

TEST_F(CorvexSocialTest, WhateverFacebookTellsOfThePlayerEndsTheSignIn) {
    // None of these is a JSON object. Each must fail the sign-in and also sign out, so that no
    // token is left with an unknown player.
    for (const char* answer : {"", "null", "[1]", "<html>"}) {
        facebook->answer = answer;
        EXPECT_EQ(ToldAfter(kFacebook), "Facebook failed, Facebook out, ") << answer;
    }
    facebook->answer = "{}";
    EXPECT_EQ(ToldAfter(kFacebook), "Facebook in, ");
    // An object is enough to sign in, even an empty one. Without a list of friends the count is
    // -1, which differs from having none.
    EXPECT_EQ(social->NumFriends(kFacebook), -1);
    EXPECT_EQ(facebook->asked.front(), "me as secret");
}

TEST_F(CorvexSocialTest, TheLimitedProfileNeedsASignInButNoGraph) {
    social->Facebook().SetupUserData_LimitedMode();
    facebook->token = {"secret", {}};
    social->Facebook().SetupUserData_LimitedMode();
    // `told` is not cleared between the attempts: the first has no token and fails, the second
    // succeeds. No frame runs, so both are settled within the call.
    EXPECT_EQ(told, "Facebook failed, Facebook out, Facebook in, ");
    EXPECT_EQ(social->PlayerUser()->FacebookID(), "f1");
    // The id came from CurrentProfile, which needs no query.
    EXPECT_TRUE(facebook->asked.empty());
}

TEST_F(CorvexSocialTest, OnlyProgressIsReported) {
    social->LogIn(kPlayGames, false);
    RunFrames(2);
    for (float percent : {60.0f, 40.0f, 60.0f, 60.5f, 100.0f}) {
        social->ReportAchievement("FUSE_5", percent);
    }
    // Only a value above the highest so far is passed on, so 40 and the second 60 are dropped.
    EXPECT_THAT(playGames->reported, testing::ElementsAre("FUSE_5 60%", "FUSE_5 60.5%", "FUSE_5 100%"));
}

TEST_F(CorvexSocialTest, LimitedDataUseReachesFacebook) {
    CCPAConsent::LimitDataUse();
    EXPECT_THAT(facebook->limits, testing::ElementsAre("LDU"));
    CCPAConsent::DontLimitDataUse();
    EXPECT_THAT(facebook->limits, testing::IsEmpty());
}

TEST(SocialUsersTest, FacebookFindsThoseWhomOthersNamed) {
    SocialUsers users;
    std::shared_ptr<SocialUser> kim = users.GetAddUser("Kim");
    SocialUsers::SetupUser_GPGS(*kim, std::make_shared<TestPlayGames::Profile>("g2", "Kim"));
    // Facebook's id is new here, so Kim is found by name. From then on the id decides, and the
    // next line finds the same user under another name.
    EXPECT_EQ(users.FBGetAddUser({{"id", "f2"}, {"name", "Kim"}}), kim);
    EXPECT_EQ(users.FBGetAddUser({{"id", "f2"}, {"name", "Another name"}}), kim);
    users.FBGetAddUser({{"id", "f3"}, {"name", "Sam"}});

    // Only Sam is removed, because Facebook alone knew him. Kim is also known to Play Games and
    // merely loses the Facebook id.
    EXPECT_EQ(users.RemoveUsers(kFacebook).size(), 1) << "Sam";
    EXPECT_EQ(kim->SocialId(kFacebook), "");
    EXPECT_EQ(users.GetUser("Player"), users.PlayerUser());
    // Player, Kim and Sam had 0, 1 and 2; Sam's index stays used after the removal.
    EXPECT_EQ(users.GetAddUser("New")->m_nCorvexUserID, 3) << "no index is given twice";
}

}  // namespace
}  // namespace gridlane
