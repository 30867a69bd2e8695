// What the game does until matches can be played: none is selected.
#include "contracts/game/module_table.h"
#include "contracts/match/i_boss_data_provider.h"
#include "contracts/match/i_match_engine.h"

namespace gridlane {
namespace {

// Lets callers use IMatchEngine without a match. The setters drop their arguments and the getters
// give fixed answers, so selecting something and reading it back still gives null. Code that asks
// for the selected match, ladder, event or cards must therefore cope with null.
class QuietMatchEngine final : public Object, public IMatchEngine {
public:
    void SetChallengeSetData(const ChallengeSetData*) override {}
    void QuitMatch() override {}
    void ResetMatch() override {}
    void SkipMatch(bool) override {}
    void SetupMatch(const CardRecordList&) override {}
    // Has no effect on State, which stays at RoundIntro.
    void ChangeState(MatchState) override {}
    void SelectCardForChallenge(int, int, bool) override {}
    void SetMatchResolver(int) override {}
    TutorialStory GetBossBeatenTutorialStoryForSelectedLocation() const override { return TutorialStory::None; }
    // An empty list means that no challenge was resolved, so callers can't expect one result per
    // challenge.
    std::vector<int> ResolveLocalMatch() override { return {}; }
    std::shared_ptr<LadderGL> SelectedLadder() const override { return nullptr; }
    void SetSelectedLadder(const std::shared_ptr<LadderGL>&) override {}
    std::shared_ptr<EventGL> SelectedEvent() const override { return nullptr; }
    void SetSelectedEvent(const std::shared_ptr<EventGL>&) override {}
    Ref<ISinglePlayerMatchData> SelectedMatch() const override { return nullptr; }
    void SetSelectedMatch(const Ref<ISinglePlayerMatchData>&) override {}
    const LocationData* SelectedLocation() const override { return nullptr; }
    void SetSelectedLocation(const LocationData*) override {}
    HandOwner SelectedHandOwner() const override { return {}; }
    std::shared_ptr<ChallengeData> CurrentChallenge() const override { return nullptr; }
    std::shared_ptr<ChallengeResult> CurrentChallengeResult() const override { return nullptr; }
    Ref<MatchResolver> CurrentMatchResolver() const override { return nullptr; }
    // The interface returns a reference, so the empty list must be a member that lives as long as
    // the engine; a temporary would dangle.
    const std::vector<std::shared_ptr<ChallengeData>>& AllChallenges() const override { return m_noChallenges; }
    Ref<Hand> OpponentHand() const override { return nullptr; }
    Ref<Hand> PlayerHand() const override { return nullptr; }
    std::shared_ptr<CardRecord> PlayerCardRecord() const override { return nullptr; }
    std::shared_ptr<CardRecord> OpponentCardRecord() const override { return nullptr; }
    int CurrentChallengeID() const override { return 0; }
    // A fixed number that is independent of AllChallenges, which is empty here. Loops over the
    // challenges should use that list's own size.
    int NumChallenges() const override { return 5; }
    MatchState State() const override { return MatchState::RoundIntro; }
    std::shared_ptr<MatchPrizeRecord> SelectedMatchPrizeRecord() const override { return nullptr; }

private:
    // Nothing adds to it, so it stays empty.
    std::vector<std::shared_ptr<ChallengeData>> m_noChallenges;
};

// Gives an empty name for every index, so callers need no check for a missing provider.
class QuietBossDataProvider final : public Object, public IBossDataProvider {
public:
    std::string GetBossFullNameByIndex(int) const override { return ""; }
};

// The initialiser runs for its side effect of entering both classes in the module table. Because
// of the &&, the second is entered only if the first call returns true.
const bool s_registered = ModuleTable::StandIn<QuietMatchEngine>() && ModuleTable::StandIn<QuietBossDataProvider>();

}  // namespace
}  // namespace gridlane
