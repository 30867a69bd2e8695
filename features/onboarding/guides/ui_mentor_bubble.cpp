#include "features/onboarding/guides/ui_mentor_bubble.h"

#include <limits>

#include "engine/scene/scene_object.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"

namespace gridlane {

DESCRIBED(UIMentorBubble)

namespace {

constexpr float kMargin = 24;  // the distance to the window's edge and to the areas to keep clear
constexpr float kStep = 8;     // the distance between the positions that are tried

}  // namespace

void UIMentorBubble::Say(const std::string& words, Prompt prompt) {
    m_text->SetText(words);
    m_tapToContinue->SetActive(false);  // switched off and on, so that its delay starts anew
    m_tapToContinue->SetActive(prompt == Prompt::TapToContinue);
}

void UIMentorBubble::KeepClearOf(std::span<const Rect> areas) {
    RectTransform& bubble = *Owner().GetRect();
    Rect room = Grown(Owner().Parent()->GetRect()->GetRect(), -kMargin);
    glm::vec2 wanted = areas.empty() ? room.min + room.size * glm::vec2(0.5f, 0.2f) : areas.front().Center();

    Rect best;
    float lowestCost = std::numeric_limits<float>::max();
    for (Rect place{room.min, bubble.Size()}; place.Max().y <= room.Max().y; place.min.y += kStep) {
        for (place.min.x = room.min.x; place.Max().x <= room.Max().x; place.min.x += kStep) {
            float cost = glm::distance(place.Center(), wanted);
            for (const Rect& area : areas) {
                cost += SharedArea(place, Grown(area, kMargin)) * kStep;  // any overlap costs more than any distance
            }
            if (cost < lowestCost) {
                lowestCost = cost;
                best = place;
            }
        }
    }
    bubble.SetAnchoredPosition(best.Center());
}

}  // namespace gridlane
