#pragma once

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/describe.h"

namespace gridlane {

/// Raised when there is no class of that name.
class TypeLoadException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Files, types and threads as the platform's services see them. Reading a file that is missing or unreadable raises
/// std::system_error.
class CorvexSystem {
public:
    using Path = std::filesystem::path;

    static bool FileExists(const Path& path) { return std::filesystem::is_regular_file(path); }
    static bool FileDelete(const Path& path);
    static int64_t FileGetSize(const Path& path);  // -1 when there is no such file
    static std::string FileReadAllBytes(const Path& path);
    static void FileWriteAllBytes(const Path& path, std::string_view bytes);
    /// Reads a text in UTF-8. A byte-order mark is left out, and none is ever written.
    static std::string FileReadAllText(const Path& path);
    static void FileWriteAllText(const Path& path, std::string_view text) { FileWriteAllBytes(path, text); }
    static std::ifstream FileOpenStreamRead(const Path& path);
    static std::ofstream FileOpenStreamWrite(const Path& path);

    /// Finds a class by its name; a module's version in the name is ignored. Null for an empty name.
    static const ClassInfo* FindType(std::string_view fullName);
    template <class T>
    static constexpr bool GetIsEnum() {
        return std::is_enum_v<T>;
    }
    template <class T>
    static constexpr bool GetIsClass() {
        return std::derived_from<T, Object>;
    }
    /// Whether a T is copied, not shared. That is true for everything but objects.
    template <class T>
    static constexpr bool GetIsValueType() {
        return !GetIsClass<T>();
    }
    template <class T>
    static constexpr bool GetIsPrimitive() {
        return std::is_arithmetic_v<T>;
    }
    static bool IsAssignableFrom(const ClassInfo& first, const ClassInfo& second) { return second.IsA(first); }

    static bool IsMainThread();

private:
    static constexpr int k_nMainThreadId = 1;
};

}  // namespace gridlane
