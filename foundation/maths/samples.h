// Statistics and shaping of sampled values, such as the speed of a car along a race. Every step is done in single
// precision: race results depend on the last bit.
#pragma once

#include <span>
#include <vector>

namespace gridlane {

float Sum(std::span<const float> x);
/// The smallest value; without values the largest float.
float Min(std::span<const float> x);
/// The largest value; without values the lowest float.
float Max(std::span<const float> x);
/// The average; without values 0.
float Mean(std::span<const float> x);
/// The standard deviation of a sample: it divides by the number of values less one.
float StandardDeviation(std::span<const float> x);

/// N values spread evenly over the same course. Without values, or with N below 1, x is returned as it is.
std::vector<float> Resample(std::vector<float> x, int N);
std::vector<bool> Resample(std::vector<bool> x, int N);
/// The same for whole numbers; halves are rounded to the even one.
std::vector<int> Resample(std::vector<int> x, int N);

/// The moving average of the last `kernelWidth` values. Before the first value everything counts as 0.
std::vector<float> Convolve(std::vector<float> input, int kernelWidth);
/// The same with a weight for each of the last values, the newest first. The weights are scaled in place so that their
/// sum is 1; a sum of 0 or less gives zeros.
std::vector<float> Convolve(std::span<const float> input, std::span<float> kernel);

std::vector<float> ToFloatArray(std::span<const double> x);
std::vector<double> ToDoubleArray(std::span<const float> x);

}  // namespace gridlane
