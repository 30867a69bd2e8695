/*
 * Turns offers, store items and tabs into named text entries, which each constructor hands to
 * PlainAnalytic together with the name of its event. A view of an offer and a followed link share
 * one helper, so both describe the offer with the same entries.
 */
#include "features/store/offers/offer_analytics.h"

#include "features/store/offers/offer_data.h"
#include "features/store/purchase/store_item.h"

namespace gridlane {

namespace {

std::string TruthText(bool truth) {
    return truth ? "True" : "False";
}

std::string ReferencePriceOr(const OfferData* offer, const std::string& otherwise) {
    return offer && offer->CorvexStoreProduct ? offer->CorvexStoreProduct->m_sReferencePrice : otherwise;
}

GenericAnalyticDataPackage WhereItWasSeen(const OfferData& offer, const std::string& location, const GUID& storeTab) {
    GenericAnalyticDataPackage entries{{"OfferId", offer.AnalyticsName}, {"OfferViewLocation", location}};
    // Without a valid tab the entry is left out rather than sent empty, so there are four entries
    // instead of five.
    if (storeTab.IsValid()) {
        entries.push_back({"StoreTabGUID", storeTab.ToString()});
    }
    entries.push_back({"OfferPosition", std::to_string(offer.AnalyticsPosition)});
    entries.push_back({"Tag", TagText(offer.Tag)});
    return entries;
}

}  // namespace

OfferViewedAnalytic::OfferViewedAnalytic(const OfferData& offer, const std::string& viewLocation, const GUID& storeTab)
    : PlainAnalytic("Offer.Viewed", WhereItWasSeen(offer, viewLocation, storeTab)) {}

OfferDeepLinkTakenAnalytic::OfferDeepLinkTakenAnalytic(const OfferData& offer)
    : PlainAnalytic("OfferLink.Pressed",
                    WhereItWasSeen(offer, OfferViewedAnalytic::kOfferViewLocation_HomeScreenOfferPopup,
                                   offer.StoreLocation.TabID)) {}

// Without a product, Value is empty for an offer sold for real money and "Free" for others. "N/A"
// keeps an offer that isn't sold for real money apart from one whose product isn't ready, which
// gives "False".
StarterOfferTriggeredAnalytic::StarterOfferTriggeredAnalytic(const OfferData& offer)
    : PlainAnalytic("StarterOfferTriggered",
                    {{"ProductID", offer.AnalyticsName},
                     {"Value", ReferencePriceOr(&offer, offer.IsIAPOffer() ? "" : "Free")},
                     {"IsIAP", TruthText(offer.IsIAPOffer())},
                     {"IsValidIAP", offer.IsIAPOffer() ? TruthText(offer.IsValidIAPOffer()) : "N/A"}}) {}

// The pack's own tag is read only when the item has no offer, so such an item must have a pack.
StorePackViewedAnalytic::StorePackViewedAnalytic(const StoreSingleItem& item)
    : PlainAnalytic("Pack.Viewed", {{"OfferID", item.Offer ? item.Offer->AnalyticsName : ""},
                                    {"PackOrder", std::to_string(item.PackOrder)},
                                    {"StoreTabIndex", std::to_string(item.TabIndex)},
                                    {"IAPCost", ReferencePriceOr(item.Offer.get(), "NONE")},
                                    {"Tag", TagText(item.Offer ? item.Offer->Tag : item.Pack->Tag())}}) {}

// Tabs are numbered from 1 here, so index 0 is sent as "1", while Pack.Viewed sends its index
// unchanged.
StoreTabViewedAnalytic::StoreTabViewedAnalytic(int tabIndex, const GUID& tabID, int numberOfPacks)
    : PlainAnalytic("StoreTab.Viewed", {{"StoreTabName", tabID.ToString()},
                                        {"StoreTabNumber", std::to_string(tabIndex + 1)},
                                        {"NumOfPacks", std::to_string(numberOfPacks)}}) {}

}  // namespace gridlane
