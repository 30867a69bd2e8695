// The campaign as a game mode: how the player enters it, and its requests to the server about matches.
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
class PlayerMatchPrizes;
struct QuitMatchResponseDto;
struct ResolveCampaignMatchResponseDto;
struct RootNetworkResponseDto;

/// When the player enters, it first fetches the prize boards, and the screen changes only when they have arrived. The
/// mode's NavigationData decides where the player lands: see CampaignController::ShowLandingScreen.
class CampaignModeManager : public GameModeManager, public IGamePart {
    DESCRIBE(CampaignModeManager, GameModeManager, m_screenManager, m_dependencyInjector, m_playerPrizeNetwork,
             m_matchPrizes, m_genericNetworkRequestHandler)
public:
    static constexpr const char* kGameMode = "CampaignMode";
    template <class Answer>
    using OnAnswer = std::function<void(std::shared_ptr<Answer>)>;

    CampaignModeManager() : GameModeManager(kGameMode) {}

    // Any callback may be empty. It is called after the progress and the cards of the answer have been handed out.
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
    Routine Land();
    void DisposeController();

    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IPlayerPrizeNetworkService> m_playerPrizeNetwork;
    Use<PlayerMatchPrizes> m_matchPrizes;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    std::shared_ptr<CampaignController> m_campaignController;  // a new one for each entry
    Started m_landing;
};

}  // namespace gridlane
