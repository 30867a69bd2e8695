// Shows or hides parts of a screen when an event is routed.
#pragma once

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "engine/ui/canvas_group.h"
#include "foundation/events/router_subscription.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

/// Makes the group visible or invisible when its event is routed. Whether the group can be touched doesn't change.
class EventCodeSetCanvasGroupActive : public Component {
    DESCRIBE(EventCodeSetCanvasGroupActive, Component, m_canvasGroup, m_isActive)
protected:
    void OnCreated() override;
    virtual EnumValue EventCode() const = 0;
    virtual bool IsMeant(const Param& /*parameter*/) const { return true; }

private:
    void OnEvent(const Param& parameter);

    Ref<CanvasGroup> m_canvasGroup;
    bool m_isActive = false;
    RouterSubscription m_eventSubscription;
};

class GameEventCodeSetCanvasGroupActive : public EventCodeSetCanvasGroupActive {
    DESCRIBE(GameEventCodeSetCanvasGroupActive, EventCodeSetCanvasGroupActive, m_gameEventCode)
protected:
    EnumValue EventCode() const override { return m_gameEventCode; }

private:
    GameEventCode m_gameEventCode = GameEventCode::None;
};

class AnalyticsCodeSetCanvasGroupActive : public EventCodeSetCanvasGroupActive {
    DESCRIBE(AnalyticsCodeSetCanvasGroupActive, EventCodeSetCanvasGroupActive, m_analyticsEventCode)
protected:
    EnumValue EventCode() const override { return m_analyticsEventCode; }

private:
    AnalyticsEventCode m_analyticsEventCode = AnalyticsEventCode::None;
};

/// Reacts when the player wants to enter that game mode.
class GameModeEnterSetCanvasGroupActive : public EventCodeSetCanvasGroupActive {
    DESCRIBE(GameModeEnterSetCanvasGroupActive, EventCodeSetCanvasGroupActive, m_gameModeEnum)
protected:
    EnumValue EventCode() const override { return GameEventCode::GameMode_RequestEnterGameMode; }
    bool IsMeant(const Param& parameter) const override;

private:
    std::shared_ptr<GameModeEnum> m_gameModeEnum;
};

}  // namespace gridlane
