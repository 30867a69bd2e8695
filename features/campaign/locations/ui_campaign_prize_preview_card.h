// A small picture of a car that the player can win in a location. A tap shows its card.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/campaign/locations/campaign_prize_car_data.h"
#include "ui/widgets/ui_load_image_async_helper.h"

namespace gridlane {

class UICampaignPrizePreviewCard : public UIElement {
    DESCRIBE(UICampaignPrizePreviewCard, UIElement, m_loadCarImageAsyncHelper, m_claimedPanel, m_tierColourableObjects,
             m_rQText, m_bossCarParticles, m_finalRaceBanner, m_screenManager, OnClicked)
public:
    void Setup(const CampaignPrizeCarData& car);
    void OnClicked();

private:
    Ref<UILoadRawImageAsyncHelper> m_loadCarImageAsyncHelper;
    Ref<SceneObject> m_claimedPanel;
    std::vector<Ref<Image>> m_tierColourableObjects;
    Ref<Label> m_rQText;
    Ref<Image> m_bossCarParticles;
    Ref<SceneObject> m_finalRaceBanner;
    Use<IScreenManager> m_screenManager;
    CampaignPrizeCarData m_campaignPrizeCarData;
};

}  // namespace gridlane
