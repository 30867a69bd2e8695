/*
 * Works through the steps kept in m_step. Off Android the game starts at once; otherwise the first
 * frame looks for the expansion file and runs Extract, or Download, which goes on to Extract.
 * Downloading advances once per frame, while the extraction runs on a worker that is polled. At
 * the end a pause and a resume are caused, and OnPause answers the resume with StartGame, but only
 * in the step WaitingForResume.
 */
#include "spare/platform/corvex_obb_downloader.h"

#include "engine/assets/scene_loader.h"
#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "engine/view/window.h"
#include "foundation/text/replace.h"
#include "foundation/text/split.h"
#include "platform/data_folder.h"
#include "platform/device_facts.h"
#include "platform/downloads/asset_bundle.h"

namespace gridlane {

DESCRIBED(CorvexOBBDownloader)

namespace {

namespace fs = std::filesystem;

constexpr const char* kList = CorvexOBBDownloader::k_sExtractListFile;

void Say(const std::string& text) {
    Log::Info("CorvexOBBDownloader: " + text);
}

// Drops carriage returns and empty lines, so "a\r\n\r\nb" gives "a" and "b", and a blank text
// gives an empty list.
std::vector<std::string> LinesOf(std::string_view text) {
    std::vector<std::string> lines = Split(ReplaceAll(std::string(text), "\r", ""), '\n');
    std::erase(lines, "");
    return lines;
}

std::optional<DateTime> DateOf(const std::vector<std::string>& list) {
    return list.empty() ? std::nullopt : DateTime::Parse(list.front());
}

/// Copies the files; this runs on a worker.
struct Extraction {
    fs::path expansionFile;
    fs::path folder;
    bool logs;

    void Run() const {
        Note("Extracting streaming assets...");
        Note("Looking for extract list file " + (expansionFile / kList).string());
        // An expansion file that can't be read is treated as empty. Without a bundle, or without a
        // list in it, the list is empty, and Run returns before it touches the folder.
        auto files = AssetBundle::Open(File::Read(expansionFile).value_or(""), 0);
        std::vector<std::string> list = LinesOf(files ? files->Find(kList).value_or("") : "");
        if (list.empty()) {
            Note("no extract list file found.");
            return;
        }
        std::optional<DateTime> date = DateOf(list);
        std::vector<std::string> localList = LinesOf(File::Read(folder / kList).value_or(""));
        std::optional<DateTime> localDate = DateOf(localList);
        // Skipping the copy needs both dates, so it goes ahead on a first run, when there is no
        // local list. Equal dates skip it too; only a later date in the expansion file replaces
        // the folder.
        if (date && localDate) {
            Note(fmt::format("comparing obb extract list date {} vs local file date {}", list.front(),
                             localList.front()));
            if (*date <= *localDate) {
                return;
            }
        }
        std::error_code ignored;
        // Files that the new list no longer names must not stay behind. The local list goes with
        // them, so an interrupted copy leaves no date that would stop the next try.
        fs::remove_all(folder, ignored);
        // The first line is the date, not the name of a file.
        list.erase(list.begin());
        // The list is copied last, so that a copy that was interrupted is repeated.
        std::ranges::stable_partition(list, [](const std::string& name) { return name != kList; });
        for (const std::string& name : list) {
            Note(name + (Copy(*files, name) ? " successfully extracted." : " extraction failed."));
        }
    }

    bool Copy(const AssetBundle& files, const std::string& name) const {
        Note(fmt::format("extracting file {}/{}...", expansionFile.string(), name));
        std::optional<std::string_view> content = files.Find(name);
        // The check needs the normalized path: "a/../b" becomes "b" and is accepted, while
        // "a/../../b" becomes "../b" and is refused, since it would land outside the folder. An
        // absolute path is refused because joining it would replace the folder.
        fs::path inside = fs::path(name).lexically_normal();
        if (!content || inside.is_absolute() || *inside.begin() == "..") {
            return false;
        }
        Note(fmt::format("saving file {}...", (folder / inside).string()));
        // An error of the file system, such as a folder that can't be created, becomes false here,
        // so that Run can note it and go on with the next name.
        try {
            fs::create_directories((folder / inside).parent_path());
            File::Write(folder / inside, *content);
            return true;
        } catch (const std::system_error&) {
            return false;
        }
    }

