// What the overlays of the first two campaign matches do in the player's place.
#pragma once

namespace gridlane {

class IScreenManager;
class LocationData;

struct WayToCampaign {
    static const LocationData& FirstLocation();
    static void ShowSinglePlayerModes();
    static void SelectFirstLocation();
    /// The match that follows can't be given up.
    static void TakeQuitButtonAway(const IScreenManager& screens);
};

}  // namespace gridlane
