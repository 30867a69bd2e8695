// Shows an offer that the server has meant for the home screen, and remembers that it has.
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

    /// Whether it is meant for a popup, has a pack to show, and hasn't been seen.
    bool IsDue(const OfferData& offer);
    void ShowOffer(IScreenManager& screenManager, const std::shared_ptr<OfferData>& offer);
    /// Once in a run: forgets those that the server no longer sends.
    void Sanitise(const OfferList& offers);
    void RemoveSeenHomeScreenOfferFromPrefs(const GUID& offer);

private:
    std::vector<GUID>& Seen();
    void WriteSeenHomeScreenOffersToPrefs();

    std::optional<std::vector<GUID>> m_seenHomeScreenOfferGUIDs;  // none until they are needed
    bool m_hasSanitisedThisSession = false;
};

}  // namespace gridlane
