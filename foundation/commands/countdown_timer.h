// A countdown that its owner drives.
#pragma once

#include <functional>

namespace gridlane {

class CountdownTimer {
public:
    /// Times are in seconds. A timer that doesn't start at its full time finishes at the first update.
    explicit CountdownTimer(float maxTime, bool startAtMaxTime = true)
        : m_maxTime(maxTime), m_currentTime(startAtMaxTime ? maxTime : 0) {}
    virtual ~CountdownTimer() = default;

    float CurrentTime() const { return m_currentTime; }
    bool HasFinishedCountdown() const { return m_currentTime <= 0; }
    void ResetCurrentTime() { m_currentTime = m_maxTime; }
    void SetMaxTime(float maxTime) { m_maxTime = maxTime; }

    /// Returns whether the countdown finished now.
    bool Update(float elapsedSeconds) {
        if (!DoCountdown) {
            return false;
        }
        m_currentTime -= elapsedSeconds;
        if (m_currentTime > 0) {
            return false;
        }
        m_currentTime = 0;
        OnFinishCountdown();
        if (DoResetTimeOnFinish) {
            ResetCurrentTime();
        }
        return true;
    }

    bool DoCountdown = false;
    bool DoResetTimeOnFinish = true;

protected:
    virtual void OnFinishCountdown() {}

private:
    float m_maxTime;
    float m_currentTime;
};

class ActionCountdownTimer : public CountdownTimer {
public:
    ActionCountdownTimer(float maxTime, bool startAtMaxTime, std::function<void()> action)
        : CountdownTimer(maxTime, startAtMaxTime), m_action(std::move(action)) {}

protected:
    void OnFinishCountdown() override {
        if (m_action) {
            m_action();
        }
    }

private:
    std::function<void()> m_action;
};

}  // namespace gridlane
