/*
 * Reads the server's time once per transition, so that all themes of a screen are judged by the
 * same moment.
 */
#include "ui/widgets/timed_theme_manager.h"

#include "engine/scene/scene_object.h"
#include "ui/widgets/timed_theme.h"

namespace gridlane {

DESCRIBED(TimedThemeManager)

std::vector<Ref<TimedTheme>> TimedThemeManager::GetAllThemes() const {
    auto themes = Owner().FindAllBelow<TimedTheme>(Inactive::Include);
    // Pictures come first, then colours, then added objects; equal ones keep the order in which
    // they were found.
    std::ranges::stable_sort(themes, {}, [](const Ref<TimedTheme>& theme) { return theme->Order(); });
    return themes;
}

void TimedThemeManager::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    for (const Ref<TimedTheme>& theme : GetAllThemes()) {
        theme->Process(now);
    }
}

}  // namespace gridlane
