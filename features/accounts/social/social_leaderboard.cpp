/*
 * Keeps a board's scores sorted, best first, and turns values into text. Insert relies on that
 * order to find a place, and IndexOf to give a rank, so scores should enter through Insert.
 */
#include "features/accounts/social/social_leaderboard.h"

#include "engine/core/format.h"
#include "engine/program/clock.h"

namespace gridlane {

bool SocialLeaderboard::HasExpired() const {
    return m_expiryDate && *m_expiryDate < Clock::LocalNow();
}

int SocialLeaderboard::IndexOf(int user) const {
    auto score = std::ranges::find(m_scores, user, &SocialScore::m_nCorvexUserID);
    return score == m_scores.end() ? -1 : static_cast<int>(score - m_scores.begin());
}

SocialScore& SocialLeaderboard::Insert(int64_t value, int user, bool keepsOnlyBest) {
    if (int index = IndexOf(user); keepsOnlyBest && index >= 0) {
        if (SocialScore& old = m_scores[static_cast<size_t>(index)]; !IsBetter(value, old.m_nValue)) {
            return old;
        }
        // Removed first, since the new value belongs at another place and the user may hold only
        // one.
        Remove(user);
    }
    auto isSame = [&](const SocialScore& score) { return score.m_nValue == value && score.m_nCorvexUserID == user; };
    // Stops at the first worse score: with the highest first, 70 goes to the end of 90, 70, 70,
    // and 80 goes in after 90. An identical score of the same user stands before that place, so it
    // is found and returned instead of added twice.
    auto place = std::ranges::find_if(
        m_scores, [&](const SocialScore& score) { return isSame(score) || IsBetter(value, score.m_nValue); });
    if (place != m_scores.end() && isSame(*place)) {
        return *place;
    }
    return *m_scores.insert(place, {.m_nValue = value, .m_nCorvexUserID = user});
}

void SocialLeaderboard::Remove(int user) {
    if (int index = IndexOf(user); index >= 0) {
        m_scores.erase(m_scores.begin() + index);
    }
}

std::string SocialLeaderboard::Formatted(int64_t value) const {
    const char* sign = value < 0 ? "-" : "";
    // Negating as unsigned also works for the lowest int64_t. With the sign kept apart, -5 with
    // one decimal reads -0.5.
    uint64_t n = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
    switch (m_eScoreFormat) {
        case EScoreFormatType::k_eInteger:
            return Format("{0:N0}", value);
        case EScoreFormatType::k_eFixedPoint1DP:
            return fmt::format("{}{}.{}", sign, n / 10, n % 10);
        case EScoreFormatType::k_eFixedPoint2DP:
        case EScoreFormatType::k_eMoney2DP:
            return fmt::format("{}{}.{:02}", sign, n / 100, n % 100);
        case EScoreFormatType::k_eFixedPoint3DP:
            return fmt::format("{}{}.{:03}", sign, n / 1000, n % 1000);
        case EScoreFormatType::k_eElapsedTimeMin:
            return fmt::format("{}{}.{:02}", sign, n / 60, n % 60);
        // Units after the first are padded to two digits: 3725 seconds read 1.02.05, and 366125
        // hundredths read 1.01.01.25.
        case EScoreFormatType::k_eElapsedTimeSec:
            return fmt::format("{}{}.{:02}.{:02}", sign, n / 3600, n % 3600 / 60, n % 60);
        case EScoreFormatType::k_eElapsedTimeHun:
            return fmt::format("{}{}.{:02}.{:02}.{:02}", sign, n / 360000, n % 360000 / 6000, n % 6000 / 100, n % 100);
        default:
            return std::to_string(value);
    }
}

}  // namespace gridlane
