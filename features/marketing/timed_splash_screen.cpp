/*
 * Dresses the first screen for the current UTC time. The controller asks the list for the entry in
 * force, sets its picture and swaps the logo and logotype for instances of its templates.
 */
#include "features/marketing/timed_splash_screen.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(TimedSplashScreenList)
DESCRIBED(TimedSplashScreenController)

const TimedSplashScreenList::SplashScreenData* TimedSplashScreenList::ShownAt(DateTime time) const {
    const SplashScreenData* shown = nullptr;
    DateTime since;
    for (const SplashScreenData& entry : m_splashScreenDatas) {
        std::optional<DateTime> date = DateTime::Parse(entry.m_showDate, "yyyy/MM/dd HH:mm");
        // The order of the list doesn't matter: with entries for 1 and 20 December, the first is
        // chosen on the 10th and the second on the 25th. Of two equal dates the later entry wins.
        if (date && *date < time && *date >= since) {
            shown = &entry;
            since = *date;
        }
    }
    return shown;
}

void TimedSplashScreenController::OnCreated() {
    const auto* entry = m_splashScreenList ? m_splashScreenList->ShownAt(Clock::UtcNow()) : nullptr;
    if (!entry) {
        return;
    }
    if (auto picture = Assets::Get<Texture>(entry->m_splashTextureName)) {
        m_splashImage->SetTexture(picture);
    }
    ReplaceObjectIfNeeded(entry->m_logoImageTemplateName, m_logo);
    ReplaceObjectIfNeeded(entry->m_logotypeImageTemplateName, m_logotype);
}

void TimedSplashScreenController::ReplaceObjectIfNeeded(const std::string& templateName,
                                                        const Ref<SceneObject>& object) {
    auto replacement = templateName.empty() ? nullptr : Assets::Get<ObjectTemplate>(templateName);
    if (replacement && object) {
        // The old object is hidden only once its replacement has been found, so a missing template
        // leaves it in view.
        object->SetActive(false);
        replacement->Instantiate().SetParent(object->Parent().Get(), Keep::Local);
    }
}

}  // namespace gridlane
