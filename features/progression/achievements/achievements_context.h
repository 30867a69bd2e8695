// Feeds the achievements with news of the game, and opens their screen when AchievementsGameModeEnum is entered.
#pragma once

#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "contracts/progression/i_achievements_service.h"
#include "engine/scene/component.h"
#include "features/progression/achievements/achievements_manager.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class AchievementsLocalServerNetworkHandler;
class AchievementsScreenController;
class GameModeEnum;
class IScreenManager;
struct GameSyncResponseDto;

/// Rests while the feature is off or the server has no tracks: each boot sync may change that.
class AchievementsContext : public Component, public IAchievementsService, public IGamePart {
    DESCRIBE(AchievementsContext, Component, m_useLocalServer, m_screenManager, m_dependencyInjector, m_networkHandler)
public:
    static constexpr int kCannotEnterNullCurrentAchievementTrack = -1;

    /// For developers: from the next boot sync on, AchievementsLocalServerNetworkHandler answers instead of the server.
    bool m_useLocalServer = false;
    /// Switches to that handler at once, or back to the server.
    void SwitchServer(bool useLocalServer);
    /// Null unless that handler is in use.
    const std::shared_ptr<AchievementsLocalServerNetworkHandler>& LocalServer() const { return m_localServer; }

    AchievementsManager& Manager() const;

    int GetOverallClaimablePrizesCount() const override { return Manager().GetOverallClaimablePrizesCount(); }
    bool HasAchievementTracks() const override { return Manager().HasAchievementTracks(); }
    bool HasOnboardingTrackFinished() const override { return Manager().HasOnboardingTrackFinished(); }

    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    struct OfPlayer {
        std::shared_ptr<AchievementsManager> manager{};                    // created on first use
        std::shared_ptr<AchievementsScreenController> screenController{};  // that of the last visit
        bool canUpdate = false;                                            // whether there are any tracks
        bool hasOpenedScreenFirstTime = false;
    };

    void OnBootSyncComplete(const GameSyncResponseDto& answer);
    void OnPlayerSetLevel(int level);
    void OnNetworkReceivePlayerData(const RecordList<AchievementsPlayerDatumDto>& playerData);
    void AskAgain();

    void OnRequestEnterGameMode(gridlane::GameModeEnum& mode);
    void OpenScreen();
    void TrySendOpenedScreenFirstTimeAnalytic();
    bool IsScreenOnTop() const;
    /// The screen hasn't opened, so the goal that should have been shown there mustn't wait for the next visit.
    void ForgetTarget();

    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IGenericNetworkRequestHandler> m_networkHandler;

    std::shared_ptr<AchievementsLocalServerNetworkHandler> m_localServer;
    mutable OfPlayer m_player;
    Freshness m_freshness{this, &AchievementsContext::AskAgain};
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
