// What analytics is told of offers, and of what the player looks at in the store.
#pragma once

#include <string>

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/guid.h"

namespace gridlane {

class OfferData;
class StoreSingleItem;

class OfferViewedAnalytic : public PlainAnalytic {
public:
    static constexpr const char* kOfferViewLocation_Store = "Store";
    static constexpr const char* kOfferViewLocation_HomeScreen = "HomeScreen";
    static constexpr const char* kOfferViewLocation_Interstitial = "Interstitial";
    static constexpr const char* kOfferViewLocation_HomeScreenOfferPopup = "HomeScreenPopUp";

    OfferViewedAnalytic(const OfferData& offer, const std::string& viewLocation, const GUID& storeTab = {});
};

/// Reports that the player has gone from the popup on the home screen to the offer in the store.
class OfferDeepLinkTakenAnalytic : public PlainAnalytic {
public:
    explicit OfferDeepLinkTakenAnalytic(const OfferData& offer);
};

class StarterOfferTriggeredAnalytic : public PlainAnalytic {
public:
    explicit StarterOfferTriggeredAnalytic(const OfferData& offer);
};

class StorePackViewedAnalytic : public PlainAnalytic {
public:
    explicit StorePackViewedAnalytic(const StoreSingleItem& item);
};

class StoreTabViewedAnalytic : public PlainAnalytic {
public:
    /// `tabIndex` counts from 0.
    StoreTabViewedAnalytic(int tabIndex, const GUID& tabID, int numberOfPacks);
};

}  // namespace gridlane
