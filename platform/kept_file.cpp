/*
 * Stores content twice, as the plain file and as a copy headed by a checksum line, and uses the
 * copy to judge and restore the file. Write refreshes both; Read prefers a valid copy whenever the
 * two differ, so a change made to the file alone is undone.
 */
#include "platform/kept_file.h"

#include <zlib.h>

#include "engine/core/file.h"

namespace gridlane {

namespace {

constexpr const char* kCopyEnding = ".good";

/// The first line of a copy, with the check value of its content.
std::string CheckLine(std::string_view content) {
    // Eight hexadecimal digits and a line break: "123456789" gives CBF43926, and empty content
    // gives 00000000.
    return fmt::format("{:08X}\n", crc32_z(0, reinterpret_cast<const Bytef*>(content.data()), content.size()));
}

}  // namespace

void KeptFile::Write(std::string_view content) const {
    // If this fails, the error leaves the file untouched. If only the second write fails, Read
    // finds the newer content in the copy.
    WriteCopy(content);
    File::Write(m_path, content, File::For::OwnerOnly);
}

std::optional<std::string> KeptFile::Read() const {
    std::optional<std::string> content = File::Read(m_path);
    std::optional<std::string> copy = ReadCopy();
    // Without a valid copy there is nothing to judge the file by, so its content is returned
    // unchecked.
    if (!copy || copy == content) {
        return content;
    }
    Log::Warning(m_path.string() + " is damaged or missing: its last good copy takes its place.");
    SetAside();
    try {
        File::Write(m_path, *copy, File::For::OwnerOnly);
    } catch (const std::exception&) {
        Log::Exception();
    }
    return copy;
}

void KeptFile::MendCopy(std::string_view content) const {
    try {
        if (!ReadCopy()) {
            WriteCopy(content);
        }
    } catch (const std::exception&) {
        Log::Exception();
    }
}

std::optional<std::string> KeptFile::ReadCopy() const {
    std::string copy = File::Read(m_path.string() + kCopyEnding).value_or("");
    // With no line break, or no copy at all, npos + 1 wraps to 0; the empty first line then never
    // matches.
    size_t begin = copy.find('\n') + 1;
    if (copy.substr(0, begin) != CheckLine(std::string_view(copy).substr(begin))) {
        return std::nullopt;
    }
    copy.erase(0, begin);
    return copy;
}

void KeptFile::WriteCopy(std::string_view content) const {
    File::Write(m_path.string() + kCopyEnding, CheckLine(content).append(content), File::For::OwnerOnly);
}

void KeptFile::Delete() const {
    std::error_code ignored;
    std::filesystem::remove(m_path.string() + kCopyEnding, ignored);  // first, or it would take the file's place
    std::filesystem::remove(m_path, ignored);
}

void KeptFile::SetAside() const {
    auto keep = [](const std::string& path) {
        std::error_code missing;
        std::filesystem::copy_file(path, path + ".damaged", std::filesystem::copy_options::overwrite_existing, missing);
    };
    keep(m_path);
    if (!ReadCopy()) {
        keep(m_path.string() + kCopyEnding);
    }
}

}  // namespace gridlane
