/*
 * Draws one tier of the strip. Setup keeps the tier and the callback for a later tap, sets the
 * width, bar and marks, and leaves the picture to ShowPrize, which looks the prize up and shows
 * the widgets that fit it. Setup can run again on the same panel with another tier, but the tier
 * must not be null.
 */
#include "features/progression/milestones/ui_milestone_reward_tier.h"

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/player/i_inventory_service.h"
#include "foundation/text/local_text.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMilestoneRewardTier)

void UIMilestoneRewardTier::Setup(std::shared_ptr<MilestonePrizeTierData> tier, const Place& place,
                                  PrizeClick onClick) {
    m_rewardData = tier;
    m_onClickCallback = std::move(onClick);
    // The points serve as a share of the flexible width: a tier that takes 150 points has one and
    // a half times the share of one that takes 100.
    m_layoutElement->SetFlexibleSize({static_cast<float>(place.weighting), -1});
    UIUtils::SetImageAlpha(m_bGPanelImage, place.alpha.value_or(m_defaultBGImageAlpha));
    m_fillBar->SetFillAmount(place.progress);
    m_pointsText->SetText(LocalText::Number(tier->PointsToClaim()));
    m_claimedTick->SetActive(tier->Status() == PrizeStatus::Claimed);
    m_claimableMark->SetActive(tier->Status() == PrizeStatus::Claimable);
    m_grandPrizePanel->SetActive(place.isGrandPrize);
    ShowPrize(*tier);
}

void UIMilestoneRewardTier::ShowPrize(const EventPrizeData& prize) {
    PrizeType type = prize.Type();
    // Each lookup runs only for its own kind of prize. Null therefore means either another kind or
    // a guid that wasn't found, and both hide the picture.
    const CardData* car = type == PrizeType::Card ? Game::CardList()->GetEntryByGuid(prize.Guid()) : nullptr;
    auto pack = prize.IsCardPackType() ? Game::CardPackList()->GetCardPackByGuid(prize.Guid()) : nullptr;
    auto item = type == PrizeType::InventoryItems ? m_inventoryService->GetItemDefinition(prize.Guid()) : nullptr;
    // What is visible is settled for all widgets before one is filled, so no picture of an earlier
    // prize remains.
    UIUtils::SetGameObjectsActive<Label>({m_iconText, m_valueText}, prize.IsCurrencyType());
    UIUtils::SetGameObjectActive(m_carImage, car != nullptr);
    UIUtils::SetGameObjectActive(m_itemImage, item != nullptr);
    m_packImage.As<Component>()->Owner().SetActive(pack != nullptr);
    // This depends on a lookup that succeeded, and not on the prize type alone as in
    // HasInformationPopup.
    m_infoPopupButton->SetActive(car || pack || item);

    if (car) {
        m_carImage->Setup(car->GetCardThumbnailPath(), ScreenImageFlags::Card);
        m_carTierEdging->SetColor(UIUtils::GetTierColour(car->Tier()));
    } else if (pack) {
        m_packImage->Setup(pack);
    } else if (item) {
        m_itemImage->Setup(item.get(), "");
    } else if (prize.IsCurrencyType()) {
        m_iconText->SetText(PrizeIcons::GetPrizeSymbol(type));
        m_iconText->SetColor(PrizeIcons::GetPrizeColor(type));
        m_valueText->SetText(LocalText::Number(prize.IntValue()));
        m_valueText->SetColor(PrizeIcons::GetPrizeColor(type));
    }
}

}  // namespace gridlane
