/*
 * Checks that a login method stored as a number is converted when it is first asked for and its
 * old key removed, while an unknown number gives DeviceId and stays stored.
 */
#include "features/accounts/login_manager.h"

#include "platform/corvex_player_prefs.h"

namespace gridlane {
namespace {

TEST(LoginMethodTest, OldVersionsStoredItAsANumber) {
    struct Case {
        int old;
        LoginMethod method;
        bool isConverted;
    };
    // 3 and 5 both give DeviceId, but 3 is a known number and is converted, whereas 5 is left
    // alone.
    for (const Case& c : {Case{0, LoginMethod::DeviceId, true},
                          {1, LoginMethod::GooglePlay, true},
                          {2, LoginMethod::Facebook, true},
                          {3, LoginMethod::DeviceId, true},
                          {4, LoginMethod::Apple, true},
                          {5, LoginMethod::DeviceId, false},
                          {-1, LoginMethod::DeviceId, false}}) {
        CorvexPlayerPrefs::DeleteAll();
        EXPECT_EQ(LoginManager::ServerLoginMethod(), LoginMethod::DeviceId);
        CorvexPlayerPrefs::SetInt("LoginMethod", c.old);
        EXPECT_EQ(LoginManager::ServerLoginMethod(), c.method) << c.old;
        EXPECT_EQ(CorvexPlayerPrefs::HasKey("LoginMethod"), !c.isConverted) << c.old;
        // After a conversion the old key is gone, so this answer can no longer come from it.
        EXPECT_EQ(LoginManager::ServerLoginMethod(), c.method) << c.old;
    }
}

}  // namespace
}  // namespace gridlane
