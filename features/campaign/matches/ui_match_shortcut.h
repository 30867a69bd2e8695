// A button that leads to one match from elsewhere in the game, such as to one where a car for fusing can be won.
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

/// It routes Match_Selected with itself, or tells the player which cars the garage lacks.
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
