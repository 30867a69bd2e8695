// A rung as a simple row, with its number and its only prize.
#pragma once

#include "engine/ui/label.h"
#include "match/ladders/ladder_prize.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class UILadderPrizes;

/// Its item is a LadderMatchPrizeGridEntryController.
class UILadderPrizeGridEntry : public UIGridEntry {
    DESCRIBE(UILadderPrizeGridEntry, UIGridEntry, m_ladderPrize, m_roundText, m_prizeClaimedObject)
public:
    void Show(int round, const LadderPrize* prize);
    // Switches only the mark; the number and the prize stay as Show left them.
    void SetClaimed(bool isClaimed) { m_prizeClaimedObject->SetActive(isClaimed); }

    // Does nothing if the item of the row is of another type.
    void IsOnscreenCallback() override;

private:
    Ref<UILadderPrizes> m_ladderPrize;
    Ref<Label> m_roundText;
    Ref<SceneObject> m_prizeClaimedObject;
};

// Keeps the data of one rung apart from its row, so that progress can be updated while no row
// shows it.
class LadderMatchPrizeGridEntryController : public Object {
public:
    LadderMatchPrizeGridEntryController(int round, int rungsBeaten, std::shared_ptr<LadderPrize> prize)
        : m_roundNumber(round), m_playerProgress(rungsBeaten), m_ladderPrize(std::move(prize)) {}

    void SetUpUI(UILadderPrizeGridEntry& row);
    void UpdatePlayerProgress(int rungsBeaten);

private:
    // Counted from 0.
    int m_roundNumber;
    // How many rungs are beaten, which is also the round of the next one to beat.
    int m_playerProgress;
    // Kept here because the row is given only a plain pointer to it.
    std::shared_ptr<LadderPrize> m_ladderPrize;
    // The row that was last set up, empty before the first.
    Ref<UILadderPrizeGridEntry> m_panel;
};

}  // namespace gridlane
