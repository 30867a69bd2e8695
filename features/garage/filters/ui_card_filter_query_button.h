// A choice of the filter popup that is switched on or off. It shows how many cards it would let through.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "features/garage/filters/ui_card_filter_query_component.h"

namespace gridlane {

/// Uses the template FilterButton. The chip has the same text as the button, unless it is given another.
class UICardFilterQueryButton : public UICardFilterQueryComponent {
    DESCRIBE(UICardFilterQueryButton, UICardFilterQueryComponent, m_quantityOfElementsMeetCriteria, m_activeIndicators,
             m_label, m_icon, m_toggle, OnToggleValueChanged)
public:
    void Toggle(bool isOn, Notify notify) override;
    /// If the quantity is 0, the choice can't be switched on.
    void SetQuantityOfElementsThatMeetCriteria(int quantity);

    void SetText(const std::string& text) { m_label->SetText(text); }
    void SetIcon(const std::shared_ptr<Texture>& texture);
    void SetIconActive(bool isActive) { m_icon->Owner().SetActive(isActive); }
    void SetColour(const Color& colour) { m_icon->SetColor(colour); }

private:
    std::string DefaultPostItText() const override { return m_label->Text(); }
    void OnToggleValueChanged(bool isOn) { Toggle(isOn, Notify::Yes); }

    Ref<Label> m_quantityOfElementsMeetCriteria;
    std::vector<Ref<SceneObject>> m_activeIndicators;
    Ref<Label> m_label;
    Ref<Image> m_icon;
    Ref<engine::Toggle> m_toggle;
};

/// Gives the button for a tier the colour and the letter of that tier.
class UICardFilterTierSign : public UIElement {
    DESCRIBE(UICardFilterTierSign, UIElement, m_button, m_letter)
public:
    void OnInit(const Param& parameter) override;

private:
    Ref<UICardFilterQueryButton> m_button;
    Ref<Label> m_letter;
};

}  // namespace gridlane
