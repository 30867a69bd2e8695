/*
 * Groups asset swaps by feature and finds them by the ordinary asset's name. The collection joins
 * entries of the same feature in input order, and the search runs backwards, so later entries
 * override earlier ones.
 */
#include "platform/core/feature_asset_swap.h"

namespace gridlane {

const FeatureAssetSwapStrings* FeatureAssetSwapData::FindWithDisabledAssetString(std::string_view assetName) const {
    // With entries a to b and then a to c, "a" finds the second. The pointer leads into the
    // vector, so sorting or adding entries makes it stale.
    auto last = std::find_if(m_featureAssetSwapStrings.rbegin(), m_featureAssetSwapStrings.rend(),
                             [&](const auto& swap) { return swap.disableVersionAssetName == assetName; });
    return last == m_featureAssetSwapStrings.rend() ? nullptr : &*last;
}

void FeatureAssetSwapData::Sort() {
    // Stable, so entries of equal name keep their order and the last one still wins.
    std::ranges::stable_sort(m_featureAssetSwapStrings, {}, &FeatureAssetSwapStrings::disableVersionAssetName);
}

FeatureSetAssetSwapCollection::FeatureSetAssetSwapCollection(const std::vector<FeatureAssetSwapData>& data) {
    for (const FeatureAssetSwapData& item : data) {
        auto& swaps = m_data[item.FeatureId].m_featureAssetSwapStrings;
        swaps.insert(swaps.end(), item.m_featureAssetSwapStrings.begin(), item.m_featureAssetSwapStrings.end());
    }
}

const FeatureAssetSwapData* FeatureSetAssetSwapCollection::FindData(FeatureIdentifier feature) const {
    auto at = m_data.find(feature);
    // INVALID gives null even when entries were stored under it.
    return at == m_data.end() || feature == FeatureIdentifier::INVALID ? nullptr : &at->second;
}

void FeatureSetAssetSwapCollection::CollectDisabledAssetNames(std::set<std::string>& names) const {
    for (const auto& [feature, data] : m_data) {
        for (const FeatureAssetSwapStrings& swap : data.m_featureAssetSwapStrings) {
            names.insert(swap.disableVersionAssetName);
        }
    }
}

}  // namespace gridlane
