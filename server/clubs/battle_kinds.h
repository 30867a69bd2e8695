// Which cards and races the battles of the club war are fought with, and which hands the computer drivers bring.
#pragma once

#include <array>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"
#include "server/matches/computer_hands.h"
#include "server/matches/matches.h"

namespace gridlane {

/// A row of the sheet "ClubBattles". The computer's hands are chosen and raced when they are first asked for, and then
/// remembered.
class BattleKind {
public:
    static constexpr int kStrengths = 6;  // how many levels of strength the computer's hands have

    /// The terms of a match on that set of tracks, without the opponent's cards.
    MatchTerms TermsOn(int trackSet, const GUID& eventId) const;
    const CardRecordList& ComputerHand(int trackSet, int strength) const;
    /// The points by which the computer's hand of that strength beats the other hand; below 0 if it loses.
    int Lead(int trackSet, int strength, const CardRecordList& other) const;
    int Lead(int trackSet, int strength, int otherStrength) const;

    std::string name;
    std::string germanName;
    int limit = 0;
    std::vector<GUID> groups;
    std::vector<int> cardsRequired;  // for each group of requirements
    std::vector<GUID> trackSets;
    GUID pack;

    COLUMNS(BattleKind, ("Name", name), ("German Name", germanName), ("Limit", limit), ("Pack GUID", pack), (ReadList))

private:
    struct Paddock {
        std::optional<ComputerHands> chooser;
        std::array<CardRecordList, kStrengths> hands;
        std::array<std::array<std::optional<int>, kStrengths>, kStrengths> leads;
    };

    void ReadList(std::string_view header, std::string_view cell);
    const std::vector<std::shared_ptr<ChallengeData>>& RacesOn(int trackSet) const;

    mutable std::vector<Paddock> m_paddocks;  // one for each set of tracks
};

class BattleKinds : public Object, public IGoogleWorksheet {
    DESCRIBE(BattleKinds, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    static int Count();
    /// The kind in that row of the sheet; the server stores only the number. Numbers beyond the last row begin again at
    /// the first.
    static const BattleKind& At(int number);

private:
    std::vector<BattleKind> m_kinds;
};

}  // namespace gridlane
