// Which tutorial stories each player has been told.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/ftue_records.h"

namespace gridlane {

class ServerPlayer;
struct Call;
struct CardRecordDto;

/// What the player's opening spares them counts as completed.
TutorialStoryState StateOfStory(ServerPlayer& player, TutorialStory story);
/// Never lowers it. A story of the older opening starts the next with its completion, so that no kill comes between.
void AdvanceStory(ServerPlayer& player, TutorialStory story, TutorialStoryState state);
/// The story of the free upgrades isn't told again to a player who was called away between them, or whose game ended
/// there: the rest of them come by themselves.
void GiveOwedFreeUpgrades(Call& call);
/// For a card that is about to be sold or fused away. The second match's story brings its convertible back to whoever
/// has lost it, so nothing may be had for that car until the story is told.
void RefuseIfStoryNeeds(ServerPlayer& player, const CardRecordDto& card);
/// For an answer.
std::shared_ptr<FtueProgressDto> StoriesOf(ServerPlayer& player);

}  // namespace gridlane
