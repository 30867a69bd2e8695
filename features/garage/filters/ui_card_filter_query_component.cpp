/*
 * Keeps the state of a choice and its chip in step. Switching on asks for a chip by event, and the
 * chip arrives through OnPostItCreated; switching off gives it up by another event. A tap on the
 * chip comes back as an ordinary Toggle.
 */
#include "features/garage/filters/ui_card_filter_query_component.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/garage/filters/ui_card_filter_post_it.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UICardFilterQueryComponent)

void UICardFilterQueryComponent::Toggle(bool isOn, Notify notify) {
    m_isOn = isOn;
    // A choice that already has a chip only renews its text, as when a range is dragged further. A
    // second chip would replace the reference to the first.
    if (isOn && m_postIt) {
        UpdatePostItText();
    } else if (isOn) {
        Route(UIEventCode::CardFilterQuery_CreatePostIt,
              ComponentActions{WhileAlive(this, &UICardFilterQueryComponent::OnPostItCreated),
                               WhileAlive(this, &UICardFilterQueryComponent::OnPostItClosed)});
    } else if (m_postIt) {
        // The exchange clears m_postIt before the event goes out, so a repeated switch-off doesn't
        // send it again.
        Route(UIEventCode::CardFilterQuery_DestroyPostIt, std::exchange(m_postIt, nullptr));
    }
    if (notify == Notify::Yes) {
        Route(UIEventCode::CardFilterQuery_Modified);
    }
}

void UICardFilterQueryComponent::UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments) {
    // The argument is lowered to match the list, so "RWD" finds "rwd".
    if (std::erase(activeArguments, ToLower(m_queryArgument)) > 0) {
        Toggle(true, Notify::No);
    }
}

void UICardFilterQueryComponent::OnPostItCreated(UICardFilterPostIt& postIt) {
    m_postIt = postIt;
    UpdatePostItText();
}

void UICardFilterQueryComponent::UpdatePostItText() const {
    std::string text =
        m_postItTextOverride.empty() ? DefaultPostItText() : Localisation::Localise(m_postItTextOverride);
    if (!m_postItTextPrefix.empty()) {
        text =
            (m_localisePostItTextPrefix ? Localisation::Localise(m_postItTextPrefix) : m_postItTextPrefix) + " " + text;
    }
    m_postIt->SetText(text);
}

}  // namespace gridlane
