/*
 * Runs a match from its selection to its result. Selecting a match loads its races, SetupMatch
 * fills the hands and starts the first round, and ChangeState then leads through card selection,
 * race and next round until the match is over. SkipMatch runs the remaining races without waiting
 * for a selection. Both ways feed each race's result to the current match resolver, which must be
 * set before SetupMatch. m_currentChallengeID ties it together: it is the index of the race and of
 * its server result, and the play order written into both hands.
 */
#include "match/engine/match.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_prize_service.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/engine/ai_card_picker.h"
#include "match/engine/match_bonus.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_data.h"
#include "match/races/challenge_set_list.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(Match)

namespace {
// Initialising this constant is what enters Match in the module table.
const bool s_registered = ModuleTable::Register<Match>();
}

// The location stays selected if the match belongs to it, or if the match is being deselected with
// null. Otherwise it is dropped, because AnnounceResult passes it on along with the match.
void Match::SetSelectedMatch(const Ref<const ISinglePlayerMatchData>& match) {
    const LocationData* location = m_selected.location;
    bool isOfLocation = !match || (location && location->IndexOfMatch(match->Guid()) >= 0);
    // Members that aren't named here are reset, so selecting a match also deselects an event or a
    // ladder.
    m_selected = {.match = match, .location = isOfLocation ? location : nullptr};
    if (match) {
        SetChallengeSetData(match->GetChallengeSetData());
        // The opponent's cards are picked at selection; SetupMatch then takes over what
        // HandCardRecords returns.
        match->GetOpponentData()->PickHandCardsForCampaignMatch(*match);
    }
}

void Match::SetChallengeSetData(const ChallengeSetData* challengeSet) {
    m_selectedChallengeSet = challengeSet;
    if (!challengeSet) {
        // Five empty places keep NumChallenges at five in either mode, though Challenge returns
        // null for each.
        m_challenges.assign(Hand::k_maxHandSize, nullptr);
        return;
    }
    m_challenges = challengeSet->Challenges();
    // Cuts a long set down to five races but never pads a short one.
    m_challenges.resize(std::min<size_t>(m_challenges.size(), Hand::k_maxHandSize));
    const std::vector<TrackModelVariant>& variants = challengeSet->ChallengeVariants();
    for (size_t i = 0; i < std::min(m_challenges.size(), variants.size()); ++i) {
        // The list holds shared pointers, so the variant is written into the challenge itself and
        // other holders of it see the change. Races beyond the end of the variants keep the one
        // they have.
        m_challenges[i]->m_variant = variants[i];
    }
}

// Empties the other places but keeps their number, so NumChallenges doesn't shrink. The minimum of
// one makes front() valid when no races were loaded.
void Match::SetTestChallenge(const std::shared_ptr<ChallengeData>& challenge) {
    m_challenges.assign(std::max<size_t>(m_challenges.size(), 1), nullptr);
    m_challenges.front() = challenge;
    m_currentChallengeID = 0;
}

// A single player match that isn't a MatchData has no owner. Club events are reported without an
// id, so they can't be told apart by their owner.
HandOwner Match::SelectedHandOwner() const {
    if (m_selected.match) {
        return {m_selected.match.As<const MatchData>() ? HandOwnerKind::Campaign : HandOwnerKind::None};
    }
    if (const std::shared_ptr<EventGL>& event = m_selected.event) {
        return event->m_isClubEvent ? HandOwner{HandOwnerKind::ClubEvent}
                                    : HandOwner{HandOwnerKind::Event, event->m_eventData.m_eventId};
    }
    const std::shared_ptr<LadderGL>& ladder = m_selected.ladder;
    return ladder ? HandOwner{HandOwnerKind::Ladder, ladder->m_ladderData.m_ladderId} : HandOwner{};
}

std::shared_ptr<MatchPrizeRecord> Match::SelectedMatchPrizeRecord() const {
    if (m_selected.event) {
        return m_playerPrizeService->GetMatchPrizeRecord(m_selected.event.get());
    }
    if (m_selected.ladder) {
        return m_playerPrizeService->GetMatchPrizeRecord(m_selected.ladder.get());
    }
    const auto* match = m_selected.match.As<const MatchData>();
    // A MatchData that isn't a campaign match has no prize record here.
    return match && match->IsCampaignMatch() ? m_playerPrizeService->GetMatchPrizeRecord(match) : nullptr;
}

