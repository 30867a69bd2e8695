/*
 * Each kind of theme asks Applies whether its time has come and then changes its target. The
 * picture and the colour are set again at every check, but the object is created only while there
 * is none.
 */
#include "ui/widgets/timed_theme.h"

#include "platform/assets/prefab_utils.h"
#include "platform/time/corvex_date_time.h"
#include "platform/time/time_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(TimedTheme)
DESCRIBED(TimedImageTheme)
DESCRIBED(TimedImageColourTheme)
DESCRIBED(TimedPrefabTheme)

namespace {

// An unreadable show date therefore counts as already reached, while an unreadable hide date keeps
// the theme from ever starting.
DateTime ReadDate(const std::string& text) {
    return DateTime::Parse(text, CorvexDateTime::kDateTimeFormat).value_or(TimeUtils::INVALID_DATETIME);
}

}  // namespace

DateTime TimedTheme::ShowDate() const {
    return ReadDate(m_showDate);
}

DateTime TimedTheme::HideDate() const {
    return ReadDate(m_hideDate);
}

bool TimedTheme::Applies(DateTime now) {
    // Once true it stays true, and the dates are no longer read.
    m_wasEnabled = m_wasEnabled || (m_isValid && ShouldEnableTheme(now));
    return m_wasEnabled;
}

void TimedImageTheme::Process(DateTime now) {
    if (Applies(now)) {
        m_targetImage->Setup(m_imageName, ScreenImageFlags::None);
    }
}

void TimedImageColourTheme::Process(DateTime now) {
    if (Applies(now)) {
        UIUtils::SetColour(m_targetImage, m_desiredColor);
    }
}

void TimedPrefabTheme::Process(DateTime now) {
    if (!Applies(now) || m_spawnedObject) {
        return;
    }
    if (std::shared_ptr<ObjectTemplate> decoration = PrefabUtils::LoadPrefab(m_prefabName)) {
        m_spawnedObject = decoration->Instantiate(&m_parentTransform->Owner());  // keeps the position from the template
    } else {
        // Nothing was spawned, so the next check tries again.
        Log::Error("There is no decoration " + m_prefabName);
    }
}

}  // namespace gridlane
