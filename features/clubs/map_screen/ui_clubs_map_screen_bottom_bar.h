// The bar below the war map: the time that is left in the season, and the way to the player's own battle.
#pragma once

#include "engine/ui/control.h"
#include "ui/widgets/numbers/ui_countdown_timer.h"

namespace gridlane {

class ClubsManager;

class UIClubsMapScreenBottomBar : public UIElement {
    DESCRIBE(UIClubsMapScreenBottomBar, UIElement, m_countdownTimer, m_noMoreEventsSpawningText, m_playButton,
             m_clubsManager, OnPlayButtonClick)
public:
    void OnRefreshContent(const Param&) override { ShowSeason(); }
    void OnPlayButtonClick();

protected:
    void UpdateCallback() override;

private:
    void ShowSeason();
    void UpdateNoMoreEventsSpawnedText(TimeSpan timeLeft);

    Ref<UICountdownTimer> m_countdownTimer;
    Ref<Label> m_noMoreEventsSpawningText;
    Ref<Button> m_playButton;
    Use<ClubsManager> m_clubsManager;
    int64_t m_secondShown = 0;
};

}  // namespace gridlane
