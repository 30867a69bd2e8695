/*
 * Compares the button's state with the last one in each late frame, and fades the picture and the
 * caption accordingly.
 */
#include "ui/widgets/buttons/ui_button_visualiser.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIButtonVisualiser)

void UIButtonVisualiser::OnCreated() {
    m_button = Owner().Find<Button>();
}

void UIButtonVisualiser::OnLateFrame() {
    bool isUsable = !m_button || (m_heedsGroups ? m_button->IsInteractable() : m_button->IsInteractableSelf());
    // Skips the work only while the button stays usable. The frame in which it becomes usable
    // again passes, to restore the look.
    if (std::exchange(m_looksUsable, isUsable) && isUsable) {
        return;
    }
    Color factor(1, 1, 1, isUsable ? 1 : 0.5f);
    UIUtils::SetGameObjectActive(m_dropShadow, isUsable);
    m_imageDimmer.Apply(m_image.Get(), factor);
    m_textDimmer.Apply(m_text.Get(), factor);
    if (m_text) {
        float light = isUsable ? 1 : m_disabledTextLight;
        m_text->SetTint(Color(light, light, light));
    }
}

}  // namespace gridlane
