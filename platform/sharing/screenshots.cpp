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

std::string PngWithin(Picture picture, int maxImageSize) {
    for (Color32& pixel : picture.Pixels()) {
        pixel.a = 255;  // blending leaves other values on the screen
    }
    std::string png = picture.ToPng();
    return maxImageSize > 0 && std::ssize(png) > maxImageSize ? Screenshots::DownsampleImage(picture).ToPng() : png;
}

/// `use` gets the PNG on the worker, then `completed` on the main thread.
Routine Capture(int superSize, int maxImageSize, std::function<void(const std::string&)> use,
                std::function<void(const std::string&)> completed) {
    AWAIT(EndOfFrame);
    auto packing = Workers::Run([picture = Window::Get().Capture(std::max(superSize, 1)), maxImageSize, use]() mutable {
        std::string png = PngWithin(std::move(picture), maxImageSize);
        use(png);
        return png;
    });
    AWAIT(Until([&packing] { return Workers::IsDone(packing); }));
    completed(packing.get());
}

void Write(const fs::path& file, const std::string& png) {
    try {
        File::Write(file, png);
        Say("CorvexCore.TakeScreenshot: Screenshot taken " + file.string());
    } catch (const std::system_error& error) {
        CorvexCore::Log(fmt::format("CorvexCore.TakeScreenshot: Failed to take screenshot: {}", error.what()));
    }
}

}  // namespace

fs::path Screenshots::PathOf(const std::string& fileName) {
    return CorvexCore::GetPictureStorageDirectory() / fs::path(fileName).filename();
}

void Screenshots::TakeScreenshot(const std::string& fileName, int maxImageSize, std::function<void()> completed,
                                 int superSize) {
    Say("CorvexCore.TakeScreenshot");
    CorvexCore::Get()->StartRoutine(Capture(superSize, maxImageSize, std::bind_front(&Write, PathOf(fileName)),
                                            [completed = std::move(completed)](const std::string&) {
                                                if (completed) {
                                                    completed();
                                                }
                                            }));
}

void Screenshots::TakeScreenshotBytes(std::function<void(const std::string&)> completed, int maxImageSize) {
    Say("CorvexCore.TakeScreenshotBytes");
    CorvexCore::Get()->StartRoutine(Capture(1, maxImageSize, [](const std::string&) {}, std::move(completed)));
}

void Screenshots::SaveScreenshotToPhotoAlbum(const std::string& fileName, int maxImageSize,
                                             std::function<void()> completed) {
    std::string name = CreateNumberedFilenameInPhotoStorage(fileName);
    auto save = [file = PathOf(name), completed = std::move(completed)] {
        Say("... Saving screenshot to photo album");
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
    return Outbox::NextName(CorvexCore::GetPictureStorageDirectory(), fileName);
}

int64_t Screenshots::RestrictImageFileSize(const fs::path& imagePath, int64_t maxFileSize) {
    std::optional<std::string> file = File::Read(imagePath);
    if (!file) {
        CorvexCore::LogError("Image file not found at " + imagePath.string(), {CorvexCore::k_sSystemChannel});
        return 0;
    }
    if (std::optional<Picture> picture = std::ssize(*file) > maxFileSize ? Picture::Decode(*file) : std::nullopt) {
        Picture half = DownsampleImage(*picture);
        File::Write(imagePath, *(file = half.ToPng()));
        Say(fmt::format("CorvexCore: image resampled to {}x{}, file size now {}", half.Size().x, half.Size().y,
                        file->size()));
    }
    return std::ssize(*file);
}

Picture Screenshots::DownsampleImage(const Picture& picture) {
    Picture half(picture.Size() / 2);
    for (int y = 0; y < half.Size().y; ++y) {
        for (int x = 0; x < half.Size().x; ++x) {
            half.At(x, y) = picture.Sample((glm::vec2(x, y) + 0.5f) / glm::vec2(half.Size())).ToBytes();
        }
    }
    return half;
}

}  // namespace gridlane
