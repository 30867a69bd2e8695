/*
 * Keeps the feature rows in one vector, with two indexes of raw pointers into it, by identifier
 * and by name. SetEntries replaces the rows and rebuilds both indexes, so a pointer from an
 * earlier lookup must not be used after it. Lookups answer null for an unknown feature, while the
 * setters throw. Linked features are adjusted in a separate pass that SetEntries doesn't start.
 */
#include "platform/feature_sets/feature_set_collection.h"

#include "engine/program/clock.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

static const bool s_sheet = RegisterSheet<FeatureSetCollection>("FeatureSet");

void FeatureSetCollection::SetEntries(const Sheet& sheet) {
    SetEntries(ReadRows<FeatureData>(sheet));
}

void FeatureSetCollection::SetEntries(std::vector<FeatureData> entries) {
    // The rows must be in their final place before the indexes are built: these hold element
    // addresses, which a reallocation would leave dangling.
    m_data = std::move(entries);
    m_timeOfLastImportTicks = Clock::LocalNow().ticks;
    m_dataLookupID.clear();
    m_dataLookupName.clear();
    for (FeatureData& feature : m_data) {
        // With a duplicate identifier or name the later row wins the lookup, though both rows stay
        // in m_data.
        m_dataLookupID[feature.ID()] = &feature;
        m_dataLookupName[feature.Name()] = &feature;
    }
}

FeatureData* FeatureSetCollection::TryFindFeatureData(std::string_view featureName) {
    auto at = m_dataLookupName.find(featureName);
    return at == m_dataLookupName.end() ? nullptr : at->second;
}

FeatureData* FeatureSetCollection::TryFindFeatureData(FeatureIdentifier feature) {
    auto at = m_dataLookupID.find(static_cast<int>(feature));
    return at == m_dataLookupID.end() ? nullptr : at->second;
}

FeatureData& FeatureSetCollection::Find(std::string_view featureName) {
    if (FeatureData* data = TryFindFeatureData(featureName)) {
        return *data;
    }
    throw FeatureNotFoundException(fmt::format("Feature: {} not found.", featureName));
}

void FeatureSetCollection::SetFeatureEnabled(std::string_view featureName, bool enabled) {
    Find(featureName).SetIsEnabled(enabled);
}

void FeatureSetCollection::SetFeatureEnabled(FeatureIdentifier feature, bool enabled) {
    FeatureData* data = TryFindFeatureData(feature);
    if (!data) {
        throw FeatureNotFoundException(fmt::format("Feature: {} not found.", ToText(feature)));
    }
    data->SetIsEnabled(enabled);
}

void FeatureSetCollection::SetFeatureExpiryDate(std::string_view featureName, DateTime expiryDate) {
    Find(featureName).SetExpiryDate(expiryDate);
}

FeatureData* FeatureSetCollection::GetLinkedFeatureData(FeatureIdentifier feature) {
    FeatureData* data = TryFindFeatureData(feature);
    return data && !data->LinkedFeatureName().empty() ? data : nullptr;
}

bool FeatureSetCollection::CanChangeLinkedFeatureState(const FeatureData& feature, const FeatureData* linked) {
    // The priority must be strictly lower: an enabled feature of priority 2 may switch on a linked
    // one of priority 1, but not one of priority 2.
    return linked && linked != &feature && linked->Priority() < feature.Priority() && feature.IsEnabled();
}

void FeatureSetCollection::FixupLinkedFeatureDataStates() {
    // One pass in row order: a feature switched on here passes this on to its own linked feature
    // only if its row comes later.
    for (const FeatureData& feature : m_data) {
        FeatureData* linked = TryFindFeatureData(feature.LinkedFeatureName());
        if (CanChangeLinkedFeatureState(feature, linked)) {
            linked->SetIsEnabled(true);
        }
    }
}

}  // namespace gridlane
