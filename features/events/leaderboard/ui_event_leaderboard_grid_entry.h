// One row of a leaderboard. The player's own row has a light background.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

// Declares the row that the leaderboard list reuses for its entries. IsOnscreenCallback fills it,
// with the private methods as its steps, and IsOffscreenCallback puts the default picture back.
// The steps get the entry or the event as arguments, and the row keeps neither in a field of its
// own.
class EventGL;
class EventLeaderboardEntryData;
class IEventModeManager;
class IMatchEngine;
class UILeaderboardFactionMarks;
class UIProfilePicture;

class UIEventLeaderboardGridEntry : public UIGridEntry {
    DESCRIBE(UIEventLeaderboardGridEntry, UIGridEntry, m_playerHighlight, m_normalEventPlayerHighlightColor,
             m_clubPlayerHighlightColour, m_tierHighlight, m_profilePicture, m_positionLabel, m_nameLabel,
             m_winLossLabel, m_scoreLabel, m_scoreDeltaRoot, m_scoreDeltaLabel, m_factionMarks, m_matchEngine,
             m_eventModeManager)
public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    void SetTexts(const EventLeaderboardEntryData& entry, bool isPlayer);
    void SetProfilePicture(const EventLeaderboardEntryData& entry, bool isPlayer);
    void SetScoreDeltaLabel(std::optional<int> delta);
    Color GetTierHighlightColour(const EventGL& event, int position) const;

    Ref<Image> m_playerHighlight, m_tierHighlight;
    // Lies behind the player's own row in a normal event, and the next one in a club event. Both
    // have to contrast with Look::kPage, the colour of the texts there.
    Color m_normalEventPlayerHighlightColor = Look::kText;
    Color m_clubPlayerHighlightColour = Look::kText;
    Ref<UIProfilePicture> m_profilePicture;
    Ref<Label> m_positionLabel, m_nameLabel, m_winLossLabel, m_scoreLabel;
    // A layout may lack this and the next two, so check them or go through UIUtils.
    OptionalRef<SceneObject> m_scoreDeltaRoot;
    OptionalRef<Label> m_scoreDeltaLabel;
    OptionalRef<UILeaderboardFactionMarks> m_factionMarks;
    Use<IMatchEngine> m_matchEngine;
    Use<IEventModeManager> m_eventModeManager;
};

}  // namespace gridlane
