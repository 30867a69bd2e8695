// For a server whose ladders have boards to pick from: reminds the player of picks that were left over.
#pragma once

#include "engine/core/describe.h"
#include "features/match_flow/match_screen_controllers.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IPlayerPrizeService;
class IScreenManager;
class LadderController;
class UIPrizeBoard;

/// To be shared and injected. It offers one board in its life, that of the first ladder that has picks.
class ClaimMissedLadderPrizesHelper : public Object,
                                      public IUICardAwardScreenController,
                                      public IUIElementController<UIPrizeBoard> {
    DESCRIBE(ClaimMissedLadderPrizesHelper, Object, m_screenManager, m_playerPrizeService)
public:
    ClaimMissedLadderPrizesHelper(std::vector<std::shared_ptr<LadderGL>> ladders, LadderController& controller);

    /// `onFinish`, which may be missing, runs when the player leaves the board; at once when there is none to offer.
    void TryShowPendingPrizePickPopup(std::function<void()> onFinish);

    void RefreshUI(UICardAwardScreen& screen) override;
    void RefreshUI(UIPrizeBoard& board) override;
    void OnSwitchToPrevScreen(UICardAwardScreen& screen) override;
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override { return m_outstandingPrizePicksMatchPrizeRecord; }

private:
    /// Remembers ladder and board.
    bool GetUnclaimedPrizePicks();
    void Finish();

    Use<IScreenManager> m_screenManager;
    Use<IPlayerPrizeService> m_playerPrizeService;

    std::vector<std::shared_ptr<LadderGL>> m_ladders;
    Ref<LadderController> m_ladderController;
    std::shared_ptr<LadderGL> m_currentLadderGL;
    std::shared_ptr<MatchPrizeRecord> m_outstandingPrizePicksMatchPrizeRecord;  // until the player leaves it
    bool m_hasShownPrizePicks = false;
    std::function<void()> m_onFinishAction;
};

}  // namespace gridlane
