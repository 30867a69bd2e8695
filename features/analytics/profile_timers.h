// Stopwatches by name.
#pragma once

#include <memory>
#include <optional>
#include <string>

namespace gridlane {

/// A stopwatch. It goes by real time, also while the game's time is paused or sped up.
class NormalTimedInfo {
public:
    explicit NormalTimedInfo(std::string name) : m_name(std::move(name)) {}

    /// Goes on from where it was paused.
    void Start();
    void Pause();
    /// Stands at zero.
    void Reset() { *this = NormalTimedInfo(m_name); }
    /// Pauses, and frees its name.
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
    /// The one of that name; a new one when there is none.
    static std::shared_ptr<NormalTimedInfo> CreateTimer(const std::string& name);
    static void RemoveTimer(const std::string& name);
};

}  // namespace gridlane
