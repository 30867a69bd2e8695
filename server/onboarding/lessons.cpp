/*
 * Stores, for each player, the lessons started or completed and the prizes given for them. A
 * report from the game runs through SetLessonState, which makes its checks first, then lets
 * CompleteLesson give the prize or stores only the state, and builds the answer from the stored
 * entry. The boot sync sends the same progress together with the lesson path. StateOfLesson reads
 * the same entries to decide whose turn a lesson is, and which campaign matches and events are
 * open.
 */
#include "server/onboarding/lessons.h"

#include "cards/new_car_time.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/onboarding/lesson_flags.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/campaign_list.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/records/campaign_records.h"
#include "network/records/inventory_records.h"
#include "network/requests/lesson_requests.h"
#include "player/player_default_user_profile.h"
#include "player/progress/campaign_and_location_utils.h"
#include "server/features.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/matches/campaign_progress.h"
#include "server/onboarding/lesson_path.h"
#include "server/onboarding/openings.h"
#include "server/player_cards.h"
#include "server/players.h"
#include "server/progression/goal_counter.h"
#include "server/store/packs.h"

namespace gridlane {

struct PlayerLessons : Record {
    OptionalRecords<LessonTaken> lessons;

    /// Null if the player hasn't started that lesson.
    std::shared_ptr<LessonTaken> Find(const std::string& lessonId) const {
        // An entry without a lessonId would break this search, so SetState fills it in as soon as
        // it adds one.
        auto taken = std::ranges::find(*lessons, lessonId, [](const auto& one) { return *one->lessonId; });
        return taken == lessons->end() ? nullptr : *taken;
    }

