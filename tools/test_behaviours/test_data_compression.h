// A test bed for races on the graphics card: it packs cars, tyres, rules and a track into buffers of floats.
#pragma once

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/view/compute_shader.h"

namespace gridlane {

/// The fixed data are the same for every race; the data of an iteration belong to one race. In the lab's scene
/// "RaceKernel" it runs one race by itself, and reports its speed beside the processor's.
class TestDataCompression : public Component {
    DESCRIBE(TestDataCompression, Component, m_shader, m_report)
public:
    static constexpr size_t kNumCars = 5000;      // the cars of the table, repeated
    static constexpr size_t kComparedIndex = 19;  // the index of the race and car that the processor gets

    void FetchFixedData();
    void FetchIterationData(size_t challengeIndex);
    void RunShaderCode() const;
    void ProcessOutput();
    /// The seconds that each car has taken.
    const std::vector<float>& Output() const { return m_output; }
    /// In bytes.
    size_t GetTotalDataSize() const;
    void ReleaseFixedData() { m_carBuffer = m_tyreBuffer = m_resolverBuffer = nullptr; }
    void ReleaseIterationData() { m_challengeBuffer = m_splineBuffer = m_outputBuffer = nullptr; }
    /// How many seconds the game's own simulation takes for as many races, on one thread.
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
