#pragma once

namespace gridlane {

inline constexpr float k_gravity = 9.81f;  // m/s²
inline constexpr float k_mpsToMph = 2.23694f;

}  // namespace gridlane
