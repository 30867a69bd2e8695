// Where downloaded content is kept between runs.
#pragma once

#include <filesystem>

namespace gridlane {

class DownloadCache {
public:
    /// Exists once asked for.
    static std::filesystem::path Folder();
    /// Everything is downloaded again when it is next needed.
    static void Clear();
};

}  // namespace gridlane
