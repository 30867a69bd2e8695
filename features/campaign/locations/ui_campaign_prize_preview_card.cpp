/*
 * Setup fills the widgets from one prize car and keeps a copy of its data; OnClicked later hands
 * the card record from that copy to the information popup, so Setup has to come first.
 */
#include "features/campaign/locations/ui_campaign_prize_preview_card.h"

#include "cards/card_record.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICampaignPrizePreviewCard)

void UICampaignPrizePreviewCard::Setup(const CampaignPrizeCarData& car) {
    m_campaignPrizeCarData = car;
    m_loadCarImageAsyncHelper->ReplaceImage(car.m_cardData->GetCardThumbnailPath());
    UIUtils::SetText(m_rQText, car.m_cardData->HandRating());
    UIUtils::SetGameObjectActive(m_claimedPanel, car.m_isClaimed);
    for (const Ref<Image>& image : m_tierColourableObjects) {
        UIUtils::SetColour(image, UIUtils::GetTierColour(car.m_cardData->Tier()));
    }
    // Hidden by transparency, so the object stays active, unlike the banner.
    UIUtils::SetImageAlpha(m_bossCarParticles, car.m_isBossCar ? 1 : 0);
    UIUtils::SetGameObjectActive(m_finalRaceBanner, car.m_isBossCar);
}

void UICampaignPrizePreviewCard::OnClicked() {
    // A tap during a transition is dropped, not queued.
    if (!m_screenManager->IsScreenOrPopupTransitioning()) {
        m_screenManager->Open<UICardInfoPopup>(m_campaignPrizeCarData.m_cardRecord);
    }
}

}  // namespace gridlane
