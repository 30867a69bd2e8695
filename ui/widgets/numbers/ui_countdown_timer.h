// Shows the time that is left: "2d 5h 3m 9s".
#pragma once

#include "engine/core/date_time.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// It has no clock of its own, so its screen must pass the time to it. Its template is Countdown.
class UICountdownTimer : public UIElement {
    DESCRIBE(UICountdownTimer, UIElement, m_text, m_localisedDay, m_localisedHour, m_localisedMinute, m_localisedSecond)
public:
    bool DoUpdate = false;  // while this is false, UpdateCountdownText does nothing

    /// Every call at or after the end routes CountdownTimer_Finished.
    void UpdateCountdownText(DateTime start, DateTime end);
    void SetText(const std::string& text);
    void SetText(int64_t milliseconds);
    std::string BuildTimeText(TimeSpan span) const;
    void NotifyCountdownFinished();

private:
    Ref<Label> m_text;
    // These replace the usual abbreviations of the units.
    std::string m_localisedDay;
    std::string m_localisedHour;
    std::string m_localisedMinute;
    std::string m_localisedSecond;
};

}  // namespace gridlane
