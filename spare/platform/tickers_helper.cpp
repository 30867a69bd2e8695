/*
 * Builds a countdown text by splitting the span between two times into days, hours, minutes and
 * seconds, each followed by its localised unit.
 */
#include "spare/platform/tickers_helper.h"

#include "platform/languages/localisation.h"

namespace gridlane {

std::string TickersHelper::GetTimeRemainingMessage(DateTime now, DateTime time) {
    static const std::string units[] = {Localisation::Localise("TIME_DAY"), Localisation::Localise("TIME_HOUR"),
                                        Localisation::Localise("TIME_MINUTE"), Localisation::Localise("TIME_SECOND")};
    TimeSpan span = time - now;
    // A time that has been reached or passed gives zero seconds, so no negative amounts get into
    // the text.
    if (span.ticks <= 0) {
        return "0" + units[3];
    }
    const int amounts[] = {span.Days(), span.Hours(), span.Minutes(), span.Seconds()};
    std::string message;
    for (size_t i = 0; i < std::size(units); ++i) {
        // Leading zeros are left out, but zeros after the first unit stay: 1 hour and 5 seconds
        // gives 1, 0 and 5 for hours, minutes and seconds. Seconds are written even if all amounts
        // are 0.
        if (!message.empty() || amounts[i] > 0 || i == 3) {
            message += std::to_string(amounts[i]) + " " + units[i];
        }
    }
    return message;
}

}  // namespace gridlane
