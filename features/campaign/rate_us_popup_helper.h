// Asks players who are doing well whether they like the game.
#pragma once

#include "engine/core/object.h"

namespace gridlane {

class IScreenManager;

class RateUsPopupHelper {
public:
    static constexpr const char* kRateUsShowTimesPrefs = "RateUsShown";  // stores the matches won when it last asked
    /// The player is first asked after kFirstMatchesWon wins, and later at every multiple of kAgainEveryMatchesWon.
    static constexpr int kFirstMatchesWon = 5;
    static constexpr int kAgainEveryMatchesWon = 20;

    explicit RateUsPopupHelper(IScreenManager& screenManager);

    /// Doesn't ask twice at the same number of wins, nor while another popup is open, nor players who have said "never
    /// again".
    void TryShowPopup(int matchesWon) const;
    /// For a list of matches without a game mode. Asks once in the player's life.
    void TryShowOnlyPopup() const;
    static bool HasShownPopupBefore();

private:
    Ref<IScreenManager> m_screenManager;
};

}  // namespace gridlane
