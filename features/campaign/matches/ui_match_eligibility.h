// A small badge with a match's requirement for the hand. It is filled when the player's garage can't meet it.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIMatchEligibility : public UIElement {
    DESCRIBE(UIMatchEligibility, UIElement, m_notEligibleImage, m_displayText)
public:
    bool IsEligible() const { return m_isEligible; }
    void SetIsEligible(bool isEligible);
    void SetDisplayText(const std::string& text);

private:
    Ref<Image> m_notEligibleImage;
    Ref<Label> m_displayText;
    bool m_isEligible = true;
};

}  // namespace gridlane
