/*
 * Sorts the server's records of corrected cards by tier and fills the summary popup with them,
 * setting the tokens awarded beside those the player holds now.
 */
#include "player/tokens/card_correction_summary.h"

#include "contracts/player/i_crc_player_summary_popup.h"
#include "player/tokens/fuse_and_upgrade_tokens_data_collection.h"

namespace gridlane {

CardCorrectionSummaryData::CardCorrectionSummaryData(const RecordList<TierCorrectionDataDto>& corrections) {
    for (const std::shared_ptr<TierCorrectionDataDto>& record : corrections) {
        // Tier 3 goes to index 2. A tier of 0 would give an index far outside the array, so such
        // records are skipped, and a tier without a record stays at zero.
        if (record && record->tier >= 1 && record->tier <= kNumTiers) {
            m_tierSummaries[static_cast<size_t>(record->tier - 1)] = {record->fuseTokenCount, record->upgradeTokenCount,
                                                                      record->carsAffectedTotal};
        }
    }
}

void CRCSummaryUIFlowHelper::RefreshUI(ICRCPlayerSummaryPopup& popup) const {
    using enum FuseAndUpgradeTokensDataCollection::Kind;
    for (int tier = 1; tier <= kNumTiers; ++tier) {
        const auto& awarded = m_summary.OfTier(tier);
        // With 2 tokens held and 5 awarded, the popup gets "2/5". The first number covers all
        // valid tokens of the tier, so it can be the larger one.
        popup.ShowTierSummary(tier,
                              {fmt::format("{}/{}", m_dataCollection->Count(Upgrade, tier), awarded.upgradeTokenCount),
                               fmt::format("{}/{}", m_dataCollection->Count(Fuse, tier), awarded.fuseTokenCount),
                               std::to_string(awarded.carsAffected)});
    }
}

}  // namespace gridlane
