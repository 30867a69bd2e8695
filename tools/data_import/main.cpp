// Imports design sheets that were edited elsewhere: gridlane-data-import FOLDER
#include <cstdio>

#include "tools/data_import/sheet_import.h"
#include "tools/usage.h"

int main(int count, char** arguments) {
    gridlane::MindUsage(
        count, arguments, 1, 1,
        "Usage: gridlane-data-import FOLDER\n"
        "Takes the design sheets (Cars.csv, CarTags.csv...) of the folder over into data/sheets, when the game\n"
        "accepts all of them, and writes what has changed to build/Data/ChangeLogs.\n");
    try {
        // Only `from` is given. The other folders keep their relative defaults, "data/sheets" and
        // "build", so the working directory decides which sheets are replaced.
        gridlane::SheetImport{.from = arguments[1]}.Run();
        return 0;
    } catch (const std::exception& error) {
        // An exception ends here as a message and exit status 1, which a calling script can test.
        std::fprintf(stderr, "gridlane-data-import: %s\n", error.what());
        return 1;
    }
}
