// The base of everything on the game's screens: screens, popups, panels, list entries and widgets.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "foundation/events/event_router.h"

namespace engine {
class Label;
}  // namespace engine

namespace gridlane {

/// A screen tells all elements below it together what happens to it: the broadcasts reach every element of an object
/// and of all below it, inactive ones too. Who overrides one of the hooks calls the base's as well.
class UIElement : public Component {
    DESCRIBE(UIElement, Component, m_useUILocalisedTexts)
public:
    void BroadcastOnInit(const Param& parameter);
    void BroadcastOnRefreshContent(const Param& parameter);
    void BroadcastOnWillTransitionIn();
    void BroadcastOnWillTransitionOut();
    void BroadcastOnHasTransitionedIn();
    void BroadcastOnHasTransitionedOut();
    /// The per-frame hooks of all elements run, or rest. Hidden screens stay active but rest.
    void BroadcastOnEnable();
    void BroadCastOnDisable();
    void BroadcastOnWillBecomeTopPopup();

    /// Once, when the screen or popup was made; its own root may hear it twice.
    virtual void OnInit(const Param& /*parameter*/) {}
    /// Each time it is shown, and on request. The parameter is plain data or a controller (ui_controllers.h).
    virtual void OnRefreshContent(const Param& /*parameter*/) {}
    virtual void OnWillTransitionIn() {}
    /// Ends the event subscriptions that don't say Keep.
    virtual void OnWillTransitionOut();
    virtual void OnHasTransitionedIn() {}
    virtual void OnHasTransitionedOut() {}
    /// The popup above this one has closed.
    virtual void OnWillBecomeTopPopup() {}

    /// The texts below that were authored as keys get their words in the player's language.
    void LocaliseTextComponents();

protected:
    void OnCreated() final;
    void OnFirstFrame() final;
    void OnFrame() final;
    void OnLateFrame() final;
    void OnDestroyed() final;

    /// Override these in place of the engine's hooks above. The per-frame ones run only while the element is logically
    /// enabled.
    virtual void AwakeCallback() {}
    virtual void StartCallback() {}
    virtual void UpdateCallback() {}
    virtual void LateUpdateCallback() {}
    virtual void OnEnableCallback() {}
    virtual void OnDisableCallback() {}
    virtual void OnDestroyCallback();

    /// An empty text, a number and what begins with "~" stay as they are.
    void LocaliseTextComponent(Label& text);
    /// Until the element leaves with its screen: Listen({UIEventCode::TopBar_Show}, &UITopBar::OnShow).
    template <class C, class... A>
    RouterSubscription& Listen(std::vector<EnumValue> codes, void (C::*handler)(A...)) {
        return m_eventSubscriptions.emplace_back(
            EventRouter::Global().Subscribe(static_cast<C*>(this), std::move(codes), handler));
    }
    void ClearEventSubscriptions();

    bool m_useUILocalisedTexts = false;  // only texts of the class UILocalisedText are keys
    std::vector<RouterSubscription> m_eventSubscriptions;
    bool m_isEnabled = false;  // logically, whatever the engine says

private:
    template <class... A>
    void Broadcast(void (UIElement::*hook)(A...), A... arguments);
    void Enable();
    void Disable();
};

}  // namespace gridlane
