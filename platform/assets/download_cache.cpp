/*
 * Keeps downloads in one subfolder of the data folder. Folder creates it again after Clear has
 * removed it.
 */
#include "platform/assets/download_cache.h"

#include "platform/data_folder.h"

namespace gridlane {

namespace {

std::filesystem::path Place() {
    return DataFolder::Path() / "downloads";
}

}  // namespace

std::filesystem::path DownloadCache::Folder() {
    std::filesystem::create_directories(Place());
    return Place();
}

void DownloadCache::KeepOnly(const std::set<std::filesystem::path>& files) {
    for (const std::filesystem::path& file : std::filesystem::directory_iterator(Folder())) {
        // Paths are compared as written, so the set must hold names appended to Folder(). A file
        // that can't be deleted is left, and the loop goes on.
        if (std::error_code ignored; !files.contains(file)) {
            std::filesystem::remove(file, ignored);
        }
    }
}

void DownloadCache::Clear() {
    std::filesystem::remove_all(Place());
}

}  // namespace gridlane
