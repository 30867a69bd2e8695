// What the player has got for cards whose upgrades had to be reset, listed by tier.
#pragma once

#include <array>

#include "cards/tables/card_tier_list.h"
#include "network/records/card_records.h"

namespace gridlane {

class FuseAndUpgradeTokensDataCollection;
class ICRCPlayerSummaryPopup;

class CardCorrectionSummaryData {
public:
    struct TierCorrectionSummaryData {
        int fuseTokenCount = 0;
        int upgradeTokenCount = 0;
        int carsAffected = 0;
    };

    /// If there are two records for one tier, the later one counts.
    explicit CardCorrectionSummaryData(const RecordList<TierCorrectionDataDto>& corrections);
    /// Tiers are 1 to 7.
    const TierCorrectionSummaryData& OfTier(int tier) const {
        return m_tierSummaries.at(static_cast<size_t>(tier - 1));
    }

private:
    std::array<TierCorrectionSummaryData, kNumTiers> m_tierSummaries;
};

/// The parameter of the popup "CRCPlayerSummaryPopup".
class CRCSummaryUIFlowHelper : public Object {
public:
    CRCSummaryUIFlowHelper(std::shared_ptr<FuseAndUpgradeTokensDataCollection> tokens,
                           CardCorrectionSummaryData summary)
        : m_dataCollection(std::move(tokens)), m_summary(summary) {}

    void RefreshUI(ICRCPlayerSummaryPopup& popup) const;

private:
    std::shared_ptr<FuseAndUpgradeTokensDataCollection> m_dataCollection;
    CardCorrectionSummaryData m_summary;
};

}  // namespace gridlane
