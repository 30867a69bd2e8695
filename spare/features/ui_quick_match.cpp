/*
 * Fills the tile of a quick match and reports taps on it. The full Setup uses the short one for
 * the picture and then adds weather, surface, difficulty and prize. A tap sends the tile itself,
 * from which the listener reads the match.
 */
#include "spare/features/ui_quick_match.h"

#include "contracts/ui/ui_event_code.h"
#include "features/campaign/matches/weather_sprites.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_utils.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIQuickMatch)

void UIQuickMatch::Setup(const gridlane::MatchData& match) {
    constexpr const char* kDifficulties[] = {"QUICK_MATCH_EASY", "QUICK_MATCH_NORMAL", "QUICK_MATCH_HARD"};
    // Only the address is kept, so the match must outlive its use here.
    m_matchData = &match;
    Setup(ToText(match.m_matchType));
    UIUtils::SetSprite(m_weatherIcon, WeatherSprite(match.GetWeatherType()));
    UIUtils::SetText(m_surfaceLabel, MatchUtils::DetermineSurfaceLabelForMatch(match));
    // The type is the index: 0 is easy, 1 normal, 2 hard. Any other leaves the label unchanged.
    if (auto difficulty = static_cast<size_t>(match.m_matchType); difficulty < std::size(kDifficulties)) {
        UIUtils::SetText(m_difficultyLabel, Localisation::Localise(kDifficulties[difficulty]));
    }
    int cards = match.NumCardsForWin();
    UIUtils::SetText(m_cardPrizeLabel, cards == 1 ? Localisation::Localise("WIN_ONE_CARD")
                                                  : Localisation::LocaliseFormat("WIN_MULTIPLE_CARDS", cards));
}

// Doesn't touch the stored match, so one from an earlier full Setup remains.
void UIQuickMatch::Setup(const std::string& quickMatchImageName) {
    m_quickMatchImage->Setup(quickMatchImageName, ScreenImageFlags::Panel);
}

void UIQuickMatch::OnClicked() {
    Route(UIEventCode::Match_Selected, this);
}

}  // namespace gridlane
