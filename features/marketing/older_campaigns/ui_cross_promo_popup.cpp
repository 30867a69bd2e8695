/*
 * Shows a campaign's title, picture and button, and moves on to another when the client's list is
 * replaced. OnRefreshContent must set m_cachedCampaign before the transition in, which subscribes
 * to the client and fills the widgets. The transition out unsubscribes, marks the campaign as seen
 * and lets its picture go.
 */
#include "features/marketing/older_campaigns/ui_cross_promo_popup.h"

#include "engine/core/log.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"

namespace gridlane {

DESCRIBED(UICrossPromoPopup)

void UICrossPromoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_cachedCampaign = parameter.As<Campaign>();
    if (!m_cachedCampaign) {
        ClosePopup();
    }
}

void UICrossPromoPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    if (m_cachedCampaign) {
        CorvexCampaigns::Get()->CampaignsUpdated.Add(this, &UICrossPromoPopup::OnCampaignsUpdated);
        ShowCampaign();
    }
}

void UICrossPromoPopup::OnWillTransitionOut() {
    PopupBase::OnWillTransitionOut();
    CorvexCampaigns::Get()->CampaignsUpdated.Remove(this);
    if (m_cachedCampaign) {
        // If an answer has swapped the message meanwhile, only the one shown last is marked.
        CorvexCampaigns::Get()->AddSeenCampaign(m_cachedCampaign->Id(), m_cachedCampaign->Version());
        m_cachedCampaign->UnloadCreativeTexture();
    }
}

void UICrossPromoPopup::OnCampaignsUpdated() {
    CorvexCampaigns::Campaigns unseen = CorvexCampaigns::Get()->UnseenCampaigns(CampaignIntent::InboxMessage);
    // The client has destroyed the campaigns of the previous answer, so a new one must be taken
    // even for the same message.
    m_cachedCampaign = unseen.empty() ? nullptr : unseen.front();
    if (m_cachedCampaign) {
        ShowCampaign();
    } else {
        ClosePopup();  // the message is gone, and the button would lead nowhere
    }
}

void UICrossPromoPopup::ShowCampaign() {
    m_title->SetText(m_cachedCampaign->GetTitle());
    // The name is copied, because the callback may run after m_cachedCampaign has changed or
    // become null.
    m_cachedCampaign->GetCreativeTexture(this, [this, name = m_cachedCampaign->Name()](const auto& creative) {
        if (creative) {
            m_image->SetTexture(creative);
        } else {
            Log::Info("OnCampaignsUpdated()::Can't load image - " + name);
        }
    });
    std::string buttonText = m_cachedCampaign->GetButtonText();
    // The text is empty when the message has no target, and the button is hidden then.
    m_promotionInteractionButton->SetActive(!buttonText.empty());
    m_promotionInteractionButtonText->SetText(buttonText);
}

void UICrossPromoPopup::OnPromotionClicked() {
    if (m_cachedCampaign) {
        Log::Info("OnPromotionClicked() - " + m_cachedCampaign->Name() +
                  ", currentCampaign.TargetUrl : " + m_cachedCampaign->GetCtaTarget());
        m_cachedCampaign->OpenCtaTarget();
    }
    ClosePopup();
}

}  // namespace gridlane
