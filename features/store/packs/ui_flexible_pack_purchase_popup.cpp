#include "features/store/packs/ui_flexible_pack_purchase_popup.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <array>

#include "cards/card_data.h"
#include "cards/card_list.h"
#include "cards/query/filter_group_tree_node.h"
#include "contracts/match/flexible_criteria_data.h"
#include "contracts/player/item_handle.h"
#include "contracts/player/item_reward_details.h"
#include "engine/core/format.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/view/look.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/store/packs/ui_card_drop_rate_row.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIFlexiblePackPurchasePopup)

void UIFlexiblePackPurchasePopup::SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                                                    const std::shared_ptr<OfferData>& offer) {
    UICardPackPurchasePopupBase::SetupConfirmation(show, pack, offer);
    if (!show) {
        return;
    }
    for (const Ref<SceneObject>& layout : {m_guaranteedRarityLayout, m_genericPrizesLayout, m_dropBreakdownLayout}) {
        for (SceneObject* old : layout->Children()) {
            old->Destroy();
        }
    }
    const CardData* featured = offer && !offer->FeaturedCars.empty()
                                   ? DesignTable<CardList>()->GetEntryByGuid(offer->FeaturedCars.front())
                                   : nullptr;
    m_featuredCard->Owner().SetActive(featured != nullptr);
    if (featured) {
        m_featuredCard->Setup(*featured);
    }
    SetupGuarantees(*pack);
    SetupPrizes(offer ? *pack->CloneWithOfferData(*offer) : *pack);
    SetupRarityRows(*pack);
}

SceneObject& UIFlexiblePackPurchasePopup::AddBadge(SceneObject& layout, const std::string& text,
                                                   const Color& colour) const {
    SceneObject& badge = m_badgeTemplate->Instantiate(&layout);
    Ref<Label> label = badge.FindBelow<Label>(Inactive::Include);
    label->SetText(text);
    badge.FindChild("Dot")->Find<Image>()->SetColor(colour);
    return badge;
}

void UIFlexiblePackPurchasePopup::SetupGuarantees(const CardPackData& pack) {
    int room = 3;
    std::array<int, kNumTiers> certain = pack.GuaranteedCardsPerTier();
    for (int tier = kNumTiers; tier > 0 && room > 0; --tier) {
        if (int count = certain[static_cast<size_t>(tier - 1)]; count > 0) {
            AddBadge(*m_guaranteedRarityLayout,
                     Format("{0}x {1}", count, Localisation::Localise(Format("RARITY_TIER_{0}", tier))),
                     UIUtils::GetTierColour(tier));
            --room;
        }
    }
}

void UIFlexiblePackPurchasePopup::SetupPrizes(const CardPackData& pack) {
    m_genericPrizesLayout->Parent()->SetActive(pack.HasNonCardRewards());
    for (const PackReward& reward : pack.AmountRewards()) {
        AddBadge(*m_genericPrizesLayout, Format("{0}{1}", PrizeIcons::GetPrizeSymbol(reward.type), reward.amount),
                 PrizeIcons::GetPrizeColor(reward.type));
    }
    for (const ItemHandle& items : pack.AwardedInventoryItems()) {
        if (auto item = m_inventoryService->GetItemDefinition(items.item)) {
            SceneObject& badge =
                AddBadge(*m_genericPrizesLayout, Format("x{0} {1}", items.count, item->ItemName()), Look::kLink);
            badge.AddComponent<Button>().clicked.Add(this, [this, items] {
                m_screenManager->Open<UINeededItemsPopup>(Param::Of(ItemRewardDetails{{{items.item, items.count}}}));
            });
        }
    }
}

std::vector<std::string> UIFlexiblePackPurchasePopup::TagsOf(const CardPackData& pack, size_t slot) const {
    const auto& criteria = pack.FlexibleCriteria();
    auto groups = criteria && slot < criteria->CriteriaQuery().size()
                      ? m_cardFilteringManager->GetLocalisedFilterGroups(criteria->CriteriaQuery()[slot])
                      : nullptr;
    std::vector<std::string> tags;
    for (const FilterGroupNodeData& row : groups ? groups->Rows() : std::vector<FilterGroupNodeData>()) {
        bool needsName = ToLower(row.Token) == "rq" || ToLower(row.Token) == "seats";  // a bare number says nothing
        tags.push_back(needsName ? row.ComposedNode : row.FilterGroupValue);
    }
    return tags;
}

void UIFlexiblePackPurchasePopup::SetupRarityRows(const CardPackData& pack) {
    auto inWords = [](const std::vector<std::string>& tags) {
        return tags.empty() ? Localisation::Localise("BUILD_A_PACK_ALL_TAGS") : fmt::to_string(fmt::join(tags, ", "));
    };
    std::vector<std::string> allTags;
    for (size_t slot = 0; slot < pack.CardDefinitions().size(); ++slot) {
        std::vector<std::string> tags = TagsOf(pack, slot);
        m_rowTemplate->Instantiate(m_dropBreakdownLayout.Get())
            .Find<UICardDropRateRow>()
            ->Setup(pack.CardDefinitions()[slot].m_cardGroupTierPcts, pack.Multiplier(), static_cast<int>(slot),
                    inWords(tags));
        for (const std::string& tag : tags) {
            if (std::ranges::count(allTags, tag) == 0) {
                allTags.push_back(tag);
            }
        }
    }
    m_highlightTags->SetText(pack.Quantity() > 0 ? inWords(allTags) : "");
}

}  // namespace gridlane
