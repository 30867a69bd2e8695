// Reminds players of prizes that they haven't picked yet. Only needed if the server's ladders have prize boards.
#pragma once

#include "engine/core/describe.h"
#include "features/match_flow/match_screen_controllers.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

class IPlayerPrizeService;
class IScreenManager;
class LadderController;
class UIPrizeBoard;

/// Must be held by a shared pointer, and injected. Each object offers one board: that of the first ladder with picks
/// left.
class ClaimMissedLadderPrizesHelper : public Object,
                                      public IUICardAwardScreenController,
                                      public IUIElementController<UIPrizeBoard> {
    DESCRIBE(ClaimMissedLadderPrizesHelper, Object, m_screenManager, m_playerPrizeService)
public:
    ClaimMissedLadderPrizesHelper(std::vector<std::shared_ptr<LadderGL>> ladders, LadderController& controller);

    /// `onFinish` is called when the player leaves the board, or at once if there is none to offer. It may be empty.
    void TryShowPendingPrizePickPopup(std::function<void()> onFinish);

    void RefreshUI(UICardAwardScreen& screen) override;
    void RefreshUI(UIPrizeBoard& board) override;
    void OnSwitchToPrevScreen(UICardAwardScreen& screen) override;
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override { return m_outstandingPrizePicksMatchPrizeRecord; }

private:
    /// Finds a ladder with picks left, and stores it and its board. Returns false if there is none.
    bool GetUnclaimedPrizePicks();
    void Finish();

    Use<IScreenManager> m_screenManager;
    Use<IPlayerPrizeService> m_playerPrizeService;

    std::vector<std::shared_ptr<LadderGL>> m_ladders;
    Ref<LadderController> m_ladderController;
    std::shared_ptr<LadderGL> m_currentLadderGL;
    std::shared_ptr<MatchPrizeRecord> m_outstandingPrizePicksMatchPrizeRecord;  // set until the player leaves the board
    bool m_hasShownPrizePicks = false;
    std::function<void()> m_onFinishAction;
};

}  // namespace gridlane
