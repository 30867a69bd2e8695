/*
 * Reads and writes the player's settings, locally and, if a provider is set and usable, in the
 * cloud. Reads choose one of the two stores, while writes go to the local one in any case and to
 * the cloud as well when it accepts the key. Setters change the local store in memory, and the
 * service's AutoSave routine hands changes to the saver at the end of each frame. A conflict
 * switches the cloud off through UseCloud until one side is chosen.
 */
#include "platform/corvex_player_prefs.h"

#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(CorvexPlayerPrefs)

Prefs& CorvexPlayerPrefs::LocalPrefs() {
    // Never destroyed: however the program ends, a worker may still be saving it.
    static auto* prefs = new Prefs(k_sLocalPrefsName, false, Prefs::Copies::LastGood);
    return *prefs;
}

Prefs& CorvexPlayerPrefs::PrefsToChange() {
    // OnCreated calls LocalPrefs and not this method, so creating the service doesn't lead back
    // here. Plain reads don't need the service and don't create it.
    Get();  // creates the service, which saves the settings
    return LocalPrefs();
}

bool CorvexPlayerPrefs::IsCloudUsable() {
    // The order matters: the provider may be null and is tested before it is called. Callers rely
    // on this check before they use g_cloudProvider.
    return UseCloud && g_cloudProvider && g_cloudProvider->IsAvailable();
}

template <class Get>
auto CorvexPlayerPrefs::Read(std::string_view key, bool bUseCloudIfAvailable, Get get) {
    // With UseLocalFallThru, a key that the cloud lacks is read locally: a volume stored only on
    // the device is still found. Without it, a usable cloud is asked whether it has the key or
    // not.
    bool isInCloud = bUseCloudIfAvailable && IsCloudUsable() && (!UseLocalFallThru || g_cloudProvider->HasKey(key));
    // The getter is a generic lambda, since the two stores share no base class here; its results
    // must fit one common type.
    return isInCloud ? get(*g_cloudProvider) : get(LocalPrefs());
}

template <class Set>
void CorvexPlayerPrefs::Write(std::string_view key, bool bUseCloudIfAvailable, Set set) {
    // Refusal of the key concerns the cloud alone; the local write below happens regardless, so
    // the value can still be read when the cloud is off.
    if (bUseCloudIfAvailable && IsCloudUsable() && g_cloudProvider->IsValidKey(key)) {
        set(*g_cloudProvider);
    }
    set(PrefsToChange());
}

int32_t CorvexPlayerPrefs::GetInt(std::string_view key, int32_t defaultValue, bool bUseCloudIfAvailable) {
    return Read(key, bUseCloudIfAvailable, [&](const auto& store) { return store.GetInt(key, defaultValue); });
}
bool CorvexPlayerPrefs::GetBool(std::string_view key, bool defaultValue, bool bUseCloudIfAvailable) {
    return Read(key, bUseCloudIfAvailable, [&](const auto& store) { return store.GetBool(key, defaultValue); });
}
float CorvexPlayerPrefs::GetFloat(std::string_view key, float defaultValue, bool bUseCloudIfAvailable) {
    return Read(key, bUseCloudIfAvailable, [&](const auto& store) { return store.GetFloat(key, defaultValue); });
}
std::string CorvexPlayerPrefs::GetString(std::string_view key, std::string_view defaultValue,
                                         bool bUseCloudIfAvailable) {
    return Read(key, bUseCloudIfAvailable, [&](const auto& store) { return store.GetString(key, defaultValue); });
}

void CorvexPlayerPrefs::SetInt(std::string_view key, int32_t value, bool bUseCloudIfAvailable) {
    Write(key, bUseCloudIfAvailable, [&](auto& store) { store.SetInt(key, value); });
}
void CorvexPlayerPrefs::SetBool(std::string_view key, bool value, bool bUseCloudIfAvailable) {
    Write(key, bUseCloudIfAvailable, [&](auto& store) { store.SetBool(key, value); });
}
void CorvexPlayerPrefs::SetFloat(std::string_view key, float value, bool bUseCloudIfAvailable) {
    Write(key, bUseCloudIfAvailable, [&](auto& store) { store.SetFloat(key, value); });
}
void CorvexPlayerPrefs::SetString(std::string_view key, std::string_view value, bool bUseCloudIfAvailable) {
    Write(key, bUseCloudIfAvailable, [&](auto& store) { store.SetString(key, value); });
}

bool CorvexPlayerPrefs::HasKey(std::string_view key, bool bUseCloudIfAvailable) {
    return bUseCloudIfAvailable && IsCloudUsable() ? g_cloudProvider->HasKey(key) : LocalPrefs().HasKey(key);
}

