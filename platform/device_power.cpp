/*
 * Rates a device in three steps, each overriding the one before: cores and memory, then the
 * graphics device's name, then the exact model.
 */
#include "platform/device_power.h"

#include "foundation/text/compare.h"

namespace gridlane {

namespace {

// Both figures must be high for a 2, but one low figure is enough for a 0: 8 cores with 1024 MB
// give 0, 4 cores with 2048 MB give 1.
int IndexOfHardware(const DeviceHardware& device) {
    if (device.cores >= 4 && device.memoryMegabytes >= 3072) {
        return 2;
    }
    return device.cores < 2 || device.memoryMegabytes < 2048 ? 0 : 1;
}

/// The index of the last category with a name that matches, or else `otherwise`.
int LastMatch(const std::vector<std::vector<std::string>>& categories, int otherwise, const auto& matches) {
    for (size_t i = categories.size(); i-- > 0;) {
        if (std::ranges::any_of(categories[i], matches)) {
            return static_cast<int>(i);
        }
    }
    return otherwise;
}

}  // namespace

int DevicePowerTables::IndexOf(const DeviceHardware& device) const {
    int index = 1;
    // These devices start from 1 whatever their hardware, and only the table of models can change
    // that.
    if (device.manufacturer != "Amazon") {
        index = LastMatch(m_gpuQualityCategories, IndexOfHardware(device), [&](const std::string& prefix) {
            return EqualsIgnoreCase(std::string_view(device.gpu).substr(0, prefix.size()), prefix);
        });
    }
    return LastMatch(m_deviceQualityCategories, index, [&](const std::string& model) { return model == device.model; });
}

}  // namespace gridlane
