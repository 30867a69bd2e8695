// The popup of a pack that the server defines. It also shows what the pack can contain, and how likely each tier is.
#pragma once

#include <memory>

#include "cards/packs/card_pack_data.h"
#include "engine/assets/object_template.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"
#include "features/store/offers/offer_data.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/packs/ui_pack_badges.h"

namespace gridlane {

class UICard;

class UIFlexiblePackPurchasePopup : public UICardPackPurchasePopupBase {
    DESCRIBE(UIFlexiblePackPurchasePopup, UICardPackPurchasePopupBase, m_guaranteedRarityLayout, m_genericPrizesLayout,
             m_dropBreakdownLayout, m_highlightTags, m_featuredCard, m_rowTemplate)
public:
    static constexpr const char* kTemplateName = "FlexibleCardPackDetailsPopup";

    void SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                           const std::shared_ptr<OfferData>& offer) override;

private:
    Ref<UIPackBadges> m_guaranteedRarityLayout, m_genericPrizesLayout;
    Ref<SceneObject> m_dropBreakdownLayout;
    Ref<Label> m_highlightTags;
    Ref<UICard> m_featuredCard;
    std::shared_ptr<ObjectTemplate> m_rowTemplate;
};

}  // namespace gridlane
