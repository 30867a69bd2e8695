// Reports packs that the player wins or claims, and new slots in the garage.
#pragma once

#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class CardSlotPackData;
struct CardPackGetData;
struct CardPackOfferGetData;

class PackAnalytics : public AnalyticsHandlers {
    DESCRIBE(PackAnalytics, AnalyticsHandlers)
public:
    /// Counts one more pack, as standard or premium. Returns the number of all packs so far.
    static int CountPack(Prefs& stats, const CardPackData& pack);
    /// The first values of the event "Pack.Get".
    static AnalyticsPayload PayloadOf(const CardPackData& pack, const std::string& sourceType);
    /// The price with two decimals; empty for a currency in which packs have no price.
    static std::optional<std::string> CostText(const CardPackData& pack, CurrencyType currency);

protected:
    void OnCreated() override;

private:
    void OnPackGet(const CardPackGetData& got);
    void OnOfferPackGet(const CardPackOfferGetData& got);
    void OnSlotPurchaseStart(CardSlotPackData& slots);
    void OnSlotPurchaseComplete(CardSlotPackData& slots);
    void ReportSlotsReceived(int amount, const std::string& sourceType, const std::string& source,
                             const std::string& goldCost, const std::string& iapCost,
                             const std::string& sourceTag) const;
};

}  // namespace gridlane
