// Shows messages as popups over the home screen: each of them once, the oldest first.
#pragma once

#include <memory>
#include <vector>

#include "contracts/game/i_game_part.h"
#include "contracts/marketing/i_campaign_interstitial_service.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/scene/component.h"
#include "features/marketing/campaigns/corvex_campaigns_texture_helper.h"
#include "features/marketing/interstitials/campaign_interstitial_popup_tracker.h"

namespace gridlane {

class PopupBase;
class ScreenBase;

/// Whenever the player arrives at home, it waits for the daily gift and the first offers, and then shows what is due
/// until the player leaves. The server is asked for the messages once for each player of a run.
class CampaignInterstitialContext : public Component, public ICampaignInterstitialService, public IGamePart {
    DESCRIBE(CampaignInterstitialContext, Component, m_timeToWaitUntilUserCanCloseFirstInterstitial, m_campaignsService,
             m_screenManager, m_ftueManager, m_tutorialManager)
public:
    bool HaveInterstitialsBeenDisplayed() const override { return m_player.haveDisplayedInterstitials; }

    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnPause(bool paused) override;

private:
    void OnScreenIn(ScreenBase& screen);
    void OnScreenOut(ScreenBase& screen);
    void OnPopupClosed(PopupBase& popup);
    bool IsPastFirstLessons() const;

    Routine DisplayPass();
    void OnInterstitials(CampaignMessages messages, bool success);
    void LoadTextures();
    bool IsHomeScreenFree() const;
    CampaignMessages::iterator NextMessage();
    void DisplayNext(float closeDelay);
    void CleanUp();

    // Seconds for which the first message can't be closed, so that a tap meant for another popup doesn't dismiss it.
    float m_timeToWaitUntilUserCanCloseFirstInterstitial = 1;
    Use<ICorvexCampaignsService> m_campaignsService;
    Use<IScreenManager> m_screenManager;
    Use<IFtueManager> m_ftueManager;
    Use<ITutorialManager> m_tutorialManager;

    std::shared_ptr<CorvexCampaignsTextureHelper> m_campaignsTextureHelper;  // of this visit to the home screen
    std::shared_ptr<CampaignInterstitialPopupTracker> m_popupTracker;
    CampaignMessage m_activeDisplayedInterstitial;
    struct OfPlayer {
        CampaignMessages interstitialsToDisplayQueue{};
        bool hasRequestedInterstitials = false;
        bool hasReceivedInterstitials = false;
        bool haveDisplayedInterstitials = false;
    };
    OfPlayer m_player;
    Subscriptions m_eventSubscriptions;
    bool m_areAllCampaignTexturesLoaded = false;
};

}  // namespace gridlane
