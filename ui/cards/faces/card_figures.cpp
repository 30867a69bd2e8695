/*
 * Turns a car's raw figures into the short texts on cards. Tyre names come from a table, looked up
 * by type, and a failed lookup gives a fixed text.
 */
#include "ui/cards/faces/card_figures.h"

#include "cards/car_type_texts.h"
#include "cards/tables/card_grip_tables.h"
#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"

namespace gridlane::CardFigures {

std::string Whole(float figure) {
    // The two zeros pad 7 to "07", and the comma groups thousands.
    return LocalText::Format("{0:#,#00}", RoundToInt(figure));
}

std::string Tenths(float figure) {
    return LocalText::Format("{0:F1}", figure);
}

bool ReachesSixty(float topSpeed) {
    // Exactly 60 counts as reached. The comparison of cards in stat_marks.cpp uses this test too,
    // so text and ranking agree.
    return topSpeed >= 60;
}

std::string ZeroToSixty(float seconds, float topSpeed) {
    // A top speed of 59 gives the localised text whatever the seconds are.
    return ReachesSixty(topSpeed) ? Tenths(seconds) : Localisation::Localise("CARD_N_A");
}

std::string Tyres(std::string_view tyreType) {
    const CardTyreData* tyres = Game::CardTyreList()->GetCardTyreData(tyreType);
    return tyres ? Localisation::Localise(tyres->DisplayName()) : "NA";
}

std::string ShortTyres(std::string_view tyreType) {
    const CardTyreData* tyres = Game::CardTyreList()->GetCardTyreData(tyreType);
    // Unlike the full name, the abbreviation is used as the table has it, without localising.
    return tyres ? tyres->ShortDisplayName() : "NA";
}

std::string ShortClearance(GroundClearanceType clearance) {
    using enum GroundClearanceType;
    return GroundClearanceTypeToString(clearance == VeryLow ? Low : clearance);
}

}  // namespace gridlane::CardFigures
