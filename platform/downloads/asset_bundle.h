// Many files packed into one for downloading. A bundle holds data only: nothing in it names a class or a path.
//
//   "GLB1", the number of files, and for each: length of its name, length of its content, name, content
//   Numbers have four bytes, the lowest first.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// A bundle never changes, and may be used on any thread.
class AssetBundle {
public:
    /// Opens a bundle; null unless it is whole and has that CRC. A CRC of 0 isn't checked.
    static std::shared_ptr<const AssetBundle> Open(std::string bytes, uint32_t crc);
    static std::string Pack(const std::map<std::string, std::string>& files);
    static uint32_t CrcOf(std::string_view bytes);

    /// The content of a file, which is valid as long as the bundle lives.
    std::optional<std::string_view> Find(std::string_view name) const;
    std::string_view Bytes() const { return m_bytes; }

private:
    bool ReadIndex();

    std::string m_bytes;
    std::map<std::string_view, std::string_view> m_files;
};

}  // namespace gridlane
