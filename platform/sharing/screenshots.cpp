/*
 * Captures the window, encodes the picture as PNG on a worker and either saves it or hands back
 * the bytes. TakeScreenshot and TakeScreenshotBytes both start the Capture routine and differ in
 * the function that packs the picture and the one that receives the result.
 * SaveScreenshotToPhotoAlbum builds on TakeScreenshot and copies the finished file to the outbox.
 * A size limit decides whether a picture is halved, once; it doesn't promise a file within the
 * limit.
 */
#include "platform/sharing/screenshots.h"

#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "engine/view/window.h"
#include "platform/corvex_core.h"
#include "platform/sharing/outbox.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

void Say(const std::string& text) {
    CorvexCore::Log(text, {CorvexCore::k_sSystemChannel});
}

Picture Opaque(Picture picture) {
    for (Color32& pixel : picture.Pixels()) {
        pixel.a = 255;  // the screen is opaque, but blending leaves other values
    }
    return picture;
}

/// Takes a picture. A worker runs `pack` on it; the result goes to `completed` on the main thread.
Routine Capture(int superSize, std::function<std::string(const Picture&)> pack,
                std::function<void(const std::string&)> completed) {
    AWAIT(EndOfFrame);
    // The capture in the brackets happens here, before the worker starts; only Opaque and pack run
    // over there. A superSize below 1 counts as 1. The lambda is mutable because it moves its
    // picture out.
    auto packing = Workers::Run([picture = Window::Get().Capture(std::max(superSize, 1)), pack]() mutable {
        return pack(Opaque(std::move(picture)));
    });
    // Waits across frames, as fetching the result at once would hold up the main thread until the
    // picture is packed.
    AWAIT(Until([&packing] { return Workers::IsDone(packing); }));
    completed(packing.get());
}

// Runs on the worker as the pack step of TakeScreenshot. A system error is logged and goes no
// further, so Capture still calls its callback after a failed write.
void WriteWithin(const fs::path& file, int maxImageSize, const Picture& picture) {
    try {
        File::Write(file, picture.ToPng());
        Say("CorvexCore.TakeScreenshot: Screenshot taken " + file.string());
        // A limit of 0 or less means no limit.
        if (maxImageSize > 0) {
            Say(fmt::format("CorvexCore.TakeScreenshot: Resizing ... maxImageSize = {} {}", maxImageSize,
                            file.string()));
            Screenshots::RestrictImageFileSize(file, maxImageSize);
        }
    } catch (const std::system_error& error) {
        CorvexCore::Log(fmt::format("CorvexCore.TakeScreenshot: Failed to take screenshot: {}", error.what()));
    }
}

std::string PngWithin(int maxImageSize, const Picture& picture) {
    CorvexCore::Log("CorvexCore.TakeScreenshotBytes encoding to PNG...");
    std::string png = picture.ToPng();
    CorvexCore::Log("CorvexCore.TakeScreenshotBytes checking max size...");
    // The length is taken as a signed number to compare it with the int limit. With a limit of
    // 500000, a 2000x1000 picture whose PNG has 800000 bytes is halved to 1000x500 and encoded
    // again; the new length isn't checked.
    if (maxImageSize > 0 && std::ssize(png) > maxImageSize) {
        Say(fmt::format("CorvexCore.TakeScreenshotBytes downsizing as byte length {} exceeds {}", png.size(),
                        maxImageSize));
        png = Screenshots::DownsampleImage(picture).ToPng();
    }
    return png;
}

}  // namespace

fs::path Screenshots::PathOf(const std::string& fileName) {
    // Folders in the name are dropped: "a/b.png" becomes b.png in the picture storage directory.
    return CorvexCore::GetPictureStorageDirectory() / fs::path(fileName).filename();
}

