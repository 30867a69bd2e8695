/*
 * Makes one badge per guarantee, reward or item, each a copy of the same template below this
 * component's owner. Add sets the text and the colour of the dot, and ShowRewards then adapts the
 * badge that it gets back.
 */
#include "features/store/packs/ui_pack_badges.h"

#include "contracts/game/game.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_reward_details.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/store/packs/pack_contents.h"
#include "foundation/text/local_text.h"
#include "player/inventory/inventory_item.h"
#include "ui/widgets/prize_icons.h"

namespace gridlane {

DESCRIBED(UIPackBadges)

bool UIPackBadges::ShowGuarantees(const CardPackData& pack) {
    Clear();
    std::vector<PackContents::Guarantee> guarantees = PackContents::BestGuarantees(pack.GuaranteedCardsPerTier());
    for (const PackContents::Guarantee& certain : guarantees) {
        Add(LocalText::Format("{0}x {1}", certain.count, certain.name), certain.colour);
    }
    return !guarantees.empty();
}

bool UIPackBadges::ShowRewards(const CardPackData& pack, const IPackOffer* offer) {
    Clear();
    // Merges the offer's bonus into a copy, so that both loops and the result below work on the
    // same contents and the pack itself stays unchanged.
    CardPackData sold = offer ? *pack.CloneWithOfferData(*offer) : pack;
    for (const PackReward& reward : sold.AmountRewards()) {
        Color colour = PrizeIcons::GetPrizeColor(reward.type);
        SceneObject& badge =
            Add(LocalText::Format("{0}{1}", PrizeIcons::GetPrizeSymbol(reward.type), reward.amount), colour);
        badge.FindChild("Dot")->SetActive(false);  // the symbol takes its place
        badge.FindBelow<Label>(Inactive::Include)->SetColor(colour);
    }
    for (const ItemHandle& items : sold.AwardedInventoryItems()) {
        // An item without a definition has no name to show, so it gets no badge.
        if (auto item = Game::Find<IInventoryService>()->GetItemDefinition(items.item)) {
            SceneObject& badge = Add(LocalText::Format("{0}x {1}", items.count, item->ItemName()), Look::kLink);
            badge.FindBelow<Label>(Inactive::Include)->SetWraps(true);  // so that long names fit
            // The handle is captured by value because the tap comes long after the loop has ended.
            // A tap during a transition is dropped.
            badge.AddComponent<Button>().clicked.Add(this, [items] {
                if (IScreenManager& screens = *Game::Find<IScreenManager>(); !screens.IsScreenOrPopupTransitioning()) {
                    screens.Open<UINeededItemsPopup>(Param::Of(ItemRewardDetails{{{items.item, items.count}}}));
                }
            });
        }
    }
    // Comes from the pack data, not from the number of badges made.
    return sold.HasNonCardRewards();
}

// Each badge is hidden before it is destroyed, so it vanishes at once whenever the destruction
// takes effect.
void UIPackBadges::Clear() {
    for (SceneObject* old : Owner().Children()) {
        old->SetActive(false);
        old->Destroy();
    }
}

// The template must have a label and a child named "Dot" with an image, as both are used without a
// check.
SceneObject& UIPackBadges::Add(const std::string& text, const Color& colour) {
    SceneObject& badge = m_badgeTemplate->Instantiate(&Owner());
    badge.FindBelow<Label>(Inactive::Include)->SetText(text);
    badge.FindChild("Dot")->Find<Image>()->SetColor(colour);
    return badge;
}

}  // namespace gridlane
