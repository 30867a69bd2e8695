// The advertising networks, by the names under which the player's consent is recorded for them.
#pragma once

#include <string>
#include <vector>

namespace gridlane {

struct AdsDataProcessors {
    static std::vector<std::string> GetDPSNames() {
        return {"AppLovin",  "FacebookAudienceNetwork",
                "HyprMX",    "ironSource",
                "Mintegral", "PartnerAds",
                "GoogleAds", "SuperSonic",
                "Fyber"};
    }
};

}  // namespace gridlane
