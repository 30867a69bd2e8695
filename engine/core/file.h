// Whole files, written so that a crash at any moment leaves the old content or the new, never a part.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class File {
public:
    enum class For : uint8_t { Everybody, OwnerOnly };  // who may read it

    /// The file's content; no result when it doesn't exist or can't be read.
    static std::optional<std::string> Read(const std::filesystem::path& path);
    /// Writes a new file beside the old one, flushes it to the disk and renames it. When that fails it raises
    /// std::system_error and the old content stays. The folder must exist.
    static void Write(const std::filesystem::path& path, std::string_view content, For readers = For::Everybody);
};

}  // namespace engine
