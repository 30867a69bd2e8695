// Statistics and shaping of sampled values, such as the speed of a car along a race. Single precision step by step:
// race results depend on the last bit.
#pragma once

#include <span>
#include <vector>

namespace gridlane {

float Sum(std::span<const float> x);
/// The largest float for no values.
float Min(std::span<const float> x);
/// The lowest float for no values.
float Max(std::span<const float> x);
/// 0 for no values.
float Mean(std::span<const float> x);
/// Of a sample: divides by one less than there are values.
float StandardDeviation(std::span<const float> x);

/// N values evenly spread over the same course. No values, or N below 1, give x as it is.
std::vector<float> Resample(std::vector<float> x, int N);
std::vector<bool> Resample(std::vector<bool> x, int N);
/// Halves go to the even number.
std::vector<int> Resample(std::vector<int> x, int N);

/// Moving average of the last `kernelWidth` values; what lies before the first counts as 0.
std::vector<float> Convolve(std::vector<float> input, int kernelWidth);
/// The same with a weight for each of the last values, the newest first. The weights are scaled in place to a sum of 1;
/// a sum of 0 or less gives zeros.
std::vector<float> Convolve(std::span<const float> input, std::span<float> kernel);

std::vector<float> ToFloatArray(std::span<const double> x);
std::vector<double> ToDoubleArray(std::span<const float> x);

}  // namespace gridlane
