// The festivals: short series of matches that cost festival passes, and in which the player wins cars and packs.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/network/reply.h"
#include "features/festivals/festival_data.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "network/requests/festival_requests.h"
#include "platform/variables/variable.h"

namespace gridlane {

class FestivalController;
class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IScreenManager;

/// From the start of the game on it handles the requests for a sync. When the player enters the mode, the
/// CurrentMatchGUID of its asset names the festival. The FestivalController then shows the screens, and sends its
/// requests through this manager.
class FestivalModeManager : public GameModeManager, public IGamePart {
    DESCRIBE(FestivalModeManager, GameModeManager, m_dependencyInjector, m_genericNetworkRequestHandler,
             m_screenManager)
public:
    static constexpr const char* kGameMode = "FestivalMode";

    FestivalModeManager();

    /// Both are empty until the server has sent them.
    const std::optional<FestivalConfig>& Config() const { return m_config; }
    const std::shared_ptr<FestivalMainPlayerData>& MainPlayerData() const { return m_mainPlayerData; }
    /// Null unless the player is in the mode.
    const std::shared_ptr<FestivalController>& Controller() const { return m_festivalController; }

    /// Fetches the rules and the player's progress, as REQUEST_SYNC_MAIN_PLAYER_DATA does.
    Reply<FestivalSyncResponseDto> RequestSync();
    void RequestResolveMatch(const FestivalMatchPlace& match, std::vector<GUID> cardsByRace);
    /// Makes the controller present the prize of the last match, once. The server has sent it together with the result.
    void RequestClaimPrize();
    void SendMatchStartAnalytic(const FestivalMatchPlace& match) const;
    void SendMatchResultAnalytic(const FestivalMatchPlace& match, MatchResolver& matchResolver);

    void ForgetPlayer() override { m_mainPlayerData = nullptr; }

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnAwake() override;
    void OnEnter() override;
    void OnExit() override;
    /// The game remembers one hand for each area.
    std::string GetEventHandMemoryName() const override;

private:
    /// What the last match has won: a single card, or those of a pack.
    struct FestivalRewardedPrizeData {
        std::shared_ptr<CardRecord> newCard{};
        CardRecordList newCardRecords{};  // the cards of a pack
    };

    void RequestFestivalConfig();
    void OnNetworkReceivedFestivalsConfig(const FestivalsConfigDto& record);
    bool ApplyConfig(const FestivalsConfigDto* record);
    void OnSyncRequested() { RequestSync(); }
    void OnReceiveFestivalSync(const Reply<FestivalSyncResponseDto>& reply);

    void ProcessResolveMatchResponseDto(const FestivalMatchPlace& match, const ResolveFestivalMatchResponseDto& answer);
    void ReceiveRewardedPrizesDataFromServer(const FestivalMatchPlace& match, const FestivalPrizeDto* won);
    void PrepareClaimPrizeAnalytic(const FestivalMatchPlace& match, const GUID& prize);
    void SendClaimPrizeAnalytic(const MatchResolver& matchResolver);

    void OnFtueFestivalStart(TutorialStory story);
    void OnFtueFestivalAreaScreenClicked();
    void OnFtueFestivalCompleted();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<IScreenManager> m_screenManager;
    std::shared_ptr<CurrencyVariable> m_festivalPassesVariable;
    std::shared_ptr<IntVariable> m_festivalPassLimitVariable;

    std::optional<FestivalConfig> m_config;
    std::shared_ptr<FestivalMainPlayerData> m_mainPlayerData;
    std::shared_ptr<FestivalController> m_festivalController;
    FestivalRewardedPrizeData m_festivalRewardedPrizeData;
    std::optional<FestivalClaimPrizeData> m_lastFestivalMatchPrizeData;
};

}  // namespace gridlane
