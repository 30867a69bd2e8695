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

/// Four columns for each component, such as "Engine Cash".
void TunableCardRequirementData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    static constexpr std::string_view kNames[] = {"Blueprint", "Engine", "Transmission", "Tyres", "Chassis"};
    for (size_t i = 0; i < m_components.size(); ++i) {
        std::string name(kNames[i]);
        TuningComponentCost& cost = m_components[i];
        for (auto [column, field] :
             {std::pair(name + " Component", &cost.componentCount), std::pair(name + " Cash", &cost.cashCost),
              std::pair(name + " Wait Timer", &cost.waitTime),
              std::pair("Gold " + name + " Timer Skip Wait", &cost.waitSkipCost)}) {
            if (header == column) {
                detail::ReadCell(cell, *field);
            }
        }
    }
}

const TunableCardRequirementData* TunableCardRequirementsList::Find(int stockTier, int completedTier) const {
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
