// A button that leads straight to one match of the campaign.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ISinglePlayerMatchHistoryService;
class LocationData;
class MatchData;

/// A tap routes Match_Selected with the shortcut.
class UIMatchShortcut : public UIElement {
    DESCRIBE(UIMatchShortcut, UIElement, m_button, m_nameLabel, m_matchHistory, OnClicked)
public:
    /// A match that is still locked can't be tapped.
    void Setup(const LocationData& location, const gridlane::MatchData& match);
    const gridlane::MatchData* MatchData() const { return m_matchData; }

private:
    void OnClicked();

    Ref<Button> m_button;
    Ref<Label> m_nameLabel;
    Use<ISinglePlayerMatchHistoryService> m_matchHistory;

    const gridlane::MatchData* m_matchData = nullptr;
};

}  // namespace gridlane
