// The map of a campaign.
#pragma once

#include "contracts/match/match_fwd.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UILocationGrid;
class UIPickLocationScreen;

class IUIPickLocationScreenController : public IUIScreenController<UIPickLocationScreen> {
public:
    // Gets the location itself, whether the event carried a tile or the data.
    virtual void OnLocationSelected(UIPickLocationScreen& screen, const LocationData& selectedLocationData) = 0;
};

/// It reacts to Location_Selected, no matter who routes it.
class UIPickLocationScreen : public ScreenBase {
    DESCRIBE(UIPickLocationScreen, ScreenBase, m_locationGrid)
public:
    const Ref<UILocationGrid>& LocationGrid() const { return m_locationGrid; }

    // Holds the transition back until the grid has been populated, unless there is no controller.
    bool ReadyForTransitionIn() const override;
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    // Handles the event that OnWillTransitionIn subscribes to.
    void OnLocationSelected(const Param& parameter);

    Ref<UILocationGrid> m_locationGrid;
    // Replaced on each refresh, and null if the parameter held no such controller.
    Ref<IUIPickLocationScreenController> m_controller;
};

}  // namespace gridlane
