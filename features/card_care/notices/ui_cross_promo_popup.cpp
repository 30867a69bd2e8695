/*
 * Presents one campaign's picture and optional button, and records when it has been seen. The
 * campaign is stored on refresh; the transition in then subscribes to its updates and draws it,
 * and each later update draws it again.
 */
#include "features/card_care/notices/ui_cross_promo_popup.h"

#include "contracts/marketing/i_cross_promotion.h"
#include "engine/core/log.h"
#include "engine/core/while_alive.h"
#include "engine/view/texture.h"

namespace gridlane {

DESCRIBED(UICrossPromoPopup)

void UICrossPromoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_cachedCampaign = parameter.As<ICrossPromotion>();
    if (!m_cachedCampaign) {
        ClosePopup();
    }
}

void UICrossPromoPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    m_cachedCampaign->CampaignsUpdated().Add(this, &UICrossPromoPopup::OnCampaignsUpdated);
    // Called directly as well, so that the content doesn't have to wait for the next update.
    OnCampaignsUpdated();
}

void UICrossPromoPopup::OnCampaignsUpdated() {
    // The picture arrives through a callback, which keeps its own copy of the name for the log. If
    // loading fails, the image stays as it was.
    m_cachedCampaign->GetCreativeTexture(
        WhileAlive(this, [this, name = m_cachedCampaign->Name()](std::shared_ptr<Texture> creative) {
            if (creative) {
                m_image->SetTexture(creative);
                m_image->SetColor(Color(1, 1, 1));
            } else {
                Log::Info("OnCampaignsUpdated()::Can't load image - " + name);
            }
        }));
    // Both a target and a text are needed; with just one of them the button is hidden and the
    // campaign is marked as seen here.
    bool hasButton = !m_cachedCampaign->GetCtaTarget().empty() && !m_cachedCampaign->GetButtonText().empty();
    m_promotionInteractionButton->SetActive(hasButton);
    if (hasButton) {
        m_promotionInteractionButtonText->SetText(m_cachedCampaign->GetButtonText());
        LocaliseTextComponent(*m_promotionInteractionButtonText);
    } else {
        m_cachedCampaign->MarkAsSeen();
    }
}

void UICrossPromoPopup::OnPromotionClicked() {
    if (m_cachedCampaign) {
        m_cachedCampaign->MarkAsSeen();
        Log::Info("OnPromotionClicked() - " + m_cachedCampaign->Name() +
                  ", currentCampaign.TargetUrl : " + m_cachedCampaign->GetCtaTarget());
        m_cachedCampaign->OpenCtaTarget();
    }
    ClosePopup();
}

}  // namespace gridlane
