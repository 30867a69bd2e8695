// Shows who has won a race, with both explanations that the game has for it side by side.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIDebugRaceReasonsPanel : public UIElement {
    DESCRIBE(UIDebugRaceReasonsPanel, UIElement, m_legacyReasons, m_winnerText, m_v2Reasons)
public:
    void SetLegacyReason(const std::string& valueToSet) { m_legacyReasons->SetText(valueToSet); }
    void SetWinner(ChallengeWinner winner);
    /// One text for each label; texts without a label are dropped.
    void SetV2Reasons(const std::vector<std::string>& valuesToSet);

private:
    Ref<Label> m_legacyReasons;
    Ref<Label> m_winnerText;
    std::vector<Ref<Label>> m_v2Reasons;
};

}  // namespace gridlane
