#include "contracts/game/game.h"
#include "contracts/player/i_facebook_social_service.h"
#include "features/accounts/social/corvex_social.h"
#include "tests/support/journey_test.h"

namespace gridlane {

TEST_F(JourneyTest, APictureIsFetchedOnceForAllWhoWaitAndThenKept) {
    ReachHome();
    std::string heard;
    auto fetch = [&heard](const std::string& id, bool tryToDownload) {
        Game::Find<IFacebookSocialService>()->FetchFacebookProfilePicture(
            id, [&heard](const auto& picture) { heard += picture ? "+" : "-"; }, tryToDownload);
    };
    fetch("", true);
    fetch("100202", false);
    fetch("100202", true);  // this one waits, because nobody is signed in
    Wait(1s);
    EXPECT_EQ(heard, "--");

    CorvexSocial::Get()->LogIn(ESocialProvider::k_eFacebook, false);
    Wait(1s);
    Tap("SystemDialog/True");
    WaitUntil("the player is signed in", [] { return CorvexSocial::Get()->IsLoggedIn(ESocialProvider::k_eFacebook); });
    fetch("100202", true);
    fetch("100202", true);
    Wait(1s);
    EXPECT_EQ(heard, "--+++");
    fetch("100202", false);
    Game::Find<IFacebookSocialService>()->ClearFacebookProfilePicCache();
    fetch("100202", false);
    EXPECT_EQ(heard, "--++++-");
}

}  // namespace gridlane
