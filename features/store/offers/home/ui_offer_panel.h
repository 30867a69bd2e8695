// The two most important offers on the home screen. If there are fewer, panels lead to the game's community.
#pragma once

#include <string>
#include <vector>

#include "contracts/analytics/i_analytics_service.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/routine.h"
#include "features/store/offers/home/ui_offer.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class PlayerOffers;
class UIOptionsScreen;

/// Offers with a priority below 0 appear only in the store.
///
/// The panel also greets a new player, once: with the welcome box, and then with the starter offer. Both wait until the
/// offers have been loaded and nothing else is open on the home screen.
class UIOfferPanel : public UIElement {
    DESCRIBE(UIOfferPanel, UIElement, m_offerButtons, m_facebookLikePanelRoot, m_corvexTVPanelRoot,
             m_corvexTVPanelImage, m_corvexTVPanelImageName, m_forumPanelRoot, m_screenManager, m_tutorialManager,
             m_offers, m_playerService, m_analyticsService, OnFacebookLikeClicked, OnCorvexTVClicked, OnForumClicked)
public:
    static constexpr const char* kTutorialLockedBoxShownKey = "TutorialLockedBoxShown";

    /// Loads its pictures before it is first shown.
    void DoPrewarm();
    bool HasPrewarmed() const;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

private:
    void RefreshPanel();
    bool HasFinishedFirstMatches() const;
    bool CanShowTutorialLockedBox() const;
    bool CanShowStarterOffer() const;
    Routine Greet();
    Routine WaitForItsTurn();
    /// Returns the name of the popup, or an empty text when there is none to open.
    std::string OpenStarterOffer();
    void OnFacebookLikeClicked();
    void OnCorvexTVClicked();
    void OnForumClicked();
    void OpenLink(const std::string& (UIOptionsScreen::*link)() const) const;

    std::vector<Ref<UIOffer>> m_offerButtons;
    Ref<SceneObject> m_facebookLikePanelRoot, m_corvexTVPanelRoot, m_forumPanelRoot;
    Ref<UILoadedImage> m_corvexTVPanelImage;
    std::string m_corvexTVPanelImageName;
    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<PlayerOffers> m_offers;
    Use<IPlayerService> m_playerService;
    Use<IAnalyticsService> m_analyticsService;
    Started m_greeting;
};

}  // namespace gridlane
