// Where downloaded content is kept between runs.
#pragma once

#include <filesystem>
#include <set>

namespace gridlane {

class DownloadCache {
public:
    /// The folder, which is created when it is first asked for.
    static std::filesystem::path Folder();
    /// Deletes all other files.
    static void KeepOnly(const std::set<std::filesystem::path>& files);
    /// Deletes everything; it is downloaded again when it is next needed.
    static void Clear();
};

}  // namespace gridlane
