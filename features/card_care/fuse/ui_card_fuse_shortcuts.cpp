/*
 * Finds campaign matches that still offer a card prize suited to the fuse, and puts them on a
 * fixed set of shortcut buttons. A refresh takes the tier from the car it is given, picks the
 * matches and hides the buttons left over. Selecting one of these shortcuts leads to the mode
 * selection, as the quick match button does.
 */
#include "features/card_care/fuse/ui_card_fuse_shortcuts.h"

#include "cards/card_data.h"
#include "cards/i_card_view.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "features/campaign/matches/ui_match_shortcut.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/prizes/match_prize_record.h"
#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(UICardFuseShortcuts)

std::vector<UICardFuseShortcuts::EligablePrizeMatch> UICardFuseShortcuts::PickMatchesWithEligablePrizeCards(
    int fuseCardTier) const {
    std::vector<EligablePrizeMatch> found;
    for (const LocationData& location : Game::AllLocationsList()->Locations()) {
        // The first location without a state ends the search, so this relies on the list being in
        // the order in which the player reaches the locations.
        if (!m_matchHistory->GetLocationState(location)) {
            break;
        }
        for (const MatchData* match : location.Matches()) {
            // A match without a prize record is passed over.
            auto board = m_matchPrizes->GetMatchPrizeRecord(match);
            if (board && board->HasUnclaimedCardPrizeForFuseCardTier(fuseCardTier)) {
                found.push_back({&location, match});
            }
        }
    }
    // Matches that have a state move to the front, and each group keeps its campaign order. This
    // must happen before the list is cut, or early locked matches would push out later open ones.
    // With three buttons, locked A, open B, locked C and open D become B, D, A.
    std::ranges::stable_partition(
        found, [this](const auto& any) { return m_matchHistory->GetMatchState(*any.match) != nullptr; });
    found.resize(std::min(found.size(), m_matchShortcuts.size()));
    return found;
}

void UICardFuseShortcuts::OnRefreshContent(const Param& parameter) {
    const CardData* car = ICardView::CarOf(parameter);
    // Without a car the buttons stay as they were.
    if (!car) {
        return;
    }
    std::vector<EligablePrizeMatch> matches = PickMatchesWithEligablePrizeCards(car->Tier());
    for (size_t i = 0; i < m_matchShortcuts.size(); ++i) {
        // With two matches and three buttons, the third button is hidden and not set up.
        m_matchShortcuts[i]->Owner().SetActive(i < matches.size());
        if (i < matches.size()) {
            m_matchShortcuts[i]->Setup(*matches[i].location, *matches[i].match);
        }
    }
}

void UICardFuseShortcuts::OnWillTransitionIn() {
    Listen({UIEventCode::Match_Selected}, &UICardFuseShortcuts::OnMatchSelected);
}

// The event may carry a shortcut that belongs to another element, so only those in
// m_matchShortcuts are answered.
void UICardFuseShortcuts::OnMatchSelected(const Param& shortcut) {
    if (!shortcut.As<UIMatchShortcut>()) {
        DebugUtils::LogError(this, "UICardFuseShortcuts:OnMatchSelected expected to receive a UIMatchShortcut!");
    } else if (std::ranges::any_of(m_matchShortcuts, [&](const auto& own) { return shortcut == Param(own); })) {
        OnQuickMatchClicked();
    }
}

void UICardFuseShortcuts::OnQuickMatchClicked() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
}

void UICardFuseShortcuts::OnCardPackStoreClicked() {
    Route(GameEventCode::Store_RequestStoreScreen);
}

}  // namespace gridlane
