// A test bed for races on the graphics card: it packs cars, tyres, rules and a track into buffers of floats.
#pragma once

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/view/compute_shader.h"

namespace gridlane {

/// The fixed data are the same for every race; the iteration's are those of one. In the lab's scene "RaceKernel" it
/// runs one race by itself, and tells its rate beside the processor's.
class TestDataCompression : public Component {
    DESCRIBE(TestDataCompression, Component, m_shader, m_report)
public:
    static constexpr size_t kNumCars = 5000;      // the table's, again and again
    static constexpr size_t kComparedIndex = 19;  // of the race and of the car that the processor is timed on

    void FetchFixedData();
    void FetchIterationData(size_t challengeIndex);
    void RunShaderCode() const;
    void ProcessOutput();
    /// For each car the seconds that it has taken.
    const std::vector<float>& Output() const { return m_output; }
    /// In bytes.
    size_t GetTotalDataSize() const;
    void ReleaseFixedData() { m_carBuffer = m_tyreBuffer = m_resolverBuffer = nullptr; }
    void ReleaseIterationData() { m_challengeBuffer = m_splineBuffer = m_outputBuffer = nullptr; }
    /// The seconds in which the game's own simulation drives as many races, on one thread.
    double RunOriginalComparison() const;

protected:
    void OnFirstFrame() override;

private:
    using Buffer = std::shared_ptr<ComputeBuffer>;

    template <class Entry>
    Buffer Upload(const char* name, const std::vector<Entry>& entries) const;
    std::string Measure();

    std::shared_ptr<ComputeShader> m_shader;
    Ref<Label> m_report;

    int m_kernel = 0;
    CardRecordList m_cardRecords;
    std::vector<float> m_output;
    Buffer m_carBuffer, m_tyreBuffer, m_resolverBuffer;
    Buffer m_challengeBuffer, m_splineBuffer, m_outputBuffer;
};

}  // namespace gridlane
