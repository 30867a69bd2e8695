// Asks a player who is doing well whether they like the game.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class IScreenManager;

class RateUsPopupHelper {
public:
    static constexpr const char* kRateUsShowTimesPrefs = "RateUsShown";  // the matches won when it was last asked
    /// Nobody is asked before so many wins, and again only after each so many.
    static constexpr int kFirstMatchesWon = 5;
    static constexpr int kAgainEveryMatchesWon = 20;

    explicit RateUsPopupHelper(IScreenManager& screenManager);

    /// Not twice for the same wins, not over another popup, and not a player who has said never again.
    void TryShowPopup(int matchesWon) const;
    /// For a list of matches that no mode leads: once in a player's life.
    void TryShowOnlyPopup() const;
    static bool HasShownPopupBefore();

private:
    Ref<IScreenManager> m_screenManager;
};

}  // namespace gridlane
