// Every car of the game on every race, and the table of who is how good where.
#pragma once

#include <filesystem>

#include "tools/balancing/main_data_processor.h"

namespace gridlane {

/// Bare cars, on the races that are meant for such runs.
class EveryCarImporter final : public DataImporterBase {
public:
    InputData Import() override;
};

/// A line for each car on each race, the best first.
class RankingExporter final : public DataExporterBase {
public:
    explicit RankingExporter(std::filesystem::path file) : m_file(std::move(file)) {}
    void Export(const OutputData& data) override;

private:
    std::filesystem::path m_file;
};

}  // namespace gridlane
