#pragma once

#include <filesystem>
#include <optional>
#include <system_error>

#include "engine/core/file.h"
#include "engine/core/log.h"
#include "engine/core/member_json.h"

namespace gridlane {

/// Keeps one object in a JSON file of its own. T is a record with a member table, or anything else that Json can hold.
/// A file that can't be read as a T raises an error.
template <class T>
struct ObjectFileSerialiser {
    /// Reads the object; no result when the file is missing or empty.
    static std::optional<T> LoadData(const std::filesystem::path& filePath) {
        std::optional<std::string> text = File::Read(filePath);
        return text && !text->empty() ? std::optional(ParseJson(*text).template get<T>()) : std::nullopt;
    }
    /// For settings: a missing or broken file gives the defaults; a broken one is logged as well.
    static T LoadOrDefault(const std::filesystem::path& filePath) {
        try {
            return LoadData(filePath).value_or(T());
        } catch (const std::exception&) {
            Log::Exception(filePath.string());
            return T();
        }
    }
    static void SaveData(const std::filesystem::path& filePath, const T& obj) {
        File::Write(filePath, JsonText(Json(obj)), File::For::OwnerOnly);
    }
    /// For what the next run can do without: on a full disk it is lost, and the log says so.
    static void SaveIfPossible(const std::filesystem::path& filePath, const T& obj) {
        try {
            SaveData(filePath, obj);
        } catch (const std::system_error& error) {
            Log::Warning(fmt::format("The next run won't know what belongs into {}: {}", filePath.filename().string(),
                                     error.what()));
        }
    }
    static void DeleteData(const std::filesystem::path& filePath) { std::filesystem::remove(filePath); }
};

}  // namespace gridlane
