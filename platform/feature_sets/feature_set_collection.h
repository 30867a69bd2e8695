#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/object.h"
#include "foundation/sheets/google_worksheet.h"
#include "platform/feature_sets/feature_data.h"
#include "platform/feature_sets/feature_identifier.h"

namespace gridlane {

/// All features of the game. Features are found by identifier, or by name with the same upper and lower case. A feature
/// that doesn't exist is off.
class FeatureSetCollection : public Object, public IGoogleWorksheet {
public:
    FeatureSetCollection() = default;
    FeatureSetCollection(const FeatureSetCollection&) = delete;
    FeatureSetCollection& operator=(const FeatureSetCollection&) = delete;

    void SetEntries(const Sheet& sheet) override;
    void SetEntries(std::vector<FeatureData> entries);
    /// When the rows were read, in local time.
    int64_t TimeOfLastImportTicks() const { return m_timeOfLastImportTicks; }

    /// The feature's row, or null.
    FeatureData* TryFindFeatureData(std::string_view featureName);
    FeatureData* TryFindFeatureData(FeatureIdentifier feature);

    bool DoesFeatureExist(std::string_view featureName) { return TryFindFeatureData(featureName) != nullptr; }
    bool IsFeatureEnabled(auto feature) {
        const FeatureData* data = TryFindFeatureData(feature);
        return data && data->IsEnabled();
    }
    bool HasFeatureAnExpiryDate(auto feature) {
        const FeatureData* data = TryFindFeatureData(feature);
        return data && data->HasExpiryDate();
    }
    /// When the feature ends; TimeUtils::INVALID_DATETIME when it has no end.
    DateTime GetFeatureExpiryDate(auto feature) {
        const FeatureData* data = TryFindFeatureData(feature);
        return data ? data->ExpiryDate() : TimeUtils::INVALID_DATETIME;
    }

    /// These raise FeatureNotFoundException for a missing feature.
    void SetFeatureEnabled(std::string_view featureName, bool enabled);
    void SetFeatureEnabled(FeatureIdentifier feature, bool enabled);
    void SetFeatureExpiryDate(std::string_view featureName, DateTime expiryDate);

    /// The feature's row if it names a linked feature, else null.
    FeatureData* GetLinkedFeatureData(FeatureIdentifier feature);
    static bool CanChangeLinkedFeatureState(const FeatureData& feature, const FeatureData* linked);
    /// Switches on the features that are linked to enabled ones.
    void FixupLinkedFeatureDataStates();

    auto begin() const { return m_data.begin(); }
    auto end() const { return m_data.end(); }

private:
    FeatureData& Find(std::string_view featureName);

    std::vector<FeatureData> m_data;
    int64_t m_timeOfLastImportTicks = 0;
    std::unordered_map<int, FeatureData*> m_dataLookupID;
    std::unordered_map<std::string_view, FeatureData*> m_dataLookupName;
};

}  // namespace gridlane
