// How long an offer lasts and how often it can be had, in the words that all tiles and popups use.
#pragma once

#include <string>

#include "engine/core/date_time.h"

namespace gridlane {

class OfferData;

struct OfferTexts {
    static constexpr int kLargestStockShown = 99;

    /// "x5 in stock", "99+ in stock"; empty for a permanent offer, and without one.
    static std::string Stock(const OfferData* offer);
    /// "2x left"
    static std::string ClaimsLeft(const OfferData& offer);
    /// Until it ends or, for a box, opens.
    static TimeSpan TimeLeft(const OfferData& offer);
    /// Not what lasts for a year or more.
    static bool IsCountedDown(const OfferData* offer);
};

/// The two largest units of the time that is left: "2d 5h". Asked in every frame, it makes a text only when they
/// change.
class OfferCountdown {
public:
    /// Whether there is a new text.
    bool Follow(const OfferData& offer);
    const std::string& Text() const { return m_text; }

private:
    std::string m_text;
    TimeSpan m_shown{};
};

}  // namespace gridlane
