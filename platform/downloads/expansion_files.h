// The store's second file of a game that comes in two pieces. On this machine the store is a folder.
#pragma once

#include <filesystem>
#include <fstream>
#include <optional>
#include <string>

namespace gridlane {

/// "Downloads" main.obb, an AssetBundle, from Phone::expansionFileFolder into obb/ of the data folder, a piece in each
/// frame. A download that was cut off goes on where it was.
class ExpansionFiles {
public:
    /// Only a game with such a folder counts as running on a phone here.
    static bool RunningOnAndroid();
    /// None when it can't be made.
    static std::optional<std::filesystem::path> Directory();
    /// None until it is there, whole.
    static std::optional<std::filesystem::path> MainFile();
    /// Pauses the game and resumes it, in the next frame.
    static void Restart();

    void Fetch();
    void Tick();
    bool IsDownloadComplete() const { return MainFile().has_value(); }

    int ProgressPercent() const { return m_size > 0 ? static_cast<int>(m_received * 100 / m_size) : 0; }
    std::string FractionText() const;
    /// In kilobytes a second.
    std::string SpeedText() const;
    std::string TimeRemainingText() const;

private:
    double BytesPerSecond() const;

    std::ifstream m_source;
    std::ofstream m_target;
    uintmax_t m_size = 0;
    uintmax_t m_received = 0;
    uintmax_t m_receivedBefore = 0;  // this fetch
    double m_fetchedAt = 0;          // in real time
};

}  // namespace gridlane
