/*
 * Checks what the game hands to the world outside, such as pictures, posts, scores and mails, and
 * what it shows of a login. The journey tests start the game, sign in where an account is needed,
 * act, and let some time pass before they look at the outcome. Outcomes are read from the events
 * gathered in m_heard, from files in the data folder or from labels. The tests of score formats
 * and mails call their classes directly, without starting the game.
 */
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/accounts/icons/player_icons.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/local_accounts.h"
#include "platform/data_folder.h"
#include "platform/sharing/outbox.h"
#include "platform/sharing/screenshots.h"
#include "spare/features/login_status.h"
#include "spare/platform/corvex_email.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/deck.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;

class SharingTest : public JourneyTest {
protected:
    void ReachHomeAndListen() {
        ReachHome();
        Posting().PostSuccess.Add(&m_ear, [this](ESocialProvider) { m_heard.push_back("success"); });
        Posting().PostFail.Add(&m_ear, [this](ESocialProvider) { m_heard.push_back("fail"); });
        // Records the text that comes with the response, so a sent request can be told from a
        // plain post in m_heard.
        Posting().PostSuccessResponse.Add(&m_ear, [this](ESocialProvider, std::string to) { m_heard.push_back(to); });
    }
    void SignIn() {
        CorvexSocial::Get()->LogIn(kFacebook, false);
        Tap("SOCIAL_SIGN_IN");
        Wait(1s);
    }
    static SocialPosting& Posting() { return CorvexSocial::Get()->Posting(); }
    static SocialLeaderboards& Boards() { return CorvexSocial::Get()->Leaderboards(); }
    // Asks for the scores anew and waits a second for the answer before reading, since the boards
    // are read from what has arrived so far. Each line is the user's name, a space and the
    // formatted score.
    std::vector<std::string> Scores() {
        Boards().RequestScores(kFacebook);
        Wait(1s);
        std::vector<std::string> lines;
        for (int i = 0; i < Boards().GetNumScores("Laps"); ++i) {
            lines.push_back(Boards().GetScoreUser("Laps", i)->m_sName + " " + Boards().GetFormattedScore("Laps", i));
        }
        return lines;
    }

    Object m_ear;
    std::vector<std::string> m_heard;
};

TEST_F(SharingTest, AScreenshotIsSharedAtTwiceTheSizeUnlessThePlayerCancels) {
    SetWindow({480, 270});
    ReachHomeAndListen();
    // The test looks at pixels further down, so the frames really have to be drawn.
    Graphics::SetDrawing(true);
    Posting().PostScreenShot("My garage", ESocialProvider::k_eShare);
    Tap("Answers/True");
    Picture shared = Picture::Load(DataFolder::Path() / "shared/PostScreenshot0001.png").value();
    EXPECT_EQ(shared.Size(), glm::ivec2(960, 540));
    EXPECT_EQ(Window::ScreenSize(), glm::ivec2(480, 270));
    // The picture has 960 * 540 = 518,400 pixels; more than 500 with a strong red rule out a
    // blank, black one.
    EXPECT_GT(std::ranges::count_if(shared.Pixels(), [](Color32 pixel) { return pixel.r > 200; }), 500) << "not dark";

    Minimise();
    Restore();
    Posting().PostScreenShot("Again", ESocialProvider::k_eShare);
    Tap("Cancel");
    EXPECT_THAT(m_heard, ElementsAre("success", "fail"));
    // A cancelled share must not leave its picture behind.
    EXPECT_FALSE(fs::exists(DataFolder::Path() / "shared/PostScreenshot0002.png"));

    // The album gets the picture at the window's own size, not doubled, and under the album's
    // numbering rather than the name given here.
    Screenshots::SaveScreenshotToPhotoAlbum("shot.png", 1000, nullptr);
    Wait(1s);
    EXPECT_EQ(Picture::Load(DataFolder::Path() / "album/image0001.png").value().Size(), glm::ivec2(480, 270));
}

TEST_F(SharingTest, FacebooksDialogsTellHowTheyEnded) {
    ReachHomeAndListen();
    SignIn();
    for (const char* answer : {"Accept", "Cancel", "Fail"}) {
        LocalAccounts::Current().sharing = answer;
        Posting().Post("Won!", "", kFacebook);
        Wait(1s);
        Posting().SendRequest("Race me", "Invitation", EAudienceFilter::k_eAppUsers, kFacebook);
        Wait(1s);
    }
    // Each answer yields two entries. "Accept" gives "success" for the post and "2" for the
    // request, which is heard through its response alone; "Cancel" and "Fail" give "fail" for
    // both.
    EXPECT_THAT(m_heard, ElementsAre("success", "2", "fail", "fail", "fail", "fail"));
}

