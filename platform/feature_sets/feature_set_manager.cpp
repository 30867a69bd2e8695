/*
 * Answers questions about features from a static collection that SetCollection installs, and picks
 * replacement assets by the same feature states. Until a collection is there, questions get a
 * fallback answer and switching a feature throws. FindSwap joins the features to their asset swaps
 * by identifier, and both public asset methods rest on it.
 */
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

bool FeatureSetManager::IsEnabled(FeatureIdentifier feature, bool otherwise) {
    // The fallback counts only while no collection is installed. After that, a feature without a
    // row is off even if its fallback is true.
    return m_featureSetCollection ? m_featureSetCollection->IsFeatureEnabled(feature) : otherwise;
}

bool FeatureSetManager::IsFeatureEnabled(FeatureIdentifier feature) {
    return IsEnabled(feature, false);
}

bool FeatureSetManager::DoesFeatureExist(std::string_view featureName) {
    return m_featureSetCollection && m_featureSetCollection->DoesFeatureExist(featureName);
}

bool FeatureSetManager::HasFeatureAnExpiryDate(FeatureIdentifier feature) {
    return m_featureSetCollection && m_featureSetCollection->HasFeatureAnExpiryDate(feature);
}

DateTime FeatureSetManager::GetFeatureExpiryDate(FeatureIdentifier feature) {
    return m_featureSetCollection ? m_featureSetCollection->GetFeatureExpiryDate(feature) : TimeUtils::INVALID_DATETIME;
}

bool FeatureSetManager::IsFeatureEnabledAndCurrent(FeatureIdentifier feature,
                                                   const IServerDateTimeService& serverClock) {
    // The end itself is already too late: a feature that ends at 12:00:00 is no longer current at
    // 12:00:00. Whether there is an end is asked first, so that INVALID_DATETIME is never compared
    // with the clock.
    return IsFeatureEnabled(feature) &&
           (!HasFeatureAnExpiryDate(feature) || GetFeatureExpiryDate(feature) > serverClock.GetServerDateTime());
}

void FeatureSetManager::SetFeatureEnabled(FeatureIdentifier feature, bool enabled) {
    if (!m_featureSetCollection) {
        throw FeatureNotFoundException(fmt::format("Feature: {} not found.", ToText(feature)));
    }
    m_featureSetCollection->SetFeatureEnabled(feature, enabled);
}

void FeatureSetManager::SetCollection(std::shared_ptr<FeatureSetCollection> features,
                                      std::shared_ptr<FeatureSetAssetSwapCollection> assetSwaps) {
    // Both parts are replaced together, so a null argument also takes away what was installed
    // before.
    m_featureSetCollection = std::move(features);
    m_featureAssetSwapCollection = std::move(assetSwaps);
}

std::string FeatureSetManager::GetAssetPath(std::string_view assetName) {
    return FindSwap(assetName).value_or(std::string(assetName));
}

bool FeatureSetManager::IsAssetPathSwappable(std::string_view assetName) {
    return FindSwap(assetName).has_value();
}

std::optional<std::string> FeatureSetManager::FindSwap(std::string_view assetName) {
    if (assetName.empty() || !m_featureSetCollection || !m_featureAssetSwapCollection ||
        m_featureAssetSwapCollection->IsEmpty()) {
        return std::nullopt;
    }
    // Row order decides between features that swap the same asset. The state is looked up by
    // identifier, so if two rows share one, the later row's state counts for both.
    for (const FeatureData& feature : *m_featureSetCollection) {
        auto identifier = static_cast<FeatureIdentifier>(feature.ID());
        if (!m_featureSetCollection->IsFeatureEnabled(identifier)) {
            continue;
        }
        FeatureAssetSwapData data = m_featureAssetSwapCollection->FindData(identifier).value_or(FeatureAssetSwapData());
        for (const FeatureAssetSwapStrings& swap : data.m_featureAssetSwapStrings) {
            // A swap still in progress is passed over without ending the search, so a later entry
            // or feature can still supply the asset.
            if (!swap.isWorkInProgress && swap.disableVersionAssetName == assetName) {
                return swap.enabledVersionAssetName;
            }
        }
    }
    return std::nullopt;
}

}  // namespace gridlane
