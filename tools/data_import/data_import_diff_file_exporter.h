// Writes to files what an import changed.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

class DataImportDiffFileExporter {
public:
    /// Files go to "Data/ChangeLogs" in the asset folder, which is made when it's missing.
    DataImportDiffFileExporter(const std::filesystem::path& assetFolder, std::string changes)
        : m_folder(assetFolder / "Data/ChangeLogs"), m_changes(std::move(changes)) {}

    /// Writes all changes, and replaces an older file of that name. Returns false if there are none.
    bool Export(const std::string& fileName) const { return Write(fileName, m_changes); }
    /// Writes only the lines that contain one of the texts. A line is written once for each text that it contains.
    bool Export(const std::string& fileName, const std::vector<std::string>& filterStrings) const {
        return Write(fileName, FilterDiffString(filterStrings));
    }

private:
    bool Write(const std::string& fileName, std::string_view text) const;
    std::string FilterDiffString(const std::vector<std::string>& filterStrings) const;

    std::filesystem::path m_folder;
    std::string m_changes;
};

}  // namespace gridlane
