// The list of events. The first tile leads to the clubs. Then come the running events sorted by their end, the coming
// ones sorted by their start, and those that are over.
#pragma once

#include "engine/animation/animator.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class ClubsManager;
class EventManager;
class UIClubEvent;
class UIEventMatch;

class UIEventMatchGrid : public UIPooledScroll {
    DESCRIBE(UIEventMatchGrid, UIPooledScroll, m_eventManager, m_clubsManager)
public:
    bool HasEvents() const { return !m_eventMatchGridData.empty(); }

    GridItems GridDataSource() const override { return m_eventMatchGridData; }
    Param GridDataSourceFocus() const override { return m_eventMatchGridFocusObject; }
    /// If the parameter is an event, the list scrolls to it.
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void Build();
    void Rebuild();

    Use<EventManager> m_eventManager;
    Use<ClubsManager> m_clubsManager;
    std::vector<Param> m_eventMatchGridData;  // first the clubs' mode, then the events
    Param m_eventMatchGridFocusObject;
};

/// Its animation has one state each for running, coming and finished events.
class UIEventMatchGridEntry : public UIGridEntry {
    DESCRIBE(UIEventMatchGridEntry, UIGridEntry, m_eventMatch, m_stateController, m_unregisteredPanel, m_clubEvent,
             m_eventManager)
public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    Ref<UIEventMatch> m_eventMatch;
    Ref<UIClubEvent> m_clubEvent;  // shown in place of an event
    Ref<Animator> m_stateController;
    OptionalRef<SceneObject> m_unregisteredPanel;
    Use<EventManager> m_eventManager;
};

}  // namespace gridlane