TEST_F(SharingTest, AScoreStandsAmongThoseOfFriendsForAWeek) {
    ReachHome();
    SocialLeaderboard laps{
        .name = "Laps", .m_eProvider = kFacebook, .m_timeScope = ELeaderboardTimeScope::k_eWeek, .m_nTo = 9};
    Boards().AddLeaderboard(laps);
    Boards().AddLeaderboard({.name = "Second", .m_eProvider = kFacebook});
    // Adding the same board again must do no harm to the one that is there.
    Boards().AddLeaderboard(laps);
    EXPECT_EQ(Boards().Find("Laps")->m_eProvider, kFacebook);
    EXPECT_EQ(Boards().Find("Second")->m_eProvider, ESocialProvider::k_eNone);

    SignIn();
    Boards().ReportScore("Laps", 1250, kFacebook);
    Wait(72h);
    Boards().ReportScore("Laps", 940, kFacebook);
    // The later 940 does not replace the player's 1,250, because the best score of the week
    // counts.
    EXPECT_THAT(Scores(), ElementsAre("Kim Arden 1,820", "Robin Vale 1,250", "Sam Okoro 940"));

    CorvexSocial::Get()->LogOut(kFacebook);
    // Logging out takes effect on the list at once, without a new request: one of three scores is
    // left.
    EXPECT_EQ(Boards().GetNumScores("Laps"), 1);
    // With the 72 hours before, the 1,250 is now 192 hours or eight days old and drops out. The
    // 940 is five days old and stays.
    Wait(120h);
    SignIn();
    EXPECT_THAT(Scores(), ElementsAre("Robin Vale 940")) << "all else is older than a week";
}

TEST_F(SharingTest, TheLoginStatusShowsOnlyTheEndOfAToken) {
    ReachHome();
    SceneObject& panel = Assets::Get<ObjectTemplate>("LoginStatus")->Instantiate();
    auto text = [&](const char* field) {
        // Reads the label through the class's field table, as the field is not reached directly,
        // and looks it up afresh on each call so that the current text is compared.
        return LoginStatus::StaticClass().FindField(field)->In<Ref<Label>>(*panel.Find<LoginStatus>())->Text();
    };
    SignIn();
    std::string token = CorvexSocial::Get()->AccessToken(kFacebook);
    // A token of 12 characters shows as eight stars and its last four characters. The sum needs a
    // token of at least four.
    EXPECT_EQ(text("m_facebookAuthToken"), std::string(token.size() - 4, '*') + token.substr(token.size() - 4));
    CorvexSocial::Get()->LogOut(kFacebook);
    // Joining both labels also proves that nothing of the token is left after the status text.
    EXPECT_EQ(text("m_facebookLoginStatus") + text("m_facebookAuthToken"), "Logged Out");
    panel.Destroy();
}

TEST(SocialLeaderboard, PadsTheLowerPartsOfAScore) {
    using enum EScoreFormatType;
    // The value counts the smallest unit of its format: 3723 seconds are 1 * 3600 + 2 * 60 + 3,
    // and 372304 hundredths are the same time with 04 left over. At -5 the sign has to survive
    // although the whole part is 0.
    for (auto [format, value, text] : {std::tuple(k_eFixedPoint2DP, 105, "1.05"),
                                       {k_eFixedPoint3DP, -5, "-0.005"},
                                       {k_eElapsedTimeMin, 61, "1.01"},
                                       {k_eElapsedTimeSec, 3723, "1.02.03"},
                                       {k_eElapsedTimeHun, 372304, "1.02.03.04"},
                                       {k_eMoneyWhole, 1250, "1250"}}) {
        EXPECT_EQ(SocialLeaderboard{.m_eScoreFormat = format}.Formatted(value), text);
    }
}

TEST(Outbox, MailsAreNumberedOnFromTheHighest) {
    fs::path mails = DataFolder::Path() / "mails";
    fs::create_directories(mails);
    // A single file with number 7 tells the highest number from the count: the next mail must be
    // 8, not 2.
    File::Write(mails / "mail0007.txt", "");
    CorvexEmail::SendWithMetadata("help@gridlane.example", "Lost", "My car", "abc", CorvexEmail::DeviceDetails::With);
    EXPECT_THAT(File::Read(mails / "mail0008.txt").value(), testing::HasSubstr("Subject: Lost"));
    // The caller's metadata follows directly on the closing brace of the device details.
    EXPECT_THAT(File::Read(DataFolder::Path() / "metadata.txt").value(), testing::EndsWith("\"}abc"));

    CorvexEmail::SendTable("", "", {{"car", 1}}, CorvexEmail::DeviceDetails::Without);
    EXPECT_THAT(File::Read(mails / "mail0009.txt").value(), testing::EndsWith("{\"car\":1}\n"));
    CorvexEmail::SendWithMetadataTable("", "", "", {{"car", 2}}, CorvexEmail::DeviceDetails::Without);
    // The whole file is compared, so the earlier metadata has to be replaced, not added to.
    EXPECT_EQ(File::Read(DataFolder::Path() / "metadata.txt"), R"({"car":2})");
}

TEST_F(SharingTest, OnlyAnIconThatThePlayerOwnsCanBeChosen) {
    Give(gifts::Item("IconFlag", 1));
    ReachHome();
    Ref<IPlayerIconService> icons = Game::Find<IPlayerIconService>();
    ASSERT_GE(icons->GetAllPlayerIcons().size(), 3);
    // Tries each icon in turn; one that is accepted without being owned would take the place of
    // the flag if it comes later.
    for (const auto& icon : icons->GetAllPlayerIcons()) {
        icons->SetCurrentIcon(icon->Guid());
    }
    EXPECT_EQ(icons->GetCurrentPlayerIcon()->AnalyticsName(), "IconFlag");
}

}  // namespace
}  // namespace gridlane
