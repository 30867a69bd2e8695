/*
 * Turns the span between two given times into text for a label and reports when nothing is left.
 * UpdateCountdownText does both, while the SetText overloads write at once, whatever DoUpdate
 * says, and never report the end.
 */
#include "ui/widgets/numbers/ui_countdown_timer.h"

#include "contracts/ui/ui_event_code.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICountdownTimer)

void UICountdownTimer::UpdateCountdownText(DateTime start, DateTime end) {
    if (!m_text || !DoUpdate) {
        return;
    }
    // The start is the moment from which the remaining time counts, so callers must move it
    // forward to make the text count down.
    SetText(BuildTimeText(end - start));
    if (end <= start) {
        NotifyCountdownFinished();
    }
}

void UICountdownTimer::SetText(const std::string& text) {
    UIUtils::SetText(m_text, text);
}

void UICountdownTimer::SetText(int64_t milliseconds) {
    SetText(BuildTimeText(TimeSpan::FromMilliseconds(static_cast<double>(milliseconds))));
}

std::string UICountdownTimer::BuildTimeText(TimeSpan span) const {
    // A unit text set in the template wins; an empty one is looked up by its key on each call.
    auto unit = [](const std::string& own, const char* key) { return own.empty() ? Localisation::Localise(key) : own; };
    return TimeUtils::BuildTimeString(span, unit(m_localisedDay, "TIME_DAY"), unit(m_localisedHour, "TIME_HOUR"),
                                      unit(m_localisedMinute, "TIME_MINUTE"), unit(m_localisedSecond, "TIME_SECOND"));
}

void UICountdownTimer::NotifyCountdownFinished() {
    Route(UIEventCode::CountdownTimer_Finished, this);
}

}  // namespace gridlane
