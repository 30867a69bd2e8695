// Tells who has won a race, as soon as the winner crosses the line.
#pragma once

#include "contracts/match/match_fwd.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

/// The other car may follow much later, so the player reads, hears and sees by its colour whose win it is. The
/// spectators cheer.
class UIWinnerSign : public Component {
    DESCRIBE(UIWinnerSign, Component, m_plate, m_text, m_gap)
public:
    /// `opponent` is the name that the player knows.
    void Show(const ChallengeResult& race, const std::string& opponent);
    /// By how much, so many seconds after the start. It grows until the other car is in.
    void ShowGap(const ChallengeResult& race, float raceSeconds);

private:
    Ref<Image> m_plate;
    Ref<Label> m_text, m_gap;
    int m_cheer = 0;  // the last one that was heard
};

}  // namespace gridlane
