// Fills the tile of one match, and decides whether the match may be played.
#pragma once

#include "features/campaign/matches/ui_match.h"

namespace gridlane {

class CampaignData;
class IFtueManager;
class IPlayerPrizeService;
class IScreenManager;
class ISinglePlayerMatchHistoryService;

class CampaignPickMatchController : public Object, public IUIMatchController {
    DESCRIBE(CampaignPickMatchController, Object, m_singlePlayerMatchHistoryService, m_playerPrizeService,
             m_tutorialManager, m_ftueManager, m_screenManager)
public:
    CampaignPickMatchController(const gridlane::MatchData& match, const LocationData& location,
                                const CampaignData& targetCampaign)
        : m_matchData(match), m_locationData(location), m_targetCampaign(targetCampaign) {}

    const gridlane::MatchData& MatchData() const { return m_matchData; }
    /// Marks the match as the one to play next.
    void SetIsHighlighted(bool isHighlighted) { m_isHighlighted = isHighlighted; }
    /// If a lesson locks the match, `reason` gets the text that says so.
    bool IsMatchUnlocked(std::string& reason) const;

    void RefreshUI(UIMatch& tile) override;
    void OnClicked(UIMatch& tile) override;

private:
    void ShowPictureAndQuote(UIMatch& tile) const;
    void ShowOpponent(UIMatch& tile) const;
    void ShowWinnings(UIMatch& tile) const;
    void ShowLock(UIMatch& tile);
    void OnLockedButtonClicked();

    Use<ISinglePlayerMatchHistoryService> m_singlePlayerMatchHistoryService;
    Use<IPlayerPrizeService> m_playerPrizeService;
    Use<ITutorialManager> m_tutorialManager;
    Use<IFtueManager> m_ftueManager;
    Use<IScreenManager> m_screenManager;
    const gridlane::MatchData& m_matchData;
    const LocationData& m_locationData;
    const CampaignData& m_targetCampaign;
    bool m_isHighlighted = false;
};

}  // namespace gridlane
