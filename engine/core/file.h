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

    /// None when the file doesn't exist or can't be read.
    static std::optional<std::string> Read(const std::filesystem::path& path);
    /// Writes beside the file, flushes to the disk and renames. Raises std::system_error and leaves the old content
    /// when that fails. The folder must exist.
    static void Write(const std::filesystem::path& path, std::string_view content, For readers = For::Everybody);
};

}  // namespace engine
