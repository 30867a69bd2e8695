#include "foundation/maths/samples.h"

#include <limits>
#include <numeric>

namespace gridlane {

float Sum(std::span<const float> x) {
    return std::accumulate(x.begin(), x.end(), 0.f);
}

float Min(std::span<const float> x) {
    return std::accumulate(x.begin(), x.end(), std::numeric_limits<float>::max(),
                           [](float least, float value) { return value < least ? value : least; });
}

float Max(std::span<const float> x) {
    return std::accumulate(x.begin(), x.end(), std::numeric_limits<float>::lowest(),
                           [](float most, float value) { return value > most ? value : most; });
}

float Mean(std::span<const float> x) {
    float count = static_cast<float>(x.size());
    return std::accumulate(x.begin(), x.end(), 0.f, [count](float sum, float value) { return sum + value / count; });
}

float StandardDeviation(std::span<const float> x) {
    float mean = Mean(x);
    float squares = std::accumulate(x.begin(), x.end(), 0.f,
                                    [mean](float sum, float value) { return sum + (value - mean) * (value - mean); });
    return std::sqrt(squares / (static_cast<float>(x.size()) - 1));
}

std::vector<float> Resample(std::vector<float> x, int N) {
    if (N < 1 || x.empty()) {
        return x;
    }
    if (N == 1 || x.size() == 1) {
        return std::vector<float>(static_cast<size_t>(N), x[0]);
    }
    std::vector<float> points(static_cast<size_t>(N));
    float lastPoint = static_cast<float>(N - 1);
    float lastValue = static_cast<float>(x.size() - 1);
    for (size_t i = 0; i < points.size(); ++i) {
        float at = static_cast<float>(i) / lastPoint * lastValue;
        size_t j = std::min(static_cast<size_t>(at), x.size() - 2);
        float t = std::clamp(at - static_cast<float>(j), 0.f, 1.f);
        points[i] = x[j] + t * (x[j + 1] - x[j]);
    }
    return points;
}

namespace {

template <class T>
std::vector<T> ResampleAsFloats(std::vector<T> x, int N, auto back) {
    if (N < 1 || x.empty()) {
        return x;
    }
    std::vector<float> points = Resample(std::vector<float>(x.begin(), x.end()), N);
    x.resize(points.size());
    std::transform(points.begin(), points.end(), x.begin(), back);
    return x;
}

}  // namespace

std::vector<bool> Resample(std::vector<bool> x, int N) {
    return ResampleAsFloats(std::move(x), N, [](float point) { return point > 0.5f; });
}

std::vector<int> Resample(std::vector<int> x, int N) {
    return ResampleAsFloats(std::move(x), N, [](float point) { return static_cast<int>(std::lrint(point)); });
}

std::vector<float> Convolve(std::vector<float> input, int kernelWidth) {
    if (kernelWidth < 1) {
        return input;
    }
    std::vector<float> kernel(static_cast<size_t>(kernelWidth), 1 / static_cast<float>(kernelWidth));
    return Convolve(input, kernel);
}

std::vector<float> Convolve(std::span<const float> input, std::span<float> kernel) {
    std::vector<float> result(input.size());
    float sum = Sum(kernel);
    if (sum <= 0) {
        return result;
    }
    if (sum != 1) {
        std::ranges::for_each(kernel, [sum](float& weight) { weight /= sum; });
    }
    // Each result is summed up from its oldest value on, because the last bits depend on the order of the additions.
    for (size_t age = std::min(kernel.size(), input.size()); age-- > 0;) {
        for (size_t i = age; i < input.size(); ++i) {
            result[i] += input[i - age] * kernel[age];
        }
    }
    return result;
}

std::vector<float> ToFloatArray(std::span<const double> x) {
    return std::vector<float>(x.begin(), x.end());
}

std::vector<double> ToDoubleArray(std::span<const float> x) {
    return std::vector<double>(x.begin(), x.end());
}

}  // namespace gridlane
