// The result of the whole match, with the stars that the player has won.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/star_bar.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {

class ICarWishlistService;
class IFtueManager;
class ISinglePlayerMatchHistoryService;
class ITutorialManager;
class UIRaceByRace;
class UIStarBar;

/// One of the three large stars.
class MatchResultStar : public Component {
    DESCRIBE(MatchResultStar, Component, m_animator, m_VFXObject)
public:
    static constexpr std::string_view kOnStateName = "MatchResultsStarTriggerOn";
    static constexpr std::string_view kOffStateName = "MatchResultsStarTriggerOff";

    void Play();
    void Stop() { m_VFXObject->SetActive(false); }
    void ResetToOff() { m_animator->Play(kOffStateName); }

private:
    Ref<Animator> m_animator;
    Ref<SceneObject> m_VFXObject;
};

/// The controller fills the screen through its setters, and decides where a tap leads. The stars appear one after
/// another while the screen comes in, and no tap can cut that short.
class UIChallengeExitMatchScreen : public UIScreenWithTrack {
    DESCRIBE(UIChallengeExitMatchScreen, UIScreenWithTrack, m_resultLabel, m_nonClubEventInfoObject1,
             m_nonClubEventInfoObject2, m_starBar, m_starsProTipTitle, m_starsProTipLabel, m_newLocationLabel,
             m_matchResultStars, m_rays, m_starsRoot, m_finishFlags, m_raceByRace, m_tutorialRecapPopupDelay,
             m_wishilistService, m_tutorialManager, m_ftueManager, m_matchEngine, m_matchHistory, PlayStarAnimation,
             OnFullscreenClick)
public:
    static constexpr Color kPlayerWonResultLabelColour{0.078125f, 0.69140625f, 0.90234375f};
    static constexpr Color kPlayerLostResultLabelColour{0.93359375f, 0.25390625f, 0.13671875f};

    /// Shows the result, the stars, the star bar and the tip. The label for a new location is hidden.
    void SetupResult(const MatchResolver& score, int starsWon, const StarPoints& starPoints);
    void SetResultLabelText(ChallengeWinner winner);
    void SetActiveResultLabel(bool isActive);
    void SetStarsWon(int stars);
    int StarsWon() const { return m_starsWon; }
    /// Whether the prize board comes next.
    void SetPrizePickAllowed(bool isAllowed) { m_prizePickAllowed = isAllowed; }
    bool IsPrizePickAllowed() const { return m_prizePickAllowed; }
    void SetBarState(int playerScore, int opponentScore, const StarPoints& starPoints);
    void ResetStarBarState();
    void SetActiveNonClubEventInfoObject1(bool isActive);
    void SetActiveNonClubEventInfoObject2(bool isActive);
    void SetActiveStarsProTipTitleLabel(bool isActive);
    void SetActiveStarsProTipLabel(bool isActive);
    void SetStarsProTipLabelText(const std::string& text);
    void SetActiveNewLocationLabel(bool isActive);
    void SetNewLocationLabelText(const std::string& text);
    /// Shows which location the player has just unlocked, if any.
    void ShowNewLocation();

    /// Lights up that star if the player has won it.
    void PlayStarAnimation(int starIndex);
    void OnFullscreenClick();

    BackKeyAction OnBackKey() const override { return BackKeyAction::SkipMatch; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

protected:
    void OnDisableCallback() override;

private:
    /// Shows how each race went, and a win with its stars, or with flags when the match has no stars.
    void ShowWinOrRaces(bool isWon, bool hasStars);
    bool IsTimeForRecap() const;
    Routine ShowBossPrize(std::shared_ptr<MatchPrizeRecord> board);
    Routine ShowRecap();
    bool MayBeLeft() const;
    void SwitchPrevScreen();

    Ref<Label> m_resultLabel;
    OptionalRef<SceneObject> m_nonClubEventInfoObject1, m_nonClubEventInfoObject2;
    Ref<UIStarBar> m_starBar;
    OptionalRef<Label> m_starsProTipTitle, m_starsProTipLabel, m_newLocationLabel;
    std::vector<Ref<MatchResultStar>> m_matchResultStars;
    Ref<SceneObject> m_rays, m_starsRoot, m_finishFlags;  // shown only after a win
    Ref<UIRaceByRace> m_raceByRace;
    float m_tutorialRecapPopupDelay = 1.25f;  // seconds
    Use<ICarWishlistService> m_wishilistService;
    Use<ITutorialManager> m_tutorialManager;
    Use<IFtueManager> m_ftueManager;
    Use<IMatchEngine> m_matchEngine;
    Use<ISinglePlayerMatchHistoryService> m_matchHistory;

    Use<IUIChallengeExitMatchScreenController> m_controller;
    ChallengeWinner m_winner = ChallengeWinner::None;
    int m_starsWon = 0;
    bool m_prizePickAllowed = false;
    bool m_hasRewardedAdPopupBeenCalled = false;
    Started m_interlude;  // running while a popup is about to open: until then taps do nothing
};

}  // namespace gridlane
