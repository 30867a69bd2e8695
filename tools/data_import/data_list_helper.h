// Says how the rows of a table differ before and after an import.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "platform/time/time_utils.h"
#include "tools/data_import/data_import_diff_file_exporter.h"
#include "tools/data_import/difference_report.h"

namespace gridlane {

/// How the old and new rows of a table are paired, and how its change log speaks of them.
template <class Row>
struct RowMatching {
    using Matches = std::function<bool(const Row& before, const Row& now)>;
    using Text = std::function<std::string(const Row&)>;

    Matches isSame;
    Matches isProbablySame;  // used for an old row if no new one is the same; may be left out
    Text prefix;             // begins each line about a row
    Text missing;            // says that an old row has no counterpart
    bool compareNested = false;
};

struct DataListHelper {
    /// One line for each difference, in the order of the old rows, then "NEW!" for each new row. Two rows that are only
    /// probably the same are compared, but also count as one missing and one new row.
    template <class Row>
    static std::string DiffFields(const std::vector<Row>& oldData, const std::vector<Row>& newData,
                                  const RowMatching<Row>& matching);

    /// For tables whose rows are paired by their position. A row's title is a property, or its number if no property is
    /// given.
    template <class Row>
    static void CheckDiff(const std::vector<Row>& clone, const std::vector<Row>& data, const std::string& filename,
                          std::string_view rowName, const std::filesystem::path& assetFolder) {
        DataImportDiffFileExporter(assetFolder, ComparePropertiesArray<Row>(clone, data, rowName))
            .Export(filename + "_" + TimeUtils::GetDateNowTimestamp() + ".txt");
    }
};

template <class Row>
std::string DataListHelper::DiffFields(const std::vector<Row>& oldData, const std::vector<Row>& newData,
                                       const RowMatching<Row>& matching) {
    std::string changes;
    for (const Row& before : oldData) {
        auto isCounterpart = [&](const auto& matches) { return [&](const Row& now) { return matches(before, now); }; };
        auto now = std::ranges::find_if(newData, isCounterpart(matching.isSame));
        if (now == newData.end()) {
            std::string message = matching.missing(before);
            changes += message + "\n";
            Log::Error(message);
            if (matching.isProbablySame) {
                now = std::ranges::find_if(newData, isCounterpart(matching.isProbablySame));
            }
        }
        std::string differences;
        if constexpr (!std::same_as<Row, std::string>) {  // a text that was found again hasn't changed
            if (now != newData.end()) {
                CompareObjectFields(before, *now, matching.prefix(before), differences, matching.compareNested);
            }
        }
        changes += differences.empty() ? "" : differences + "\n";
    }
    for (const Row& now : newData) {
        if (std::ranges::none_of(oldData, [&](const Row& before) { return matching.isSame(before, now); })) {
            changes += matching.prefix(now) + " NEW!\n";
        }
    }
    return changes;
}

}  // namespace gridlane
