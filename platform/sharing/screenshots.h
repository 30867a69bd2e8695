// Pictures of the game's window, as PNG.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/view/picture.h"

namespace gridlane {

/// They are taken at the end of the frame and compressed on a worker. A picture whose file is larger than
/// `maxImageSize` bytes is halved, once; 0 is no limit.
struct Screenshots {
    /// Saves a picture in the picture directory. `completed` is called whether or not the file could be written.
    static void TakeScreenshot(const std::string& fileName, int maxImageSize, std::function<void()> completed,
                               int superSize);
    static void TakeScreenshotBytes(std::function<void(const std::string& png)> completed, int maxImageSize);
    /// Saves a picture at twice the window's size, under a numbered name. The album is album/ in the data folder.
    static void SaveScreenshotToPhotoAlbum(const std::string& fileName, int maxImageSize,
                                           std::function<void()> completed);
    static std::string CreateNumberedFilenameInPhotoStorage(const std::string& fileName);
    /// Where the picture of that name is saved. Folders in the name are ignored.
    static std::filesystem::path PathOf(const std::string& fileName);

    /// Makes a picture smaller if its file is too large. Returns the file's size afterwards; 0 when there is none.
    static int64_t RestrictImageFileSize(const std::filesystem::path& imagePath, int64_t maxFileSize);
    static Picture DownsampleImage(const Picture& picture);
};

}  // namespace gridlane