    RECORD(PlayerLessons, Record, lessons)
};
FORMATTERS(LessonTaken, PlayerLessons)

namespace {

using enum TutorialStoryState;

// Finds the player's entry or adds one, then overwrites the state without comparing it, so a
// caller must make sure that a lesson doesn't fall back. The result refers to the stored entry,
// which lets CompleteLesson write the prize into it.
LessonTaken& SetState(ServerPlayer& player, const LessonRow& lesson, TutorialStoryState state) {
    auto& all = player.Change<PlayerLessons>();
    std::shared_ptr<LessonTaken> taken = all.Find(lesson.flag);
    if (!taken) {
        // The list and `taken` share one object, so the fields set below land in the stored entry.
        taken = all.lessons.Edit().emplace_back(std::make_shared<LessonTaken>());
        taken->lessonId = lesson.flag;
    }
    taken->state = ToText(state);
    return *taken;
}

/// Returns copies of the cards, because the cards themselves will change.
RecordList<CardRecordDto> GivePack(Call& call, const LessonPack& pack) {
    CardDataList cars;
    std::ranges::transform(pack.cars, std::back_inserter(cars), &LessonCar::car);
    RecordList<CardRecordDto> cards =
        GrantPack(call, CardPackData(*RecordOf(pack), CardPackType::Regular), cars, CardServerState::kKept);
    // Pairs each card with the car at the same place in the pack, so it relies on GrantPack
    // returning the cards in the order of `cars`.
    for (size_t i = 0; i < cards.size(); ++i) {
        // The sheet counts stages from 0 and the record from 1, while sub-stages count from 0 in
        // both: stage index 1 with sub-stage 2 becomes engineMajor 2 and engineMinor 2.
        cards[i]->engineMajor = pack.cars[i].engine.m_stageIndex + 1;
        cards[i]->engineMinor = pack.cars[i].engine.m_subStageIndex;
        cards[i]->isRetuningDone = true;  // otherwise the player would have to distribute its upgrades again
        // The copy has to come after the three changes above, so that the granted card and its
        // copy both have them.
        cards[i] = std::make_shared<CardRecordDto>(*cards[i]);
    }
    return cards;
}

// `number` counts from 0 through the whole campaign, but matchUnlocked counts within a location,
// so the location's own index is subtracted first. If that index is 10 and `number` is 12,
// matchUnlocked must be at least 3. Without any progress in the location the match isn't won.
bool HasWonCampaignMatch(ServerPlayer& player, int number) {
    CampaignList campaigns;
    const CampaignData& campaign = campaigns.DefaultCampaign();
    const LocationData& location = *CampaignAndLocationUtils::GetLocationByMatchIdFromCampaign(campaign, number + 1);
    std::shared_ptr<LocationProgressDto> progress = ProgressIn(player, location);
    // Winning a match unlocks the next, so the match is won if a later one is unlocked.
    return progress &&
           progress->matchUnlocked > number - CampaignAndLocationUtils::GetMatchLocationIndex(campaign, location);
}

// Lessons outside the campaign can be taken at any time. The others need every earlier campaign
// lesson completed; rows between them that aren't in the campaign don't count. `lesson` must be
// the table's own row and not a copy, because the loop stops at its address.
bool IsItsTurn(ServerPlayer& player, const LessonRow& lesson) {
    if (!lesson.isInCampaign) {
        return true;
    }
    for (const LessonRow* earlier = DesignTable<LessonList>()->Lessons().data(); earlier != &lesson; ++earlier) {
        if (earlier->isInCampaign && StateOfLesson(player, earlier->flag) != Completed) {
            return false;
        }
    }
    // A negative needsCampaignWin means that no match has to be won first.
    return lesson.needsCampaignWin < 0 || HasWonCampaignMatch(player, lesson.needsCampaignWin);
}

/// The same data goes into two kinds of records: one for the boot sync, one for the answer to a report.
template <class Progress>
std::shared_ptr<Progress> ProgressOf(ServerPlayer& player) {
    auto progress = std::make_shared<Progress>();
    progress->userId = player.Id();
    progress->version = 1;
    progress->pathId = kLessonPathId;
    // Created even when no lesson has been taken, so the answer then has an empty list rather than
    // none.
    auto& flags = progress->flags.emplace();
    for (const std::shared_ptr<LessonTaken>& taken : *player.Get<PlayerLessons>().lessons) {
        NewFtueFlagDto& flag = *flags.emplace_back(std::make_shared<NewFtueFlagDto>());
        flag.lessonId = taken->lessonId;
        flag.state = taken->state;
    }
    return progress;
}

void AnswerWithPrize(ServerPlayer& player, const LessonTaken& taken, SetFtueFlagV2ResponseDto& answer) {
    answer.cardPackCards = taken.packCards;
    answer.individualCards = taken.individualCards;
    answer.inventoryItemPrizes = taken.items;
    // A prize with an item also needs the player's present stock. That is read now, unlike the
    // prize itself, which comes from the stored entry.
    if (taken.items) {
        answer.inventory.emplace().emplace_back(std::make_shared<InventoryDto>())->inventory = HeldItems(player);
    }
}

void SetLessonState(Call& call, const SetLessonStateRequest& request, SetFtueFlagV2ResponseDto& answer) {
    ServerPlayer& player = *call.player;
    const LessonRow* lesson = DesignTable<LessonList>()->Find(request.ftueStory);
    // A text that names no state becomes None, which is refused below.
    TutorialStoryState state = EnumFromText<TutorialStoryState>(request.ftueState).value_or(None);
    // A negative index turns into a huge number here, so the one upper bound below refuses it too.
    auto prizeIndex = static_cast<size_t>(request.ftuePrizeIndex);
    if (!lesson || OpeningOf(player) != Opening::Lessons) {
        throw Refusal(400, "There is no such lesson");
    }
    if (state != Started && state != Completed) {
        throw Refusal(400, "A lesson is Started or Completed");
    }
    // The 1 lets index 0 pass for a lesson without prizes. With three packs, 0 to 2 pass and 3 is
    // refused.
    if (prizeIndex >= std::max({lesson->prizePacks.size(), lesson->prizeCars.size(), size_t{1}})) {
        throw Refusal(400, "There is no such prize");
    }
    if (!IsItsTurn(player, *lesson)) {
        throw Refusal(400, "That lesson isn't open yet");
    }

    // Only a step forward counts, which relies on the order None, Started, Completed. A second
    // Completed gives no second prize, and a Started that arrives late doesn't reopen the lesson.
    bool isNews = state > StateOfLesson(player, lesson->flag);
    if (isNews && state == Completed) {
        CompleteLesson(call, *lesson, prizeIndex);
    } else if (isNews) {
        SetState(player, *lesson, state);
    }
    // Find can't return null here: either the lesson has just been completed, or it was before. A
    // repeated report gets the first prize again, even if it names another index.
    if (state == Completed) {
        AnswerWithPrize(player, *player.Get<PlayerLessons>().Find(lesson->flag), answer);
    }
    answer.userFtueProgress = ProgressOf<UserFtueProgressDto>(player);
}
const Endpoint s_setLessonState(&SetLessonState);

void AddLessons(Call& call, GameSyncResponseDto& answer) {
    if (OpeningOf(*call.player) == Opening::Lessons) {
        answer.ftueProgressV2 = std::make_shared<FtueProgressV2Dto>();
        answer.ftueProgressV2->config = LessonPath();
        answer.ftueProgressV2->state = ProgressOf<NewFtueProgressDto>(*call.player);
    }
}
const BootSyncPart s_lessons(&AddLessons);

}  // namespace

// No entry means None. A stored text that names no state raises an exception instead of passing
// for None.
TutorialStoryState StateOfLesson(ServerPlayer& player, const std::string& lessonId) {
    std::shared_ptr<LessonTaken> taken = player.Get<PlayerLessons>().Find(lessonId);
    return taken ? EnumFromText<TutorialStoryState>(*taken->state).value() : None;
}

void CompleteLesson(Call& call, const LessonRow& lesson, size_t prizeIndex) {
    LessonTaken& taken = SetState(*call.player, lesson, Completed);
    if (!lesson.prizePacks.empty()) {
        // Throws if the index is out of range; SetLessonState has checked it before it calls.
        const LessonPack& pack = *lesson.prizePacks.at(prizeIndex);
        taken.packCards = GivePack(call, pack);
        if (pack.item.IsValid()) {
            taken.items.emplace().emplace_back(pack.item.ToString());
        }
    } else if (!lesson.prizeCars.empty()) {
        std::shared_ptr<CardRecordDto> card =
            GiveCard(*call.player, *lesson.prizeCars.at(prizeIndex).car, call.server.Now(), CardServerState::kHeld);
        // If the game is closed before it has shown the car, it does so at the next start.
        HoldUntil(*call.player, {card->cardRecordId}, kUntilThePlayerDecides);
        // Copied after HoldUntil, so that the stored prize shows the new end of the hold and not
        // the one that GiveCard set.
        taken.individualCards.emplace().push_back(std::make_shared<CardRecordDto>(*card));
    }
    // Counts for lessons without a prize as well.
    CountDeed(*call.player, {.type = ObjectiveType::CompleteFtueFlag, .subject = lesson.flag});
}

// One uncompleted lesson that holds the match back is enough to keep it closed.
bool IsCampaignMatchOpen(ServerPlayer& player, int match) {
    return OpeningOf(player) != Opening::Lessons ||
           std::ranges::none_of(DesignTable<LessonList>()->Lessons(), [&](const LessonRow& lesson) {
               return HoldsBackCampaignMatch(lesson.opensCampaignMatch, match) &&
                      StateOfLesson(player, lesson.flag) != Completed;
           });
}

bool AreEventsOpen(ServerPlayer& player) {
    // Stays empty for players outside the lessons, so that the profile can tell them from players
    // who haven't passed the lesson yet.
    std::optional<bool> hasPassedTheirLesson;
    if (OpeningOf(player) == Opening::Lessons) {
        hasPassedTheirLesson = StateOfLesson(player, LessonFlag::kUnlockMultiplayer) == Completed;
    }
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().AreEventsOpen(
        player.Get<UserDto>().raceQuota.value_or(0), hasPassedTheirLesson);
}

}  // namespace gridlane
