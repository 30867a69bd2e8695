#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/signal.h"
#include "platform/cloud_prefs_provider.h"
#include "platform/corvex_singleton.h"
#include "platform/prefs_saver.h"

namespace gridlane {

/// The game's settings that survive a restart: flags, counters, cached texts. Usable at any time, also before the game
/// has started. Each feature chooses its own keys. Changes are saved at the end of the frame.
class CorvexPlayerPrefs final : public CorvexSingleton<CorvexPlayerPrefs> {
    DESCRIBE(CorvexPlayerPrefs, CorvexSingleton<CorvexPlayerPrefs>)
public:
    /// `bUseCloudIfAvailable`: the setting follows the player to other devices, once there is a provider for that.
    static int32_t GetInt(std::string_view key, int32_t defaultValue, bool bUseCloudIfAvailable = true);
    static bool GetBool(std::string_view key, bool defaultValue, bool bUseCloudIfAvailable = true);
    static float GetFloat(std::string_view key, float defaultValue, bool bUseCloudIfAvailable = true);
    static std::string GetString(std::string_view key, std::string_view defaultValue, bool bUseCloudIfAvailable = true);

    static void SetInt(std::string_view key, int32_t value, bool bUseCloudIfAvailable = true);
    static void SetBool(std::string_view key, bool value, bool bUseCloudIfAvailable = true);
    static void SetFloat(std::string_view key, float value, bool bUseCloudIfAvailable = true);
    static void SetString(std::string_view key, std::string_view value, bool bUseCloudIfAvailable = true);

    static bool HasKey(std::string_view key, bool bUseCloudIfAvailable = true);
    static void DeleteKey(std::string_view key, bool bUseCloudIfAvailable = true);
    /// Deletes all settings, when the player deletes the saved game. Saves at once.
    static void DeleteAll(bool bUseCloudIfAvailable = true);

    static Prefs& LocalPrefs();
    static void BackupTo(std::string_view sPrefsName);
    /// Takes the settings back from a backup. Without such a backup they stay as they are.
    static void RestoreFrom(std::string_view sPrefsName);

    static void SetCloudPrefsInstance(std::shared_ptr<ICloudPrefsProvider> provider);
    static void CloudSync();
    /// Call it when the settings in the cloud differ from those on the device: until the player has chosen, only those
    /// on the device count.
    static void MarkUnresolved();
    static void MarkResolved();
    static void ResolveConflictTakeCloudPrefs();
    static void ResolveConflictTakeLocalPrefs();

    static inline bool UseCloud = true;
    /// Whether settings that the cloud lacks are read from the device.
    static inline bool UseLocalFallThru = true;
    static inline bool ConflictInProgress = false;

    /// Raised when the device's settings are loaded, so that a provider for the cloud can register itself.
    static inline Signal<> RequestCloudPrefsInstance;
    /// The provider raises these.
    static inline Signal<> CloudPrefsConflictEvent;
    static inline Signal<> PrefsUpdatedEvent;

protected:
    void OnCreated() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    static constexpr std::string_view k_sLocalPrefsName = "user";

    static Prefs& PrefsToChange();
    static bool IsCloudUsable();
    /// Reads a setting from the cloud if it is there, else from the device. `get` reads it from either store.
    template <class Get>
    static auto Read(std::string_view key, bool bUseCloudIfAvailable, Get get);
    /// Writes a setting to the device, and also to the cloud if that takes it. `set` writes it to either store.
    template <class Set>
    static void Write(std::string_view key, bool bUseCloudIfAvailable, Set set);
    static void Report(std::string_view text);
    Routine AutoSave();

    PrefsSaver m_saver{LocalPrefs()};
    static inline std::shared_ptr<ICloudPrefsProvider> g_cloudProvider;
};

}  // namespace gridlane
