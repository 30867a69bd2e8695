/*
 * Keeps each player's progress through the tutorial stories and takes the game's reports of it.
 * Reports and presents go through AdvanceStory, which only moves forward and carries neighbouring
 * stories along by kSequels; the debug request alone writes a lower state. StateOfStory is what
 * others should ask, because it adds the stories that the player's opening spares them. StoriesOf
 * puts the same view into an answer.
 */
#include "server/onboarding/stories.h"

#include "contracts/onboarding/replaced_stories.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "network/records/boot_sync_records.h"
#include "network/records/campaign_records.h"
#include "network/records/story_flags.h"
#include "network/requests/story_requests.h"
#include "server/features.h"
#include "server/matches/campaign_progress.h"
#include "server/onboarding/openings.h"

namespace gridlane {

namespace {

using State = TutorialStoryState;

// Each pair is a story and its sequel. AdvanceStory reads them both ways: the end of the first
// starts the second, and reaching the second completes the first.
constexpr std::pair<TutorialStory, TutorialStory> kSequels[] = {
    {TutorialStory::FirstMatch, TutorialStory::FirstHand},
    {TutorialStory::FirstHand, TutorialStory::FirstLocation},
    {TutorialStory::FirstLocation, TutorialStory::SecondMatch}};

void Write(FtueProgressDto& progress, TutorialStory story, State state) {
    // A new flag replaces the old one instead of being changed in place. StoriesOf writes into a
    // copy of the progress that still shares its flags with the stored one, so a change in place
    // would reach the player's record.
    auto flag = std::make_shared<FtueFlagDto>();
    flag->Started = state >= State::Started;
    flag->Completed = state == State::Completed;
    progress.*FlagOf(story) = flag;
}

/// The story leads to the second match even if the game was ended in the middle of the first.
void OpenSecondMatch(ServerPlayer& player) {
    std::shared_ptr<LocationProgressDto> progress = ProgressIn(player, DesignTable<LocationList>()->Locations().at(0));
    player.Change<PlayerCampaign>();  // marks the progress as changed, which is a part of it
    // Only ever raises the value: 0 becomes 1, and 4 stays 4.
    progress->matchUnlocked = std::max(progress->matchUnlocked.value(), 1);
}

// The name has to be exactly what ToText gives for the value, so another spelling is refused even
// if EnumFromText takes it. None is refused as well.
template <class Enum>
Enum Named(const std::string& name) {
    Enum value = EnumFromText<Enum>(name).value_or(Enum::None);
    if (value == Enum::None || ToText(value) != name) {
        throw Refusal(400, "There is no such story, or no such state of one");
    }
    return value;
}

void SetStoryStates(Call& call, SetFtueFlagResponseDto& answer) {
    SetStoryStatesRequest request;
    // The game may send one story or a list of them under the same key. A single one becomes two
    // lists of length one, so the rest handles one form.
    if (call.payload.contains("ftueStory") && call.payload["ftueStory"].is_array()) {
        request = call.Read<SetStoryStatesRequest>();
    } else {
        auto one = call.Read<SetStoryStateRequest>();
        request = {{one.ftueStory}, {one.ftueState}};
    }
    if (request.ftueStory.size() != request.ftueState.size()) {
        throw Refusal(400, "Each story needs its state");
    }
    // The order of the list matters, since each step can move neighbouring stories too.
    for (size_t i = 0; i < request.ftueStory.size(); ++i) {
        AdvanceStory(*call.player, Named<TutorialStory>(request.ftueStory[i]), Named<State>(request.ftueState[i]));
    }
    answer.ftueProgress = StoriesOf(*call.player);
}
const Endpoint s_setStoryStates(SetStoryStateRequest::kPath, &SetStoryStates);

/// Sets the story back to the state before the named one.
void UnsetStoryState(Call& call, const DebugUnsetStoryStateRequest& request, SetFtueFlagResponseDto& answer) {
    auto story = Named<TutorialStory>(request.ftueStory);
    State before = Named<State>(request.ftueState) == State::Completed ? State::Started : State::None;
    auto& progress = call.player->Change<FtueProgressDto>();
    // Written directly, because AdvanceStory never goes back. The minimum keeps the request from
    // raising a state: undoing Completed for a story still at None leaves None, not Started.
    Write(progress, story, std::min(before, StateIn(progress, story)));
    answer.ftueProgress = StoriesOf(*call.player);
}
const Endpoint s_unsetStoryState(&UnsetStoryState);

void AddStories(Call& call, GameSyncResponseDto& answer) {
    answer.ftueProgress = StoriesOf(*call.player);
}
const BootSyncPart s_stories(&AddStories);

}  // namespace

TutorialStoryState StateOfStory(ServerPlayer& player, TutorialStory story) {
    Opening opening = OpeningOf(player);
    // Without an opening all stories are spared; in the lessons, only those that the lessons
    // replace.
    bool isSpared = opening == Opening::None || (opening == Opening::Lessons && IsReplacedByLessons(story));
    return isSpared ? State::Completed : StateIn(player.Get<FtueProgressDto>(), story);
}

void AdvanceStory(ServerPlayer& player, TutorialStory story, TutorialStoryState state) {
    // This also ends the recursion below, in which a story and its sequel call each other. It
    // works because the new state is written before the loop.
    if (state <= StateOfStory(player, story)) {
        return;
    }
    Write(player.Change<FtueProgressDto>(), story, state);
    if (story == TutorialStory::SecondMatch) {
        OpenSecondMatch(player);
    }
    for (auto [told, next] : kSequels) {
        if (told == story && state == State::Completed) {
            AdvanceStory(player, next, State::Started);
        }
        // Whoever has come to the sequel has seen this story, even if the report of its end was lost. Otherwise the
        // next start would tell it again, and the lent match clears the player's own cards away.
        if (next == story) {
            // Goes back through the whole chain: starting SecondMatch completes FirstLocation,
            // which completes FirstHand, which completes FirstMatch.
            AdvanceStory(player, told, State::Completed);
        }
    }
}

std::shared_ptr<FtueProgressDto> StoriesOf(ServerPlayer& player) {
    auto progress = std::make_shared<FtueProgressDto>(player.Get<FtueProgressDto>());
    progress->userId = player.Id();
    for (TutorialStory story : AllStories()) {
        // Spared stories are written as completed into the copy only, so the stored progress still
        // shows what was really reported.
        if (State state = StateOfStory(player, story); state != State::None) {
            Write(*progress, story, state);
        }
    }
    return progress;
}

}  // namespace gridlane
