/*
 * Shows a choice as a toggle with a count, and leaves the state and the chip to the base class.
 * The popup supplies the count, which also decides whether the toggle responds. A tier's sign is
 * derived from the argument of its button.
 */
#include "features/garage/filters/ui_card_filter_query_button.h"

#include "engine/core/format.h"
#include "engine/view/look.h"
#include "foundation/text/parse.h"
#include "ui/widgets/readable_on.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardFilterQueryButton)
DESCRIBED(UICardFilterTierSign)

void UICardFilterQueryButton::Toggle(bool isOn, Notify notify) {
    for (const Ref<SceneObject>& indicator : m_activeIndicators) {
        indicator->SetActive(isOn);
    }
    // Silent, because OnToggleValueChanged would call Toggle again with Notify::Yes, even if the
    // caller asked for No.
    m_toggle->SetOnSilently(isOn);
    UICardFilterQueryComponent::Toggle(isOn, notify);
}

void UICardFilterQueryButton::SetQuantityOfElementsThatMeetCriteria(int quantity) {
    // A choice that is on stays tappable at 0 cards, or the player couldn't switch it off here.
    bool canBeTapped = quantity > 0 || IsOn();
    m_quantityOfElementsMeetCriteria->SetText(Format("({0})", quantity));
    m_toggle->SetInteractable(canBeTapped);
    m_label->SetColor(canBeTapped ? Look::kText : Look::kDisabled);
    m_quantityOfElementsMeetCriteria->SetColor(IsOn() ? Look::kText : canBeTapped ? Look::kQuiet : Look::kDisabled);
}

void UICardFilterQueryButton::SetIcon(const std::shared_ptr<Texture>& texture) {
    UIUtils::SetImageSprite(m_icon, texture);
}

void UICardFilterTierSign::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    // The button needs its argument before this runs. Text that isn't a number gives tier 0.
    int tier = Parse<int>(m_button->QueryArgument()).value_or(0);
    m_button->SetColour(UIUtils::GetTierColour(tier));
    m_letter->SetText(UIUtils::GetTierCharacter(tier));
    m_letter->SetColor(ReadableOn(UIUtils::GetTierColour(tier)));
}

}  // namespace gridlane
