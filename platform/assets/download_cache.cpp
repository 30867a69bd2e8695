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

void DownloadCache::Clear() {
    std::filesystem::remove_all(Place());
}

}  // namespace gridlane
