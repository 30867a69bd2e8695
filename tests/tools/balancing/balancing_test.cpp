/*
 * Runs the balancing tools on the races and cars of RaceTest and checks what they calculate and
 * write. The batch tests work through files: an input file goes into a folder, and tables and a
 * log come out. The others hand data sets to a MainDataProcessor, either in one call or as a
 * routine over several frames, and one passes its output on to BatchResult for the rankings.
 */
#include <algorithm>

#include "engine/core/file.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_object.h"
#include "tests/match/made_races.h"
#include "tests/support/frames.h"
#include "tools/balancing/batch_result.h"
#include "tools/balancing/main_data_processor.h"
#include "tools/balancing/upgrade_batch.h"

namespace gridlane {
namespace {

class BalancingTest : public RaceTest {
protected:
    BalancingTest() { std::filesystem::create_directories(m_folder); }
    ~BalancingTest() override { std::filesystem::remove_all(m_folder); }

    // The random part of the name keeps tests that run at the same time out of each other's files.
    const std::filesystem::path m_folder =
        std::filesystem::path(testing::TempDir()) / ("balancing-" + GUID::Generate().ToString());
};

TEST_F(BalancingTest, RacesAllUpgradesOfACar) {
    std::string race = Race("Kart Track")->Guid().ToString();
    std::string car = Car(1).Guid().ToString();
    File::Write(m_folder / "input.txt", car + "\n" + race + "\n");
    ASSERT_TRUE(RunResolverBatch(m_folder, true));
    std::string table = File::Read(m_folder / (race + "_WET.csv")).value();
    // One line for the headings and 1000 for the races. The rows below show the order: the third
    // upgrade value changes first, from 1 to 1.1, and the last row has 3.3 in all three.
    EXPECT_EQ(std::ranges::count(table, '\n'), 1001);
    EXPECT_NE(table.find("\n1," + car + ",1,1,1,1,Finished,"), table.npos);
    EXPECT_NE(table.find("\n2," + car + ",1,1,1.1,1,Finished,"), table.npos);
    EXPECT_NE(table.find("\n1000," + car + ",3.3,3.3,3.3,1,Finished,"), table.npos);

    ResolverBatchSubset subset{1, {GUID(race), Race("Quarry")->Guid()}, {Car(1).Guid(), Car(2).Guid()}};
    EXPECT_TRUE(subset.Run(m_folder));
    // Counts everything in the folder, input.txt included, so a file too many fails the test as
    // well.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(m_folder), {}), 3 + 4 + 1);
}

TEST_F(BalancingTest, AFailedJobSaysSoAndLeavesItsLog) {
    EXPECT_FALSE(RunResolverBatch(m_folder, false)) << "without an input file";
    File::Write(m_folder / "input.txt", "nonsense");
    EXPECT_FALSE(RunResolverBatch(m_folder, false));
    // A newly generated GUID belongs to no race, so the job fails after its log has been started.
    ResolverBatchSubset subset{1, {GUID::Generate()}, {Car(1).Guid()}};
    EXPECT_FALSE(subset.Run(m_folder));
    std::string log = File::Read(m_folder / "BatchResolverSubset_LOG.txt").value();
    EXPECT_NE(log.find("Error: Job terminated with error!"), log.npos);
    // Compared letter by letter with what the job writes. This line ends the log after an error
    // too.
    EXPECT_TRUE(log.ends_with("Finsihed Job\n"));
}

TEST_F(BalancingTest, ProcessorTellsWhatIsMissing) {
    using enum MainDataProcessor::ProcessingResult;
    MainDataProcessor processor;
    EXPECT_EQ(processor.ProcessData(nullptr).m_message, "inputData is null. Cannot continue.");
    InputData input;
    EXPECT_EQ(processor.ProcessData(&input).m_result, FAIL_CARDS_SETS_LIST_EMPTY);
    // One empty set is enough for success; there are just no results.
    input.inputCardChallengeDataSets.emplace_back();
    EXPECT_EQ(processor.ProcessData(&input).m_result, SUCCESS);
    EXPECT_TRUE(processor.OutputData().outputResultsDataSet.empty());
}

TEST_F(BalancingTest, ProcessesFrameByFrameToo) {
    auto card = Stock("Linde", 1991);
    auto race = Race("Kilometre");
    // The same card is listed twice for its car, which is why two results are expected for it
    // below.
    InputCardChallengeDataSet set{.cardsDataSetList = {{&card->CardData(), {card, card}}},
                                  .challengesList = {race, Race("Speed Trap")}};
    MainDataProcessor processor;
    // The routine gets a pointer to the set and works on during later frames, so set and processor
    // must live until the result is there.
    SceneObject::Create("Driver").AddComponent<Component>().StartRoutine(processor.ProcessDataAsync(&set));
    ASSERT_TRUE(RunFramesUntil([&] { return processor.ResultHandler().has_value(); }));
    EXPECT_EQ(processor.ProcessedChallenges(), 2);
    const auto& cars = processor.OutputData().outputResultsDataSet.at(0).challengeCarResultsDataSet.at(race->Guid());
    EXPECT_EQ(cars.at(0).challengeResultDataSet.size(), 2u);
    // Removes the driver object, so it doesn't stay in the scene for the next test.
    Scene::Clear();
}

TEST_F(BalancingTest, RanksCarsOnEachRaceAndOverall) {
    // The cars are added neither from slow to fast nor the other way round, so the ranking can't
    // be right just by keeping their order.
    auto slow = Stock("Toupie", 1949);
    auto fast = Stock("Havskum Turbo", 2009);
    auto middling = Stock("Linde", 1991);
    InputCardChallengeDataSet set{.challengesList = {Race("Kilometre"), Race("Speed Trap")}};
    for (const auto& card : {slow, fast, middling}) {
        set.cardsDataSetList.push_back({&card->CardData(), {card}});
    }
    InputData input{{set}};
    MainDataProcessor processor;
    size_t done = 0;
    // The callback overwrites the number each time, so what remains is the last count reported:
    // both races.
    processor.ProcessData(&input, [&done](size_t races, size_t) { done = races; });
    EXPECT_EQ(done, 2u);

    BatchResult batch;
    batch.Add(processor.OutputData());
    ASSERT_EQ(batch.m_batchData.size(), 2u);
    // Checks the ranking of each race and the overall one alike. With three entries, the fast car
    // first and the slow one last, the middling one has to be second. Ranks count from 1, so index
    // 2 has rank 3.
    for (const auto& ranking : {batch.m_batchData[0].m_carStats, batch.m_batchData[1].m_carStats, batch.m_finalRanks}) {
        ASSERT_EQ(ranking.size(), 3u);
        EXPECT_EQ(ranking[0].m_car, fast);
        EXPECT_EQ(ranking[2].m_car, slow);
        EXPECT_EQ(ranking[2].m_rank, 3);
    }
    EXPECT_EQ(batch.m_minTopSpeed, slow->TopSpeed());
    EXPECT_EQ(batch.m_maxTopSpeed, fast->TopSpeed());
}

}  // namespace
}  // namespace gridlane
