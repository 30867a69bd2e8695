// Packs that are won or claimed, and room in the garage.
#pragma once

#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class PackAnalytics : public AnalyticsHandlers {
    DESCRIBE(PackAnalytics, AnalyticsHandlers)
public:
    /// One more pack, standard or premium. Returns how many there have been.
    static int CountPack(Prefs& stats, const CardPackData& pack);
    /// How the event "Pack.Get" begins.
    static AnalyticsPayload PayloadOf(const CardPackData& pack, const std::string& sourceType);
    /// With two decimals; none for what packs have no price in.
    static std::optional<std::string> CostText(const CardPackData& pack, CurrencyType currency);

protected:
    void OnCreated() override;

private:
    void OnPackGet(const Param& received);
    void OnOfferPackGet(const Param& received);
    void OnSlotPurchaseStart(const Param& slotPack);
    void OnSlotPurchaseComplete(const Param& slotPack);
    void ReportSlotsReceived(int amount, const std::string& sourceType, const std::string& source,
                             const std::string& goldCost, const std::string& iapCost,
                             const std::string& sourceTag) const;
};

}  // namespace gridlane