void Screenshots::TakeScreenshot(const std::string& fileName, int maxImageSize, std::function<void()> completed,
                                 int superSize) {
    Say("CorvexCore.TakeScreenshot");
    auto write = [file = PathOf(fileName), maxImageSize](const Picture& picture) {
        WriteWithin(file, maxImageSize, picture);
        // Capture expects text from the packing, but here the file is the result, so the text
        // stays empty and the callback ignores it.
        return std::string();
    };
    auto callBack = [completed = std::move(completed)](const std::string&) {
        Say("*** About to do screenshot callback ***");
        if (completed) {
            completed();
        }
    };
    CorvexCore::Get()->StartRoutine(Capture(superSize, std::move(write), std::move(callBack)));
}

void Screenshots::TakeScreenshotBytes(std::function<void(const std::string&)> completed, int maxImageSize) {
    Say("CorvexCore.TakeScreenshotBytes");
    CorvexCore::Log("CorvexCore.TakeScreenshotBytes reading screen pixels...");
    auto send = [completed = std::move(completed)](const std::string& png) {
        CorvexCore::Log("CorvexCore.TakeScreenshotBytes sending bytes...");
        // The caller has to pass a function here; it isn't optional as in TakeScreenshot.
        completed(png);
    };
    // Binding the limit leaves a function that takes just the picture, as Capture wants it.
    CorvexCore::Get()->StartRoutine(Capture(1, std::bind_front(&PngWithin, maxImageSize), std::move(send)));
}

void Screenshots::SaveScreenshotToPhotoAlbum(const std::string& fileName, int maxImageSize,
                                             std::function<void()> completed) {
    // The number is settled before the capture, so that the callback reads the very file that
    // TakeScreenshot writes.
    std::string name = CreateNumberedFilenameInPhotoStorage(fileName);
    auto save = [file = PathOf(name), completed = std::move(completed)] {
        Say("... Saving screenshot to photo album");
        // If the file can't be read, nothing goes into the album, but the caller's callback still
        // runs.
        if (std::optional<std::string> png = File::Read(file)) {
            Outbox::Put("album", "image.png", *png);
        }
        if (completed) {
            completed();
        }
    };
    TakeScreenshot(name, maxImageSize, std::move(save), 2);
}

std::string Screenshots::CreateNumberedFilenameInPhotoStorage(const std::string& fileName) {
    // The name isn't reserved: its number counts as taken only once the file exists.
    return Outbox::NextName(CorvexCore::GetPictureStorageDirectory(), fileName);
}

int64_t Screenshots::RestrictImageFileSize(const fs::path& imagePath, int64_t maxFileSize) {
    std::optional<std::string> file = File::Read(imagePath);
    if (!file) {
        CorvexCore::LogError("Image file not found at " + imagePath.string(), {CorvexCore::k_sSystemChannel});
        // Otherwise the return value is the size of the file after the call, whether it was
        // resampled or not.
        return 0;
    }
    // The optional is empty both for a file within the limit and for one that can't be decoded;
    // either way the file stays as it is.
    if (std::optional<Picture> picture = std::ssize(*file) > maxFileSize ? Picture::Decode(*file) : std::nullopt) {
        Say(fmt::format("CorvexCore: resampling {}x{} image as file size too big ({})", picture->Size().x,
                        picture->Size().y, file->size()));
        Picture half = DownsampleImage(*picture);
        // Assigns the new content to `file` while writing it, so that the log line and the return
        // value give the new size.
        File::Write(imagePath, *(file = half.ToPng()));
        Say(fmt::format("CorvexCore: image resampled to {}x{}, file size now {}", half.Size().x, half.Size().y,
                        file->size()));
    }
    return std::ssize(*file);
}

Picture Screenshots::DownsampleImage(const Picture& picture) {
    Say("CorvexCore: downsampling pixel data");
    // Whole-number division: 101x75 becomes 50x37.
    Picture half(picture.Size() / 2);
    for (int y = 0; y < half.Size().y; ++y) {
        for (int x = 0; x < half.Size().x; ++x) {
            // Half a pixel is added to aim at the pixel's centre, and the division brings it into
            // the range 0 to 1. When a width of 8 shrinks to 4, x = 0 gives 0.125, the border
            // between the first two source pixels.
            half.At(x, y) = picture.Sample((glm::vec2(x, y) + 0.5f) / glm::vec2(half.Size())).ToBytes();
        }
    }
    return half;
}

}  // namespace gridlane