void CorvexPlayerPrefs::DeleteKey(std::string_view key, bool bUseCloudIfAvailable) {
    if (bUseCloudIfAvailable && IsCloudUsable()) {
        g_cloudProvider->Delete(key);
    }
    // Deleted in both stores; otherwise a read that falls through to the local settings would
    // bring the old value back.
    PrefsToChange().DeleteKey(key);
}

void CorvexPlayerPrefs::DeleteAll(bool bUseCloudIfAvailable) {
    if (bUseCloudIfAvailable && IsCloudUsable()) {
        g_cloudProvider->DeleteAll();
    }
    LocalPrefs().Clear();
}

void CorvexPlayerPrefs::BackupTo(std::string_view sPrefsName) {
    Prefs backup(sPrefsName, false);
    backup.Copy(LocalPrefs());
    backup.Save();
}

void CorvexPlayerPrefs::RestoreFrom(std::string_view sPrefsName) {
    Prefs backup(sPrefsName, false);
    // An empty backup counts as none, so a wrong name can't replace the present settings with
    // nothing.
    if (backup.Count() == 0) {
        Report(fmt::format("CorvexPlayerPrefs: there is no backup '{}' to restore.", sPrefsName));
        return;
    }
    LocalPrefs().Copy(backup);
    // Saved at once instead of at the end of the frame.
    LocalPrefs().Save();
}

void CorvexPlayerPrefs::SetCloudPrefsInstance(std::shared_ptr<ICloudPrefsProvider> provider) {
    g_cloudProvider = std::move(provider);
}

void CorvexPlayerPrefs::CloudSync() {
    Report("CorvexPlayerPrefs: CloudSync called");
    // The local settings are saved first and in any case, even when there is no cloud to sync
    // with.
    LocalPrefs().Save();
    if (IsCloudUsable()) {
        g_cloudProvider->Sync();
    }
}

void CorvexPlayerPrefs::MarkUnresolved() {
    Report("CorvexPlayerPrefs: cloud-local prefs conflict - disabling cloud until resolved.");
    // From here IsCloudUsable is false, so reads and writes use the local settings alone until
    // MarkResolved.
    UseCloud = false;
    ConflictInProgress = true;
}

void CorvexPlayerPrefs::MarkResolved() {
    Report("CorvexPlayerPrefs: conflict resolved - re-enabling cloud.");
    UseCloud = true;
    ConflictInProgress = false;
}

void CorvexPlayerPrefs::ResolveConflictTakeCloudPrefs() {
    Report("CorvexPlayerPrefs: resolving conflict by taking CLOUD prefs.");
    // Must come before the check: IsCloudUsable tests UseCloud, which the conflict had set to
    // false, and the provider would never hear of the choice.
    MarkResolved();
    if (IsCloudUsable()) {
        g_cloudProvider->ResolveConflictTakeCloudPrefs();
    }
}

void CorvexPlayerPrefs::ResolveConflictTakeLocalPrefs() {
    Report("CorvexPlayerPrefs: resolving conflict by taking LOCAL prefs.");
    // Needed before the check here too, for the same reason.
    MarkResolved();
    if (IsCloudUsable()) {
        g_cloudProvider->ResolveConflictTakeLocalPrefs();
    }
}

void CorvexPlayerPrefs::Report(std::string_view text) {
    constexpr const char* k_sPlayerPrefsChannel = "PlayerPrefs";
    CorvexCore::Log(text, {k_sPlayerPrefsChannel});
}

void CorvexPlayerPrefs::OnCreated() {
    LocalPrefs();
    StartRoutine(AutoSave());
    // Asks for a provider, which can be handed over through SetCloudPrefsInstance. One set during
    // this call is already counted in the report below.
    RequestCloudPrefsInstance.Raise();
    Report(fmt::format("CorvexPlayerPrefs: Cloud storage is {}",
                       g_cloudProvider && g_cloudProvider->IsAvailable() ? "AVAILABLE" : "UNAVAILABLE"));
}

Routine CorvexPlayerPrefs::AutoSave() {
    while (true) {
        // Waiting for the frame's end lets the changes of one frame go to the saver together. The
        // loop has no end of its own.
        AWAIT(EndOfFrame);
        m_saver.SaveChanges();
    }
}

void CorvexPlayerPrefs::OnPause(bool paused) {
    if (paused) {
        // Doesn't wait for AutoSave, whose next turn comes only with the end of a frame.
        LocalPrefs().Save();
    }
}

void CorvexPlayerPrefs::OnQuit() {
    m_saver.Finish();
}

}  // namespace gridlane
