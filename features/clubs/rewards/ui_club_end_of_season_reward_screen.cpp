/*
 * Shows the player's faction and its place at the end of a season. OnRefreshContent lets the base
 * class show the badges and amounts, then passes the place to the two setters, which take the text
 * and the podium's animation from the same table through PlaceFor.
 */
#include "features/clubs/rewards/ui_club_end_of_season_reward_screen.h"

#include "engine/core/format.h"
#include "features/clubs/club_looks.h"
#include "features/clubs/clubs_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIClubEndOfSeasonRewardScreen)

namespace {

struct Place {
    const char* text;
    const char* animation;
};

// The index is the place counted from 0, so the order of the rows matters.
constexpr Place kPlaces[] = {{"CLUB_FIRST", "ClubEndofSeasonRewardFirst"},
                             {"CLUB_SECOND", "ClubEndofSeasonRewardSecond"},
                             {"CLUB_THIRD", "ClubEndofSeasonRewardThird"}};

// Another place than 0, 1 or 2 is logged with the name of the calling method and treated as third,
// so the screen still has a text and an animation.
const Place& PlaceFor(int place, const char* asker) {
    if (place >= 0 && place <= 2) {
        return kPlaces[place];
    }
    DebugUtils::LogErrorFromStatic(Format("UIClubEndOfSeasonRewardScreen::{0} - Received faction position is not "
                                          "between 0-2. Faction position = {1}",
                                          asker, place),
                                   asker);
    return kPlaces[2];
}

}  // namespace

void UIClubEndOfSeasonRewardScreen::OnRefreshContent(const Param& parameter) {
    UIClubEventRewardScreen::OnRefreshContent(parameter);
    const auto* reward = parameter.As<EndOfSeasonReward>();
    if (!reward) {
        return;
    }
    const ClubData& faction = club_looks::Of(m_clubsManager->PlayerFactionId());
    club_looks::ShowPicture(*m_teamSymbol, faction.m_symbol);
    m_teamName->SetText(faction.ClubName());
    // FactionPosition counts from 1 and the table from 0: the winning faction's 1 becomes 0, which
    // picks CLUB_FIRST.
    int place = reward->FactionPosition() - 1;
    SetFactionPositionText(place);
    SetupSeasonAnimation(place);
}

void UIClubEndOfSeasonRewardScreen::SetupSeasonAnimation(int place) {
    m_podium->Play(PlaceFor(place, "SetupSeasonAnimation").animation);
}

void UIClubEndOfSeasonRewardScreen::SetFactionPositionText(int place) {
    m_victory_defeat_text->SetText(Localisation::Localise(PlaceFor(place, "SetFactionPositionText").text));
}

}  // namespace gridlane
