// The steepest changes of slope, in radians, that a car of low, medium or high clearance takes at full speed.
#pragma once

namespace gridlane {

/// Where the road bends upwards.
inline constexpr float k_LowRampAngleMax = 0.28085f;
inline constexpr float k_MedRampAngleMax = 0.34495f;
inline constexpr float k_HighRampAngleMax = 0.40905f;

/// Over a crest.
inline constexpr float k_LowBreakoverMax = 0.2174f;
inline constexpr float k_MedBreakoverMax = 0.3061f;
inline constexpr float k_HighBreakoverMax = 0.3948f;

}  // namespace gridlane
