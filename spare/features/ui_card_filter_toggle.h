// A switch that stands for a group of cards.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardFilterToggle : public UIElement {
    DESCRIBE(UICardFilterToggle, UIElement, m_toggle, m_label, m_cardGroupGuid, OnValueChanged)
public:
    bool IsOn() const { return m_isOn; }
    /// Doesn't play a sound.
    void SetIsOn(bool isOn);
    const Ref<engine::Label>& Label() const { return m_label; }
    const GUID& CardGroupGuid() const { return m_cardGroupGuid; }
    void SetCardGroupGuid(const GUID& group) { m_cardGroupGuid = group; }

private:
    void OnValueChanged(bool isOn);

    Ref<Toggle> m_toggle;
    Ref<engine::Label> m_label;
    GUID m_cardGroupGuid;
    bool m_isOn = false;
};

}  // namespace gridlane
