/*
 * Writes the text of an import's changes, whole or cut down to matching lines, into the change log
 * folder.
 */
#include "tools/data_import/data_import_diff_file_exporter.h"

#include <sstream>

#include "engine/core/file.h"

namespace gridlane {

bool DataImportDiffFileExporter::Write(const std::string& fileName, std::string_view text) const {
    // Also covers a filter that matched nothing: neither folder nor file is made.
    if (text.empty()) {
        return false;
    }
    std::filesystem::create_directories(m_folder);
    File::Write(m_folder / fileName, text);
    Log::Info("Changes detected! Change log written to: " + (m_folder / fileName).string());
    return true;
}

std::string DataImportDiffFileExporter::FilterDiffString(const std::vector<std::string>& filterStrings) const {
    std::string filtered;
    std::istringstream lines(m_changes);
    for (std::string line; std::getline(lines, line);) {
        for (const std::string& filter : filterStrings) {
            if (line.find(filter) != line.npos) {
                // std::getline removed the line break, so it's put back. An empty filter text
                // matches each line.
                filtered += line + "\n";
            }
        }
    }
    return filtered;
}

}  // namespace gridlane