void Match::SetMatchResolver(int matchTypeIndex) {
    m_currentMatchResolver = MatchResolvers().at(static_cast<size_t>(matchTypeIndex));
}

// With the new FTUE a match is as long as its list of races, which may be fewer than five.
// Otherwise the length is fixed.
int Match::NumChallenges() const {
    return FeatureSetManager::NewFTUE() ? static_cast<int>(m_challenges.size()) : Hand::k_maxHandSize;
}

// A negative id becomes a huge size_t and fails the bounds check, so -1 gives null just like an id
// past the end.
std::shared_ptr<ChallengeData> Match::Challenge(int challengeID) const {
    auto index = static_cast<size_t>(challengeID);
    return index < m_challenges.size() ? m_challenges[index] : nullptr;
}

// Tells whether the current race is the last, without moving on. With five races this holds from
// id 4 on, or earlier if the resolver calls the match over.
bool Match::PeakIsMatchOver() const {
    return m_currentMatchResolver->IsMatchOver() || m_currentChallengeID + 1 >= NumChallenges();
}

// Empties the player's hand, so the next SetupMatch must be given cards. The selection, the races
// and the opponent's hand stay.
void Match::ResetMatch() {
    m_currentChallengeID = 0;
    m_currentChallengeResult = m_previousChallengeResult = nullptr;
    m_playerHand.ClearAllCards();
    m_serverChallengeResults = {};
}

// An empty list means playing again with the hand as it is, with flags and race numbers cleared.
// For an event the opponent's hand isn't touched, so it has to be filled beforehand. The id of the
// current race isn't reset here but in ResetMatch.
void Match::SetupMatch(const CardRecordList& playerHand) {
    if (m_selected.match) {
        m_opponentHand.ClearAllCards();  // a short match must not inherit the cards of a longer one
        m_opponentHand.SetCards(m_selected.match->GetOpponentData()->HandCardRecords());
    } else if (const LadderOpponentData* opponent =
                   m_selected.ladder ? m_selected.ladder->GetCurrentOpponent() : nullptr) {
        m_opponentHand.SetCards(opponent->m_cards);
    }
    if (playerHand.empty()) {
        m_playerHand.ResetHasBeenPlayed();
    } else {
        m_playerHand.SetCards(playerHand);
    }
    m_currentMatchResolver->Setup(NumChallenges());
    if (m_selected.event) {
        Route(GameEventCode::Match_Start, m_selected.event);
    } else if (m_selected.ladder) {
        Route(GameEventCode::Match_Start, m_selected.ladder);
    } else {
        Route(GameEventCode::Match_Start, m_selected.match);
    }
    // This comes last because it starts the first round within the call, so hands and resolver
    // must be ready by then.
    ChangeState(MatchState::RoundIntro);
}

// Races slot n against slot n in race n and stores the figures where server results go, so that
// later rounds read them through CurrentServerResult. It marks no card as played and adds nothing
// to the match resolver. Each entry returned is the first car's score minus the second's: 250
// against 180 gives 70.
std::vector<int> Match::ResolveLocalMatch() {
    std::vector<int> scoreDifferences;
    for (int race = 0; race < std::ssize(m_challenges); ++race) {
        Ref<ChallengeData> challenge = Challenge(race);
        const std::shared_ptr<CardRecord>& player = m_playerHand.GetCardRecord(race);
        const std::shared_ptr<CardRecord>& opponent = m_opponentHand.GetCardRecord(race);
        ServerChallengeResult figures =
            m_resolver.Drive(*challenge, *Ref<CardRecord>(player), *Ref<CardRecord>(opponent));
        m_serverChallengeResults.at(static_cast<size_t>(race)) = figures;
        std::shared_ptr<ChallengeResult> result = Resolver().SkipChallenge(Challenge(race), player, opponent, figures);
        scoreDifferences.push_back(result->Car1Score() - result->Car2Score());
    }
    return scoreDifferences;
}

