// The layer above the other screens that shows the two cards of a race.
#pragma once

#include "contracts/match/race_types.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIChallengeCardPanel;
class UIChallengeInfo;
class UIFullCardStatHighlighter;

/// The screen stays open for the whole run. Refreshed with an IUIScreenController of this screen, it lets that
/// controller mark the winner and the figures that decided the race. The marks disappear when the next screen comes.
class UIChallengeCardScreen : public ScreenBase {
    DESCRIBE(UIChallengeCardScreen, ScreenBase, m_challengeInfo, m_challengeCardPanel, m_playerCardStatHighLighter,
             m_opponentCardStatHighLighter, m_playerCardWinnerVFX, m_opponentCardWinnerVFX)
public:
    const Ref<UIChallengeCardPanel>& ChallengeCardPanel() const { return m_challengeCardPanel; }
    /// Lights up these figures and no others. The first is shown as the most important.
    void SetPlayerCardHighlights(const std::vector<HintType>& hints);
    void SetOpponentCardHighlights(const std::vector<HintType>& hints);
    void EnablePlayerWinFX(bool isEnabled);
    void EnableOpponentWinFX(bool isEnabled);

    int SortingOrder() const override { return ScreenLayers::ChallengeCard; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnScreenHasTransitionedIn(ScreenBase& screen);

    Ref<UIChallengeInfo> m_challengeInfo;
    Ref<UIChallengeCardPanel> m_challengeCardPanel;
    Ref<UIFullCardStatHighlighter> m_playerCardStatHighLighter, m_opponentCardStatHighLighter;
    OptionalRef<SceneObject> m_playerCardWinnerVFX, m_opponentCardWinnerVFX;
};

}  // namespace gridlane
