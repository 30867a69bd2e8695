/*
 * Gathers the cars and the races marked for batch runs, has them raced by MainDataProcessor, and
 * writes the results as CSV tables. Both entry points create the folder and the exporter, import
 * the data, process it and then export; one blocks until the end, the other is a routine that
 * waits for the processor. The exporter first adds the output to its BatchResult, from which the
 * tables are then written.
 */
#include "tools/balancing/every_car.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "engine/core/file.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/string_utils.h"
#include "match/races/challenge_list.h"

namespace gridlane {

InputData EveryCarImporter::Import() {
    InputCardChallengeDataSet everything{.name = "Every car"};
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        // Each car forms a set of its own with a single record.
        everything.cardsDataSetList.push_back({car, {std::make_shared<CardRecord>(*car, true)}});
    }
    for (const auto& challenge : DesignTable<ChallengeList>()->Challenges()) {
        if (challenge->m_includeInBatch) {
            everything.challengesList.push_back(challenge);
        }
    }
    return {{std::move(everything)}};
}

void RankingExporter::Export(const OutputData& data) {
    // Must come first, since the tables below are written from m_batch.
    m_batch.Add(data);
    WriteRaces();
    WriteCars();
    for (size_t surface = 0; surface < std::size(kSurfaceTables); ++surface) {
        WriteSurface(surface);
    }
    Log::Info(fmt::format("Raced and written in {:.1f} s", (Clock::UtcNow() - m_batch.m_startTime).TotalSeconds()));
}

void RankingExporter::WriteRaces() const {
    std::string table = "Race,Rank,Car,CarGUID,Tier,Hand Rating,Result,Time,Distance,Speed,Final Speed\n";
    for (const BatchResult::ChallengeResults& race : m_batch.m_batchData) {
        for (const auto& [card, stats, rank] : race.m_carStats) {
            const CardData& car = card->CardData();
            table += fmt::format("{},{},{},{},{},{},{},{:.3f},{:.1f},{:.2f},{:.2f}\n",
                                 StringUtils::EscapeCsvValue(race.m_challenge->Name()), rank,
                                 StringUtils::EscapeCsvValue(car.FullDisplayName()), car.Guid().ToString(), car.Tier(),
                                 car.HandRating(), stats.m_DNF ? "DNF" : "Finished", stats.m_timeTaken,
                                 stats.m_distanceTravelled, stats.m_highestSpeedReached, stats.m_finalSpeed);
        }
    }
    File::Write(m_folder / "results.csv", table);
}

void RankingExporter::WriteCars() const {
    std::string table = "Rank,Car,CarGUID";
    for (const BatchResult::Figure& figure : BatchResult::Figures()) {
        table += fmt::format(",{}", figure.name);
    }
    for (const BatchResult::CarPerformanceStats& car : m_batch.m_finalRanks) {
        const CardData& data = car.m_car->CardData();
        // The line break stands before each row because the header was built without one; the last
        // one is added on writing.
        table += fmt::format("\n{},{},{}", car.m_rank, StringUtils::EscapeCsvValue(data.FullDisplayName()),
                             data.Guid().ToString());
        for (const BatchResult::Figure& figure : BatchResult::Figures()) {
            table += fmt::format(",{:.3f}", figure.Share(m_batch, *car.m_car));
        }
    }
    File::Write(m_folder / "cars.csv", table + "\n");
}

// Gives a car 0 to 100 points for its place in each race of the kind, then divides the sum by the
// number of those races. Without such races there are no places either, so only the header is
// written and nothing is divided.
void RankingExporter::WriteSurface(size_t surface) const {
    std::map<GUID, float> places;
    float races = 0;
    for (const BatchResult::ChallengeResults& race : m_batch.m_batchData) {
        const ChallengeData& challenge = *race.m_challenge;
        // Offroad takes precedence: a race marked both offroad and wet counts only as offroad.
        if (surface != (challenge.m_offroadRanking ? 2 : challenge.m_wetRanking ? 1 : 0)) {
            continue;
        }
        ++races;
        // Among 11 cars, rank 1 gets 100, rank 6 gets 100 * (1 - 5 / 10) = 50 and rank 11 gets 0.
        // The minimum of 1 avoids a division by zero when a car races alone, which then gets 100.
        const auto others = static_cast<float>(std::max<size_t>(race.m_carStats.size() - 1, 1));
        for (const BatchResult::CarPerformanceStats& car : race.m_carStats) {
            places[car.m_car->CardData().Guid()] += 100 * (1 - static_cast<float>(car.m_rank - 1) / others);
        }
    }
    std::string table = "CarGUID,Ranking\n";
    for (const auto& [car, sum] : places) {
        table += fmt::format("{},{:.3f}\n", car.ToString(), sum / races);
    }
    File::Write(m_folder / kSurfaceTables[surface], table);
}

bool RaceEverything(const std::filesystem::path& folder, std::function<void(size_t, size_t)> progress) {
    std::filesystem::create_directories(folder);
    RankingExporter exporter(folder);
    InputData input = EveryCarImporter().Import();
    MainDataProcessor processor;
    // After a failure no table is written, though the folder already exists.
    if (processor.ProcessData(&input, std::move(progress)).m_result != MainDataProcessor::ProcessingResult::SUCCESS) {
        return false;
    }
    exporter.Export(processor.OutputData());
    return true;
}

// The folder is taken by value, because the routine can outlast the caller's argument while it
// waits.
Routine RaceEverythingStepByStep(std::filesystem::path folder) {
    std::filesystem::create_directories(folder);
    RankingExporter exporter(folder);
    InputData input = EveryCarImporter().Import();
    MainDataProcessor processor;
    AWAIT(processor.ProcessDataAsync(&input));
    exporter.Export(processor.OutputData());
}

}  // namespace gridlane
