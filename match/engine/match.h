// The match that is being played, from the moment that it is chosen to its last race.
#pragma once

#include <array>
#include <functional>
#include <optional>

#include "contracts/match/i_match_engine.h"
#include "engine/scene/component.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/results/challenge_resolver.h"

namespace gridlane {

class ICardFilteringManager;
class IPlayerPrizeService;
class ITutorialManager;

/// The match never talks to the server; the game mode does that. A match goes like this:
///
///  1. ResetMatch, and the mode selects what is played; the player picks a hand.
///  2. SetupMatch; the player sets each card against a race (Hand::PlayCard).
///  3. The server's figures arrive (MatchUtils::ReceiveNetworkResolveRoundData), or ResolveLocalMatch finds its own.
///  4. For each race: SelectCardForChallenge; ChangeState(ResolveChallenge), which drives it again for the screen and
///     scores it; ChangeState(NextRound). SkipMatch scores all that are left at once.
///
/// Nothing checks that order. Every step is announced by a GameEventCode that begins with "Match_".
class Match final : public Component, public IMatchEngine {
    DESCRIBE(Match, Component, m_tutorialManager, m_cardFilteringManager, m_playerPrizeService)
public:
    using ServerResults = std::array<std::optional<ServerChallengeResult>, Hand::k_maxHandSize>;

    // What is being played: one selection, which each of these setters replaces as a whole.
    std::shared_ptr<LadderGL> SelectedLadder() const override { return m_selected.ladder; }
    void SetSelectedLadder(const std::shared_ptr<LadderGL>& ladder) override { m_selected = {.ladder = ladder}; }
    std::shared_ptr<EventGL> SelectedEvent() const override { return m_selected.event; }
    void SetSelectedEvent(const std::shared_ptr<EventGL>& event) override { m_selected = {.event = event}; }
    const LocationData* SelectedLocation() const override { return m_selected.location; }
    void SetSelectedLocation(const LocationData* location) override { m_selected = {.location = location}; }
    Ref<const ISinglePlayerMatchData> SelectedMatch() const override { return m_selected.match; }
    /// The location stays selected if this is one of its matches, or null. Selects the match's races too, and lets its
    /// opponent pick a hand.
    void SetSelectedMatch(const Ref<const ISinglePlayerMatchData>& match) override;
    const ChallengeSetData* SelectedChallengeSet() const { return m_selectedChallengeSet; }
    void SetChallengeSetData(const ChallengeSetData* challengeSet) override;
    /// For test screens: selects this race alone.
    void SetTestChallenge(const std::shared_ptr<ChallengeData>& challenge);
    HandOwner SelectedHandOwner() const override;
    std::shared_ptr<MatchPrizeRecord> SelectedMatchPrizeRecord() const override;

    /// The resolvers in the order of MatchType.
    std::array<MatchResolver*, 3> MatchResolvers() { return {&m_highestScore, &m_mostWins, &m_bestOf}; }
    void SetMatchResolver(int matchTypeIndex) override;
    Ref<MatchResolver> CurrentMatchResolver() const override { return m_currentMatchResolver; }

    // The course of the match.
    /// Forgets the player's hand, the results and the server's figures, but not what is selected.
    void ResetMatch() override;
    void SetupMatch(const CardRecordList& playerHand) override;
    ServerResults& ServerChallengeResults() { return m_serverChallengeResults; }
    std::vector<int> ResolveLocalMatch() override;
    void SelectCardForChallenge(int cardID, int challengeID, bool broadcastCardsPlayed) override;
    /// Plays the card in the current race.
    void SelectCardForChallenge(const std::shared_ptr<CardRecord>& card, bool broadcastCardsPlayed);
    void ChangeState(MatchState state) override;
    /// Scores all races that are left. Those without figures of the server are driven on this device.
    void SkipMatch(bool useServerResults) override;
    [[noreturn]] void QuitMatch() override;

