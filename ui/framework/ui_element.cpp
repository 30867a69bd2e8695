/*
 * Passes a screen's events on to its elements and maps the engine's hooks to the framework's own
 * callbacks. Each broadcast calls one hook on the elements of this object and below it. Enable and
 * Disable set a flag that gates the per-frame callbacks. Labels are translated in place, and a
 * LocalisedFrom beside each changed label remembers its key for the next pass.
 */
#include "ui/framework/ui_element.h"

#include "engine/scene/scene_object.h"
#include "foundation/events/event_utils.h"
#include "foundation/text/parse.h"
#include "platform/languages/localisation.h"
#include "ui/framework/ui_localised_text.h"

namespace gridlane {

DESCRIBED(UIElement)
DESCRIBED(UILocalisedText)
DESCRIBED(LocalisedFrom)

template <class... A>
void UIElement::Broadcast(void (UIElement::*hook)(A...), A... arguments) {
    for (const Ref<UIElement>& element : Owner().FindAllBelow<UIElement>(Inactive::Include)) {
        ((*element).*hook)(arguments...);
    }
}

void UIElement::BroadcastOnInit(const Param& parameter) {
    // The type is given explicitly because deduction would find const Param& in the hook but Param
    // in the argument.
    Broadcast<const Param&>(&UIElement::OnInit, parameter);
}

void UIElement::BroadcastOnRefreshContent(const Param& parameter) {
    Broadcast<const Param&>(&UIElement::OnRefreshContent, parameter);
}

void UIElement::BroadcastOnWillTransitionIn() {
    Broadcast(&UIElement::OnWillTransitionIn);
}

void UIElement::BroadcastOnWillTransitionOut() {
    Broadcast(&UIElement::OnWillTransitionOut);
}

void UIElement::BroadcastOnHasTransitionedIn() {
    Broadcast(&UIElement::OnHasTransitionedIn);
}

void UIElement::BroadcastOnHasTransitionedOut() {
    Broadcast(&UIElement::OnHasTransitionedOut);
}

void UIElement::BroadcastOnEnable() {
    Broadcast(&UIElement::Enable);
}

void UIElement::BroadCastOnDisable() {
    Broadcast(&UIElement::Disable);
}

void UIElement::BroadcastOnWillBecomeTopPopup() {
    Broadcast(&UIElement::OnWillBecomeTopPopup);
}

void UIElement::Enable() {
    m_isEnabled = true;
    OnEnableCallback();
}

void UIElement::Disable() {
    m_isEnabled = false;
    OnDisableCallback();
}

void UIElement::OnWillTransitionOut() {
    ClearEventSubscriptions();
}

void UIElement::OnDestroyCallback() {
    ClearEventSubscriptions();
}

void UIElement::ClearEventSubscriptions() {
    EventUtils::UnsubscribeEventWithKeep(m_eventSubscriptions);
}

void UIElement::OnCreated() {
    // Set directly rather than through Enable, so OnEnableCallback doesn't run on creation.
    m_isEnabled = true;
    AwakeCallback();
}

void UIElement::OnFirstFrame() {
    StartCallback();
}

void UIElement::OnFrame() {
    if (m_isEnabled) {
        UpdateCallback();
    }
}

void UIElement::OnLateFrame() {
    if (m_isEnabled) {
        LateUpdateCallback();
    }
}

void UIElement::OnDestroyed() {
    OnDestroyCallback();
}

void UIElement::LocaliseTextComponents() {
    for (const Ref<Label>& text : Owner().FindAllBelow<Label>(Inactive::Include)) {
        if (!m_useUILocalisedTexts || text.As<UILocalisedText>()) {
            LocaliseTextComponent(*text);
        }
    }
}

void UIElement::LocaliseTextComponent(Label& text) {
    // An element inside another one localises the same labels again. Then the text must not be used as a key.
    Ref<LocalisedFrom> before = text.Owner().Find<LocalisedFrom>();
    // If the key "title" became "Shop", a second pass finds "Shop" equal to the remembered words
    // and translates "title" again, perhaps into another language. If the label has received a new
    // text since, that text is the key.
    std::string key = before && before->words == text.Text() ? before->key : text.Text();
    if (key.empty() || key.starts_with('~') || Parse<int32_t>(key)) {
        return;
    }
    std::string words = Localisation::Localise(key);
    // Nothing has changed, so there is no need to remember a key.
    if (words == text.Text()) {
        return;
    }
    LocalisedFrom& from = before ? *before : text.Owner().AddComponent<LocalisedFrom>();
    from.key = key;
    from.words = words;
    text.SetText(words);
}

}  // namespace gridlane