    void Note(const std::string& text) const {
        if (logs) {
            Say(text);
        }
    }
};

void Show(const Ref<Label>& label, std::string text) {
    if (label) {
        label->SetText(std::move(text));
    }
}

}  // namespace

void CorvexOBBDownloader::OnCreated() {
    Say("Awake");
    // Keeps the screen on while the player only waits; StartGame gives this up again.
    Window::KeepDisplayAwake(true);
    if (!ExpansionFiles::RunningOnAndroid()) {
        Say("not on android!");
        StartGame();
        Destroy();
    } else if (!ExpansionFiles::Directory()) {
        Log::Error("CorvexOBBDownloader: No external storage!");
    } else if (Panel) {
        Panel->SetActive(false);
    }
}

void CorvexOBBDownloader::OnFirstFrame() {
    // Off Android OnCreated has already started the game and set the step to Started, so no check
    // may follow.
    if (m_step != Step::Checking) {
        return;
    }
    LogDownload("Performing split binary check");
    g_bIsSplitBinaryBuild = true;
    LogDownload("Split binary build so performing download check");
    std::optional<fs::path> file = ExpansionFiles::MainFile();
    LogDownload("Main OBB path is: " + file.value_or("UNAVAILABLE").string());
    StartRoutine(file ? Extract() : Download());
}

Routine CorvexOBBDownloader::Download() {
    LogDownload("Starting OBB download...");
    if (Panel) {
        Panel->SetActive(true);
    }
    m_step = Step::Downloading;
    LogDownload("Downloading OBB...");
    LogDownload("expansionPath=" + ExpansionFiles::Directory().value_or("").string());
    m_expansionFiles.Fetch();
    // Each round advances the download, shows its state and then yields until the next frame, so
    // the scene is still drawn meanwhile.
    while (!m_expansionFiles.IsDownloadComplete()) {
        m_expansionFiles.Tick();
        ShowProgress();
        AWAIT(NextFrame);
    }
    Say("download complete");
    LogDownload("OBB download complete.");
    AWAIT(Extract());
}

void CorvexOBBDownloader::ShowProgress() {
    int percent = m_expansionFiles.ProgressPercent();
    Show(PercentageCompleteText, fmt::format("{}%", percent));
    Show(ProgressFractionText, m_expansionFiles.FractionText());
    Show(DownloadSpeedText, m_expansionFiles.SpeedText() + " KB/s");
    Show(TimeRemainingText, "Time Remaining: " + m_expansionFiles.TimeRemainingText());
    if (ProgressBar) {
        ProgressBar->SetValue(static_cast<float>(percent));
    }
}

Routine CorvexOBBDownloader::Extract() {
    m_step = Step::Extracting;
    // The main file is dereferenced unchecked: OnFirstFrame comes here only after finding it, and
    // Download only after the download is complete.
    Extraction extraction{*ExpansionFiles::MainFile(), DataFolder::Path() / "StreamingAssets", m_ExtractLogging};
    // The worker gets its own copy of the paths and the log flag, so it doesn't touch this
    // component.
    auto work = Workers::Run([extraction] { extraction.Run(); });
    AWAIT(Until([&work] { return Workers::IsDone(work); }));
    OnDownloadComplete();
}

void CorvexOBBDownloader::OnDownloadComplete() {
    // The step must be set before the restart, because OnPause starts the game on a resume only in
    // this step.
    m_step = Step::WaitingForResume;
    ExpansionFiles::Restart();
}

void CorvexOBBDownloader::OnPause(bool paused) {
    Log::Info(paused ? "Application Paused: True" : "Application Paused: False");
    // After a resume during the download, Fetch opens the files anew and continues from the length
    // of the part on disk.
    if (!paused && m_step == Step::Downloading) {
        m_expansionFiles.Fetch();
    } else if (!paused && m_step == Step::WaitingForResume) {
        StartGame();
    }
}

void CorvexOBBDownloader::StartGame() {
    // Leaving WaitingForResume keeps later resumes from loading the start scene again.
    m_step = Step::Started;
    Window::KeepDisplayAwake(false);
    Say(fmt::format("Sys memory size = {}", DeviceFacts::GetTotalMemAvailable() >> 20));
    if (m_startSceneName.empty()) {
        Say("loading scene is null.");
    } else {
        Say("loading scene " + m_startSceneName);
        SceneLoader::Load(m_startSceneName, LoadScene::Replace, [](const std::shared_ptr<Scene>& scene) {
            Say("Scene Loaded = " + (scene ? scene->Name() : ""));
        });
        Say("done loading scene " + m_startSceneName);
    }
    // The event is also raised when no start scene is named, and it doesn't wait for the callback
    // of the load.
    if (StartGameEvent.IsHeard()) {
        Say("StartGameEvent Time");
        StartGameEvent.Raise();
    }
}

void CorvexOBBDownloader::LogDownload(const std::string& text) const {
    if (m_DownloadLogging) {
        Say(text);
    }
}

}  // namespace gridlane
