// The popup of a pack that the server defines: it also tells what can be in it, and how likely that is.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/player/i_inventory_service.h"
#include "engine/assets/object_template.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "engine/view/color.h"
#include "features/store/offers/offer_data.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"

namespace gridlane {

class UICard;

class UIFlexiblePackPurchasePopup : public UICardPackPurchasePopupBase {
    DESCRIBE(UIFlexiblePackPurchasePopup, UICardPackPurchasePopupBase, m_guaranteedRarityLayout, m_genericPrizesLayout,
             m_dropBreakdownLayout, m_highlightTags, m_featuredCard, m_badgeTemplate, m_rowTemplate,
             m_cardFilteringManager, m_inventoryService)
public:
    static constexpr const char* kTemplateName = "FlexibleCardPackDetailsPopup";

    void SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                           const std::shared_ptr<OfferData>& offer) override;

private:
    void SetupGuarantees(const CardPackData& pack);
    void SetupPrizes(const CardPackData& pack);
    void SetupRarityRows(const CardPackData& pack);
    /// What the cars of a slot must be like, in the player's words.
    std::vector<std::string> TagsOf(const CardPackData& pack, size_t slot) const;
    SceneObject& AddBadge(SceneObject& layout, const std::string& text, const Color& colour) const;

    Ref<SceneObject> m_guaranteedRarityLayout, m_genericPrizesLayout, m_dropBreakdownLayout;
    Ref<Label> m_highlightTags;
    Ref<UICard> m_featuredCard;
    std::shared_ptr<ObjectTemplate> m_badgeTemplate, m_rowTemplate;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IInventoryService> m_inventoryService;
};

}  // namespace gridlane
