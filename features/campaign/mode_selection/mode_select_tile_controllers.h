// The controllers that fill the tiles of the driving lessons and of the campaigns.
#pragma once

#include "contracts/match/match_fwd.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class CampaignData;
class IFtueManager;
class IPlayerService;
class IScreenManager;
class ISinglePlayerMatchHistoryService;
class UICampaignLocationLock;

/// Shows the next lesson.
class FtueModeSelectTileController : public Object, public IUISinglePlayerModeTileController {
public:
    FtueModeSelectTileController(std::shared_ptr<GameModeEnum> mode, IFtueManager& lessons);

    void RefreshUI(UISinglePlayerModeSelectTile& tile) override;
    void RefreshUI(UISinglePlayerModeSelectTileProgress& progress) override;
    void OnButtonClicked() override;

private:
    std::shared_ptr<GameModeEnum> m_ftueModeEnum;
    Ref<IFtueManager> m_ftueManager;
};

/// Shows the location that the player has reached, and their share of the campaign's stars.
class CampaignModeSelectTileController : public Object, public IUISinglePlayerModeTileController {
public:
    /// Asked each time the tile is shown: a match may have opened the next location.
    using LocationShown = std::function<const LocationData*()>;

    CampaignModeSelectTileController(std::shared_ptr<GameModeEnum> mode, const CampaignData& campaign,
                                     LocationShown shown, ISinglePlayerMatchHistoryService& history);

    void RefreshUI(UISinglePlayerModeSelectTile& tile) override;
    void RefreshUI(UISinglePlayerModeSelectTileProgress& progress) override;
    void OnButtonClicked() override;

protected:
    virtual bool IsOpen() const { return true; }

    std::shared_ptr<GameModeEnum> m_campaignGameModeEnum;
    const CampaignData& m_campaignData;
    LocationShown m_locationShown;
    Ref<ISinglePlayerMatchHistoryService> m_playerMatchHistory;
};

/// Used when there are several campaigns. The campaign is locked until the player has the stars and the level that its
/// first location asks for.
class CampaignModeSelectTileControllerV2 : public CampaignModeSelectTileController,
                                           public IUIElementController<UICampaignLocationLock> {
public:
    CampaignModeSelectTileControllerV2(std::shared_ptr<GameModeEnum> mode, const CampaignData& campaign,
                                       LocationShown shown, ISinglePlayerMatchHistoryService& history,
                                       IPlayerService& player, IScreenManager& screenManager);

    using CampaignModeSelectTileController::RefreshUI;
    void RefreshUI(UICampaignLocationLock& lock) override;
    void OnButtonClicked() override;

protected:
    bool IsOpen() const override { return IsUnlockedByStars() && IsUnlockedByRq(); }

private:
    const LocationData& FirstLocation() const;
    bool IsUnlockedByStars() const;
    bool IsUnlockedByRq() const;
    std::string WhyLocked() const;

    Ref<IPlayerService> m_playerService;
    Ref<IScreenManager> m_screenManager;
};

}  // namespace gridlane
