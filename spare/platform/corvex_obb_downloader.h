// The first scene of a game that comes in two pieces: it fetches the second, copies out of it what must lie in files of
// its own, and loads the start scene. The usual start doesn't use it.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "spare/platform/expansion_files.h"

namespace gridlane {

/// The extract list says what is copied: its first line is a date, each other line a file. Once everything is copied,
/// the list itself is copied to StreamingAssets/ of the data folder, as a sign that all files of that date are there.
class CorvexOBBDownloader : public Component {
    DESCRIBE(CorvexOBBDownloader, Component, m_DownloadLogging, m_ExtractLogging, m_startSceneName, Panel, ProgressBar,
             PercentageCompleteText, ProgressFractionText, DownloadSpeedText, TimeRemainingText)
public:
    static constexpr const char* k_sExtractListFile = "AndroidExtractList.txt";

    static inline bool g_bIsSplitBinaryBuild = false;
    /// Raised when the start scene is being loaded.
    static inline Signal<> StartGameEvent;

    void StartGame();
    /// Restarts the game by a pause and a resume; the resume loads the start scene.
    void OnDownloadComplete();
    bool IsDownloading() const { return m_step == Step::Downloading; }
    bool IsExtracting() const { return m_step == Step::Extracting; }

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnPause(bool paused) override;

private:
    enum class Step { Checking, Downloading, Extracting, WaitingForResume, Started };

    Routine Download();
    Routine Extract();
    void ShowProgress();
    void LogDownload(const std::string& text) const;

    bool m_DownloadLogging = false;
    bool m_ExtractLogging = false;
    std::string m_startSceneName;
    OptionalRef<SceneObject> Panel;
    OptionalRef<Slider> ProgressBar;
    OptionalRef<Label> PercentageCompleteText;
    OptionalRef<Label> ProgressFractionText;
    OptionalRef<Label> DownloadSpeedText;
    OptionalRef<Label> TimeRemainingText;

    ExpansionFiles m_expansionFiles;
    Step m_step = Step::Checking;
};

}  // namespace gridlane
