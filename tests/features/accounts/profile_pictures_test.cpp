/*
 * Follows profile pictures through the Facebook service with nobody signed in, writing a plus for
 * each callback that brings a picture and a minus for each that brings none.
 */
#include "contracts/game/game.h"
#include "contracts/player/i_facebook_social_service.h"
#include "features/accounts/social/local_accounts.h"
#include "tests/support/journey_test.h"

namespace gridlane {

TEST_F(JourneyTest, APictureIsFetchedOnceForAllWhoWaitAndThenKeptThoughNobodyIsSignedIn) {
    ReachHome();
    std::string heard;
    auto fetch = [&heard](const std::string& id, bool tryToDownload) {
        Game::Find<IFacebookSocialService>()->FetchFacebookProfilePicture(
            id, [&heard](const auto& picture) { heard += picture ? "+" : "-"; }, tryToDownload);
    };
    LocalAccounts::Person& rival = LocalAccounts::Current().facebook.people.at(1);
    std::string picture = std::exchange(rival.picture, "");
    fetch("", true);
    fetch(rival.id, false);
    fetch(rival.id, true);  // this one waits, because the picture can't be fetched
    Wait(1s);
    // Two minuses only: an empty id and a picture that is not at hand without a download are
    // answered, the third request is still open.
    EXPECT_EQ(heard, "--");

    rival.picture = picture;
    fetch(rival.id, true);
    fetch(rival.id, true);
    Wait(1s);
    // The new requests also settle the one left waiting, hence three pluses.
    EXPECT_EQ(heard, "--+++");
    fetch(rival.id, false);
    Game::Find<IFacebookSocialService>()->ClearFacebookProfilePicCache();
    fetch(rival.id, false);
    // There is no wait before this check, so both answers must come at once: from the cache, then
    // from the emptied one.
    EXPECT_EQ(heard, "--++++-");
}

}  // namespace gridlane
