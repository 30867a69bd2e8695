/*
 * Copies one lesson's record into the game's own types in two steps. The constructor takes the
 * texts, numbers and prizes, and FillCards adds the cards later, so that several lessons can be
 * filled at once. The two queries walk the prize lists in the order in which the record gave them.
 */
#include "features/onboarding/ftue/ftue_lesson_data.h"

#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

FtueLessonData::FtueLessonData(const NewFtueLessonDto& record)
    : m_id(*record.id),
      m_name(*record.name),
      m_tutorialFlag(*record.tutorialFlag),
      m_isRaceInCampaign(record.isRaceInCampaign.value_or(false)),
      m_unlocksCampaignRace(record.unlocksCampaignRace.value_or(kNoCampaignRace)),
      m_requiresCampaignRace(record.requiresCampaignRace.value_or(kNoCampaignRace)),
      m_displayName(*record.displayName),
      m_flavourText(*record.flavourText),
      m_customImagePath(*record.customImagePath),
      m_challengeSetId(record.challengeSetId->empty() ? GUID::Invalid : GUID(*record.challengeSetId)) {
    // The lists stay separate here, and an empty one keeps its place.
    for (const OptionalRecords<PrizeDto>& list : *record.prizesOnCompletion) {
        Prizes& prizes = m_prizesOnCompletion.emplace_back();
        for (const std::shared_ptr<PrizeDto>& prize : *list) {
            prizes.push_back(std::make_shared<EventPrizeData>(*prize));
        }
    }
}

// Cards are appended, so a second call on the same lesson would double them. It writes only to
// this lesson.
void FtueLessonData::FillCards(const NewFtueLessonDto& record, DateTime now) {
    for (const std::shared_ptr<CardRecordDto>& card : *record.opponents) {
        m_opponents.push_back(std::make_shared<CardRecord>(*card, now));
    }
    for (const std::shared_ptr<CardRecordDto>& card : *record.playerCards) {
        // A card without an id becomes null instead of being left out, so later cards keep their
        // place: A, no id, B gives A, null, B.
        m_playerCards.push_back(card->cardRecordId->empty() ? nullptr : std::make_shared<CardRecord>(*card, now));
    }
}

// Positions run on across the lists: with a pack and a car in the first list and a car in the
// second, the cars are at 0 and 1.
std::vector<GUID> FtueLessonData::PrizesOfType(PrizeType type) const {
    std::vector<GUID> found;
    for (const Prizes& prizes : m_prizesOnCompletion) {
        for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
            if (prize->Type() == type) {
                found.push_back(prize->Guid());
            }
        }
    }
    return found;
}

std::shared_ptr<CardPackData> FtueLessonData::GetFirstCardPackReward() const {
    for (const Prizes& prizes : m_prizesOnCompletion) {
        if (auto pack = std::ranges::find_if(prizes, &EventPrizeData::IsCardPackType); pack != prizes.end()) {
            // The search ends at the first pack, whatever the table returns for it.
            return DesignTable<CardPackList>()->GetCardPackByGuid((*pack)->Guid());
        }
    }
    return nullptr;
}

}  // namespace gridlane
