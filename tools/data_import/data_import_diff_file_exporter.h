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

    /// Writes all changes, in place of an older file of that name. False when there are none.
    bool Export(const std::string& fileName) const { return Write(fileName, m_changes); }
    /// Only the lines that contain one of the texts, once for each that they contain.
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
