/*
 * Shows a lead as the share of a bar that is filled, with a star at each threshold and a second
 * fill for bonus points. Show lays out the stars and fixes m_shownRange, the lead that fills the
 * bar. The other methods convert through that same range, so Show has to run before Animate when
 * the thresholds change. Animate starts Move, which redraws the fills, stars and trail each frame
 * until it reaches its end or m_isSkipped makes it jump there.
 */
#include "features/match_flow/rounds/ui_star_bar.h"

#include "engine/program/clock.h"
#include "engine/ui/label.h"
#include "platform/audio/play_sound.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIStarBar)

void PlayStarSound(int star) {
    using enum SoundClipName;
    // Any star after the second shares the third sound.
    PlaySound(star == 0 ? StarThreshold1 : star == 1 ? StarThreshold2 : StarThreshold3);
}

// Rounds down, so a point counts only once its whole time has passed.
int PointsCountedSince(double start) {
    return static_cast<int>((Clock::GameTime() - start) / kNumberTickSpeed);
}

void UIStarBar::Show(const std::vector<int>& starPoints, int lead) {
    int last = starPoints.empty() ? 0 : starPoints.back();
    // The range is at most three times the last threshold, so the last star stands a third of the
    // way along or further. A last threshold of 100 gives min(650, 300) = 300 and puts its star at
    // 1/3; with 300 the full 650 stays.
    m_shownRange = last > 0 ? std::min(m_starBarPointsRange, 3 * last) : m_starBarPointsRange;
    for (size_t i = 0; i < m_stars.size(); ++i) {
        SceneObject& star = m_stars[i]->Owner();
        star.SetActive(i < starPoints.size());
        if (i < starPoints.size()) {
            glm::vec2 place(ShareOf(starPoints[i]), star.GetRect()->AnchorMin().y);
            star.GetRect()->SetAnchors(place, place);
            UIUtils::SetText(star.FindBelow<Label>(Inactive::Include), starPoints[i]);
        }
    }
    Fill(m_starBarFill, lead);
    Fill(m_bonusStarBarFill, 0);
    LightStars(starPoints, std::max(lead, 0));
}

void UIStarBar::Empty() {
    Fill(m_starBarFill, 0);
}

void UIStarBar::Animate(const StarBarMove& move, bool didPlayerWin, const std::vector<int>& starPoints) {
    m_isSkipped = false;
    // Two moves at once would both write to the same fills.
    StopAllRoutines();
    if (!starPoints.empty() && Owner().IsActiveInHierarchy()) {
        StartRoutine(Move(move, didPlayerWin, starPoints));
    }
}

// Takes its arguments by value, because it runs on over later frames, when what Animate was given
// by reference may be gone.
Routine UIStarBar::Move(StarBarMove move, bool didPlayerWin, std::vector<int> starPoints) {
    const int last = move.withBonus.value_or(move.end);
    const double start = Clock::GameTime();
    for (int lead = move.start;;) {
        // The count comes from the time elapsed, so a slow frame skips points and doesn't delay
        // the end. From 20 to 50, after 0.125 seconds, 12 points are counted and the lead shown is
        // 32. A skip counts the whole distance at once.
        int counted = m_isSkipped ? std::abs(last - move.start) : PointsCountedSince(start);
        lead = move.start < last ? std::min(move.start + counted, last) : std::max(move.start - counted, last);
        // With an end of 50 and 70 with the bonus, a lead of 60 leaves the main fill at 50 and
        // draws the bonus fill to 60.
        bool isInBonus = move.withBonus && lead > move.end;
        Fill(m_starBarFill, isInBonus ? move.end : lead);
        Fill(m_bonusStarBarFill, isInBonus ? lead : 0);
        if (int star = LightStars(starPoints, std::max(lead, 0)); star >= 0 && !m_isSkipped) {
            PlayStarSound(star);
        }
        // Tested after drawing, so a move that starts at its end is still drawn once.
        if (lead == last) {
            break;
        }
        if (didPlayerWin && lead > 0) {
            MoveTrailTo(lead);
        }
        AWAIT(NextFrame);
    }
    if (m_trail.particles) {
        m_trail.particles->Stop();
        AWAIT(Seconds(1));  // until its last sparks have faded
        m_trail.object->SetActive(false);
    }
}

float UIStarBar::ShareOf(int lead) const {
    // A lead below zero gives an empty bar, and one beyond the range a full one.
    return std::clamp(static_cast<float>(lead) / static_cast<float>(m_shownRange), 0.f, 1.f);
}

void UIStarBar::Fill(const Ref<Image>& fill, int lead) const {
    if (fill) {
        fill->GetTransform().SetLocalScale({ShareOf(lead), 1, 1});
    }
}

// Safe to call each frame, since a star is played only when its state changes. The result is the
// last star that this very call switched on, so a star that was already lit doesn't sound again. A
// lead equal to the threshold leaves the star off.
int UIStarBar::LightStars(std::span<const int> starPoints, int lead) const {
    int lit = -1;
    for (size_t i = 0; i < std::min(m_stars.size(), starPoints.size()); ++i) {
        bool isOn = starPoints[i] < lead;
        std::string_view state = isOn ? kResultsStarOn : kResultsStarOff;
        if (m_stars[i]->State() != state) {
            m_stars[i]->Play(state);
            lit = isOn ? static_cast<int>(i) : lit;
        }
    }
    return lit;
}

void UIStarBar::MoveTrailTo(int lead) {
    // Created at the first step that needs it and then reused; without a name there is no trail.
    if (!m_trail.object && !m_starBarParticleTrailName.empty()) {
        m_trail = ParticleSystemUtils::Create(m_starBarParticleTrailName, &Owner());
    }
    if (m_trail.object) {
        const Rect& bar = Owner().GetRect()->GetRect();
        m_trail.object->GetTransform().SetLocalPosition({bar.min.x + ShareOf(lead) * bar.size.x, bar.Center().y, 0});
        m_trail.object->SetActive(true);
        ParticleSystemUtils::Play(m_trail.particles);
    }
}

void UIStarBar::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    // The skipped move reaches its end on its next pass and leaves the loop before MoveTrailTo, so
    // the trail hidden below isn't shown again.
    SkipAnimation();
    UIUtils::SetGameObjectActive(m_trail.object, false);
}

void UIStarBar::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    StopAllRoutines();
}

}  // namespace gridlane
