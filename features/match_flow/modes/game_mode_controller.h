// The base of every game mode's controller, which leads the player through the screens of a match.
#pragma once

#include "engine/core/while_alive.h"
#include "features/match_flow/modes/match_controller.h"

namespace gridlane {

class GameModeManager;
class IAnalyticsService;
class IDependencyInjector;
class ILocalisationService;
class IPlayerLevelService;
class IPlayerPrizeService;
class IRandomHandGenerator;
class MatchEligibilityGroup;
class RaceResultsController;
class ScreenTransitionTimeAnalyticsService;

/// The mode's manager creates and injects a controller each time the mode is entered, and disposes of it when the mode
/// is left. Screens may hold it a while longer, and a failed request ends the mode in the middle of a match: so every
/// step must cope with a match engine in which nothing is selected.
///
/// This base adds the picking of the hand. A mode adds how its match is set up and resolved, and where the player goes
/// afterwards.
class GameModeController : public MatchController, public IUIPickPlayerDeckScreenControllerV2 {
    DESCRIBE(GameModeController, MatchController, m_playerLevelService, m_playerPrizeService, m_localisationService,
             m_analyticsService)
public:
    GameModeController(GameModeManager& modeManager, IDependencyInjector& injector);
    virtual void Dispose();
    /// True once Dispose was called. A match can't go on from its screens then.
    bool IsDisposed() const { return m_isDisposed; }

    using MatchController::OnHasTransitionedIn;
    using MatchController::RefreshUI;
    void RefreshUI(IPickPlayerDeckScreen& screen) override;
    CardRecordList GetCurrentHand() override;
    void OnHasTransitionedIn(IPickPlayerDeckScreen&) override {}
    bool CanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void OnHandValidate(IPickPlayerDeckScreen&) override { SetupMatch(*m_matchEngine); }

    void RefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void ResolveMatch(UIQuickChallengeCardPickScreen& screen) override;

    /// These add why the race was won.
    void RefreshUI(UIChallengeResultsScreen& screen) override;
    void OnHasTransitionedIn(UIChallengeResultsScreen& screen) override;

protected:
    /// For the answers of the server and whatever else comes later: the callback does nothing once the mode is left.
    template <class Function>
    auto WhileInMode(Function function) {
        return WhileAlive(this, [this, function](const auto&... arguments) {
            if (!m_isDisposed) {
                function(arguments...);
            }
        });
    }
    /// The highest total rating that the hand may have: the player's level, unless the match sets a lower limit.
    int HandRatingLimit() const;
    /// Fills the hand with random cars from the garage, within HandRatingLimit.
    virtual void GetRandomHand();
    /// Checks the mode's own rules for a full hand of cards that can race, and tells the player if one is broken.
    virtual bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) = 0;
    /// Tells the player whether the match or their level limits the hand's rating. The first time a story explains
    /// ratings instead.
    void ShowHandAboveMaxRatingReason() const;
    /// Whether the hand has the cards that the match demands. If not, the player is told what it lacks. `requirements`
    /// may be null.
    bool MeetsRequirements(const MatchEligibilityGroup* requirements) const;
    /// Starts the match, and shows the screen on which the cards are set against the races.
    virtual void SetupMatch(IMatchEngine& matchEngine) = 0;
    virtual void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) = 0;
    virtual void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) = 0;
    /// Call it before leading back from there to the hand.
    void KeepGarageAsLeft() const;
    /// Sends the chosen order of the cards to the server, and shows the first race once it has answered.
    virtual void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) = 0;

    void SendMatchResultAnalytic(MatchResolver& matchResolver) override = 0;
    void OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen&) override {}
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override = 0;

    Use<IPlayerLevelService> m_playerLevelService;
    Use<IPlayerPrizeService> m_playerPrizeService;
    Use<ILocalisationService> m_localisationService;
    Use<IAnalyticsService> m_analyticsService;
    Ref<GameModeManager> m_modeManager;
    std::shared_ptr<IRandomHandGenerator> m_randomHandGenerator;  // null unless the feature HandSelect is on

private:
    bool ExplainsResults() const;

    bool m_isDisposed = false;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_simulationScreenTransitionAnalyticsService;
    std::shared_ptr<RaceResultsController> m_raceResultsController;  // null unless the feature RaceResultsUpdate is on
};

}  // namespace gridlane
