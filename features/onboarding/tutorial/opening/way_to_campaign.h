// Steps that the stories about the first two campaign matches take in the player's place.
#pragma once

namespace gridlane {

class IScreenManager;
class LocationData;

struct WayToCampaign {
    static const LocationData& FirstLocation();
    static void ShowSinglePlayerModes();
    static void SelectFirstLocation();
    /// Hides the quit button in the match that follows, so that the player can't give it up.
    static void TakeQuitButtonAway(const IScreenManager& screens);
};

}  // namespace gridlane
