/*
 * An abstract store of typed settings that CorvexPlayerPrefs uses next to the local Prefs. Getters
 * and setters have the same names in both stores, because one generic lambda there must compile
 * for either.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gridlane {

/// Keeps settings in the cloud, beside those on the device. The game itself has no such provider.
class ICloudPrefsProvider {
public:
    virtual ~ICloudPrefsProvider() = default;

    virtual bool IsAvailable() const = 0;
    virtual bool IsSignedIn() const = 0;
    // Asked before a write to the cloud; a value whose key is refused is written to the local
    // settings only.
    virtual bool IsValidKey(std::string_view key) const = 0;
    virtual bool HasKey(std::string_view key) const = 0;

    virtual void SetInt(std::string_view key, int32_t value) = 0;
    virtual void SetBool(std::string_view key, bool value) = 0;
    virtual void SetFloat(std::string_view key, float value) = 0;
    virtual void SetString(std::string_view key, std::string_view value) = 0;

    virtual int32_t GetInt(std::string_view key, int32_t defaultValue) const = 0;
    virtual bool GetBool(std::string_view key, bool defaultValue) const = 0;
    virtual float GetFloat(std::string_view key, float defaultValue) const = 0;
    virtual std::string GetString(std::string_view key, std::string_view defaultValue) const = 0;

    virtual void Delete(std::string_view key) = 0;
    virtual void DeleteAll() = 0;
    virtual void Sync() = 0;
    // CorvexPlayerPrefs calls either of these two after it has switched the cloud on again.
    virtual void ResolveConflictTakeCloudPrefs() = 0;
    virtual void ResolveConflictTakeLocalPrefs() = 0;
};

}  // namespace gridlane
