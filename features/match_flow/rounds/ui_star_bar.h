// The bar that fills with the player's lead, after each race and at the end of the match.
#pragma once

#include <span>

#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "features/match_flow/star_bar.h"
#include "platform/assets/particle_system_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Each star stands where its threshold is, and is lit once the lead has passed it.
class UIStarBar : public UIElement {
    DESCRIBE(UIStarBar, UIElement, m_starBarFill, m_bonusStarBarFill, m_stars, m_starBarPointsRange,
             m_starBarParticleTrailName)
public:
    static constexpr std::string_view kResultsStarOn = "ResultsStarOn";
    static constexpr std::string_view kResultsStarOff = "ResultsStarOff";

    /// At rest, without a bonus.
    void Show(const std::vector<int>& starPoints, int lead);
    void Empty();
    /// Point by point; sparks follow the fill of a race that was won.
    void Animate(const StarBarMove& move, bool didPlayerWin, const std::vector<int>& starPoints);
    /// A move that is under way jumps to its end.
    void SkipAnimation() { m_isSkipped = true; }

    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

private:
    Routine Move(StarBarMove move, bool didPlayerWin, std::vector<int> starPoints);
    float ShareOf(int lead) const;
    void Fill(const Ref<Image>& fill, int lead) const;
    /// Says which star it has lit last; -1 for none.
    int LightStars(std::span<const int> starPoints, int lead) const;
    void MoveTrailTo(int lead);

    Ref<Image> m_starBarFill;
    OptionalRef<Image> m_bonusStarBarFill;
    std::vector<Ref<Animator>> m_stars;
    int m_starBarPointsRange = 650;  // the lead that fills it
    std::string m_starBarParticleTrailName;

    ParticleSystemUtils::Effect m_trail;
    bool m_isSkipped = false;
};

/// Scores and the bar count a point in this many seconds, whatever the frame rate.
inline constexpr double kNumberTickSpeed = 0.01;
/// Points counted from that game time until now.
int PointsCountedSince(double start);
/// Each star, from 0, rings higher than the one before.
void PlayStarSound(int star);

}  // namespace gridlane
