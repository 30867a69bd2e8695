#pragma once

#include <string>
#include <vector>

#include "engine/core/members.h"

namespace gridlane {

struct DeviceHardware {
    std::string manufacturer{};
    std::string model{};
    std::string gpu{};
    int cores = 0;
    int memoryMegabytes = 0;
};

/// Devices that are stronger or weaker than they seem: data/settings/device_power.json. An entry's place in its list is
/// the index of all that it names; later entries override earlier ones.
struct DevicePowerTables {
    std::vector<std::vector<std::string>> m_deviceQualityCategories{};  // exact names of models
    std::vector<std::vector<std::string>> m_gpuQualityCategories{};     // beginnings of the graphics device's name
    MEMBERS(DevicePowerTables, m_deviceQualityCategories, m_gpuQualityCategories)

    /// How strong the device is: 0 for a weak one, 1 for a fair and 2 for a strong one.
    int IndexOf(const DeviceHardware& device) const;
};

}  // namespace gridlane
