// Pictures of the game's window, as PNG.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/view/picture.h"

namespace gridlane {

/// They are taken at the end of the frame and packed on a worker. One that comes out larger than `maxImageSize` bytes
/// is halved, once; 0 is no limit.
struct Screenshots {
    /// Into the picture directory. `completed` is called whether or not the file could be written.
    static void TakeScreenshot(const std::string& fileName, int maxImageSize, std::function<void()> completed,
                               int superSize);
    static void TakeScreenshotBytes(std::function<void(const std::string& png)> completed, int maxImageSize);
    /// At twice the window's size, under a numbered name. The album is album/ in the data folder.
    static void SaveScreenshotToPhotoAlbum(const std::string& fileName, int maxImageSize,
                                           std::function<void()> completed);
    static std::string CreateNumberedFilenameInPhotoStorage(const std::string& fileName);
    /// Where a picture of that name lies. Folders in the name don't count.
    static std::filesystem::path PathOf(const std::string& fileName);

    /// Returns the file's size afterwards; 0 when there is none.
    static int64_t RestrictImageFileSize(const std::filesystem::path& imagePath, int64_t maxFileSize);
    static Picture DownsampleImage(const Picture& picture);
};

}  // namespace gridlane
