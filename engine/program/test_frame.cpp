/*
 * Gives each test an empty scene, no input and a stopped clock, and turns unexpected exceptions in
 * the log into failures. The constructor starts listening before it clears anything; each frame
 * then moves the clock, runs, waits for the workers and checks the log; the destructor clears up
 * and checks a last time. The recorder is shared by all instances, so only one may be in use at a
 * time.
 */
#include "engine/program/test_frame.h"

#include <mutex>

#include "engine/core/log.h"
#include "engine/program/input.h"
#include "engine/program/workers.h"

namespace engine {

namespace {

/// The exceptions in the log. Any thread may log one.
class LoggedExceptions {
public:
    void Begin() {
        m_expected = {};
        m_unexpected = "";
        m_listener = Log::Listen([this](const LogEntry& entry) { Hear(entry); });
    }
    void End() const { Log::StopListening(m_listener); }

    void Expect(std::string words) {
        std::lock_guard lock(m_mutex);
        m_expected.push_back(std::move(words));
    }
    void ThrowUnexpected() {
        std::lock_guard lock(m_mutex);
        if (!m_unexpected.empty()) {
            // The text is emptied as it is thrown, or the destructor would find it again and end
            // the program.
            throw std::runtime_error("The log has an exception: " + std::exchange(m_unexpected, ""));
        }
    }

private:
    void Hear(const LogEntry& entry) {
        std::lock_guard lock(m_mutex);
        auto isIn = [&entry](const std::string& words) { return entry.message.find(words) != std::string::npos; };
        if (entry.level == LogLevel::Exception && std::ranges::none_of(m_expected, isIn)) {
            m_unexpected += entry.message + "\n" + entry.stack;
        }
    }

    std::mutex m_mutex;
    std::vector<std::string> m_expected;
    std::string m_unexpected;
    int m_listener = 0;
};
LoggedExceptions s_exceptions;

}  // namespace

TestFrame::TestFrame() {
    s_exceptions.Begin();
    Scene::Clear();
    Input::Clear();
    Clock::StopAt(DateTime::Of(2024, 3, 7, 12, 0, 0, 0, DateTimeKind::Utc));
}

TestFrame::~TestFrame() {
    Scene::Clear();
    Input::Clear();
    Clock::RunFreely();
    s_exceptions.End();
    s_exceptions.ThrowUnexpected();  // no destructor can throw, so this ends the program with the exception's text
}

void TestFrame::RunFrames(int count, double secondsEach) {
    for (int i = 0; i < count; ++i) {
        Clock::Advance(secondsEach);
        Frame::Run();
        // Work on other threads may log an exception too, so it has to end before the check.
        Workers::Finish();
        s_exceptions.ThrowUnexpected();
    }
}

void TestFrame::RunSeconds(double seconds) {
    // The small margin absorbs rounding: 60 steps of 1/60 may add up to just under 1, which would
    // cost a 61st frame.
    double end = Clock::RealTime() + seconds - 1e-9;
    while (Clock::RealTime() < end) {
        RunFrames(1);
    }
}

void TestFrame::ExpectException(std::string words) {
    s_exceptions.Expect(std::move(words));
}

}  // namespace engine
