// Stopwatches that are found by their names.
#pragma once

#include <memory>
#include <optional>
#include <string>

namespace gridlane {

/// Measures real time, even while the game's time is paused or sped up.
class NormalTimedInfo {
public:
    explicit NormalTimedInfo(std::string name) : m_name(std::move(name)) {}

    /// Starts from zero, or goes on from where it was paused.
    void Start();
    void Pause();
    /// Stops the watch and sets it to zero.
    void Reset() { *this = NormalTimedInfo(m_name); }
    /// Pauses the watch and frees its name.
    void Dispose();

    const std::string& Name() const { return m_name; }
    bool IsRunning() const { return m_runningSince.has_value(); }
    double TotalSeconds() const;
    double TotalMilliseconds() const { return TotalSeconds() * 1000; }
    std::string ToString() const;

private:
    std::string m_name;
    double m_secondsBefore = 0;
    std::optional<double> m_runningSince;
};

struct ProfileTimers {
    /// Returns the stopwatch of that name, and creates it if there is none.
    static std::shared_ptr<NormalTimedInfo> CreateTimer(const std::string& name);
    static void RemoveTimer(const std::string& name);
};

}  // namespace gridlane
