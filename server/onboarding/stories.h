// Which tutorial stories each player has been told.
#pragma once

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/ftue_records.h"

namespace gridlane {

class ServerPlayer;
struct Call;

/// What the player's opening spares them counts as completed.
TutorialStoryState StateOfStory(ServerPlayer& player, TutorialStory story);
/// Never lowers it. A story of the older opening starts the next with its completion, so that no kill comes between.
void AdvanceStory(ServerPlayer& player, TutorialStory story, TutorialStoryState state);
/// A game that ends between the free upgrades doesn't tell their story again, so the rest of them come by themselves.
void GiveOwedFreeUpgrades(Call& call);
/// For an answer.
std::shared_ptr<FtueProgressDto> StoriesOf(ServerPlayer& player);

}  // namespace gridlane