// A card that has been played is ignored, and the earlier selection stays in force. The selection
// marks nothing as played, so it can be changed until the race is resolved. Unless the opponent of
// a selected match uses the picker, the opponent's slot equals the number of the race.
void Match::SelectCardForChallenge(int cardID, int challengeID, bool broadcastCardsPlayed) {
    if (m_playerHand.HasCardBeenPlayed(cardID)) {
        return;
    }
    m_playerCardRecord = m_playerHand.GetCardRecord(cardID);
    m_opponentCardRecord = m_selected.match && m_selected.match->GetOpponentData()->m_useAIPicker
                               ? AICardPicker::PickCard(m_opponentHand, *Ref<ChallengeData>(Challenge(challengeID)))
                               : m_opponentHand.GetCardRecord(challengeID);
    if (broadcastCardsPlayed) {
        Route(GameEventCode::Match_PlayerCardPlayed, m_playerCardRecord);
        Route(GameEventCode::Match_OpponentCardPlayed, m_opponentCardRecord);
    }
}

void Match::SelectCardForChallenge(const std::shared_ptr<CardRecord>& card, bool broadcastCardsPlayed) {
    if (int slot = m_playerHand.GetCardIndex(card); slot != Hand::kInvalidIndex) {
        SelectCardForChallenge(slot, m_currentChallengeID, broadcastCardsPlayed);
    } else {
        DebugUtils::LogError(this, Ref<CardRecord>(card)->CardData().Name() + " doesn't exist in the player's hand!");
    }
}

// The work of a state runs inside the call and may change the state again: NextRound can lead
// through RoundIntro to WaitForCardSelection before it returns. m_state is set first, so the
// innermost change is the one that lasts.
void Match::ChangeState(MatchState state) {
    m_state = state;
    switch (state) {
        case MatchState::RoundIntro:
            return BeginRound();
        case MatchState::WaitForCardSelection:
            return;
        case MatchState::ResolveChallenge:
            return ResolveRound();
        case MatchState::NextRound:
            FinishRound();
            // The id advances only if the match isn't over. After the last of five races it goes
            // from 4 to 5, one past the end, and the match exits.
            if (!m_currentMatchResolver->IsMatchOver() && ++m_currentChallengeID < NumChallenges()) {
                return ChangeState(MatchState::RoundIntro);
            }
            return ChangeState(MatchState::ExitMatch);
        case MatchState::ExitMatch:
            return AnnounceResult();
    }
}

// Starts with the race after the current one, which is just closed if it has a result. From id 1
// of five, races 2, 3 and 4 are run and the id ends at 4. The races are run to the end even if the
// match is already decided.
void Match::SkipMatch(bool useServerResults) {
    FinishRound();
    while (m_currentChallengeID + 1 < NumChallenges()) {
        ++m_currentChallengeID;
        SkipRound(useServerResults);
    }
    ChangeState(MatchState::ExitMatch);
}

void Match::QuitMatch() {
    throw std::logic_error("DEPRECATED");
}

void Match::BeginRound() {
    Route(GameEventCode::Match_RoundIntro, CurrentChallenge());
    // Keeps the last result before ResolveRound replaces it.
    m_previousChallengeResult = m_currentChallengeResult;
    ChangeState(MatchState::WaitForCardSelection);
}

void Match::ResolveRound() {
    MarkCardsAsPlayed();
    m_currentChallengeResult = ReplayRound(CurrentServerResult());
    // The bonus goes into the result before the match resolver receives it. A multiplier of 1
    // stands for no bonus.
    m_currentChallengeResult->m_bonusPointMultiplier = ApplyBonusPoints().value_or(1);
    m_currentMatchResolver->AddChallengeResult(m_currentChallengeID, *m_currentChallengeResult);
}

