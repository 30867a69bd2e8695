/*
 * Fills a leaderboard row when it comes on screen. IsOnscreenCallback takes the entry from
 * m_dataObject and the board from the selected event, decides whether the row is the player's own,
 * and hands that to the methods for the texts, the picture and the score change. Rows are reused
 * for other entries, so each of these methods has to set its part in every case, or the row would
 * keep the look of the entry before.
 */
#include "features/events/leaderboard/ui_event_leaderboard_grid_entry.h"

#include "contracts/accounts/i_social_service.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_service.h"
#include "engine/core/format.h"
#include "features/accounts/game_utils.h"
#include "features/clubs/battle/ui_quick_event_screen_leaderboard_panel.h"
#include "features/events/leaderboard/own_leaderboard_entry.h"
#include "features/events/match/ui_profile_picture.h"
#include "foundation/text/local_text.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventLeaderboardGridEntry)

namespace {

constexpr int kRowsWithFetchedPictures = 10;
constexpr Color kNoTier{1, 0, 1};  // glaring, since the prize table fails to cover the whole leaderboard

/// The same as against an opponent: the server doesn't know the name of the account that the player has signed in to.
std::string OwnName() {
    return GameUtils::GetUserDisplayName(*Game::Find<ISocialService>(), *Game::Find<IPlayerService>());
}

}  // namespace

void UIEventLeaderboardGridEntry::IsOnscreenCallback() {
    const auto* entry = m_dataObject.As<EventLeaderboardEntryData>();
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    if (!entry || !event) {
        return;
    }
    const EventLeaderboardData& board = event->m_leaderboardData;
    // Compares addresses, so the row and the board have to share the same entry object. If the
    // player isn't on the board, the pointer is null and matches no row.
    bool isPlayer = entry == OwnLeaderboardEntry(*event).get();
    m_playerHighlight->Owner().SetActive(isPlayer);
    m_playerHighlight->SetColor(event->m_isClubEvent ? m_clubPlayerHighlightColour : m_normalEventPlayerHighlightColor);
    m_tierHighlight->Owner().SetActive(!event->m_isClubEvent);
    if (!event->m_isClubEvent) {
        m_tierHighlight->SetColor(GetTierHighlightColour(*event, entry->m_position));
    }
    if (m_factionMarks) {
        m_factionMarks->ShowFaction(entry->FactionId());
    }
    SetTexts(*entry, isPlayer);
    SetProfilePicture(*entry, isPlayer);
    // Only the player and their opponent can have a score change. On other rows the empty value
    // hides the label.
    SetScoreDeltaLabel(isPlayer                   ? board.GetPreviousPlayerScoreDelta()
                       : board.IsOpponent(*entry) ? board.GetPreviousOpponentScoreDelta()
                                                  : std::nullopt);
}

void UIEventLeaderboardGridEntry::IsOffscreenCallback() {
    m_profilePicture->ShowDefault();
}

void UIEventLeaderboardGridEntry::SetTexts(const EventLeaderboardEntryData& entry, bool isPlayer) {
    auto set = [isPlayer](Label& label, const std::string& text, const Color& colour) {
        label.SetText(text);
        // The colour that is passed in counts only for other players. The own row needs
        // Look::kPage on all four labels, to stand out from its light background.
        label.SetColor(isPlayer ? Look::kPage : colour);
    };
    set(*m_positionLabel, LocalText::Number(entry.m_position), Look::kText);
    set(*m_nameLabel, isPlayer ? OwnName() : EventOpponentData::DisplayName(entry.m_socialDisplayName, entry.m_userId),
        Look::kText);
    set(*m_winLossLabel, Format("{0} - {1}", entry.m_numWins, entry.m_numLosses), Look::kQuiet);
    set(*m_scoreLabel, LocalText::Number(entry.m_eventScore), Look::kText);
}

void UIEventLeaderboardGridEntry::SetProfilePicture(const EventLeaderboardEntryData& entry, bool isPlayer) {
    if (isPlayer) {
        // Position 10 still gets its own picture, position 11 the default one. An entry without a
        // valid user id goes to Show at any position.
        m_profilePicture->ShowPlayer();
    } else if (entry.m_position <= kRowsWithFetchedPictures || !entry.m_userId.IsValid()) {
        m_profilePicture->Show(entry.m_userId, entry.m_socialId);
    } else {
        m_profilePicture->ShowDefault();
    }
}

void UIEventLeaderboardGridEntry::SetScoreDeltaLabel(std::optional<int> delta) {
    UIUtils::SetGameObjectActive(m_scoreDeltaRoot, delta.has_value());
    if (delta) {
        // A negative number brings its own sign, so only the plus is added: 12 becomes "+12". A
        // change of 0 is shown as "+0" in the good colour, and isn't hidden.
        UIUtils::SetText(m_scoreDeltaLabel, LocalText::Format(*delta >= 0 ? "+{0}" : "{0}", *delta));
        UIUtils::SetTextColour(m_scoreDeltaLabel, *delta >= 0 ? Look::kGood : Look::kBad);
    }
}

Color UIEventLeaderboardGridEntry::GetTierHighlightColour(const EventGL& event, int position) const {
    const GUID& tableId = event.m_eventData.m_tieredPrizeId;
    if (!FeatureSetManager::PercentagePrizeTiers()) {
        // Tier numbers are one above the colour index, so tier 1 takes colour 0.
        return UIUtils::GetEventTierColour(m_eventModeManager->GetTierNumber(tableId, position) - 1);
    }
    std::shared_ptr<TieredEventPrizeData> table = m_eventModeManager->GetTieredEventPrizeData(tableId);
    // These tiers depend on the number of entries, so the same position can fall into another tier
    // as the board grows. A missing table gives -1, and with it kNoTier.
    int index = table ? PercentagePrizeTierDataProvider(*table, event.m_leaderboardData.Count())
                            .CalculatePercentageTierPlayerHighlightIndex(position)
                      : -1;
    return index < 0 ? kNoTier : UIUtils::GetEventTierColour(index);
}

}  // namespace gridlane
