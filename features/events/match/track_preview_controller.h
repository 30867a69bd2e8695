// While the player picks a hand, it shows the four sets of tracks of which one will be raced.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "features/match_flow/previews/ui_track_preview_panel.h"
#include "match/events/event_data.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class TrackPreviewController : public Object, public IUIElementController<UITrackPreviewPanel> {
public:
    TrackPreviewController(EventData event, std::string gameModeName)
        : m_event(std::move(event)), m_analyticGameModeName(std::move(gameModeName)) {}
    void RefreshUI(UITrackPreviewPanel& panel) override;

private:
    void Toggle(UITrackPreviewPanel& panel);
    void Close(UITrackPreviewPanel& panel);

    EventData m_event;
    std::string m_analyticGameModeName;
    bool m_isInTrackPreview = false;
};

class PreviewTracksetAnalytic : public PlainAnalytic {
public:
    PreviewTracksetAnalytic(const std::string& eventType, const std::string& eventName,
                            std::optional<int> ladderRung = {});
};

}  // namespace gridlane
