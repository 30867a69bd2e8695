/*
 * Takes a device without a browser through the consent popup, where the terms link shows its
 * address and agreeing still leads home.
 */
#include "tests/support/journey_test.h"

namespace gridlane {

namespace {

TEST_F(JourneyTest, WithoutABrowserALinkOfTheTermsTellsWhereItLeads) {
    GetDevice().SetHasBrowser(false);
    Expect("ToSPopup");
    Start();
    Tap("ToSPopup/Terms");
    See("SystemDialog/*terms.html");
    TakePicture("no_browser");
    Tap("SystemDialog/BUTTON_OK");
    Tap("ToSPopup/Agree");
    ReachHome();
}

}  // namespace

}  // namespace gridlane
