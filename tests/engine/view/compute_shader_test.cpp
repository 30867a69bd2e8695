/*
 * Checks that compute kernels read and write shared buffers and that misuse ends in an exception.
 * One source holds two kernels, which are found by name, given their buffers one by one and then
 * dispatched. The second works on what the first left behind, so the order of the calls shows in
 * the result.
 */
#include "engine/view/compute_shader.h"

namespace engine {
namespace {

constexpr const char* kSource = R"(
#pragma kernel Scale
#pragma kernel Count
layout(local_size_x = 1) in;
layout(std430) buffer given { float inputs[]; };
layout(std430) buffer found { float outputs[]; };
uniform float factor;
void Scale() { outputs[gl_WorkGroupID.x] = factor * inputs[gl_WorkGroupID.x]; }
void Count() { outputs[gl_WorkGroupID.x] += 1; }
)";

class ComputeShaderTest : public testing::Test {
protected:
    void SetUp() override {
        // The skip keeps the test's body from running. `shader` is a member and is built before
        // this check, even where compute shaders are missing.
        if (!ComputeShader::IsSupported()) {
            GTEST_SKIP() << "This graphics driver has no compute shaders";
        }
    }
    ComputeShader shader{"test", kSource};
};

TEST_F(ComputeShaderTest, KernelsWorkOnBuffersOneAfterTheOther) {
    auto given = std::make_shared<ComputeBuffer>(3, sizeof(float));
    auto found = std::make_shared<ComputeBuffer>(4, sizeof(float));
    given->SetData(std::vector{1.f, 2.f, 3.f});
    int scale = shader.FindKernel("Scale");
    int count = shader.FindKernel("Count");
    shader.SetBuffer(scale, "given", given);
    shader.SetBuffer(scale, "found", found);
    shader.SetBuffer(count, "given", given);
    shader.SetBuffer(count, "found", found);
    shader.SetFloat("factor", 10);
    shader.Dispatch(scale, 3, 1, 1);
    shader.Dispatch(count, 4, 1, 1);
    std::vector<float> results(4);
    found->GetData(results);
    // Scaling covers three groups and counting covers four: 10 * 1 + 1 = 11, then 21 and 31. The
    // last value is 0 + 1, so a new buffer has to start with zeros.
    EXPECT_THAT(results, testing::ElementsAre(11, 21, 31, 1));
}

TEST_F(ComputeShaderTest, MistakesAreErrorsAndNoCrashes) {
    EXPECT_ANY_THROW(shader.FindKernel("Scal"));
    EXPECT_ANY_THROW(ComputeShader("broken", "#pragma kernel A\nvoid A() { nothing; }").FindKernel("A"));
    int count = shader.FindKernel("Count");
    auto buffer = std::make_shared<ComputeBuffer>(1, sizeof(float));
    EXPECT_ANY_THROW(buffer->SetData(std::vector{1.f, 2.f}));
    EXPECT_ANY_THROW(shader.SetBuffer(count, "unknown", buffer));
    shader.SetBuffer(count, "given", buffer);
    shader.SetBuffer(count, "found", buffer);
    shader.Dispatch(count, 1, 1, 1);
    // The shader doesn't keep its buffers alive. Whoever binds one must hold it until the last
    // dispatch.
    buffer.reset();
    EXPECT_ANY_THROW(shader.Dispatch(count, 1, 1, 1));
}

}  // namespace
}  // namespace engine
