// The texts that say how long an offer lasts and how often the player can have it. All tiles and popups use them.
#pragma once

#include <string>

#include "engine/core/date_time.h"

namespace gridlane {

class OfferData;

struct OfferTexts {
    static constexpr int kLargestStockShown = 99;

    /// "x5 left" or "99+ left". Empty for a permanent offer, and when `offer` is null.
    static std::string Stock(const OfferData* offer);
    /// "2x left"
    static std::string ClaimsLeft(const OfferData& offer);
    /// The time until the offer ends or, for a box, until it opens.
    static TimeSpan TimeLeft(const OfferData& offer);
    /// False for offers that last a year or longer.
    static bool IsCountedDown(const OfferData* offer);
};

/// The time that is left, in its two largest units: "2d 5h". It can be asked in every frame, because it writes a new
/// text only when one of these has changed.
class OfferCountdown {
public:
    /// Returns true when the text has changed.
    bool Follow(const OfferData& offer);
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
    TimeSpan m_shown{};
};

}  // namespace gridlane
