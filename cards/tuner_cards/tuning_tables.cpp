/*
 * Loads two tables for tuning stock cars: the requirements for each pair of tiers, and the
 * mappings of cars. The cost columns of the components follow one pattern, so COLUMNS needn't name
 * them. Instead, DefaultColumnMethod builds the header of each component and member, and reads the
 * cell into the member whose header matches.
 */
#include "cards/tuner_cards/tuning_tables.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(TunableCardRequirementData)
DESCRIBED(TunableCardRequirementsList)
DESCRIBED(TunableDualLicenceCardMapping)
DESCRIBED(TunableDualLicenceCardMappings)
static const bool s_sheets = RegisterSheet<TunableCardRequirementsList>("DualLicenceRarityConfig") &&
                             RegisterSheet<TunableDualLicenceCardMappings>("DualLicenceCarMappings");

/// Each component has four columns, such as "Engine Cash".
std::string TuningComponentCost::Header(size_t component, std::string_view member) {
    static constexpr std::string_view kNames[] = {"Blueprint", "Engine", "Transmission", "Tyres", "Chassis"};
    static const std::map<std::string_view, std::string_view> kForms{{"componentCount", "{} Component"},
                                                                     {"cashCost", "{} Cash"},
                                                                     {"waitTime", "{} Wait Timer"},
                                                                     {"waitSkipCost", "Gold {} Timer Skip Wait"}};
    // Component 1 with "cashCost" gives "Engine Cash", component 3 with "waitSkipCost" gives "Gold
    // Tyres Timer Skip Wait". A new member needs a form here, or at() throws. A new component
    // needs a name, as the index isn't checked.
    return fmt::format(fmt::runtime(kForms.at(member)), kNames[component]);
}

void TunableCardRequirementData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    for (size_t i = 0; i < m_components.size(); ++i) {
        TuningComponentCost::Members([&](std::string_view name, auto member) {
            // The whole header must match. One that fits no component is passed over without a
            // message.
            if (header == TuningComponentCost::Header(i, name)) {
                detail::ReadCell(cell, m_components[i].*member);
            }
        });
    }
}

const TunableCardRequirementData* TunableCardRequirementsList::Find(int stockTier, int completedTier) const {
    // Both tiers must match exactly and in their roles: a row from 2 to 4 doesn't serve 4 to 2. If
    // a pair has several rows, the first counts.
    auto row = std::ranges::find_if(GetList(), [=](const TunableCardRequirementData& any) {
        return any.StockCardTier() == stockTier && any.CompletedCardTier() == completedTier;
    });
    return row == GetList().end() ? nullptr : &*row;
}

void TunableCardRequirementsList::SetEntries(const Sheet& sheet) {
    m_tunerCardRequirementData = ReadRows<TunableCardRequirementData>(sheet);
}

void TunableDualLicenceCardMappings::SetEntries(const Sheet& sheet) {
    m_tunableCardMappings = ReadRows<TunableDualLicenceCardMapping>(sheet);
}

}  // namespace gridlane
