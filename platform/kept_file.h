// A file that the player can't do without, and its last good copy beside it.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// The copy, NAME.good, carries a check value. A damaged file is never overwritten but set aside as NAME.damaged. All
/// are for their owner's eyes only. Writing raises std::system_error when it fails.
class KeptFile {
public:
    explicit KeptFile(std::filesystem::path path) : m_path(std::move(path)) {}

    /// The copy first: a sound one is never older than the file.
    void Write(std::string_view content) const;
    /// Before the file is read: puts the copy in its place when it is missing or holds anything else. Never raises.
    void Mend() const;
    /// After the file was read and found good, for when its copy is not. Never raises.
    void MendCopy(std::string_view content) const;

    /// None when it is missing or damaged.
    std::optional<std::string> ReadCopy() const;
    void WriteCopy(std::string_view content) const;
    /// The file itself stays until it is written.
    void SetAside() const;

private:
    std::filesystem::path m_path;
};

}  // namespace gridlane
