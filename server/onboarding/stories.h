// Which tutorial stories each player has been told.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/ftue_records.h"

namespace gridlane {

class ServerPlayer;
struct Call;
struct CardRecordDto;

/// Stories that the player's opening leaves out count as completed.
TutorialStoryState StateOfStory(ServerPlayer& player, TutorialStory story);
/// Does nothing if the story is that far already. In the older opening, completing a story also starts the next one, so
/// that the path doesn't break off if the game is killed in between.
void AdvanceStory(ServerPlayer& player, TutorialStory story, TutorialStoryState state);
/// The story of the free upgrades isn't told again to a player who was called away between them, or whose game ended
/// there: the rest of them come by themselves.
void GiveOwedFreeUpgrades(Call& call);
/// Call it for a card that is about to be sold or fused away. The story of the second match gives its convertible again
/// to a player who has lost it. So that nobody can profit from that, the car can't be given away until the story is
/// told.
void RefuseIfStoryNeeds(ServerPlayer& player, const CardRecordDto& card);
/// The progress in all stories, for an answer.
std::shared_ptr<FtueProgressDto> StoriesOf(ServerPlayer& player);

}  // namespace gridlane
