/*
 * Copies the expansion file from the phone's folder to obb/ of the data folder, piece by piece.
 * Fetch opens both files and sets the counters, Tick copies one piece per call, and the texts are
 * worked out from the counters. The copy grows under another name and is renamed once all bytes
 * are there, so a half-finished file isn't taken for the main file. A part left by an earlier run
 * is continued.
 */
#include "spare/platform/expansion_files.h"

#include "engine/core/file.h"
#include "engine/program/clock.h"
#include "engine/program/main_thread.h"
#include "engine/program/program.h"
#include "platform/data_folder.h"
#include "platform/phone.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

constexpr char kName[] = "main.obb";
constexpr size_t kPiece = 256 << 10;

fs::path Folder() {
    return DataFolder::Path() / "obb";
}

fs::path Unfinished() {
    return Folder() / "main.obb.part";
}

/// Says of which file in the store the unfinished one is a part.
fs::path Origin() {
    return Folder() / "main.obb.origin";
}

// A missing file has size 0, so Fetch then starts at the first byte.
uintmax_t SizeOf(const fs::path& file) {
    std::error_code error;
    uintmax_t size = fs::file_size(file, error);
    return error ? 0 : size;
}

/// The rest of another file wouldn't fit to the part that was downloaded before.
void DropPartOfAnotherFile(const fs::path& source) {
    std::error_code error;
    fs::file_time_type changed = fs::last_write_time(source, error);
    std::string origin = fmt::format("{} {}", SizeOf(source), changed.time_since_epoch().count());
    // Without a note of the origin the comparison fails as well, and the part is dropped. If the
    // source's date can't be read, the part is kept.
    if (!error && File::Read(Origin()) != origin) {
        fs::remove(Unfinished(), error);
        std::ofstream(Origin()) << origin;
    }
}

}  // namespace

bool ExpansionFiles::RunningOnAndroid() {
    return !Phone::Current().expansionFileFolder.empty();
}

std::optional<fs::path> ExpansionFiles::Directory() {
    std::error_code error;
    fs::create_directories(Folder(), error);
    return error ? std::nullopt : std::optional(Folder());
}

std::optional<fs::path> ExpansionFiles::MainFile() {
    std::error_code ignored;
    return fs::exists(Folder() / kName, ignored) ? std::optional(Folder() / kName) : std::nullopt;
}

void ExpansionFiles::Restart() {
    MainThread::Answer([] {
        Program::SetPaused(true);
        Program::SetPaused(false);
    });
}

void ExpansionFiles::Fetch() {
    if (IsDownloadComplete()) {
        return;
    }
    fs::path source = fs::path(Phone::Current().expansionFileFolder) / kName;
    // This must come before the target is opened for appending, since the length of the part
    // decides where reading goes on.
    DropPartOfAnotherFile(source);
    m_target = std::ofstream(Unfinished(), std::ios::binary | std::ios::app);
    m_size = SizeOf(source);
    // The bytes from earlier runs are remembered apart, so that they don't count towards the
    // speed.
    m_received = m_receivedBefore = SizeOf(Unfinished());
    m_source = std::ifstream(source, std::ios::binary);
    m_source.seekg(static_cast<std::streamoff>(m_received));
    m_fetchedAt = Clock::RealTime();
}

void ExpansionFiles::Tick() {
    if (!m_source.is_open() || !m_target) {
        return;
    }
    std::string piece(kPiece, '\0');
    m_source.read(piece.data(), kPiece);
    // The last read is usually shorter than a piece, so gcount decides: 600000 bytes come as
    // 262144, 262144 and 75712. Flushing keeps the length on disk in step with m_received, as a
    // later Fetch continues from that length.
    m_target.write(piece.data(), m_source.gcount()).flush();
    m_received += static_cast<uintmax_t>(m_source.gcount());
    if (m_target && m_received >= m_size) {
        // With the source closed, further calls of Tick return at once.
        m_source.close();
        m_target.close();
        fs::rename(Unfinished(), Folder() / kName);
        fs::remove(Origin());
    }
}

// With 3 MB from before and 5 MB now, 4 seconds after Fetch, the speed is 500000 bytes per second;
// 5 MB more would then show as "10 s". A speed of 0 leaves the remaining time empty instead of
// dividing by zero.
double ExpansionFiles::BytesPerSecond() const {
    double seconds = Clock::RealTime() - m_fetchedAt;
    return seconds > 0 ? static_cast<double>(m_received - m_receivedBefore) / seconds : 0;
}

std::string ExpansionFiles::FractionText() const {
    return fmt::format("{:.1f} MB / {:.1f} MB", static_cast<double>(m_received) / 1e6,
                       static_cast<double>(m_size) / 1e6);
}

std::string ExpansionFiles::SpeedText() const {
    return fmt::format("{:.0f}", BytesPerSecond() / 1e3);
}

std::string ExpansionFiles::TimeRemainingText() const {
    double speed = BytesPerSecond();
    return speed > 0 ? fmt::format("{:.0f} s", static_cast<double>(m_size - m_received) / speed) : "";
}

}  // namespace gridlane
