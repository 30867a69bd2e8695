// How far each player has come in the lessons, and what they were given for it.
#pragma once

#include <string>

#include "contracts/onboarding/tutorial_story.h"
#include "network/records/card_records.h"

namespace gridlane {

struct Call;
struct LessonRow;
class ServerPlayer;

/// The prize is kept as it was given, so that a repeated report can be answered with the same cards.
struct LessonTaken : Record {
    OptionalText lessonId, state;
    OptionalRecords<CardRecordDto> packCards, individualCards;
    OptionalList<OptionalText> items;

    RECORD(LessonTaken, Record, lessonId, state, packCards, individualCards, items)
};

TutorialStoryState StateOfLesson(ServerPlayer& player, const std::string& lessonId);
/// Stores that, and gives the chosen prize. It asks nothing: not whether it is this lesson's turn, nor its first time.
void CompleteLesson(Call& call, const LessonRow& lesson, size_t prizeIndex);

// ---- The doors that the game opens by lessons. Players who take none are let in, or need a level.

/// Counted from 0 through the whole campaign.
bool IsCampaignMatchOpen(ServerPlayer& player, int match);
bool AreEventsOpen(ServerPlayer& player);

}  // namespace gridlane
