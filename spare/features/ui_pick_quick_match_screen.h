// The screen on which the player chooses an easy, a normal or a hard quick match.
#pragma once

#include "spare/features/ui_quick_match.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class IMatchEngine;
class PlayerMatchHistory;

/// The player's history names the three matches.
class UIPickQuickMatchScreen : public ScreenBase {
    DESCRIBE(UIPickQuickMatchScreen, ScreenBase, m_quickMatchButtons, m_matchEngine, m_history)
public:
    const std::vector<Ref<UIQuickMatch>>& QuickMatchButtons() const { return m_quickMatchButtons; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void SetupButtons(const std::vector<GUID>& matches);
    void OnMatchSelected(const Param& parameter);

    std::vector<Ref<UIQuickMatch>> m_quickMatchButtons;
    Use<IMatchEngine> m_matchEngine;
    Use<PlayerMatchHistory> m_history;
};

}  // namespace gridlane
