/*
 * Shows a prize by switching on the faces of its type and switching off the rest. OnRefreshContent
 * accepts two kinds of data, brings both into the form of CardAwardData and passes them to Setup;
 * a parameter of another type changes nothing.
 */
#include "ui/cards/decorations/ui_card_award.h"

#include "foundation/text/local_text.h"
#include "match/prizes/match_prize_record.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardAward)

namespace {

// A prize that isn't a currency keeps the text its label already has.
void WriteAmount(const Ref<Label>& label, const CardAwardData& prize) {
    if (PrizeIcons::IsCurrencyPrize(prize.prizeType)) {
        UIUtils::SetText(label, LocalText::Format("{0}{1}", PrizeIcons::GetPrizeSymbol(prize.prizeType), prize.amount));
    }
    if (prize.prizeType == PrizeType::GarageSlots) {
        UIUtils::SetTextColour(label, PrizeIcons::GetPrizeColor(prize.prizeType));
    }
}

}  // namespace

void UICardAward::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (const auto* prize = parameter.As<CardAwardData>()) {
        Setup(*prize);
    } else if (const auto* entry = parameter.As<MatchPrizeRecord::PrizeEntryRecord>()) {
        Setup({entry->m_prizeType, entry->m_prizeValue});
    }
}

void UICardAward::Setup(const CardAwardData& prize) {
    if (prize.prizeType == PrizeType::Card) {
        return;
    }
    // All faces are visited, so the one of an earlier prize disappears. If none has this type,
    // nothing stays visible.
    for (const PrizeCard& face : m_prizeCards) {
        UIUtils::SetGameObjectActive(face.m_root, face.m_prizeType == prize.prizeType);
        if (face.m_prizeType == prize.prizeType) {
            WriteAmount(face.m_label, prize);
        }
    }
}

}  // namespace gridlane
