// Assets of which an enabled feature has a version of its own.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/object.h"
#include "platform/core/feature_identifier.h"

namespace gridlane {

struct FeatureAssetSwapStrings {
    std::string disableVersionAssetName{};  // the ordinary asset
    std::string enabledVersionAssetName{};
    bool isWorkInProgress = false;  // not swapped yet
};

struct FeatureAssetSwapData {
    FeatureIdentifier FeatureId = FeatureIdentifier::INVALID;
    std::vector<FeatureAssetSwapStrings> m_featureAssetSwapStrings{};

    /// The last entry for an ordinary asset, or null.
    const FeatureAssetSwapStrings* FindWithDisabledAssetString(std::string_view assetName) const;
    /// By the ordinary assets' names.
    void Sort();
};

class FeatureSetAssetSwapCollection : public Object {
public:
    /// Several entries may be of one feature.
    explicit FeatureSetAssetSwapCollection(const std::vector<FeatureAssetSwapData>& data = {});

    bool IsEmpty() const { return m_data.empty(); }
    /// All swaps of a feature in their order; null when it has none.
    const FeatureAssetSwapData* FindData(FeatureIdentifier feature) const;
    /// Adds the names of all ordinary assets that have another version.
    void CollectDisabledAssetNames(std::set<std::string>& names) const;

private:
    std::unordered_map<FeatureIdentifier, FeatureAssetSwapData> m_data;
};

}  // namespace gridlane
