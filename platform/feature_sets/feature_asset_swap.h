// Assets that a feature replaces by its own version while it is on.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/describe.h"
#include "platform/feature_sets/feature_identifier.h"

namespace gridlane {

struct FeatureAssetSwapStrings {
    std::string disableVersionAssetName{};  // the ordinary asset
    std::string enabledVersionAssetName{};
    bool isWorkInProgress = false;  // true: it isn't swapped yet
    MEMBERS(FeatureAssetSwapStrings, disableVersionAssetName, enabledVersionAssetName, isWorkInProgress)
};

struct FeatureAssetSwapData {
    FeatureIdentifier m_featureId = FeatureIdentifier::INVALID;
    std::vector<FeatureAssetSwapStrings> m_featureAssetSwapStrings{};
    MEMBERS(FeatureAssetSwapData, m_featureId, m_featureAssetSwapStrings)

    /// The swap for an ordinary asset, or null. If there are several, the last one counts.
    const FeatureAssetSwapStrings* FindWithDisabledAssetString(std::string_view assetName) const;
    /// Sorts the swaps by the ordinary assets' names.
    void Sort();
};

class FeatureSetAssetSwapCollection : public Object {
    DESCRIBE(FeatureSetAssetSwapCollection, Object, m_data)
public:
    FeatureSetAssetSwapCollection() = default;
    explicit FeatureSetAssetSwapCollection(std::vector<FeatureAssetSwapData> data) : m_data(std::move(data)) {}

    bool IsEmpty() const { return m_data.empty(); }
    /// All swaps of a feature, in their order; no result when it has no entry.
    std::optional<FeatureAssetSwapData> FindData(FeatureIdentifier feature) const;
    /// Adds the names of all ordinary assets that have another version.
    void CollectDisabledAssetNames(std::set<std::string>& names) const;

private:
    std::vector<FeatureAssetSwapData> m_data;  // a feature may have several entries
};

}  // namespace gridlane
