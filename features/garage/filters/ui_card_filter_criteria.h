// One requirement of a match in the options bar's list: how many cards it asks for, what they must be, and a switch
// that shows only those in the grid.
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

/// Its template is CardFilterCriteria.
class UICardFilterCriteria : public UIElement {
    DESCRIBE(UICardFilterCriteria, UIElement, m_requirementFilter, m_titleText, m_criteriaOnOffToggle, m_expandToggle,
             m_expandAnim, m_headerBackground, m_bonusHeaderBgColor, OnToggleClicked, ToggleExpand)
public:
    /// It was switched, by the player or from code.
    Signal<> OnEnableToggle;

    /// One line for each title. What asks for no card wins bonus points.
    void SetupCriteria(const std::vector<std::string>& titles, const std::vector<std::string>& values,
                       int requiredCount, const ILocalisationService& localisationService);
    bool IsOn() const { return m_isOn; }
    void SetIsOn(bool isOn);
    /// Unfolds its lines, or folds them away.
    void ToggleCriteriaDisplay(bool isShown) { m_expandToggle->SetOn(isShown); }

private:
    void OnToggleClicked(bool isOn);
    void ToggleExpand(bool isOpen);
    UIRequirement& GetFilter(size_t index);
    /// Says whether any line came or went.
    bool ShowFilters(bool isOpen);

    std::shared_ptr<ObjectTemplate> m_requirementFilter;
    Ref<Label> m_titleText;
    Ref<Toggle> m_criteriaOnOffToggle;
    Ref<Toggle> m_expandToggle;
    Ref<Animator> m_expandAnim;
    Ref<Image> m_headerBackground;
    Color m_bonusHeaderBgColor = 0xFDBB47_rgb;

    std::vector<Ref<UIRequirement>> m_filters;  // made so far
    size_t m_filterCount = 0;                   // in use
    bool m_isOn = false;
};

}  // namespace gridlane
