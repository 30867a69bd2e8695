#include "platform/feature_sets/feature_asset_swap.h"

namespace gridlane {

DESCRIBED(FeatureSetAssetSwapCollection)

const FeatureAssetSwapStrings* FeatureAssetSwapData::FindWithDisabledAssetString(std::string_view assetName) const {
    auto last = std::find_if(m_featureAssetSwapStrings.rbegin(), m_featureAssetSwapStrings.rend(),
                             [&](const auto& swap) { return swap.disableVersionAssetName == assetName; });
    return last == m_featureAssetSwapStrings.rend() ? nullptr : &*last;
}

void FeatureAssetSwapData::Sort() {
    std::ranges::stable_sort(m_featureAssetSwapStrings, {}, &FeatureAssetSwapStrings::disableVersionAssetName);
}

std::optional<FeatureAssetSwapData> FeatureSetAssetSwapCollection::FindData(FeatureIdentifier feature) const {
    std::optional<FeatureAssetSwapData> found;
    for (const FeatureAssetSwapData& data : m_data) {
        if (feature != FeatureIdentifier::INVALID && data.m_featureId == feature) {
            auto& swaps = found ? found->m_featureAssetSwapStrings : found.emplace().m_featureAssetSwapStrings;
            std::ranges::copy(data.m_featureAssetSwapStrings, std::back_inserter(swaps));
        }
    }
    return found;
}

void FeatureSetAssetSwapCollection::CollectDisabledAssetNames(std::set<std::string>& names) const {
    for (const FeatureAssetSwapData& data : m_data) {
        for (const FeatureAssetSwapStrings& swap : data.m_featureAssetSwapStrings) {
            names.insert(swap.disableVersionAssetName);
        }
    }
}

}  // namespace gridlane
