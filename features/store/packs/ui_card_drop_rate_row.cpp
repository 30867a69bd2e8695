/*
 * Shows one slot of a pack as its card numbers, its tags and a column for each tier that it can
 * give. Setup picks the slot's table of chances, ColumnsOf turns it into separate percentages, and
 * each UITierAwardPercentage displays one of them.
 */
#include "features/store/packs/ui_card_drop_rate_row.h"

#include <utility>

#include "engine/core/format.h"
#include "features/store/packs/pack_contents.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/readable_on.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITierAwardPercentage)
DESCRIBED(UICardDropRateRow)

void UITierAwardPercentage::Setup(int tier, float percentage) {
    m_tierBg->SetColor(UIUtils::GetTierColour(tier));
    m_tierLetter->SetText(UIUtils::GetTierCharacter(tier));
    // Reads back the background colour, so that has to be set first.
    m_tierLetter->SetColor(ReadableOn(m_tierBg->GetColor()));
    // 0.04 per cent appears as "less than 0.1" rather than as a rounded figure; from 0.1 up there
    // are two decimals.
    m_tierPercentage->SetText(Localisation::LocaliseFormat(
        "BUILD_A_PACK_DROP_RATE_FORMAT",
        percentage < 0.1f ? "< " + LocalText::Number(0.1) : LocalText::Format("{0:0.00}", percentage)));
}

std::vector<UICardDropRateRow::Column> UICardDropRateRow::ColumnsOf(const CardDefinitionData::TierChances& dropRates) {
    std::vector<Column> columns;
    float better = 0;
    for (int tier = kNumTiers; tier > 0 && better < 1; --tier) {
        if (float chance = dropRates[static_cast<size_t>(tier - 1)]; chance > 0) {
            // The exchange yields the chance of the tiers above and stores the new one for the
            // next round. From the top down, 0.05, 0.25 and 1 give 5, 20 and 75 per cent. At 1 the
            // loop ends, since nothing is left for lower tiers.
            columns.push_back({tier, (chance - std::exchange(better, chance)) * 100});
        }
    }
    return columns;
}

void UICardDropRateRow::Setup(const CardPackData& pack, int slot) {
    int count = pack.Multiplier();
    // One slot stands for as many cards as the multiplier says. With a multiplier of 3, slot 1
    // covers the cards "4-6"; with 1 it is simply "2".
    m_countLabel->SetText(count == 1 ? std::to_string(slot + 1)
                                     : Format("{0}-{1}", count * slot + 1, count * (slot + 1)));
    std::string tags = PackContents::Tags(pack, slot);
    m_filters->SetText(tags.empty() ? Localisation::Localise("BUILD_A_PACK_ALL_TAGS") : tags);

    const CardDefinitionData& card = pack.CardDefinitions().at(static_cast<size_t>(slot));
    bool isOfGroup = pack.IsFlexiblePack() || card.m_cardGroupGuid.IsValid();
    std::vector<Column> columns = ColumnsOf(isOfGroup ? card.m_cardGroupTierPcts : card.m_fallbackTierPcts);
    while (m_columns.size() < columns.size()) {
        m_columns.push_back(m_columnTemplate->Instantiate(m_layout.Get()).Find<UITierAwardPercentage>());
    }
    for (size_t index = 0; index < m_columns.size(); ++index) {
        m_columns[index]->Owner().SetActive(index < columns.size());
        if (index < columns.size()) {
            m_columns[index]->Setup(columns[index].tier, columns[index].percentage);
        }
    }
}

}  // namespace gridlane
