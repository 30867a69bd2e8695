// Settings for those who pack the game for a phone. Nothing reads them while it runs.
#include "engine/scene/component.h"

namespace gridlane {

namespace {

struct PlatformSettingsModel {
    bool PostProcessLogging = false;
    bool AddMetalRequirement = false;
    bool DisableLaunchSnapshot = false;
    std::string AssociatedDomain{};
    MEMBERS(PlatformSettingsModel, PostProcessLogging, AddMetalRequirement, DisableLaunchSnapshot, AssociatedDomain)
};

class PlatformSettingsModelBehaviour : public Component {
    DESCRIBE(PlatformSettingsModelBehaviour, Component, PlatformSettings)
public:
    PlatformSettingsModel PlatformSettings;
};
DESCRIBED(PlatformSettingsModelBehaviour)

}  // namespace

}  // namespace gridlane
