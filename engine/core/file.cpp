#include "engine/core/file.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <system_error>

namespace engine {

namespace {

bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno != EINTR) {
            return false;
        }
        content.remove_prefix(static_cast<size_t>(std::max<ssize_t>(written, 0)));
    }
    return true;
}

}  // namespace

std::optional<std::string> File::Read(const std::filesystem::path& path) {
    std::error_code missing;
    std::ifstream file(path, std::ios::binary);
    if (!file || !std::filesystem::is_regular_file(path, missing)) {
        return std::nullopt;
    }
    // The size is only a hint: the system's own files (/proc) have none, and a file may grow meanwhile.
    std::string content;
    constexpr size_t kSmallestPiece = 256;
    size_t piece = std::max<size_t>(std::filesystem::file_size(path, missing) + 1, kSmallestPiece);
    while (file) {
        size_t before = content.size();
        content.resize(before + piece);
        file.read(content.data() + before, static_cast<std::streamsize>(piece));
        content.resize(before + static_cast<size_t>(file.gcount()));
    }
    return file.bad() ? std::nullopt : std::optional(std::move(content));
}

void File::Write(const std::filesystem::path& path, std::string_view content, For readers) {
    std::string beside = path.string() + ".new";
    ::unlink(beside.c_str());  // a crash may have left one
    int file = ::open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, readers == For::OwnerOnly ? 0600 : 0644);
    bool written =
        file >= 0 && WriteAll(file, content) && ::fdatasync(file) == 0 && ::rename(beside.c_str(), path.c_str()) == 0;
    int error = errno;
    if (file >= 0) {
        ::close(file);
    }
    if (!written) {
        ::unlink(beside.c_str());  // on a full disk, a part of a file is in everybody's way
        throw std::system_error(error, std::generic_category(), "Can't write " + path.string());
    }
}

}  // namespace engine
