// Every car of the game on every race, and the table of who is how good where.
#pragma once

#include <filesystem>

#include "tools/balancing/batch_result.h"
#include "tools/balancing/main_data_processor.h"

namespace gridlane {

/// Bare cars, on the races that are meant for such runs.
class EveryCarImporter final : public DataImporterBase {
public:
    InputData Import() override;
};

/// results.csv has a line for each car on each race, the best first. cars.csv ranks them over all races, beside figures
/// from 0 for the lowest of all cars to 1 for the highest. Made before the races, it tells how long they took.
class RankingExporter final : public DataExporterBase {
public:
    /// A car's mean place in the races of each kind, from 0 for always the last to 100 for always the first.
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

/// Both of the above. `progress` hears how many of how many races are done.
bool RaceEverything(const std::filesystem::path& folder, std::function<void(size_t, size_t)> progress = nullptr);

}  // namespace gridlane
