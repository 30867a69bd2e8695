// What a career brings: where cash, gold and festival passes come from and go to, how many attempts each boss takes,
// and how much of a day's goals is done by itself.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/matches/matches.h"

namespace gridlane {

class ServerPlayer;

/// The server reports every answer to it. Only one can exist at a time.
class Ledger {
public:
    Ledger();
    ~Ledger();

    void NoteAnswer(const std::string& path, ServerPlayer& player);
    void NoteMatch(const PlayedMatch& match);
    /// Call it in the morning and in the evening.
    void NoteGoals(ServerPlayer& player, DateTime now);
    void CloseDay() { m_days.emplace_back(); }

    /// Several tables, with a line for each day.
    std::string ToText() const;

private:
    using Balances = std::map<std::string, int>;  // by the name of the currency
    struct Day {
        std::map<std::string, Balances> accounts{};  // what was earned or spent, by what it was for
        std::vector<std::string> goals{};            // how many were done when they were noted
    };

    struct Boss {
        std::string location;
        int attempts = 0;  // up to the first win
        bool isBeaten = false;
    };

    std::string Table(const std::string& currency) const;

    Balances m_balances;
    std::vector<Day> m_days{1};
    std::vector<Boss> m_bosses;
};

}  // namespace gridlane
