/*
 * Presents one step at a time. Show stores the step and gives the frames their targets, and
 * LateUpdateCallback arranges the shade, the finger and the bubble around what the frames have
 * measured. That is done again when a measured area changes or m_arrangedFor has been cleared.
 * AcceptsPointer decides whether a touch belongs to the guide, and OnPointerClick whether it
 * counts as a tap for the step.
 */
#include "features/onboarding/guides/ui_guide.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/ui/canvas.h"
#include "features/onboarding/guides/ftue_highlight_panel.h"
#include "features/onboarding/guides/ui_guide_finger.h"
#include "features/onboarding/guides/ui_guide_shade.h"
#include "features/onboarding/guides/ui_mentor_bubble.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIGuide)

namespace {

constexpr double kTimeToRead = 0.25;  // seconds; so the second of two quick taps skips nothing

}  // namespace

void UIGuide::Show(GuideStep step) {
    // After the exchange, m_step is the new step and is compared with the old one. A step that
    // looks the same is still stored, so its new onTap counts, but the reading time and the
    // finger's movement don't start again.
    if (std::exchange(m_step, std::move(step)).LooksLike(m_step)) {
        return;
    }
    m_shownAt = Clock::UnscaledTime();
    m_highlightPanel->SetTarget(m_step.target);
    m_dropHighlightPanel->SetTarget(m_step.dropOn);
    if (!m_step.text.empty()) {
        using enum UIMentorBubble::Prompt;
        m_bubble->Say(m_step.words.empty() ? Localisation::Localise(m_step.text) : m_step.words,
                      m_step.touch == GuideTouch::Anywhere ? TapToContinue : None);
    }
    m_finger->Hide();  // hidden, so that its movement starts anew
    // The scene has at least two areas, so it can't equal an empty list, and the next
    // LateUpdateCallback arranges everything anew.
    m_arrangedFor.clear();
}

void UIGuide::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::Card_EndDrag}, &UIGuide::OnCardDrag);
}

void UIGuide::OnCardDrag(EnumValue code) {
    m_isCardDragged = code == UIEventCode::Card_BeginDrag;
    m_arrangedFor.clear();
}

// ---- Where everything lies

void UIGuide::LateUpdateCallback() {
    // Both frames have to follow first, because LitAreas reads the areas they store here.
    m_highlightPanel->Follow();
    m_dropHighlightPanel->Follow();
    std::vector<Rect> scene = LitAreas();
    scene.push_back(Owner().GetRect()->GetRect());
    // The bubble's own area is compared too, so a bubble that has changed its size is placed
    // again.
    scene.push_back(m_bubble->Owner().GetRect()->GetRect());
    if (scene != m_arrangedFor) {
        m_arrangedFor = std::move(scene);
        Arrange(LitAreas());
    }
}

std::vector<Rect> UIGuide::LitAreas() const {
    std::vector<Rect> lit;
    // The order matters to ArrangeFinger: with two areas, the front is where the drag ends and the
    // back is where it starts.
    for (const Ref<FtueHighlightPanel>& frame : {m_dropHighlightPanel, m_highlightPanel}) {
        if (frame->Area()) {
            lit.push_back(Grown(*frame->Area(), FtueHighlightPanel::kAir));
        }
    }
    return lit;
}

void UIGuide::Arrange(std::vector<Rect> lit) {
    m_shade->SetEnabled(IsBlocking());
    // The holes are set before the list grows. The areas added below are only for the bubble to
    // avoid and don't open the shade.
    m_shade->SetHoles(lit);
    if (std::optional<Rect> finger = ArrangeFinger(lit)) {
        lit.push_back(*finger);
    }
    if (Ref<SceneObject> kept = m_step.keptInView.Find()) {
        lit.push_back(AreaSeenFrom(*Owner().GetRect(), *kept));
    }
    m_bubble->Owner().SetActive(!m_step.text.empty() && !m_isCardDragged);
    m_bubble->KeepClearOf(lit);
}

std::optional<Rect> UIGuide::ArrangeFinger(const std::vector<Rect>& lit) {
    if (lit.empty() || m_isCardDragged || m_step.touch == GuideTouch::Anywhere) {
        m_finger->Hide();
        return std::nullopt;
    }
    if (lit.size() == 1) {
        Ref<SceneObject> kept = m_step.keptInView.Find();
        return m_finger->PointAt(lit.front(), kept ? AreaSeenFrom(*Owner().GetRect(), *kept) : Rect());
    }
    Ref<SceneObject> place = m_step.dropPlace.Find();
    glm::vec2 from = lit.back().Center();
    glm::vec2 to = (place ? AreaSeenFrom(*Owner().GetRect(), *place) : lit.front()).Center();
    m_finger->Drag(from, to);
    // The whole way of the finger, for the bubble to avoid. A drag from (100, 50) to (20, 90)
    // gives an area at (20, 50), 80 wide and 40 high.
    return Rect{glm::min(from, to), glm::abs(to - from)};
}

// ---- Touches

bool UIGuide::IsBlocking() const {
    // With Target or Frame, nothing is blocked until the target has an area, so a target that is
    // missing or hidden doesn't lock the player out.
    return m_step.touch == GuideTouch::Anywhere || (m_step.touch != GuideTouch::Free && m_highlightPanel->Area());
}

bool UIGuide::IsLit(glm::vec2 screenPosition) const {
    glm::vec2 place = Canvas::ScreenToLocal(screenPosition, *Owner().GetRect());
    auto frames = [place](const FtueHighlightPanel& frame) { return frame.Area() && frame.Area()->Contains(place); };
    return frames(*m_highlightPanel) || frames(*m_dropHighlightPanel);
}

bool UIGuide::AcceptsPointer(glm::vec2 screenPosition, const Camera*) const {
    // With Target, a touch on a lit place is refused here and left to the screen. With Frame, the
    // guide takes it even there.
    return IsBlocking() && (m_step.touch != GuideTouch::Target || !IsLit(screenPosition));
}

void UIGuide::OnPointerClick(PointerEvent& event) {
    // With Target or Frame, a click beside the lit places still arrives here and has no effect,
    // which keeps it from the screen.
    bool isMeant = m_step.touch == GuideTouch::Anywhere || (m_step.touch == GuideTouch::Frame && IsLit(event.position));
    if (isMeant) {
        TakeTap();
    }
}

void UIGuide::TakeTap() {
    if (m_step.onTap && Clock::UnscaledTime() >= m_shownAt + kTimeToRead) {
        PlaySound(SoundClipName::ButtonForward);
        std::function(m_step.onTap)();  // copied, because the call may replace the step
    }
}

}  // namespace gridlane
