#include "platform/feature_sets/feature_data.h"

namespace gridlane {

FeatureData::FeatureData(std::string_view name, bool isEnabled, std::string_view linkedFeatureName, int priority)
    : m_name(name),
      m_isEnabled(isEnabled),
      m_linkedFeatureName(linkedFeatureName),
      m_priority(priority),
      m_id(HashOf(name)) {}

int FeatureData::HashOf(std::string_view name) {
    uint32_t hashes[] = {5381, 5381};  // one for the letters at even places, one for those at odd places
    for (size_t i = 0; i < name.size(); ++i) {
        hashes[i % 2] = (hashes[i % 2] * 33) ^ static_cast<uint8_t>(name[i]);
    }
    return static_cast<int>(hashes[0] + hashes[1] * 1566083941u);
}

}  // namespace gridlane
