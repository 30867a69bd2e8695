#include "ui/cards/decorations/ui_card_award.h"

#include "contracts/player/currency_type.h"
#include "match/prizes/match_prize_record.h"
#include "player/player_level.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardAward)

namespace {

void WriteAmount(const Ref<Label>& label, const CardAwardData& prize) {
    auto write = [&](const std::string& symbol) { UIUtils::SetText(label, Format("{0}{1}", symbol, prize.amount)); };
    switch (prize.prizeType) {
        case PrizeType::XP:
            return write(PlayerLevel::kXPSymbol);
        case PrizeType::RaceQuota:
            return write(PlayerLevel::kRQSymbol);
        case PrizeType::Cash:
            return write(GetCurrencySymbol(CurrencyType::Cash));
        case PrizeType::Gold:
            return write(GetCurrencySymbol(CurrencyType::Gold));
        case PrizeType::FestivalPasses:
            return write(GetCurrencySymbol(CurrencyType::FestivalPasses));
        case PrizeType::GarageSlots:
            UIUtils::SetTextColour(label, UIUtils::GetIconColor(UIUtils::Icons::GarageSlots));
            return UIUtils::SetText(label, UIUtils::GetIconWithValueString(UIUtils::Icons::GarageSlots, prize.amount));
        default:
            return;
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
    for (const PrizeCard& face : m_prizeCards) {
        UIUtils::SetGameObjectActive(face.m_root, face.m_prizeType == prize.prizeType);
        if (face.m_prizeType == prize.prizeType) {
            WriteAmount(face.m_label, prize);
        }
    }
}

}  // namespace gridlane
