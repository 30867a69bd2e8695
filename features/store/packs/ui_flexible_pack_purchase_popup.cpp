/*
 * Fills the popup with the details of one pack after the base class has done its part. When the
 * confirmation is hidden, the details are left untouched until it is next shown.
 */
#include "features/store/packs/ui_flexible_pack_purchase_popup.h"

#include <string>

#include "features/store/packs/pack_contents.h"
#include "features/store/packs/ui_card_drop_rate_row.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIFlexiblePackPurchasePopup)

void UIFlexiblePackPurchasePopup::SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                                                    const std::shared_ptr<OfferData>& offer) {
    UICardPackPurchasePopupBase::SetupConfirmation(show, pack, offer);
    if (!show) {
        return;
    }
    const CardData* featured = offer ? offer->FeaturedCar() : nullptr;
    m_featuredCard->Owner().SetActive(featured != nullptr);
    if (featured) {
        m_featuredCard->Setup(*featured);
    }
    // The text for all tags needs a pack with cards. Without tags and with a quantity of 0, the
    // label stays empty.
    std::string tags = PackContents::Tags(*pack);
    m_highlightTags->SetText(tags.empty() && pack->Quantity() > 0 ? Localisation::Localise("BUILD_A_PACK_ALL_TAGS")
                                                                  : tags);
    m_guaranteedRarityLayout->ShowGuarantees(*pack);
    m_genericPrizesLayout->Owner().Parent()->SetActive(m_genericPrizesLayout->ShowRewards(*pack, offer.get()));
    // The old rows go first, or a repeated setup would add to them. A quantity of 5 then gives
    // rows for slots 0 to 4.
    for (SceneObject* old : m_dropBreakdownLayout->Children()) {
        old->Destroy();
    }
    for (int slot = 0; slot < pack->Quantity(); ++slot) {
        m_rowTemplate->Instantiate(m_dropBreakdownLayout.Get()).Find<UICardDropRateRow>()->Setup(*pack, slot);
    }
}

}  // namespace gridlane
