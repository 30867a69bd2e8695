/*
 * Times one chain of matrix multiplications on the graphics card and then on the processor, and
 * reports both times with their ratio. The first frame does everything before it returns: the same
 * input goes through the shader and through a plain loop. Both write to one output array, so the
 * shader's points are checked before the loop overwrites them.
 */
#include "tools/test_behaviours/test_c_shader.h"

#include <chrono>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(TestCShader)

namespace {

constexpr int kCount = 50000;
constexpr int kMathOps = 3000;  // for each element

// The steady clock doesn't jump when the system time is set. Fractions are cut off: 12.9 ms counts
// as 12.
float WholeMillisecondsOf(const auto& work) {
    using namespace std::chrono;
    auto start = steady_clock::now();
    work();
    return static_cast<float>(duration_cast<milliseconds>(steady_clock::now() - start).count());
}

}  // namespace

void TestCShader::OnFirstFrame() {
    std::string report =
        ComputeShader::IsSupported() ? Measure() : "This graphics driver has no compute shaders: nothing to measure.";
    Log::Info(report);
    UIUtils::SetText(m_report, report);
}

std::string TestCShader::Measure() const {
    // Multiplying (1, 1, 1) by the identity has no rounding error, so the check below can compare
    // floats for equality.
    const std::vector<TestDataStruct> input(kCount, {.point = {1, 1, 1}, .matrix = glm::mat4(1)});
    std::vector<TestDataStruct> output(kCount);
    m_shader->FindKernel("CSMain");  // compiles it now, so that this isn't measured
    float gpu = WholeMillisecondsOf([&] { RunOnGPU(input, output); });
    if (!std::ranges::equal(input, output, {}, &TestDataStruct::point, &TestDataStruct::point)) {
        throw std::runtime_error("The graphics card has moved a point by the identity matrix");
    }
    float cpu = WholeMillisecondsOf([&] { RunOnCPU(input, output); });
    // 76 bytes * 50000 = 3800000, and the shift by 20 bits leaves 3 whole MB. The gain keeps one
    // decimal: 12.34 becomes 123.4, then 123, then 12.3.
    size_t size = sizeof(TestDataStruct);
    return fmt::format(
        "Count: {}   Size: {} bytes   Total: {} MB   Math Ops: {}\nGPU Time: {} ms   CPU Time: {} ms   Gain: {}",
        kCount, size, size * input.size() >> 20, kMathOps, ToText(gpu), ToText(cpu),
        ToText(std::nearbyint(cpu / gpu * 10) / 10));
}

void TestCShader::RunOnGPU(const std::vector<TestDataStruct>& input, std::vector<TestDataStruct>& output) const {
    int kernel = m_shader->FindKernel("CSMain");
    auto buffer = std::make_shared<ComputeBuffer>(input.size(), sizeof(TestDataStruct));
    buffer->SetData(input);
    m_shader->SetFloat("nMath", static_cast<float>(kMathOps));
    m_shader->SetBuffer(kernel, "testDataBuffer", buffer);
    m_shader->Dispatch(kernel, kCount, 1, 1);
    buffer->GetData(output);
}

/// Each multiplication uses the result of the last one, as in the shader. Otherwise the compiler would keep only the
/// last.
void TestCShader::RunOnCPU(const std::vector<TestDataStruct>& input, std::vector<TestDataStruct>& output) const {
    for (size_t i = 0; i < input.size(); ++i) {
        // Only the 3x3 part is used, so a translation in the matrix would have no effect.
        const glm::mat3 turn(input[i].matrix);
        glm::vec3 point = input[i].point;
        for (int operation = 0; operation < kMathOps; ++operation) {
            point = turn * point;
        }
        output[i].point = point;
    }
}

}  // namespace gridlane
