/*
 * Runs one race for thousands of cars in a compute shader, and compares the speed with that of the
 * game's own simulation. The cars, tyres and rules are uploaded first, then the track and an
 * output buffer; after that the shader can be run repeatedly on the same buffers. FetchFixedData
 * has to come before FetchIterationData, because it looks up the kernel to which both bind their
 * buffers. The results are copied into m_output, which outlives the buffers.
 */
#include "tools/test_behaviours/test_data_compression.h"

#include <chrono>

#include "cards/card_list.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "match/races/challenge_list.h"
#include "match/races/ramp_angles.h"
#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {

DESCRIBED(TestDataCompression)

namespace {

/// The members are in the same order as in the kernel's Rules.
struct ResolverDataStruct {
    float k_nodeSpacingMetres = 1, k_startSpeedStepDown = 0.5f;
    // The second value is the square of the first one as a float, about 999800.059. Floats of this
    // size are 0.0625 apart, so it is rounded to 999800.0625. Change both together.
    float k_maxSpeedLimit = 999.9f, k_maxSpeedLimitSquared = 999800.0625f;
    float k_dnfTimeout = 5, k_maxDnfReattempts = 3;
    float k_accPedalPressTime = 0.1f, k_accPedalReleaseTime = 0.01f;
    float k_e = 34.725f, k_numTiers = 7;
    float k_tractionBonusFWD = 0, k_tractionBonusRWD = 0.05f, k_tractionBonus4WD = 0.2f;
    float k_brakeScaleFactor = 100, k_handlingScaleFactor = 80;
    float k_longestAccelerationTime = 120, k_numAccelPoints = 3;
    float k_rho = 1.29f, k_frictionCoefficientCap = 3;
    float k_metresInAMile = 1609.344f, k_mphToMps = 0.44704f, k_gravity = 9.81f;
    // The step is the reciprocal of the frame rate, so these two belong together as well.
    float k_simFPS = 60, k_dt = 1.f / 60;
    float k_pointsLossForDNF = 250, k_challengeScoreMultiplier = 10, k_minScoreDifference = 50;
    float k_agilitySpeedLimitScale = 5, k_minimumCorneringSpeed = 1.4f;
    float rampAngleMax[3] = {k_LowRampAngleMax, k_MedRampAngleMax, k_HighRampAngleMax};
    float breakoverMax[3] = {k_LowBreakoverMax, k_MedBreakoverMax, k_HighBreakoverMax};
    float k_topSpeedWithPoorClearance = 1.4f;
};
// 36 floats of 4 bytes each. Counts are floats too, which keeps the layout a plain row of equal
// members. The check notices a changed size, but not two members that have swapped places.
static_assert(sizeof(ResolverDataStruct) == 144);

// Turns each row into what `pack` returns for it. That type becomes the buffer's entry, so its
// size decides the stride in Upload. `pack` can be a lambda or a pointer to a member function.
template <class Rows, class Pack>
auto Packed(const Rows& rows, Pack pack) {
    std::vector<std::invoke_result_t<Pack, const typename Rows::value_type&>> entries(rows.size());
    std::ranges::transform(rows, entries.begin(), pack);
    return entries;
}

ChallengeData& RaceWithTrack(size_t index) {
    ChallengeData& race = *Game::ChallengeList()->Challenges().at(index);
    // The track is loaded at once because FetchIterationData reads the spline's points right after
    // this.
    race.LoadTrackSplineNow();
    return race;
}

/// Measures real time, even if tests control the program's own clock.
double SecondsOf(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

void TestDataCompression::OnFirstFrame() {
    const CardRecordList& stock = Game::CardList()->AllCardRecords();
    for (size_t i = 0; i < kNumCars; ++i) {
        // Starts again at the first card when the table ends: with 300 cards, entry 300 is card 0.
        // The repeated entries point to the same record.
        m_cardRecords.push_back(stock[i % stock.size()]);
    }
    m_report->SetText(ComputeShader::IsSupported() ? Measure() : "This graphics driver has no compute shaders.");
}

std::string TestDataCompression::Measure() {
    FetchFixedData();
    FetchIterationData(kComparedIndex);
    auto run = [this] {
        RunShaderCode();
        ProcessOutput();
    };
    run();  // a first run, because a driver may compile the shader only now
    // Covers the dispatch and the copying of the results, but not the uploads, which are done only
    // once.
    const double kernel = SecondsOf(run);
    const double processor = RunOriginalComparison();
    const size_t bytes = GetTotalDataSize();
    // The buffers have to live until their size is summed up, since a released one counts as 0
    // bytes. The text below needs only m_output.
    ReleaseIterationData();
    ReleaseFixedData();

    const ChallengeData& race = RaceWithTrack(kComparedIndex);
    const CardRecord& card = *m_cardRecords[kComparedIndex];
    return fmt::format(
        "{} cars on {}, in {} bytes of buffers\n\n"
        "<b>Kernel:</b> {:.0f} races a second\n<b>Processor, one thread:</b> {:.0f} races a second\n\n"
        "{} takes {:.1f} s in the kernel's rough model, and {:.1f} s in the game's.",
        kNumCars, race.Name(), bytes, kNumCars / kernel, kNumCars / processor, card.CardData().FullDisplayName(),
        m_output[kComparedIndex],
        ChallengeResolverHelper().CalculateChallengeResult(race, card, nullptr, false).m_timeTaken);
}

// The shader reads the bytes as they are, so Entry must have the layout of the shader's own
// struct, and the name must be that of its buffer.
template <class Entry>
TestDataCompression::Buffer TestDataCompression::Upload(const char* name, const std::vector<Entry>& entries) const {
    auto buffer = std::make_shared<ComputeBuffer>(entries.size(), sizeof(Entry));
    buffer->SetData(entries);
    m_shader->SetBuffer(m_kernel, name, buffer);
    return buffer;
}

void TestDataCompression::FetchFixedData() {
    m_kernel = m_shader->FindKernel("CSMain");
    m_carBuffer =
        Upload("cardDataBuffer", Packed(m_cardRecords, [](const auto& card) { return card->CardData().GetGPUData(); }));
    m_tyreBuffer = Upload("tyreDataBuffer", Packed(Game::CardTyreList()->TyreData(), &CardTyreData::GetGPUData));
    m_resolverBuffer = Upload("resolverDataBuffer", std::vector<ResolverDataStruct>(1));
}

void TestDataCompression::FetchIterationData(size_t challengeIndex) {
    const ChallengeData& race = RaceWithTrack(challengeIndex);
    m_challengeBuffer = Upload("challengeDataBuffer", std::vector(1, race.GetGPUData()));
    m_splineBuffer = Upload("splineDataBuffer", Packed(race.m_spline->SplinePoints(), &SplinePoint::GetGPUData));
    // Sets the size of the output buffer before it is created: one float for each car, 20000 bytes
    // for 5000 cars.
    m_output.assign(kNumCars, 0);
    m_outputBuffer = Upload("outputDataBuffer", m_output);
}

void TestDataCompression::RunShaderCode() const {
    m_shader->Dispatch(m_kernel, kNumCars, 1, 1);
}

void TestDataCompression::ProcessOutput() {
    m_outputBuffer->GetData(m_output);
}

size_t TestDataCompression::GetTotalDataSize() const {
    size_t bytes = 0;
    for (const Buffer& buffer :
         {m_carBuffer, m_tyreBuffer, m_resolverBuffer, m_challengeBuffer, m_splineBuffer, m_outputBuffer}) {
        bytes += buffer ? buffer->Stride() * buffer->Count() : 0;
    }
    return bytes;
}

double TestDataCompression::RunOriginalComparison() const {
    return SecondsOf([this] {
        const ChallengeData& race = RaceWithTrack(kComparedIndex);
        ChallengeResolverHelper simulation;
        // Simulates the same car every time; the number of cars only sets how often. The kernel
        // gets the whole list instead.
        for (size_t run = 0; run < m_cardRecords.size(); ++run) {
            simulation.CalculateChallengeResult(race, *m_cardRecords[kComparedIndex], nullptr, false);
        }
    });
}

}  // namespace gridlane
