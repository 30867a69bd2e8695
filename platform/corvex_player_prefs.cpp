#include "platform/corvex_player_prefs.h"

#include "engine/program/workers.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(CorvexPlayerPrefs)

Prefs& CorvexPlayerPrefs::LocalPrefs() {
    // Never destroyed: however the program ends, a worker may still be saving it.
    static auto* prefs = new Prefs(k_sLocalPrefsName, false, Prefs::Copies::LastGood);
    return *prefs;
}

Prefs& CorvexPlayerPrefs::PrefsToChange() {
    Get();  // creates the service, which saves the settings
    return LocalPrefs();
}

bool CorvexPlayerPrefs::IsCloudUsable() {
    return UseCloud && g_cloudProvider && g_cloudProvider->IsAvailable();
}

bool CorvexPlayerPrefs::IsInCloud(std::string_view key, bool bUseCloudIfAvailable) {
    return bUseCloudIfAvailable && IsCloudUsable() && (!UseLocalFallThru || g_cloudProvider->HasKey(key));
}

bool CorvexPlayerPrefs::IsForCloud(std::string_view key, bool bUseCloudIfAvailable) {
    return bUseCloudIfAvailable && IsCloudUsable() && g_cloudProvider->IsValidKey(key);
}

int32_t CorvexPlayerPrefs::GetInt(std::string_view key, int32_t defaultValue, bool bUseCloudIfAvailable) {
    return IsInCloud(key, bUseCloudIfAvailable) ? g_cloudProvider->GetInt(key, defaultValue)
                                                : LocalPrefs().GetInt(key, defaultValue);
}
bool CorvexPlayerPrefs::GetBool(std::string_view key, bool defaultValue, bool bUseCloudIfAvailable) {
    return IsInCloud(key, bUseCloudIfAvailable) ? g_cloudProvider->GetBool(key, defaultValue)
                                                : LocalPrefs().GetBool(key, defaultValue);
}
float CorvexPlayerPrefs::GetFloat(std::string_view key, float defaultValue, bool bUseCloudIfAvailable) {
    return IsInCloud(key, bUseCloudIfAvailable) ? g_cloudProvider->GetFloat(key, defaultValue)
                                                : LocalPrefs().GetFloat(key, defaultValue);
}
std::string CorvexPlayerPrefs::GetString(std::string_view key, std::string_view defaultValue,
                                         bool bUseCloudIfAvailable) {
    return IsInCloud(key, bUseCloudIfAvailable) ? g_cloudProvider->GetString(key, defaultValue)
                                                : LocalPrefs().GetString(key, defaultValue);
}

void CorvexPlayerPrefs::SetInt(std::string_view key, int32_t value, bool bUseCloudIfAvailable) {
    if (IsForCloud(key, bUseCloudIfAvailable)) {
        g_cloudProvider->SetInt(key, value);
    }
    PrefsToChange().SetInt(key, value);
}
void CorvexPlayerPrefs::SetBool(std::string_view key, bool value, bool bUseCloudIfAvailable) {
    if (IsForCloud(key, bUseCloudIfAvailable)) {
        g_cloudProvider->SetBool(key, value);
    }
    PrefsToChange().SetBool(key, value);
}
void CorvexPlayerPrefs::SetFloat(std::string_view key, float value, bool bUseCloudIfAvailable) {
    if (IsForCloud(key, bUseCloudIfAvailable)) {
        g_cloudProvider->SetFloat(key, value);
    }
    PrefsToChange().SetFloat(key, value);
}
void CorvexPlayerPrefs::SetString(std::string_view key, std::string_view value, bool bUseCloudIfAvailable) {
    if (IsForCloud(key, bUseCloudIfAvailable)) {
        g_cloudProvider->SetString(key, value);
    }
    PrefsToChange().SetString(key, value);
}

bool CorvexPlayerPrefs::HasKey(std::string_view key, bool bUseCloudIfAvailable) {
    return bUseCloudIfAvailable && IsCloudUsable() ? g_cloudProvider->HasKey(key) : LocalPrefs().HasKey(key);
}

void CorvexPlayerPrefs::DeleteKey(std::string_view key, bool bUseCloudIfAvailable) {
    if (bUseCloudIfAvailable && IsCloudUsable()) {
        g_cloudProvider->Delete(key);
    }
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
    backup.Save(false);
}

void CorvexPlayerPrefs::RestoreFrom(std::string_view sPrefsName) {
    Prefs backup(sPrefsName, false);
    if (backup.Count() == 0) {
        Report(fmt::format("CorvexPlayerPrefs: there is no backup '{}' to restore.", sPrefsName));
        return;
    }
    LocalPrefs().Copy(backup);
    LocalPrefs().Save(false);
}

void CorvexPlayerPrefs::SetCloudPrefsInstance(std::shared_ptr<ICloudPrefsProvider> provider) {
    g_cloudProvider = std::move(provider);
}

void CorvexPlayerPrefs::CloudSync() {
    Report("CorvexPlayerPrefs: CloudSync called");
    LocalPrefs().Save(false);
    if (IsCloudUsable()) {
        g_cloudProvider->Sync();
    }
}

void CorvexPlayerPrefs::MarkUnresolved() {
    Report("CorvexPlayerPrefs: cloud-local prefs conflict - disabling cloud until resolved.");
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
    MarkResolved();
    if (IsCloudUsable()) {
        g_cloudProvider->ResolveConflictTakeCloudPrefs();
    }
}

void CorvexPlayerPrefs::ResolveConflictTakeLocalPrefs() {
    Report("CorvexPlayerPrefs: resolving conflict by taking LOCAL prefs.");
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
    RequestCloudPrefsInstance.Raise();
    Report(fmt::format("CorvexPlayerPrefs: Cloud storage is {}",
                       g_cloudProvider && g_cloudProvider->IsAvailable() ? "AVAILABLE" : "UNAVAILABLE"));
}

Routine CorvexPlayerPrefs::AutoSave() {
    constexpr double kPauseAfterFailure = 5;
    while (true) {
        AWAIT(EndOfFrame);
        if (!LocalPrefs().Dirty()) {
            continue;
        }
        // A worker saves the settings, because no frame may wait for the disk.
        m_saving = Workers::Run([] { return LocalPrefs().Save(false); });
        AWAIT(Until([this] { return m_saving.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
        if (!m_saving.get()) {
            AWAIT(RealSeconds(kPauseAfterFailure));
        }
    }
}

void CorvexPlayerPrefs::OnPause(bool paused) {
    if (paused) {
        LocalPrefs().Save(true);
    }
}

void CorvexPlayerPrefs::OnQuit() {
    if (m_saving.valid()) {
        m_saving.wait();
    }
    if (LocalPrefs().Dirty()) {
        LocalPrefs().Save(false);
    }
}

}  // namespace gridlane
