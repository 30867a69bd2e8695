/*
 * Runs the compute shader that times races on the graphics card and compares it with the
 * simulation on the processor. Cards, tyres and rules are bound once; then, for some chosen races,
 * the race, its spline and an output buffer are bound, the kernel is dispatched and its times are
 * read back. The two needn't agree exactly: the median of the relative errors has to stay below a
 * limit.
 */
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/view/compute_shader.h"
#include "match/races/challenge_list.h"
#include "match/results/challenge_resolver.h"
#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

class RaceKernelTest : public JourneyTest {
protected:
    template <class Entry>
    void Bind(const std::string& name, const std::vector<Entry>& entries) {
        // A new buffer is made at each call and kept until the test ends, also when a later one is
        // bound under the same name. The newest is at the back, which the test relies on when it
        // reads the output.
        m_buffers.push_back(std::make_shared<ComputeBuffer>(entries.size(), sizeof(Entry)));
        m_buffers.back()->SetData(entries);
        m_shader->SetBuffer(m_shader->FindKernel("CSMain"), name, m_buffers.back());
    }
    template <class Row>
    void BindRows(const std::string& name, const std::vector<Row>& rows) {
        // The entry type is whatever GetGPUData returns. decltype doesn't evaluate rows[0], so an
        // empty list does no harm here.
        std::vector<decltype(rows[0].GetGPUData())> entries;
        std::ranges::transform(rows, std::back_inserter(entries), &Row::GetGPUData);
        Bind(name, entries);
    }

    std::shared_ptr<ComputeShader> m_shader = Assets::Get<ComputeShader>("race");
    std::vector<std::shared_ptr<ComputeBuffer>> m_buffers;
};

TEST_F(RaceKernelTest, ItsTimesAreNearThoseOfTheSimulation) {
    if (!ComputeShader::IsSupported()) {
        GTEST_SKIP() << "This graphics driver has no compute shaders";
    }
    ReachHome();
    const CardDataList& cars = Game::CardList()->AllCards();
    std::vector<std::array<float, 28>> carEntries;
    std::ranges::transform(cars, std::back_inserter(carEntries), &CardData::GetGPUData);
    Bind("cardDataBuffer", carEntries);
    BindRows("tyreDataBuffer", Game::CardTyreList()->TyreData());
    // Entries that aren't set below stay 0. The index is the place at which the shader reads the
    // value, so it has to match the shader's layout.
    std::vector<float> rules(36);
    for (auto [index, value] : {std::pair(0, 1.f),
                                {3, 999800.f},
                                {11, 0.05f},
                                {12, 0.2f},
                                {14, 80.f},
                                {18, 3.f},
                                {20, 0.44704f},
                                {21, 9.81f},
                                {28, 1.4f}}) {
        rules[index] = value;
    }
    Bind("resolverDataBuffer", rules);

    for (size_t row : {0, 3, 4, 8, 10, 11, 15, 19}) {
        ChallengeData& race = *Game::ChallengeList()->Challenges().at(row);
        // The spline has to be loaded before its points are bound two lines below.
        race.LoadTrackSplineNow();
        Bind("challengeDataBuffer", std::vector{race.GetGPUData()});
        BindRows("splineDataBuffer", race.m_spline->SplinePoints());
        std::vector<float> seconds(cars.size());
        // Has to be the last Bind before the dispatch, since GetData reads from m_buffers.back().
        // It holds one float for each car, in the order of carEntries.
        Bind("outputDataBuffer", seconds);
        m_shader->Dispatch(m_shader->FindKernel("CSMain"), static_cast<int>(cars.size()), 1, 1);
        m_buffers.back()->GetData(seconds);

        std::vector<float> errors;
        for (size_t car = 0; car < cars.size(); ++car) {
            // A NaN would also spoil the sorting below, as it has no order among numbers.
            ASSERT_TRUE(std::isfinite(seconds[car]));
            // The error is relative: 50.5 seconds against 50 gives 0.01.
            errors.push_back(
                std::abs(seconds[car] / ChallengeResolver().Drive(race, CardRecord(*cars[car])).m_time - 1));
        }
        std::ranges::sort(errors);
        // The middle error counts, so a few cars may be far off without failing the race. Drag
        // races are held to 1 percent, others to 15.
        EXPECT_LT(errors[errors.size() / 2], race.m_isDragRace ? 0.01f : 0.15f) << race.Name();
    }
}

}  // namespace
}  // namespace gridlane
