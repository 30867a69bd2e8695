// The campaign as a game mode: how it is entered, and what it asks of the server for a match.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/network/request_settings.h"
#include "features/match_flow/modes/game_mode_manager.h"

namespace gridlane {

class CampaignController;
class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IPlayerPrizeNetworkService;
class IScreenManager;
struct QuitMatchResponseDto;
struct ResolveCampaignMatchResponseDto;
struct RootNetworkResponseDto;

/// Entering fetches the prize boards first; until they are there no screen changes. The mode's NavigationData says
/// where the player lands: see CampaignController::ShowLandingScreen.
class CampaignModeManager : public GameModeManager, public IGamePart {
    DESCRIBE(CampaignModeManager, GameModeManager, m_screenManager, m_dependencyInjector, m_playerPrizeNetwork,
             m_genericNetworkRequestHandler)
public:
    static constexpr const char* kGameMode = "CampaignMode";
    template <class Answer>
    using OnAnswer = std::function<void(std::shared_ptr<Answer>)>;

    CampaignModeManager() : GameModeManager(kGameMode) {}

    // Any callback may be missing. Progress and cards of an answer are handed out before it is called.
    void RequestStartMatch(const MatchData& match, const Hand& playerHand, OnAnswer<RootNetworkResponseDto> success,
                           FailureAction failure = nullptr);
    void RequestResolveMatch(const MatchData& match, const Hand& playerHand,
                             OnAnswer<ResolveCampaignMatchResponseDto> success, FailureAction failure = nullptr);
    void RequestQuitMatch(OnAnswer<QuitMatchResponseDto> success, FailureAction failure, bool doQuietRequest);

    void QuitOpenMatch() override { RequestQuitMatch(nullptr, nullptr, true); }

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override;
    void OnEnter() override;
    void OnExit() override;

private:
    void OnPrizeBoardsReceived();
    void DisposeController();

    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IPlayerPrizeNetworkService> m_playerPrizeNetwork;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    std::shared_ptr<CampaignController> m_campaignController;  // of this entry
};

}  // namespace gridlane
