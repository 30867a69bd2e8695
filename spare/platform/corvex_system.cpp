/*
 * Offers file access, class lookup and a thread check as static functions without state of their
 * own. Reading text builds on reading bytes, and both streams are opened by one template that
 * turns a failure into an exception.
 */
#include "spare/platform/corvex_system.h"

#include <system_error>

#include "engine/core/file.h"
#include "foundation/thread_number.h"

namespace gridlane {

namespace {

template <class Stream>
Stream Open(const std::filesystem::path& path) {
    Stream stream(path, std::ios::binary);
    if (!stream) {
        throw std::system_error(errno, std::generic_category(), path.string());
    }
    return stream;
}

}  // namespace

bool CorvexSystem::FileDelete(const Path& path) {
    // A missing file counts as deleted, since remove only returns false for it. Other failures,
    // such as a folder that isn't empty, raise an exception.
    std::filesystem::remove(path);
    return true;
}

int64_t CorvexSystem::FileGetSize(const Path& path) {
    return FileExists(path) ? static_cast<int64_t>(std::filesystem::file_size(path)) : -1;
}

std::string CorvexSystem::FileReadAllBytes(const Path& path) {
    if (std::optional<std::string> bytes = File::Read(path)) {
        return std::move(*bytes);
    }
    throw std::system_error(std::make_error_code(std::errc::no_such_file_or_directory), path.string());
}

void CorvexSystem::FileWriteAllBytes(const Path& path, std::string_view bytes) {
    File::Write(path, bytes);
}

std::string CorvexSystem::FileReadAllText(const Path& path) {
    std::string text = FileReadAllBytes(path);
    // The byte-order mark is one character but three bytes in UTF-8, hence the 3.
    return text.starts_with("\uFEFF") ? text.substr(3) : text;
}

std::ifstream CorvexSystem::FileOpenStreamRead(const Path& path) {
    return Open<std::ifstream>(path);
}

// Opening empties a file that already exists.
std::ofstream CorvexSystem::FileOpenStreamWrite(const Path& path) {
    return Open<std::ofstream>(path);
}

const ClassInfo* CorvexSystem::FindType(std::string_view fullName) {
    if (fullName.empty()) {
        return nullptr;
    }
    std::string name(fullName);
    if (size_t version = name.find("Version"); version != std::string::npos) {
        // "Box[[Item, Version=1.0, Culture=neutral]]" becomes "Box[[Item]]"; without a bracket the
        // cut goes to the end. The max keeps the subtraction from wrapping below zero when
        // "Version" stands at the very start.
        size_t start = std::max<size_t>(version, 2) - 2;  // cuts ", Version=1.0, Culture=neutral" up to a bracket
        name.erase(start, std::min(name.find(']', version), name.size()) - start);
    }
    const ClassInfo* found = ClassInfo::Find(name);
    if (!found) {
        throw TypeLoadException("Unable to find type " + name + ".");
    }
    return found;
}

bool CorvexSystem::IsMainThread() {
    return ThreadNumber() == k_nMainThreadId;
}

}  // namespace gridlane
