#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "foundation/sheets/columns.h"
#include "platform/time/time_utils.h"

namespace gridlane {

class FeatureNotFoundException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// One feature that can be switched on and off.
class FeatureData {
    COLUMNS(FeatureData, (m_name), ("IsEnabled", m_isEnabled), ("Linked Feature Name", m_linkedFeatureName),
            ("Priority", m_priority), ("Name", SetName))
public:
    FeatureData() = default;
    explicit FeatureData(std::string_view name, bool isEnabled = false, std::string_view linkedFeatureName = "",
                         int priority = 0);

    const std::string& Name() const { return m_name; }
    bool IsEnabled() const { return m_isEnabled; }
    /// The FeatureIdentifier: the hash of the name.
    int ID() const { return m_id; }
    /// A feature that this one switches on when it is on itself and has the higher priority; mostly empty.
    const std::string& LinkedFeatureName() const { return m_linkedFeatureName; }
    int Priority() const { return m_priority; }
    DateTime ExpiryDate() const { return m_expiryDate; }
    bool HasExpiryDate() const { return m_expiryDate != TimeUtils::INVALID_DATETIME; }

    void SetIsEnabled(bool isEnabled) { m_isEnabled = isEnabled; }
    void SetExpiryDate(DateTime expiryDate) { m_expiryDate = expiryDate; }

    static int HashOf(std::string_view name);

private:
    void SetName(std::string_view name) {
        m_name = name;
        m_id = HashOf(name);
    }

    std::string m_name;
    bool m_isEnabled = false;
    std::string m_linkedFeatureName;
    int m_priority = 0;
    int m_id = 0;
    DateTime m_expiryDate = TimeUtils::INVALID_DATETIME;
};

}  // namespace gridlane
