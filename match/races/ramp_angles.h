// The greatest changes of slope, in radians, that cars of low, medium and high clearance can take at full speed.
#pragma once

namespace gridlane {

/// Limits where the road bends upwards.
inline constexpr float k_LowRampAngleMax = 0.28085f;
inline constexpr float k_MedRampAngleMax = 0.34495f;
inline constexpr float k_HighRampAngleMax = 0.40905f;

/// Limits where the road bends downwards, at a crest.
inline constexpr float k_LowBreakoverMax = 0.2174f;
inline constexpr float k_MedBreakoverMax = 0.3061f;
inline constexpr float k_HighBreakoverMax = 0.3948f;

}  // namespace gridlane
