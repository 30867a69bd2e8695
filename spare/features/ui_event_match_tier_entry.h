// Frames for trying out layouts for the prizes of a tier.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

/// Each call of Setup, on any of the entries, shows the next of four layouts.
class UIEventMatchTierEntry : public UIElement {
    DESCRIBE(UIEventMatchTierEntry, UIElement, m_doublePanels, m_singlePanels, m_quarterPanels, m_yourRankObjects,
             m_yourRankPanelScale)
public:
    void Setup();

private:
    static inline size_t testNum = 0;

    std::vector<Ref<SceneObject>> m_doublePanels, m_singlePanels, m_quarterPanels;
    std::vector<Ref<SceneObject>> m_yourRankObjects;
    float m_yourRankPanelScale = 1;
};

/// Two tiers, one above the other.
class UIEventMatchTierHalfEntry : public UIElement {
    DESCRIBE(UIEventMatchTierHalfEntry, UIElement, m_topPanel, m_bottomPanel)
public:
    Ref<SceneObject> TopPanel() const { return m_topPanel; }
    Ref<SceneObject> BottomPanel() const { return m_bottomPanel; }

private:
    Ref<SceneObject> m_topPanel, m_bottomPanel;
};

}  // namespace gridlane
