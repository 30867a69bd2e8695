#include "features/clubs/rewards/ui_club_end_of_season_reward_screen.h"

#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIClubEndOfSeasonRewardScreen)

namespace {

constexpr struct {
    const char* text;
    const char* animation;
} kPlaces[] = {{"CLUB_FIRST", "ClubEndofSeasonRewardFirst"},
               {"CLUB_SECOND", "ClubEndofSeasonRewardSecond"},
               {"CLUB_THIRD", "ClubEndofSeasonRewardThird"}};

}  // namespace

void UIClubEndOfSeasonRewardScreen::OnRefreshContent(const Param& parameter) {
    UIClubEventRewardScreen::OnRefreshContent(parameter);
    const auto* reward = parameter.As<EndOfSeasonReward>();
    if (!reward) {
        return;
    }
    int place = reward->FactionPosition() - 1;
    if (place < 0 || place > 2) {
        DebugUtils::LogError(this, Format("UIClubEndOfSeasonRewardScreen::SetupSeasonAnimation - Received faction "
                                          "position is not between 0-2. Faction position = {0}",
                                          place));
        place = 2;
    }
    const ClubData& faction = club_looks::Of(m_clubsManager->PlayerFactionId());
    club_looks::ShowPicture(*m_teamSymbol, faction.m_symbol);
    m_teamName->SetText(faction.ClubName());
    m_victory_defeat_text->SetText(Localisation::Localise(kPlaces[place].text));
    m_podium->Play(kPlaces[place].animation);
}

}  // namespace gridlane
