// The second file of a game that comes in two pieces, which the store delivers. On this machine the store is a folder.
#pragma once

#include <filesystem>
#include <fstream>
#include <optional>
#include <string>

namespace gridlane {

/// "Downloads" the file main.obb, an AssetBundle, from Phone::expansionFileFolder into obb/ of the data folder, a piece
/// in each frame. An interrupted download goes on where it was, unless the store has another file by then.
class ExpansionFiles {
public:
    /// Whether the game counts as running on a phone here. It does if Phone::expansionFileFolder is set.
    static bool RunningOnAndroid();
    /// The folder for the file; no result when it can't be created.
    static std::optional<std::filesystem::path> Directory();
    /// The downloaded file; no result until it is complete.
    static std::optional<std::filesystem::path> MainFile();
    /// Pauses and resumes the game, in the next frame.
    static void Restart();

    void Fetch();
    void Tick();
    bool IsDownloadComplete() const { return MainFile().has_value(); }

    int ProgressPercent() const { return m_size > 0 ? static_cast<int>(m_received * 100 / m_size) : 0; }
    std::string FractionText() const;
    /// The speed in kilobytes per second.
    std::string SpeedText() const;
    std::string TimeRemainingText() const;

private:
    double BytesPerSecond() const;

    std::ifstream m_source;
    std::ofstream m_target;
    uintmax_t m_size = 0;
    uintmax_t m_received = 0;
    uintmax_t m_receivedBefore = 0;  // bytes received before the present fetch
    double m_fetchedAt = 0;          // when the present fetch began, in real time
};

}  // namespace gridlane
