/*
 * Translates the tables of lessons and lesson packs into the records of one RewardedAdConfigDto.
 * LessonPath starts with the packs and takes their checksum, then adds the path, and last the
 * lessons in full. The three refer to each other: a flag in the path is the id of a lesson's
 * record, and a pack given as a prize is named by the id of the pack's record. Nothing is cached,
 * so each call builds everything anew.
 */
#include "server/onboarding/lesson_path.h"

#include "cards/card_data.h"
#include "contracts/match/prize_type.h"
#include "contracts/player/currency_type.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "match/races/challenge_set_list.h"
#include "network/formatters/record_formatter.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/prize_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/store_records.h"
#include "platform/prefs.h"

namespace gridlane {

namespace {

RecordList<CardRecordDto> RecordsOf(const std::vector<LessonCar>& cars) {
    RecordList<CardRecordDto> cards;
    for (const LessonCar& car : cars) {
        cards.push_back(RecordOf(car));
    }
    return cards;
}

/// The prizes of the lesson, with one list for each prize that the player can choose.
std::vector<OptionalRecords<PrizeDto>> PrizesOf(const LessonRow& lesson) {
    std::vector<OptionalRecords<PrizeDto>> choices;
    auto add = [&choices](PrizeType type, const GUID& what) {
        auto prize = std::make_shared<PrizeDto>();
        prize->prizeType = static_cast<int>(type);
        prize->prizeValue = what.ToString();
        choices.emplace_back(RecordList<PrizeDto>{prize});
    };
    // Packs come before cars, and each prize gets a list of its own: two packs and one car make
    // three choices.
    for (const LessonPack* pack : lesson.prizePacks) {
        add(PrizeType::FlexibleCardPack, pack->guid);
    }
    for (const LessonCar& prize : lesson.prizeCars) {
        add(PrizeType::Card, prize.car->Guid());
    }
    return choices;
}

std::shared_ptr<NewFtueLessonDto> RecordOf(const LessonRow& lesson) {
    auto record = std::make_shared<NewFtueLessonDto>();
    record->id = record->tutorialFlag = lesson.flag;
    record->name = lesson.name;
    // Depends on the races alone; the kind of the lesson plays no part.
    record->isRaceInCampaign = lesson.races != nullptr;
    record->unlocksCampaignRace = lesson.opensCampaignMatch;
    record->requiresCampaignRace = lesson.needsCampaignWin;
    record->prizesOnCompletion = PrizesOf(lesson);
    record->playerCards = RecordsOf(lesson.playerCards);
    record->opponents = RecordsOf(lesson.opponentCards);
    if (lesson.isInCampaign) {
        record->displayName = "LESSON_" + ToUpper(lesson.name);
    }
    if (lesson.races) {
        record->challengeSetId = lesson.races->Guid().ToString();
        record->flavourText = *record->displayName + "_QUOTE";
    }
    return record;
}

std::shared_ptr<FtuePathDto> PathThrough(const std::vector<LessonRow>& lessons) {
    auto path = std::make_shared<FtuePathDto>();
    path->id = kLessonPathId;
    path->name = "FTUE_TILE_TITLE";
    path->useNewTutorial = path->isDefaultFTUE = true;
    // Both lists are created even if no lesson goes into them, so the record holds an empty list
    // rather than none. Within each, the lessons keep the order of the rows.
    auto& inCampaign = path->campaignLessons.emplace();
    auto& onDemand = path->onDemandLessons.emplace();
    for (const LessonRow& lesson : lessons) {
        (lesson.isInCampaign ? inCampaign : onDemand).emplace_back(lesson.flag);
    }
    return path;
}

std::shared_ptr<FlexibleCardPackUIElementsDto> LookOf(const LessonPack& pack) {
    auto look = std::make_shared<FlexibleCardPackUIElementsDto>();
    // Only the background, its tint, the logo and the picture vary; the other values are the same
    // for each pack.
    look->backgroundTex = pack.background;
    look->backgroundColorTint = pack.colour;
    look->backgroundTex2 = "PackBGSlanted";
    look->backgroundColorTint2 = "#F2F5F9";
    look->text = "PackCategoryCeramic";
    look->logo = pack.logo;
    look->car = pack.picture;
    look->frontStrip = "PackTierStripe";
    look->frontStripColor = "#FFC043";
    look->packMask = "PackAlphaMask";
    return look;
}

RecordList<CurrencyDto> MoneyOf(const LessonPack& pack) {
    RecordList<CurrencyDto> money;
    for (auto [type, amount] : {std::pair{CurrencyType::Cash, pack.cash}, {CurrencyType::Gold, pack.gold}}) {
        // An amount of 0 gets no entry: 500 cash and no gold make a list of one, and a pack
        // without money has an empty list.
        if (amount > 0) {
            CurrencyDto& currency = *money.emplace_back(std::make_shared<CurrencyDto>());
            currency.name = std::string(GetCurrencyServerName(type));
            currency.value = amount;
        }
    }
    return money;
}

}  // namespace

std::shared_ptr<CardRecordDto> RecordOf(const LessonCar& car) {
    auto card = std::make_shared<CardRecordDto>();
    // New at each call, so two records of the same car have different ids.
    card->cardRecordId = GUID::Generate().ToString();
    card->cardId = car.car->Guid().ToString();
    // Undoes the shift made when the sheet was read: "engine 1.3" is held as 0 and 3, and becomes
    // 1 and 3 again. The other upgrades are fixed at 1.0.
    card->engineMajor = car.engine.m_stageIndex + 1;
    card->engineMinor = car.engine.m_subStageIndex;
    card->isRetuningDone = true;
    card->weightMajor = card->chassisMajor = card->gearingMajor = 1;
    card->weightMinor = card->chassisMinor = card->gearingMinor = 0;
    return card;
}

std::shared_ptr<FlexibleCardPackDto> RecordOf(const LessonPack& pack) {
    auto record = std::make_shared<FlexibleCardPackDto>();
    record->id = pack.guid.ToString();
    record->name = "LESSON_PACK_" + ToUpper(pack.name);
    record->analyticsName = "Lesson" + pack.name;
    record->cardPackType = static_cast<int>(UpsellCardPackType::Flexible);
    record->multiplier = 1;
    record->keepCards = true;
    record->cardsCount = static_cast<int>(pack.cars.size());
    record->currency = MoneyOf(pack);
    record->uiElements = LookOf(pack);
    // Without a valid item, inventoryItems stays unset rather than empty.
    if (pack.item.IsValid()) {
        record->inventoryItems.emplace().emplace_back(pack.item.ToString());
    }
    auto& slots = record->cardPackSlots.emplace();
    for (const LessonCar& car : pack.cars) {
        auto& chances =
            slots.emplace_back(std::make_shared<FlexibleCardPackSlotDto>())->cardGroupTierPercents.emplace();
        // The slot doesn't name its car. It gets as many entries of 1 as the number of the car's
        // tier, so three of them for the number 3.
        chances.assign(static_cast<size_t>(car.car->Tier()), 1.f);
    }
    return record;
}

std::shared_ptr<RewardedAdConfigDto> LessonPath() {
    const std::vector<LessonRow>& rows = DesignTable<LessonList>()->Lessons();
    auto config = std::make_shared<RewardedAdConfigDto>();
    auto& packs = config->flexibleCardPacks.emplace();
    for (const LessonPack& pack : DesignTable<LessonPackList>()->Data()) {
        packs.push_back(RecordOf(pack));
    }
    // Must be taken before the lessons are added. It then depends on the packs alone and stays the
    // same as long as they do, whereas the cards of the lessons get new ids at each call and would
    // change it every time.
    config->flexibleCardPacksChecksum = std::to_string(Prefs::FNV1aHash32(WriteRecord(*config)));

    config->path = PathThrough(rows);
    auto& lessons = config->lessons.emplace();
    for (const LessonRow& lesson : rows) {
        lessons.push_back(RecordOf(lesson));
    }
    return config;
}

}  // namespace gridlane
