// The bar that fills with the player's lead, after each race and at the end of the match.
#pragma once

#include <span>

#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "features/match_flow/star_bar.h"
#include "platform/assets/particle_system_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Each star stands on the bar where its threshold is, and lights up once the lead has passed it.
class UIStarBar : public UIElement {
    DESCRIBE(UIStarBar, UIElement, m_starBarFill, m_bonusStarBarFill, m_stars, m_starBarPointsRange,
             m_starBarParticleTrailName)
public:
    static constexpr std::string_view kResultsStarOn = "ResultsStarOn";
    static constexpr std::string_view kResultsStarOff = "ResultsStarOff";

    /// Shows that lead at once, without any animation or bonus.
    void Show(const std::vector<int>& starPoints, int lead);
    void Empty();
    /// Moves the bar point by point. If the player has won the race, sparks follow its end.
    void Animate(const StarBarMove& move, bool didPlayerWin, const std::vector<int>& starPoints);
    /// Makes a move that is under way jump to its end.
    void SkipAnimation() { m_isSkipped = true; }

    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

private:
    Routine Move(StarBarMove move, bool didPlayerWin, std::vector<int> starPoints);
    float ShareOf(int lead) const;
    void Fill(const Ref<Image>& fill, int lead) const;
    /// Returns the index of the last star that is lit; -1 when there is none.
    int LightStars(std::span<const int> starPoints, int lead) const;
    void MoveTrailTo(int lead);

    Ref<Image> m_starBarFill;
    OptionalRef<Image> m_bonusStarBarFill;
    std::vector<Ref<Animator>> m_stars;
    int m_starBarPointsRange = 650;  // the lead that fills the whole bar
    std::string m_starBarParticleTrailName;

    int m_shownRange = m_starBarPointsRange;  // less if the thresholds are so close that their stars would overlap
    ParticleSystemUtils::Effect m_trail;
    bool m_isSkipped = false;
};

/// Scores and the star bar take this many seconds for each point that they count, whatever the frame rate.
inline constexpr double kNumberTickSpeed = 0.01;
/// How many points have been counted since that game time.
int PointsCountedSince(double start);
/// Each star sounds higher than the one before; the first is 0.
void PlayStarSound(int star);

}  // namespace gridlane
