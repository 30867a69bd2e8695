/*
 * Fills a block with a header and one line for each pair of title and value. Two switches work
 * independently: one tells whether the criteria filter the grid, the other whether the lines are
 * open. Lines are made on demand and kept, so a later setup with fewer pairs hides the surplus.
 */
#include "features/garage/filters/ui_card_filter_criteria.h"

#include "contracts/platform/i_localisation_service.h"
#include "engine/core/format.h"
#include "platform/audio/play_sound.h"
#include "ui/widgets/small/info_lines.h"

namespace gridlane {

DESCRIBED(UICardFilterCriteria)

static void PlaySwitchSound(bool isOn) {
    PlaySound(isOn ? SoundClipName::ButtonForward : SoundClipName::ButtonBack);
}

void UICardFilterCriteria::SetupCriteria(const std::vector<std::string>& titles, const std::vector<std::string>& values,
                                         int requiredCount, const ILocalisationService& localisationService) {
    bool isBonus = requiredCount < 1;
    m_titleText->SetText(isBonus ? localisationService.Localise("BONUS_POINTS")
                                 : Format("{0}x {1}", requiredCount, localisationService.Localise("REQUIRED_LABEL")));
    m_headerBackground->SetColor(isBonus ? m_bonusHeaderBgColor : Color{1, 1, 1});
    // An entry without a partner is dropped: 3 titles and 2 values give 2 lines.
    m_filterCount = std::min(titles.size(), values.size());
    for (size_t i = 0; i < m_filterCount; ++i) {
        GetFilter(i).Setup(titles[i], values[i]);
    }
    ShowFilters(m_expandToggle->IsOn());
}

UIRequirement& UICardFilterCriteria::GetFilter(size_t index) {
    // Makes at most one line per call, so indexes must be asked for in order and without gaps, as
    // the loop in SetupCriteria does.
    if (index == m_filters.size()) {
        m_filters.push_back(m_requirementFilter->Instantiate(&Owner()).Find<UIRequirement>());
    }
    return *m_filters[index];
}

bool UICardFilterCriteria::ShowFilters(bool isOpen) {
    bool hasChanged = false;
    for (size_t i = 0; i < m_filters.size(); ++i) {
        SceneObject& line = m_filters[i]->Owner();
        bool isShown = isOpen && i < m_filterCount;
        hasChanged |= line.IsActiveSelf() != isShown;
        line.SetActive(isShown);
    }
    return hasChanged;
}

void UICardFilterCriteria::SetIsOn(bool isOn) {
    // Set before the toggle, so that OnToggleClicked finds no change and plays no sound when the
    // code moves the switch.
    m_isOn = isOn;
    m_criteriaOnOffToggle->SetOn(isOn);
}

void UICardFilterCriteria::OnToggleClicked(bool isOn) {
    if (std::exchange(m_isOn, isOn) != isOn) {
        PlaySwitchSound(isOn);
    }
    OnEnableToggle.Raise();
}

void UICardFilterCriteria::ToggleExpand(bool isOpen) {
    // A list without lines opens and closes silently, because no line changes its state.
    if (ShowFilters(isOpen)) {
        PlaySwitchSound(isOpen);
    }
    m_expandAnim->Set("Open", isOpen ? 1 : 0);
    m_expandAnim->SetTrigger("StateToggled");
}

}  // namespace gridlane
