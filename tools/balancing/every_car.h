// Races every car of the game on every race, and ranks the cars.
#pragma once

#include <filesystem>

#include "tools/balancing/batch_result.h"
#include "tools/balancing/main_data_processor.h"

namespace gridlane {

/// Chooses all cars, without upgrades, and the races that are meant for such runs.
class EveryCarImporter final : public DataImporterBase {
public:
    InputData Import() override;
};

/// Writes two tables. results.csv has a line for each car on each race, the best first. cars.csv ranks the cars over
/// all races, with figures between 0 for the lowest of all cars and 1 for the highest. Create the exporter before the
/// races: it also reports how long they took.
class RankingExporter final : public DataExporterBase {
public:
    /// The tables of each car's mean place in the races of each kind: 0 if it is always the last, 100 if it is always
    /// the first.
    static constexpr const char* kSurfaceTables[] = {"dry.csv", "wet.csv", "offroad.csv"};

    explicit RankingExporter(std::filesystem::path folder) : m_folder(std::move(folder)) {}
    void Export(const OutputData& data) override;

private:
    void WriteRaces() const;
    void WriteCars() const;
    void WriteSurface(size_t surface) const;

    std::filesystem::path m_folder;
    BatchResult m_batch;
};

/// Runs both of the above. `progress` is called with the number of races that are done and that of all races.
bool RaceEverything(const std::filesystem::path& folder, std::function<void(size_t, size_t)> progress);
/// The same for a scene, which goes on meanwhile.
Routine RaceEverythingStepByStep(std::filesystem::path folder);

}  // namespace gridlane
