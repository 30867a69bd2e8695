// The match that is being played: what was selected, the two hands, the races and their results.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/hand_owner.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "contracts/onboarding/tutorial_story.h"
#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace gridlane {

/// Modes select an event, a ladder, or a match with its location; each replaces what was selected before. Then they set
/// up the match with the player's hand, and go through its races by state. Match screens must cope with missing matches
/// and results, because a failed request ends the mode in the middle of a match.
class IMatchEngine : public IInjectable {
public:
    virtual void SetChallengeSetData(const ChallengeSetData* challengeSet) = 0;
    /// Always throws: only the game mode can quit a match.
    virtual void QuitMatch() = 0;
    virtual void ResetMatch() = 0;
    virtual void SkipMatch(bool useServerResults) = 0;
    /// Sets up the match with a hand. An empty list keeps the present hand and makes all its cards playable again.
    virtual void SetupMatch(const CardRecordList& playerHand) = 0;
    virtual void ChangeState(MatchState state) = 0;
    /// `cardID` is a slot of the player's hand.
    virtual void SelectCardForChallenge(int cardID, int challengeID, bool broadcastCardsPlayed) = 0;
    virtual void SetMatchResolver(int matchTypeIndex) = 0;
    virtual TutorialStory GetBossBeatenTutorialStoryForSelectedLocation() const = 0;
    /// Decides the match on this device, and returns a score difference for each race.
    virtual std::vector<int> ResolveLocalMatch() = 0;

    virtual std::shared_ptr<LadderGL> SelectedLadder() const = 0;
    virtual void SetSelectedLadder(const std::shared_ptr<LadderGL>& ladder) = 0;
    virtual std::shared_ptr<EventGL> SelectedEvent() const = 0;
    virtual void SetSelectedEvent(const std::shared_ptr<EventGL>& event) = 0;
    virtual Ref<const ISinglePlayerMatchData> SelectedMatch() const = 0;
    virtual void SetSelectedMatch(const Ref<const ISinglePlayerMatchData>& match) = 0;
    virtual const LocationData* SelectedLocation() const = 0;
    virtual void SetSelectedLocation(const LocationData* location) = 0;
    void SelectNothing() { SetSelectedEvent(nullptr); }

    /// Which of the remembered hands belongs to what is selected. The matches of the campaign share one, and so do the
    /// battles of the clubs; each event and each ladder has its own, and other matches have none.
    virtual HandOwner SelectedHandOwner() const = 0;

    virtual std::shared_ptr<ChallengeData> CurrentChallenge() const = 0;
    virtual std::shared_ptr<ChallengeResult> CurrentChallengeResult() const = 0;
    virtual Ref<MatchResolver> CurrentMatchResolver() const = 0;
    virtual const std::vector<std::shared_ptr<ChallengeData>>& AllChallenges() const = 0;
    virtual Ref<Hand> OpponentHand() = 0;
    virtual Ref<const Hand> OpponentHand() const = 0;
    virtual Ref<Hand> PlayerHand() = 0;
    virtual Ref<const Hand> PlayerHand() const = 0;
    virtual std::shared_ptr<CardRecord> PlayerCardRecord() const = 0;
    virtual std::shared_ptr<CardRecord> OpponentCardRecord() const = 0;
    virtual int CurrentChallengeID() const = 0;
    virtual int NumChallenges() const = 0;
    virtual MatchState State() const = 0;
    virtual std::shared_ptr<MatchPrizeRecord> SelectedMatchPrizeRecord() const = 0;
};

}  // namespace gridlane
