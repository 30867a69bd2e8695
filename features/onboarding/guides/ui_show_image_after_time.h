// A picture or text that appears with a delay each time that it is activated.
#pragma once

#include "engine/scene/routine.h"
#include "engine/ui/graphic.h"

namespace gridlane {

class UIShowImageAfterTime : public Component {
    DESCRIBE(UIShowImageAfterTime, Component, m_image, m_delay)
protected:
    void OnCreated() override { m_startAlpha = m_image->GetColor().a; }
    void OnEnabled() override { StartRoutine(ShowLater()); }

private:
    Routine ShowLater();

    Ref<Graphic> m_image;
    float m_delay = 1;  // seconds
    float m_startAlpha = 1;
};

}  // namespace gridlane