    // The state of the match.
    MatchState State() const override { return m_state; }
    Ref<Hand> PlayerHand() override { return m_playerHand; }
    Ref<const Hand> PlayerHand() const override { return m_playerHand; }
    Ref<Hand> OpponentHand() override { return m_opponentHand; }
    Ref<const Hand> OpponentHand() const override { return m_opponentHand; }
    const std::vector<std::shared_ptr<ChallengeData>>& AllChallenges() const override { return m_challenges; }
    int NumChallenges() const override;
    int CurrentChallengeID() const override { return m_currentChallengeID; }
    /// These are null when the match has no such race.
    std::shared_ptr<ChallengeData> CurrentChallenge() const override { return Challenge(m_currentChallengeID); }
    std::shared_ptr<ChallengeData> NextChallenge() const { return Challenge(m_currentChallengeID + 1); }
    std::shared_ptr<ChallengeData> PreviousChallenge() const { return Challenge(m_currentChallengeID - 1); }
    std::shared_ptr<CardRecord> PlayerCardRecord() const override { return m_playerCardRecord; }
    std::shared_ptr<CardRecord> OpponentCardRecord() const override { return m_opponentCardRecord; }
    void SetPlayerCardRecord(std::shared_ptr<CardRecord> card) { m_playerCardRecord = std::move(card); }
    void SetOpponentCardRecord(std::shared_ptr<CardRecord> card) { m_opponentCardRecord = std::move(card); }
    std::shared_ptr<ChallengeResult> CurrentChallengeResult() const override { return m_currentChallengeResult; }
    std::shared_ptr<ChallengeResult> PreviousChallengeResult() const { return m_previousChallengeResult; }
    ChallengeResolver& CurrentChallengeResolver() { return m_resolver; }
    /// Whether the current race is the last.
    bool PeakIsMatchOver() const;

    // The boss of the selected location (match_bosses.cpp). Without a location there is no story, and the names are
    // empty.
    TutorialStory GetBossIntroTutorialStoryForSelectedLocation() const;
    TutorialStory GetBossBeatenTutorialStoryForSelectedLocation() const override;
    std::string GetCurrentLocationBossFilename() const;
    std::string GetCurrentLocationBossBeatenFilename() const;
    /// Whether the story after the victory over any boss has started.
    bool IsBossBeatenStoryStarted() const;

    /// For designers (match_best_order.cpp): finds out which card should drive which race for the highest total score
    /// against a reference car. It drives one race per frame, and a new search ends the old one. `order` has the index
    /// of a card for each race.
    using BestPlayOrderFound = std::function<void(const std::vector<int>& order, int total)>;
    void FindBestPlayOrder(const CardRecordList& cards, BestPlayOrderFound found);

private:
    std::shared_ptr<ChallengeData> Challenge(int challengeID) const;
    void BeginRound();
    void ResolveRound();
    void SkipRound(bool useServerResults);
    void MarkCardsAsPlayed();
    std::shared_ptr<ChallengeResult> ReplayRound(const ServerChallengeResult* serverResult);
    const ServerChallengeResult* CurrentServerResult() const;
    /// Raises the player's score if the current race has earned a bonus, and then returns the multiplier.
    std::optional<float> ApplyBonusPoints();
    void FinishRound();
    void AnnounceResult();
    ChallengeResolver& Resolver();
    Routine SearchBestPlayOrder(CardRecordList cards, BestPlayOrderFound found);

    Use<ITutorialManager> m_tutorialManager;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<IPlayerPrizeService> m_playerPrizeService;

    struct Selection {
        std::shared_ptr<EventGL> event{};
        std::shared_ptr<LadderGL> ladder{};
        Ref<const ISinglePlayerMatchData> match{};
        const LocationData* location = nullptr;
    };
    Selection m_selected;
    const ChallengeSetData* m_selectedChallengeSet = nullptr;
    std::vector<std::shared_ptr<ChallengeData>> m_challenges{size_t{Hand::k_maxHandSize}};

    Hand m_playerHand;  // screens fill the hands
    Hand m_opponentHand;
    ServerResults m_serverChallengeResults;
    ChallengeResolver m_resolver;
    HighestScoreMatchResolver m_highestScore;
    MostWinsMatchResolver m_mostWins;
    BestOfMatchResolver m_bestOf;
    MatchResolver* m_currentMatchResolver = &m_highestScore;

    MatchState m_state = MatchState::RoundIntro;
    int m_currentChallengeID = 0;
    std::shared_ptr<CardRecord> m_playerCardRecord;
    std::shared_ptr<CardRecord> m_opponentCardRecord;
    std::shared_ptr<ChallengeResult> m_currentChallengeResult;
    std::shared_ptr<ChallengeResult> m_previousChallengeResult;

    Started m_findBestPlayerOrder;
};

}  // namespace gridlane
