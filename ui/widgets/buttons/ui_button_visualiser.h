// Shows that a button can't be used.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "ui/widgets/buttons/dimmer.h"

namespace gridlane {

/// Put it beside a Button whose own tint for the disabled state is white. While the button isn't interactable, its
/// picture and its caption are half transparent, and the shadow is hidden.
class UIButtonVisualiser : public Component {
    DESCRIBE(UIButtonVisualiser, Component, m_dropShadow, m_image, m_text, m_disabledTextLight, m_heedsGroups)
protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    OptionalRef<Image> m_dropShadow;
    OptionalRef<Image> m_image;
    OptionalRef<Graphic> m_text;    // the caption, or an icon in its place
    float m_disabledTextLight = 1;  // brightens a dark caption, so that it is readable on the grey button
    bool m_heedsGroups = false;     // whether it shows that a group is locked, too; a screen that leaves locks its own
    Ref<Button> m_button;
    bool m_looksUsable = true;
    Dimmer m_imageDimmer;
    Dimmer m_textDimmer;
};

}  // namespace gridlane
