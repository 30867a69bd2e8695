/*
 * Writes the name of a prize's card group on the card, followed by "x1". The group is looked up by
 * the prize's GUID.
 */
#include "ui/cards/decorations/ui_group_card.h"

#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "foundation/log/debug_utils.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

DESCRIBED(UIGroupCard)

void UIGroupCard::Setup(const EventPrizeData& prizeData) {
    if (!m_textLabel) {
        return;
    }
    if (m_image) {
        m_image->SetColor(Color(1, 1, 1));
        m_textLabel->SetColor(Color(1, 1, 1));
    }
    if (const CardGroupData* group = Game::CardGroupList()->GetEntryByGuid(prizeData.Guid())) {
        m_textLabel->SetText(Format("{0} x1", group->DisplayName()));
    } else if (prizeData.Guid().IsValid()) {
        // Only a valid GUID without a group is logged; an invalid one is passed over. Either way
        // the label keeps its earlier text.
        DebugUtils::LogError(this, Format("CardGroupData GUID {0} does not exist!", prizeData.Guid()));
    }
}

}  // namespace gridlane
