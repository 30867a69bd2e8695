// The layer above the screens on which the two cards of a race stand.
#pragma once

#include "contracts/match/race_types.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIChallengeCardPanel;
class UIChallengeInfo;
class UIFullCardStatHighlighter;

/// It stays for the whole run. Refreshed with an IUIScreenController of itself, it lets that one mark the winner and
/// the figures that decided; the marks go when the next screen comes.
class UIChallengeCardScreen : public ScreenBase {
    DESCRIBE(UIChallengeCardScreen, ScreenBase, m_challengeInfo, m_challengeCardPanel, m_playerCardStatHighLighter,
             m_opponentCardStatHighLighter, m_playerCardWinnerVFX, m_opponentCardWinnerVFX)
public:
    const Ref<UIChallengeCardPanel>& ChallengeCardPanel() const { return m_challengeCardPanel; }
    /// Just these figures light up, the first as the most important.
    void SetPlayerCardHighlights(const std::vector<HintType>& hints);
    void SetOpponentCardHighlights(const std::vector<HintType>& hints);
    void EnablePlayerWinFX(bool isEnabled);
    void EnableOpponentWinFX(bool isEnabled);

    int SortingOrder() const override { return ScreenLayers::ChallengeCard; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnScreenWillTransitionIn(const Param& screen);
    void OnScreenHasTransitionedIn(const Param& screen);

    Ref<UIChallengeInfo> m_challengeInfo;
    Ref<UIChallengeCardPanel> m_challengeCardPanel;
    Ref<UIFullCardStatHighlighter> m_playerCardStatHighLighter, m_opponentCardStatHighLighter;
    OptionalRef<SceneObject> m_playerCardWinnerVFX, m_opponentCardWinnerVFX;
};

}  // namespace gridlane
