// The base of everything on the game's screens: screens, popups, panels, list entries and widgets.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "foundation/events/event_router.h"

namespace engine {
class Label;
}  // namespace engine

namespace gridlane {

/// A screen reports what happens to it by broadcasts. They reach all elements on the screen's object and below it, even
/// inactive ones. If you override one of the hooks, call that of the base class, too.
class UIElement : public Component {
    DESCRIBE(UIElement, Component, m_useUILocalisedTexts)
public:
    void BroadcastOnInit(const Param& parameter);
    void BroadcastOnRefreshContent(const Param& parameter);
    void BroadcastOnWillTransitionIn();
    void BroadcastOnWillTransitionOut();
    void BroadcastOnHasTransitionedIn();
    void BroadcastOnHasTransitionedOut();
    /// These two start and stop the per-frame hooks of all elements. Hidden screens stay active, but their hooks are
    /// stopped.
    void BroadcastOnEnable();
    void BroadCastOnDisable();
    void BroadcastOnWillBecomeTopPopup();

    /// Called once, when the screen or popup is created. The element at its root may be called twice.
    virtual void OnInit(const Param& /*parameter*/) {}
    /// Called each time the screen is shown, and on request. The parameter is plain data or a controller
    /// (ui_controllers.h).
    virtual void OnRefreshContent(const Param& /*parameter*/) {}
    virtual void OnWillTransitionIn() {}
    /// Ends the event subscriptions that aren't marked with Keep.
    virtual void OnWillTransitionOut();
    virtual void OnHasTransitionedIn() {}
    virtual void OnHasTransitionedOut() {}
    /// Called when the popup above this one starts to close.
    virtual void OnWillBecomeTopPopup() {}

    /// Replaces the keys in all labels of this object and below it with the texts in the player's language.
    void LocaliseTextComponents();

protected:
    void OnCreated() final;
    void OnFirstFrame() final;
    void OnFrame() final;
    void OnLateFrame() final;
    void OnDestroyed() final;

    /// Override these instead of the engine's hooks above. The per-frame ones are called only while the element is
    /// logically enabled.
    virtual void AwakeCallback() {}
    virtual void StartCallback() {}
    virtual void UpdateCallback() {}
    virtual void LateUpdateCallback() {}
    virtual void OnEnableCallback() {}
    virtual void OnDisableCallback() {}
    virtual void OnDestroyCallback();

    /// Leaves empty texts, numbers and texts that begin with "~" unchanged.
    void LocaliseTextComponent(Label& text);
    /// Subscribes to events until the element's screen leaves: Listen({UIEventCode::TopBar_Show},
    /// &UITopBar::OnShow).
    template <class C, class... A>
    RouterSubscription& Listen(CodesFor<A...> codes, void (C::*handler)(A...)) {
        return m_eventSubscriptions.Listen(static_cast<C*>(this), std::move(codes), handler);
    }
    void ClearEventSubscriptions();

    bool m_useUILocalisedTexts = false;  // whether only texts of the class UILocalisedText are keys
    Subscriptions m_eventSubscriptions;
    bool m_isEnabled = false;  // logically enabled, whatever the engine's state is

private:
    template <class... A>
    void Broadcast(void (UIElement::*hook)(A...), A... arguments);
    void Enable();
    void Disable();
};

}  // namespace gridlane
