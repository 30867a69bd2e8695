// A file that the player can't do without, and its last good copy beside it.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// The copy, NAME.good, carries a check value. A damaged file is never overwritten but set aside as NAME.damaged. Only
/// their owner can read these files. Writing raises std::system_error when it fails.
class KeptFile {
public:
    explicit KeptFile(std::filesystem::path path) : m_path(std::move(path)) {}

    /// Writes the copy and then the file, so that an undamaged copy is never older than the file.
    void Write(std::string_view content) const;
    /// The file's content; no result when there is none. If the file is missing or differs from the copy, this is the
    /// copy's content, and the copy replaces the file as soon as the disk allows it. Never raises an error.
    std::optional<std::string> Read() const;
    /// Call it when the file was read and found good: if the copy isn't good, it is written again. Never raises an
    /// error.
    void MendCopy(std::string_view content) const;

    /// The copy's content; no result when it is missing or damaged.
    std::optional<std::string> ReadCopy() const;
    void WriteCopy(std::string_view content) const;
    /// Deletes the file and its copy. Never raises an error.
    void Delete() const;
    /// Keeps the damaged file as NAME.damaged, and a damaged copy as NAME.good.damaged, because somebody might still
    /// rescue what is in them. The files themselves stay, too, until they are written.
    void SetAside() const;

private:
    std::filesystem::path m_path;
};

}  // namespace gridlane
