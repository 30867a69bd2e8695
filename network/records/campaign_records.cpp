/*
 * Gives access by index to the match fields of LocationProgressDto, which are separate members. A
 * constant table maps each index to pointers to the three members of that match, and the methods
 * apply these to their own record.
 */
#include "network/records/campaign_records.h"

#include <array>

namespace gridlane {

namespace {

using Dto = LocationProgressDto;

struct MatchMembers {
    std::optional<int32_t> Dto::*stars, Dto::*attempts, Dto::*wins;
};

// Pastes the number into the names, so MATCH(3) points to match3StarsWon, match3Attempts and
// match3Wins.
#define MATCH(n)                                                                 \
    MatchMembers {                                                               \
        &Dto::match##n##StarsWon, &Dto::match##n##Attempts, &Dto::match##n##Wins \
    }
// The position is the match index, so the entries must stay in order.
constexpr std::array<MatchMembers, Dto::kMaxMatches> kMatches{MATCH(0), MATCH(1), MATCH(2), MATCH(3), MATCH(4),
                                                              MATCH(5), MATCH(6), MATCH(7), MATCH(8), MATCH(9)};
#undef MATCH

}  // namespace

Dto::MatchProgress Dto::GetMatch(int index) const {
    if (index >= kMaxMatches) {
        return {};
    }
    // A negative index passes the test above, but turns into a huge size_t, for which at() throws
    // std::out_of_range.
    auto [stars, attempts, wins] = kMatches.at(static_cast<size_t>(index));
    return {(this->*stars).value_or(0), (this->*attempts).value_or(0), (this->*wins).value_or(0)};
}

bool Dto::LacksFigureOf(int index) const {
    if (index >= kMaxMatches) {
        return false;
    }
    auto [stars, attempts, wins] = kMatches.at(static_cast<size_t>(index));
    // Tests presence, not value: a stored 0 isn't missing.
    return !(this->*stars && this->*attempts && this->*wins);
}

void Dto::SetMatch(int index, MatchProgress progress) {
    if (index < kMaxMatches) {
        auto [stars, attempts, wins] = kMatches.at(static_cast<size_t>(index));
        this->*stars = progress.stars;
        this->*attempts = progress.attempts;
        this->*wins = progress.wins;
    }
}

}  // namespace gridlane
