// For templates: an object with this component belongs to Facebook's cloud gaming, and removes itself on every other
// platform.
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
