// One requirement of a match in the list of the options bar: how many cards it asks for, and which. Its switch makes
// the grid show only the cards that fit.
#pragma once

#include "engine/animation/animator.h"
#include "engine/assets/object_template.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ILocalisationService;
class UIRequirement;

/// Uses the template CardFilterCriteria.
class UICardFilterCriteria : public UIElement {
    DESCRIBE(UICardFilterCriteria, UIElement, m_requirementFilter, m_titleText, m_criteriaOnOffToggle, m_expandToggle,
             m_expandAnim, m_headerBackground, m_bonusHeaderBgColor, OnToggleClicked, ToggleExpand)
public:
    /// Raised when the switch changes, whether the player or the code has changed it.
    Signal<> OnEnableToggle;

    /// Shows one line for each title. If `requiredCount` is 0, the cards aren't required, but win bonus points.
    void SetupCriteria(const std::vector<std::string>& titles, const std::vector<std::string>& values,
                       int requiredCount, const ILocalisationService& localisationService);
    bool IsOn() const { return m_isOn; }
    void SetIsOn(bool isOn);
    /// Shows or hides the lines.
    void ToggleCriteriaDisplay(bool isShown) { m_expandToggle->SetOn(isShown); }

private:
    void OnToggleClicked(bool isOn);
    void ToggleExpand(bool isOpen);
    UIRequirement& GetFilter(size_t index);
    /// Returns whether any line has appeared or disappeared.
    bool ShowFilters(bool isOpen);

    std::shared_ptr<ObjectTemplate> m_requirementFilter;
    Ref<Label> m_titleText;
    Ref<Toggle> m_criteriaOnOffToggle;
    Ref<Toggle> m_expandToggle;
    Ref<Animator> m_expandAnim;
    Ref<Image> m_headerBackground;
    Color m_bonusHeaderBgColor = 0xFDBB47_rgb;

    std::vector<Ref<UIRequirement>> m_filters;  // all lines made so far
    size_t m_filterCount = 0;                   // how many of them are shown
    bool m_isOn = false;
};

}  // namespace gridlane
