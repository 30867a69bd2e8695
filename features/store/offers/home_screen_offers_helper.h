// Shows offers that the server has marked for the home screen as popups, and remembers which the player has seen.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/guid.h"
#include "features/store/offers/offer_data.h"

namespace gridlane {

class IScreenManager;

class HomeScreenOffersHelper {
public:
    static constexpr const char* kSeenHomeScreenOfferGuidsKey = "SeenHomeScreenOfferGUIDs";

    /// True when the offer is marked for a popup, has a pack to show, and hasn't been seen.
    bool IsDue(const OfferData& offer);
    void ShowOffer(IScreenManager& screenManager, const std::shared_ptr<OfferData>& offer);
    /// Forgets the offers that the server no longer sends. Only the first call in each run has an effect.
    void Sanitise(const OfferList& offers);
    void RemoveSeenHomeScreenOfferFromPrefs(const GUID& offer);

private:
    std::vector<GUID>& Seen();
    void WriteSeenHomeScreenOffersToPrefs();

    std::optional<std::vector<GUID>> m_seenHomeScreenOfferGUIDs;  // loaded when it is first needed
    bool m_hasSanitisedThisSession = false;
};

}  // namespace gridlane
