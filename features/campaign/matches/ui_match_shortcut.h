// A button that leads to a certain match from elsewhere in the game, for instance to one where a car for a fuse can be
// won.
#pragma once

#include "contracts/match/match_fwd.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IPlayerDeckService;
class ISinglePlayerMatchHistoryService;
class MatchEligibility;

/// A tap routes Match_Selected with this button. If the garage lacks the cars for the match, it tells the player which.
class UIMatchShortcut : public UIElement {
    DESCRIBE(UIMatchShortcut, UIElement, m_button, m_nameLabel, m_screenManager, m_deck, m_history, OnClicked)
public:
    void Setup(const LocationData& location, const gridlane::MatchData& match);
    void OnClicked();
    const gridlane::MatchData* MatchData() const { return m_matchData; }

private:
    Ref<Button> m_button;
    Ref<Label> m_nameLabel;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_deck;
    Use<ISinglePlayerMatchHistoryService> m_history;
    const gridlane::MatchData* m_matchData = nullptr;
    std::shared_ptr<MatchEligibility> m_unmetRequirement;
};

}  // namespace gridlane
