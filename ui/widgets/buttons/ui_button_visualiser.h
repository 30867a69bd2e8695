// A button shows that it can't be used.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "ui/widgets/buttons/dimmer.h"

namespace gridlane {

/// Beside a Button, whose own tint for being disabled should be white. While that isn't interactable, picture and
/// caption are half as opaque and the shadow is gone.
class UIButtonVisualiser : public Component {
    DESCRIBE(UIButtonVisualiser, Component, m_dropShadow, m_image, m_text, m_disabledTextLight)
protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    OptionalRef<Image> m_dropShadow;
    OptionalRef<Image> m_image;
    OptionalRef<Graphic> m_text;    // or the sign that stands in its place
    float m_disabledTextLight = 1;  // times as bright: the dark caption of a loud button, which is grey then
    Ref<Button> m_button;
    bool m_looksUsable = true;
    Dimmer m_imageDimmer;
    Dimmer m_textDimmer;
};

}  // namespace gridlane
