// The panel beside the war map for the battle of the sector that was tapped.
#pragma once

#include "features/clubs/battle/ui_club_event_rules.h"
#include "features/clubs/battle/ui_event_information_preview.h"
#include "features/clubs/records/club_event_detail.h"
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"
#include "ui/widgets/numbers/ui_countdown_timer.h"

namespace gridlane {

/// Its parameter is the id of the battle. It switches back to the player's panel when the battle has ended or is gone.
class UIEventInformationSidePanel : public UIClubsMapSidePanel {
    DESCRIBE(UIEventInformationSidePanel, UIClubsMapSidePanel, m_teamColourGradient, m_eventName, m_eventSubName,
             m_eventUICountdownTimer, m_rules, m_eventInformationPreview, m_dormantHint, m_defenderSymbol,
             m_goButtonText, OnGoToEventButtonClicked)
public:
    void OnGoToEventButtonClicked() { GoToEvent(m_currentlyViewingEventId); }

protected:
    void OnShow(const Param& eventId) override;
    void UpdateCallback() override;

private:
    void SetupUI();
    void OnClubEventChanged();
    void OnMapRefreshed();
    void OnCountdownFinished(UICountdownTimer& timer);

    Ref<Image> m_teamColourGradient, m_defenderSymbol;
    Ref<Label> m_eventName, m_eventSubName, m_goButtonText;
    Ref<UICountdownTimer> m_eventUICountdownTimer;
    Ref<UIClubEventRules> m_rules;
    Ref<UIEventInformationPreview> m_eventInformationPreview;
    Ref<SceneObject> m_dormantHint;

    GUID m_currentlyViewingEventId;
    std::shared_ptr<ClubEventDetail> m_clubEventDetail;
};

}  // namespace gridlane
