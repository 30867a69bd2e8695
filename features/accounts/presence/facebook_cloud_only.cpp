// For templates: what carries one of these belongs to Facebook's cloud gaming, and removes itself everywhere else.
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIFacebookCloudFriendFinder : public UIElement {
    DESCRIBE(UIFacebookCloudFriendFinder, UIElement)
protected:
    void AwakeCallback() override { Owner().Destroy(); }
};
DESCRIBED(UIFacebookCloudFriendFinder)

class UIFacebookCloudShareScreenshotHelper : public Component {
    DESCRIBE(UIFacebookCloudShareScreenshotHelper, Component)
protected:
    void OnCreated() override { Owner().Destroy(); }
};
DESCRIBED(UIFacebookCloudShareScreenshotHelper)

}  // namespace gridlane
