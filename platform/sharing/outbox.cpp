/*
 * Writes files under rising numbers into folders below the data folder. Put creates the folder,
 * lets NextName choose the name and writes; PutCopy reads an existing file and leaves the rest to
 * Put. A system error ends as a logged warning and false.
 */
#include "platform/sharing/outbox.h"

#include "engine/core/file.h"
#include "foundation/text/parse.h"
#include "platform/data_folder.h"

namespace gridlane {

namespace fs = std::filesystem;

bool Outbox::Put(const std::string& folder, const std::string& fileName, std::string_view content) {
    fs::path place = DataFolder::Path() / folder;
    try {
        fs::create_directories(place);
        File::Write(place / NextName(place, fileName), content, File::For::OwnerOnly);
        return true;
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("{} can't be put into {}: {}", fileName, place.string(), error.what()));
        return false;
    }
}

bool Outbox::PutCopy(const std::string& folder, const fs::path& file) {
    std::optional<std::string> content = File::Read(file);
    return content && Put(folder, file.filename(), *content);
}

std::string Outbox::NextName(const fs::path& folder, const fs::path& fileName) {
    std::string base = fileName.stem();
    int64_t highest = 0;
    // With an error code, a folder that can't be opened counts as empty instead of throwing, and
    // numbering starts at 0001.
    std::error_code ignored;
    for (const fs::path& file : fs::directory_iterator(folder, ignored)) {
        if (std::string stem = file.stem(); stem.starts_with(base) && file.extension() == fileName.extension()) {
            // A rest that doesn't parse as a number counts as 0. Gaps aren't filled: 0001 and 0007
            // lead to 0008.
            highest = std::max<int64_t>(highest, Parse<int32_t>(stem.substr(base.size())).value_or(0));
        }
    }
    return fmt::format("{}{:04}{}", base, highest + 1, fileName.extension().string());
}

}  // namespace gridlane
