// One leaderboard: its name, its item, the time left, its rows, and buttons to choose which rows are shown.
#pragma once

#include "engine/ui/control.h"
#include "features/progression/item_leaderboards/ui_item_leaderboard_grid.h"
#include "ui/items/ui_inventory_requirement_element.h"

namespace gridlane {

class IUIItemLeaderboardController {
public:
    virtual ~IUIItemLeaderboardController() = default;
    /// Called in every frame.
    virtual void OnUpdate() = 0;
    virtual void OnMeButtonClick() = 0;
    virtual void OnTopButtonClick() = 0;
    virtual void OnRefreshButtonClick() = 0;
};

class UIItemLeaderboard : public UIElement {
    DESCRIBE(UIItemLeaderboard, UIElement, m_titleText, m_timerText, m_inventoryElement, m_grid, m_meButton,
             m_topButton, m_refreshButton, m_comingSoonOverlay, m_comingSoonGridOverlay, OnMeButtonClick,
             OnTopButtonClick, OnRefreshButtonClick)
public:
    /// Starts without rows and without an item. A pending board has its list covered, and if there is no board, the
    /// whole panel is covered.
    void Setup(IUIItemLeaderboardController& controller, const std::string& title, ItemLeaderboardData::RunState state);
    void SetItem(const InventoryItem* item, std::function<void()> onClick);
    void SetTimerText(std::string text) { m_timerText->SetText(std::move(text)); }
    UIItemLeaderboardGrid& Grid() const { return *m_grid; }

protected:
    void UpdateCallback() override;

private:
    void OnMeButtonClick() { m_controller->OnMeButtonClick(); }
    void OnTopButtonClick() { m_controller->OnTopButtonClick(); }
    void OnRefreshButtonClick() { m_controller->OnRefreshButtonClick(); }

    Ref<Label> m_titleText, m_timerText;
    Ref<UIInventoryRequirementElement> m_inventoryElement;
    Ref<UIItemLeaderboardGrid> m_grid;
    Ref<Button> m_meButton, m_topButton, m_refreshButton;
    Ref<SceneObject> m_comingSoonOverlay, m_comingSoonGridOverlay;
    Ref<IUIItemLeaderboardController> m_controller;
};

}  // namespace gridlane