void Match::SkipRound(bool useServerResults) {
    // Takes the card that was assigned to this race earlier. Its played flag must have been
    // cleared, with the play order kept, or SelectCardForChallenge ignores it and the cards of the
    // previous race stay selected. The same cards stay if no slot has this race.
    if (int slot = m_playerHand.GetIndexOfPlayOrder(m_currentChallengeID); slot != Hand::kInvalidIndex) {
        SelectCardForChallenge(slot, m_currentChallengeID, false);
    }
    MarkCardsAsPlayed();
    const ServerChallengeResult* server = useServerResults ? CurrentServerResult() : nullptr;
    // With server figures the race is skipped outright. Without them it has to be resolved in
    // full, which also loads the track's spline.
    m_currentChallengeResult =
        server ? Resolver().SkipChallenge(CurrentChallenge(), m_playerCardRecord, m_opponentCardRecord, *server)
               : ReplayRound(nullptr);
    ApplyBonusPoints();
    m_currentMatchResolver->AddChallengeResult(m_currentChallengeID, *m_currentChallengeResult);
    FinishRound();
    m_currentChallengeResult->SendAnalytics(m_selected.match.Get(), *m_currentMatchResolver, m_currentChallengeID);
}

// Checks everything before it changes either hand, so a failure leaves both unmarked.
void Match::MarkCardsAsPlayed() {
    if (!CurrentChallenge() || !m_playerCardRecord || !m_opponentCardRecord) {
        throw std::logic_error("A race needs its track and a card of each side");
    }
    m_playerHand.PlayCard(m_playerCardRecord, m_currentChallengeID);
    m_opponentHand.PlayCard(m_opponentCardRecord, m_currentChallengeID);
}

std::shared_ptr<ChallengeResult> Match::ReplayRound(const ServerChallengeResult* serverResult) {
    std::shared_ptr<ChallengeData> challenge = CurrentChallenge();
    challenge->LoadTrackSplineNow();
    return Resolver().ResolveChallenge(challenge, m_playerCardRecord, m_opponentCardRecord, serverResult);
}

// Null when this race has no stored result. The pointer leads into m_serverChallengeResults, so
// don't keep it across ResetMatch or ResolveLocalMatch.
const ServerChallengeResult* Match::CurrentServerResult() const {
    const auto& result = m_serverChallengeResults.at(static_cast<size_t>(m_currentChallengeID));
    return result ? &*result : nullptr;
}

// Changes the current result in place, so that must be set first. Without an event a default bonus
// is applied. The multiplier is returned just when ApplyTo reports success.
std::optional<float> Match::ApplyBonusPoints() {
    const std::shared_ptr<EventGL>& event = m_selected.event;
    MatchBonus bonus = event ? MatchBonus::Of(*event, m_cardFilteringManager.Get()) : MatchBonus();
    return bonus.ApplyTo(*m_currentChallengeResult) ? std::optional(bonus.Multiplier()) : std::nullopt;
}

void Match::FinishRound() {
    // There is no result yet when a match is skipped before its first race.
    if (m_currentChallengeResult) {
        m_currentMatchResolver->ChallengeFinished(m_currentChallengeResult->m_didFastForward);
    }
}

void Match::AnnounceResult() {
    MatchResultData result;
    result.matchResolver = m_currentMatchResolver;
    if (m_selected.event) {
        result.event = m_selected.event;
    } else if (m_selected.ladder) {
        result.ladder = m_selected.ladder;
    } else {
        result.match = m_selected.match;
        // While the story of the first match is started, the result is routed to analytics as
        // well, and a missing location doesn't matter. Otherwise a match without a location ends
        // here, with no Match_Result event.
        if (m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch)) {
            Route(AnalyticsEventCode::Match_Result, result);
        } else if (!m_selected.location) {
            return;
        }
        result.location = m_selected.location;
    }
    Route(GameEventCode::Match_Result, result);
}

// Sets the multiplier on each access, because the selection may have changed since the last one.
// Use this instead of m_resolver wherever scores are computed, or the multiplier of an earlier
// match could still apply.
ChallengeResolver& Match::Resolver() {
    m_resolver.SetMatchScoreMultiplier(m_selected.match ? m_selected.match->ScoreMultiplier() : 1);
    return m_resolver;
}

}  // namespace gridlane
