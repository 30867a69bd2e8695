// For tests that make up races, and drive them with the game's own cars.
#pragma once

#include "foundation/sheets/sheet.h"
#include "match/races/challenge_list.h"
#include "tests/cards/design_cards.h"

namespace gridlane {

// Gives tests their races and cars by name. Race and Stock throw when nothing matches, so a
// misspelt name fails at once and not as a null pointer later.
class RaceTest : public DesignCardsTest {
protected:
    using Points = std::vector<SplinePoint>;

    /// A race from a sheet's row with these columns and cells.
    static std::shared_ptr<ChallengeData> MakeRace(const std::string& columns, const std::string& cells,
                                                   Points points = Points(400)) {
        ChallengeList list;
        list.SetEntries(
            Sheet("Challenges", "Challenge GUID," + columns + "\n" + GUID::Generate().ToString() + "," + cells + "\n"));
        // The made-up points become the race's spline. The race is shared, so it outlives the
        // list, which ends with this call.
        list.Challenges().front()->m_spline = std::make_shared<ChallengeDataSpline>(std::move(points));
        return list.Challenges().front();
    }
    // Returns the table's own race, not a copy: a change to it is seen by later calls.
    static std::shared_ptr<ChallengeData> Race(std::string_view name) {
        for (const auto& challenge : DesignTable<ChallengeList>()->Challenges()) {
            if (challenge->Name() == name) {
                return challenge;
            }
        }
        throw std::invalid_argument("There is no race " + std::string(name));
    }
    static std::shared_ptr<CardRecord> Stock(std::string_view model, int year) {
        for (const CardData* car : DesignTable<CardList>()->AllCards()) {
            if (car->Model() == model && car->Year() == year) {
                // A new record at each call, so two calls for the same car give different cards.
                return std::make_shared<CardRecord>(*car, true);
            }
        }
        throw std::invalid_argument("There is no car " + std::string(model));
    }
};

}  // namespace gridlane
