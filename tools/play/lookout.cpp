#include "tools/play/lookout.h"

#include <fmt/ranges.h>

#include <regex>

#include "contracts/game/game_event_code.h"
#include "engine/program/program.h"
#include "engine/ui/immediate_gui.h"
#include "foundation/events/event_router.h"
#include "foundation/events/router_subscription.h"
#include "tools/play/inspection.h"

namespace gridlane {

namespace {

// These are in seconds.
constexpr double kCalm = 0.55;  // longer than the half second for which some popups take no input
constexpr double kLongestRest = 8;
constexpr double kLongestBlemish = 3;  // a blemish that disappears sooner was only a moment of a transition
constexpr double kDeadEnd = 30;
constexpr double kLongestBackOff = 30;  // the longest pause before a failed request is sent again

constexpr int kFramesOfGlance = 6;
constexpr size_t kStepsTold = 8;

/// The errors that the connection and the login log for a failed request. Those that features log are recognised by
/// their time.
constexpr const char* kErrorsOfTheConnection[] = {
    "Received status code",  "answer can't be read",           "association can't be read",
    " - Status Code",        "Trying to get territory failed", "OnAssociateFail",
    "OnServerLoginFailed",   "The picture is broken",          "Unsuccessful Post",
    "Request failed! Error", "Failed to fetch campaigns",      "Failed to load corvex campaigns",
    "or it failed to load"};

}  // namespace

class Lookout::FailedRequests : public Object {
public:
    /// Looks back to the frame of the last question: a routine that awaits an answer may go on a frame later, and a
    /// game that is minimised or killed runs several frames at once. Only the game's own server has its failures told
    /// by an event; those of other services are seen on the wire.
    bool HasOneFailed(const Device& device) {
        std::optional<int64_t> frame = std::max(m_frame, device.Connection().FrameOfLastFailure());
        return frame && *frame >= std::exchange(m_frameOfLastQuestion, Clock::Frame());
    }

private:
    void OnFailed() { m_frame = Clock::Frame(); }

