// The scripted player's eyes. While time passes, they watch for everything that must never happen.
#pragma once

#include <mutex>
#include <set>

#include "engine/core/log.h"
#include "tools/play/album.h"
#include "tools/play/device.h"
#include "tools/play/sight.h"

namespace gridlane {

/// Says what went wrong, where, after which steps, and in which file its picture is.
class JourneyFailure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// All frames of a journey run through this class. It fails on an error in the log, on a blemish of a screen
/// (inspection.h) and in a dead end.
class Lookout {
public:
    static constexpr double kGlance = 0.1;  // seconds

    Lookout(Device& device, Album& album, std::string journeyName);
    ~Lookout();

    void RunFrames(int count, double secondsEach = Device::kFrame);
    /// What can be seen now.
    const Sight& Look();
    const Sight& LastSight() const { return m_sight; }
    /// Lets a moment pass, and looks again.
    void Glance();
    /// Waits until the game has reacted to what the player did, but not for ever, and then inspects the screen.
    void Rest();
    /// The same, but only if the player has just come to this screen. Returns false if not.
    bool RestIfNew();

    /// From now on these don't fail the journey: errors that contain the words, and blemishes of an object and
    /// everything below it.
    void ExpectError(std::string words) { m_expectedErrors.insert(std::move(words)); }
    void Overlook(Target target) { m_overlooked.push_back(std::move(target)); }
    /// The same for everything that the game logs about a failed request. Exceptions still count.
    void ExpectFailedRequests();

    /// Records a step, as a line of a script.
    void Note(std::string step) { m_steps.push_back(std::move(step)); }
    const std::vector<std::string>& Steps() const { return m_steps; }
    void ForgetSteps() { m_steps = {}; }
    const std::set<std::string>& Places() const { return m_places; }
    /// Writes one sheet with all these pictures.
    void KeepSheet() { m_album.Keep(m_journeyName + "_sheet", m_sheet); }

    [[noreturn]] void Fail(const std::string& what);

private:
    class FailedRequests;

    void CheckLog();
    void CheckLooks();
    void CheckWayOn();
    std::string Blemishes();
    bool IsOverlooked(Ref<SceneObject> object) const;

    Device& m_device;
    Album& m_album;
    std::string m_journeyName;

    Sight m_sight;
    std::string m_place;
    double m_changedAt = 0;  // when a screen or popup last came or went
    bool m_isInspected = false;
    std::string m_texts;
    double m_aliveAt = 0;  // when something could last be tapped, or went on
    double m_wayOnCheckedAt = 0;

    std::mutex m_errorsMutex;
    std::vector<LogEntry> m_errors;
    int m_logListener;
    std::set<std::string> m_expectedErrors;
    std::shared_ptr<FailedRequests> m_failedRequests;  // null until failed requests are expected
    std::vector<Target> m_overlooked;

    std::vector<std::string> m_steps;
    std::set<std::string> m_places;
    Album::Sheet m_sheet;
};

}  // namespace gridlane
