// The screen after a season. The player's faction appears on its step of the podium.
#pragma once

#include "features/clubs/rewards/ui_club_event_reward_screen.h"

namespace gridlane {

class UIClubEndOfSeasonRewardScreen : public UIClubEventRewardScreen {
    DESCRIBE(UIClubEndOfSeasonRewardScreen, UIClubEventRewardScreen, m_podium, m_teamSymbol, m_teamName)
public:
    static constexpr const char* kTemplateName = "ClubEndofSeasonRewardScreen";

    void OnRefreshContent(const Param& parameter) override;

    /// Takes the faction's place, counted from 0. Any other than the three counts as the last.
    void SetupSeasonAnimation(int place);
    void SetFactionPositionText(int place);

private:
    Ref<Animator> m_podium;
    Ref<Image> m_teamSymbol;
    Ref<Label> m_teamName;
};

}  // namespace gridlane
