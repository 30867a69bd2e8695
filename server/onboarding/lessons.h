// How far each player has come in the lessons, and what they were given for it.
#pragma once

#include <string>

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/card_records.h"

namespace gridlane {

struct Call;
struct LessonRow;
class ServerPlayer;

/// A lesson that the player has started or completed. The prize is stored as it was given, so that a repeated report
/// can be answered with the same cards.
struct LessonTaken : Record {
    OptionalText lessonId, state;
    OptionalRecords<CardRecordDto> packCards, individualCards;
    OptionalList<OptionalText> items;

    RECORD(LessonTaken, Record, lessonId, state, packCards, individualCards, items)
};

TutorialStoryState StateOfLesson(ServerPlayer& player, const std::string& lessonId);
/// Stores that the lesson is completed, and gives the chosen prize. It doesn't check whether it is this lesson's turn,
/// or whether it was completed before.
void CompleteLesson(Call& call, const LessonRow& lesson, size_t prizeIndex);

// ---- What lessons open in the game. Players who take no lessons can enter at once, or need a certain level.

/// `match` is counted from 0 through the whole campaign.
bool IsCampaignMatchOpen(ServerPlayer& player, int match);
bool AreEventsOpen(ServerPlayer& player);

}  // namespace gridlane
