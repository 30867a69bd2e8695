// Measures whether the graphics card is worth using: does the same arithmetic there and on the processor.
#pragma once

#include <glm/mat4x4.hpp>

#include "engine/ui/label.h"
#include "engine/view/compute_shader.h"

namespace gridlane {

/// It measures once, in its first frame, which takes a while because of that, and writes one line to the log.
class TestCShader : public Component {
    DESCRIBE(TestCShader, Component, m_shader, m_report)
public:
    struct TestDataStruct {
        glm::vec3 point{};
        glm::mat4 matrix{};
    };
    static_assert(sizeof(TestDataStruct) == 76, "The shader's buffer has no gaps");

protected:
    void OnFirstFrame() override;

private:
    std::string Measure() const;
    void RunOnGPU(const std::vector<TestDataStruct>& input, std::vector<TestDataStruct>& output) const;
    void RunOnCPU(const std::vector<TestDataStruct>& input, std::vector<TestDataStruct>& output) const;

    std::shared_ptr<ComputeShader> m_shader;
    OptionalRef<Label> m_report;  // shows the line as well
};

}  // namespace gridlane
