/*
 * Splits a tier's prizes into cards with packs and plain lines, and fills those lines. Setup
 * switches a line between the item element and a coloured text label, and keeps the item in
 * m_givenItem. OnClicked reads that field later to choose what to explain.
 */
#include "features/events/rewards/ui_event_match_prize.h"

#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/view/look.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/prize_icons.h"

namespace gridlane {

DESCRIBED(UIEventMatchPrize)

SortedPrizes::SortedPrizes(EventPrizes prizes) {
    // Sorting comes before the split, so both lists keep the sorted order.
    PrizeUtils::SortPrizes(prizes);
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        (prize->IsSingleCardType() || prize->IsCardPackType() ? cards : lines).push_back(prize);
    }
}

void UIEventMatchPrize::SetupAll(const std::vector<Ref<UIEventMatchPrize>>& lines, const EventPrizes& prizes) {
    for (size_t i = 0; i < lines.size(); ++i) {
        lines[i]->Owner().SetActive(i < prizes.size());
        if (i < prizes.size()) {
            lines[i]->Setup(*prizes[i]);
        }
    }
}

void UIEventMatchPrize::Setup(const EventPrizeData& prize) {
    bool isItem = prize.Type() == PrizeType::InventoryItems;
    Color colour = isItem ? Look::kText : PrizeIcons::GetPrizeColor(prize.Type());
    m_image->SetColor(colour.WithAlpha(m_image->GetColor().a));
    m_button->SetInteractable(isItem || prize.Type() == PrizeType::FestivalPasses);
    m_item->Owner().SetActive(isItem);
    m_textLabel->Owner().SetActive(!isItem);
    // Lines are reused, so an old item id must go, or a tap on passes would open the item popup.
    m_givenItem = {};
    if (isItem) {
        m_givenItem = {prize.Guid(), prize.IntValue()};
        m_item->Setup(m_inventoryService->GetItemDefinition(prize.Guid()).get(), prize.IntValue());
    } else {
        m_textLabel->SetColor(colour);
        m_textLabel->SetText(LocalText::Format("{0}{1}", PrizeIcons::GetPrizeSymbol(prize.Type()), prize.IntValue()));
    }
}

void UIEventMatchPrize::OnClicked() {
    if (m_givenItem.id.IsValid()) {
        m_screenManager->Open<UINeededItemsPopup>(Param::Of(ItemRewardDetails{{m_givenItem}}));
    } else {
        m_screenManager->ShowMessage(Localisation::Localise("EVENT_PRIZE_PASSES_HINT"));
    }
}

}  // namespace gridlane