    std::optional<int64_t> m_frame;
    int64_t m_frameOfLastQuestion = 0;
    RouterSubscription m_subscription =
        EventRouter::Global().Subscribe(this, {GameEventCode::Network_RequestFailed}, &FailedRequests::OnFailed);
};

Lookout::Lookout(Device& device, Album& album, std::string journeyName)
    : m_device(device), m_album(album), m_journeyName(std::move(journeyName)) {
    m_logListener = Log::Listen([this](const LogEntry& entry) {
        // Here game and server share a process, so the server's cards find the game's clock and complain about it. That
        // can't happen in reality.
        bool isOfSharing =
            m_device.IsServerAtWork() && entry.message.find("BEFORE the server time") != entry.message.npos;
        if (entry.level >= LogLevel::Error && !isOfSharing) {
            std::lock_guard lock(m_errorsMutex);
            m_errors.push_back(entry);
        }
    });
}

Lookout::~Lookout() {
    Log::StopListening(m_logListener);
}

void Lookout::RunFrames(int count, double secondsEach) {
    for (int i = 0; i < count; ++i) {
        m_album.BeforeFrame();
        m_device.RunFrame(secondsEach);
        CheckLog();
    }
    CheckLog();  // even if there was no frame to run
}

const Sight& Lookout::Look() {
    m_sight = Sight::Now();
    if (m_sight.Place() != m_place || m_sight.IsChanging()) {
        m_place = m_sight.Place();
        m_changedAt = m_aliveAt = m_device.Now();
        m_isInspected = false;
    }
    return m_sight;
}

void Lookout::Glance() {
    RunFrames(kFramesOfGlance);
    Look();
    if (!m_isInspected && !Program::IsPaused() && m_device.Now() >= m_changedAt + kCalm) {
        CheckLooks();
    }
    CheckWayOn();
}

void Lookout::Rest() {
    double start = m_device.Now();
    auto isCalm = [&] {
        return m_device.Now() >= std::max({start, m_changedAt, m_device.LastTraffic()}) + kCalm &&
               !m_sight.HasGlidingList();
    };
    m_isInspected = false;
    while (m_device.IsRunning() && !isCalm() && m_device.Now() < start + kLongestRest) {
        RunFrames(kFramesOfGlance);
        Look();
    }
    if (!Look().IsChanging() && !Program::IsPaused()) {
        CheckLooks();
    }
}

bool Lookout::RestIfNew() {
    Look();
    bool isNew = !m_isInspected;
    if (isNew) {
        Rest();
    }
    return isNew;
}

// ---- What must never happen

void Lookout::ExpectFailedRequests() {
    m_expectedErrors.insert(std::begin(kErrorsOfTheConnection), std::end(kErrorsOfTheConnection));
    m_failedRequests = std::make_shared<FailedRequests>();
}

void Lookout::CheckLog() {
    std::vector<LogEntry> errors;
    {
        std::lock_guard lock(m_errorsMutex);
        errors.swap(m_errors);
    }
    auto isOfTheConnection = [](const LogEntry& error) {
        return std::ranges::any_of(kErrorsOfTheConnection,
                                   [&](const char* words) { return error.message.find(words) != std::string::npos; });
    };
    bool hasRequestFailed = m_failedRequests && (m_failedRequests->HasOneFailed(m_device) ||
                                                 std::ranges::any_of(errors, isOfTheConnection));
    for (const LogEntry& error : errors) {
        std::string text = error.stack.empty() ? error.message : error.message + "\n" + error.stack;
        auto isInText = [&](const std::string& words) { return text.find(words) != text.npos; };
        if (!(hasRequestFailed && error.level == LogLevel::Error) && std::ranges::none_of(m_expectedErrors, isInText)) {
            Fail("The log has an error: " + text);
        }
    }
}

void Lookout::CheckLooks() {
    double end = m_device.Now() + kLongestBlemish;
    for (std::string blemishes = Blemishes(); !blemishes.empty(); blemishes = Blemishes()) {
        if (m_device.Now() >= end) {
            Fail("The screen has a blemish:" + blemishes);
        }
        RunFrames(kFramesOfGlance);
        Look();
    }
    m_isInspected = true;
    if (!m_place.empty() && m_places.insert(m_place).second && m_album.IsWanted()) {
        m_sheet.Add(m_place);
    }
}

std::string Lookout::Blemishes() {
    std::string lines;
    for (const Blemish& blemish : Inspect(m_sight)) {
        lines += IsOverlooked(blemish.object) ? "" : "\n  " + blemish.text;
    }
    return lines;
}

bool Lookout::IsOverlooked(Ref<SceneObject> object) const {
    auto isNamed = [&](const Target& target) { return target.MatchesName(*object); };
    while (object && std::ranges::none_of(m_overlooked, isNamed)) {
        object = object->Parent();
    }
    return object != nullptr;
}

/// Checks that the player isn't in a dead end. While texts change or the server is asked, something is going on. A
/// wheel that turns or a countdown doesn't count.
void Lookout::CheckWayOn() {
    double now = m_device.Now();
    if (now < m_wayOnCheckedAt + 1) {
        return;
    }
    bool wasWatched = now - std::exchange(m_wayOnCheckedAt, now) < kDeadEnd / 2;
    std::string texts;
    for (const Thing& thing : m_sight.Things()) {
        texts += thing.Text();
    }
    static const std::regex kTimeLeft("[0-9]+(s|m)");
    texts = std::regex_replace(texts, kTimeLeft, "");
    if (!wasWatched || !m_device.IsRunning() || Program::IsPaused() || std::exchange(m_texts, texts) != texts ||
        !m_sight.Takers(Purpose::Tap).empty() ||
        std::ranges::any_of(ImmediateGui::Items(), &ImmediateGui::Item::takesTaps)) {
        m_aliveAt = now;
    }
    const std::vector<DirectHttp::Sent>& sent = m_device.Connection().sent;
    auto last = std::find_if(sent.rbegin(), sent.rend(), [](const auto& any) { return any.path.starts_with("api/"); });
    bool isBackingOff = last != sent.rend() && (last->status >= 500 || last->isHeldUp);
    // The game doesn't count a pause as part of its wait, so that may begin anew when somebody is watching again.
    double lastSign = std::max(m_aliveAt, m_device.LastTraffic());
    if (now > lastSign + (isBackingOff ? kLongestBackOff : 0) + kDeadEnd) {
        Fail("A dead end: for 30 seconds nothing could be tapped, and nothing went on.");
    }
}

void Lookout::Fail(const std::string& what) {
    Look();
    std::vector<std::string> takers;
    for (const Thing* taker : m_sight.Takers(Purpose::Tap)) {
        std::string text = m_sight.TextOn(*taker);
        takers.push_back(taker->Path() + (text.empty() ? "" : fmt::format(" \"{}\"", text)));
    }
    throw JourneyFailure(fmt::format("{}\nWhere: {}\nLast steps:\n  {}\nCan be tapped:\n  {}\nPicture: {}", what,
                                     m_device.IsRunning() ? m_place : "the game doesn't run",
                                     fmt::join(std::span(m_steps).last(std::min(kStepsTold, m_steps.size())), "\n  "),
                                     fmt::join(takers, "\n  "),
                                     m_album.TakeFailure(m_journeyName + "_failure").string()));
}

}  // namespace gridlane
