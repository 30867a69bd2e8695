/*
 * Turns a ladder record from the server into the fields of LadderData. OnNetworkRefresh runs one
 * reader per group of fields, and the order matters: ReadZones works out the number of rungs, and
 * ReadPrizes sizes and checks its lists by it. Each prize goes through PrizeOf, which drops
 * unusable ones, then PlacePrize, which files it under its rung and notes the features it needs,
 * and at last FindFinalPrize sorts what was placed. The readers run again on the same object at
 * each refresh, so each field is either replaced, kept when the record has nothing for it, or,
 * like most feature flags, only ever switched on.
 */
#include "match/ladders/ladder_data.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "cards/random_hand.h"
#include "engine/core/json.h"
#include "match/ladders/ladder_requirements.h"
#include "match/prizes/prize_utils.h"
#include "network/records/card_records.h"
#include "network/records/ladder_records.h"
#include "network/records/prize_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

// As a limit of claims this fails both tests in PrizeOf, so a prize that brings no limit of its
// own is dropped.
constexpr int kNoPrize = -1;

// An empty text keeps the old value, so a later record can replace such a field but can't clear
// it. The explicit conversion lets the same code fill strings and GUIDs.
template <class T>
void TakeUnlessEmpty(const OptionalText& text, T& field) {
    if (!text->empty()) {
        field = T(*text);
    }
}

/// Ladders and rungs have the same fields for the items that they cost.
std::optional<InventoryRequirementData> ItemRequirementOf(const auto& record) {
    // A missing amount is read as 0 and so means no cost. The last test asks whether the flag was
    // sent, not whether it is true: items that are needed but not consumed are a valid
    // requirement.
    if (record.inventoryItemRequirement->empty() || record.inventoryItemAmount.value_or(0) < 1 ||
        !record.inventoryItemConsumed) {
        return std::nullopt;
    }
    return InventoryRequirementData{GUID(*record.inventoryItemRequirement), *record.inventoryItemAmount,
                                    *record.inventoryItemConsumed};
}

// Null means that there is nothing to place, and PlacePrize accepts it.
std::shared_ptr<LadderPrize> PrizeOf(const LadderPrizeDto* record, int defaultMaxClaims) {
    if (!record || !record->prizeType) {
        return nullptr;
    }
    int maxClaims = record->prizeMaxClaims.value_or(defaultMaxClaims);
    // With a default of 1, a prize without a limit is kept with one claim; with a default of -1 it
    // is dropped. A limit of 0 is kept only while replays are switched on.
    bool isUsed = maxClaims > 0 || (maxClaims == 0 && FeatureSetManager::ChallengesV3_Replayability());
    return isUsed ? std::make_shared<LadderPrize>(*record, maxClaims) : nullptr;
}

/// The queries are sent as a text that contains a JSON list.
void AddCriteria(const auto& record, FlexibleCriteriaData& criteria) {
    auto queries = Json::parse(*record.filteringQueryString).template get<std::vector<std::string>>();
    // An empty list adds no name either, so a part without queries leaves no trace in the
    // criteria.
    if (!queries.empty()) {
        criteria.AddAnalyticNameString(*record.flexibleCriteriaZoneAnalyticsName);
    }
    for (size_t index = 0; index < queries.size(); ++index) {
        criteria.AddCriteria(queries[index]);
        // Queries and counts belong together by position: query 1 needs count 1. A list of counts
        // that is too short fails in at() instead of being read past its end.
        criteria.AddCount(record.flexibleCriteriaRequired->at(index));
    }
}

// A zone comes in one of two shapes: a single set of queries with a valid id of its own, which
// wins if present, or a list of parts that are merged into one object. Null parts and parts
// without queries are passed over, and the result is null if nothing remains.
std::shared_ptr<FlexibleCriteriaData> CriteriaOf(const std::shared_ptr<LadderZoneFlexibleCriterionDto>& zone) {
    if (!zone) {
        return nullptr;
    }
    auto criteria = std::make_shared<FlexibleCriteriaData>();
    if (!zone->filteringQueryString->empty() && GUID(*zone->flexibleCriteriaId).IsValid()) {
        AddCriteria(*zone, *criteria);
        return criteria;
    }
    for (const std::shared_ptr<LadderZoneFlexibleCriteriaDto>& part : *zone->flexibleCriterias) {
        if (part && part->filteringQueryString) {
            AddCriteria(*part, *criteria);
        }
    }
    if (criteria->CriteriaCount() == 0) {
        return nullptr;
    }
    criteria->CondenseCriteria();
    return criteria;
}

}  // namespace

void LadderData::OnNetworkRefresh(const LadderDto& record, Ref<ILadderModeManager> ladders) {
    m_ladderId = GUID(*record.id);
    ReadLooks(record);
    ReadTerms(record, ladders);
    ReadOpponents(record);
    ReadZones(record);
    ReadEntryCosts(record);
    ReadPrizes(record);
}

void LadderData::ReadLooks(const LadderDto& record) {
    m_name = *record.name;
    m_analyticsName = *record.analyticsName;
    m_tag = *record.tag;
    m_tileImage = *record.characterImage;
    m_priority = record.priority.value_or(m_priority);
    TakeUnlessEmpty(record.category, m_ladderCategoryID);
    TakeUnlessEmpty(record.bossStartQuote, m_bossStartQuote);
    TakeUnlessEmpty(record.bossEndQuote, m_bossEndQuote);
    TakeUnlessEmpty(record.bossQuoteImage, m_bossImageName);
    TakeUnlessEmpty(record.packId, m_ladderPackId);
}

void LadderData::ReadTerms(const LadderDto& record, Ref<ILadderModeManager> ladders) {
    m_startDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*record.startDateTime);
    m_endDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*record.endDateTime);
    m_minRQ = record.rqMin;
    m_maxRQ = record.rqMax;
    m_requirePrizeCard = record.requirePrizeCard.value_or(false);
    TakeUnlessEmpty(record.prizeCardEntryRequirement, m_prizeCardEntryRequirement);
    TakeUnlessEmpty(record.requiredAccessKey, m_requiredAccessKey);

    m_isUsingAttemptsSystemFlag = record.ticketAttemptsBased.value_or(m_isUsingAttemptsSystemFlag);
    // A limit of 0 gives the default of 5, a limit of 3 gives 3, and a missing one keeps the
    // earlier value.
    m_maxAttempts = record.maxTickets == 0 ? kDefaultMaxAttemptsValue : record.maxTickets.value_or(m_maxAttempts);

    m_bonusPointGroup = GUID(*record.bonusPointRequirement);
    // Without a group the multiplier in the record is ignored: 50 with an empty group still
    // becomes 100.
    m_bonusPointMultiplier = record.bonusPointRequirement->empty()
                                 ? kMaxBonusMultiplierValue
                                 : record.bonusPointMultiplier.value_or(kMaxBonusMultiplierValue);

    // One list is enough to build a new collection. If both are empty, the collection from an
    // earlier record stays in force.
    if (!record.challengeUnlockRequirements->empty() || !record.challengeHideRequirements->empty()) {
        m_isUsingLockHideRequirements = true;
        m_ladderRequirementCollection = std::make_shared<LadderRequirementCollection>();
        m_ladderRequirementCollection->AddRequirements(*record.challengeUnlockRequirements,
                                                       *record.challengeHideRequirements, ladders);
    }
}

void LadderData::ReadOpponents(const LadderDto& record) {
    if (!record.opponents) {
        return;
    }
    // The hands arrive as one flat list, so only a multiple of the hand size can be split. Ten
    // cards make two opponents, and the card at index 7 goes to opponent 7 / 5 = 1.
    if (record.opponents->size() % kHandSize != 0) {
        throw FormatError("An opponent has less than five cards");
    }
    m_opponents.assign(record.opponents->size() / kHandSize, {});
    for (size_t index = 0; Ref<StrippedCardRecordDto> card : *record.opponents) {
        m_opponents[index++ / kHandSize].m_cards.push_back(std::make_shared<CardRecord>(*card));
    }
}

void LadderData::ReadZones(const LadderDto& record) {
    if (record.challengeSetIds) {
        m_challengeSets.clear();
        for (const OptionalText& set : *record.challengeSetIds) {
            m_challengeSets.emplace_back(*set);
        }
    }
    // The first list that isn't empty sets the number of zones: three challenge sets beside two
    // eligibility entries make three zones.
    m_numZones = static_cast<int>(!record.challengeSetIds->empty()        ? record.challengeSetIds->size()
                                  : !record.zoneFlexibleCriteria->empty() ? record.zoneFlexibleCriteria->size()
                                                                          : record.zoneEligibility->size());
    m_zoneSize = record.zoneSize.value_or(0);
    constexpr int64_t kMostRungs = 10'000;
    // The product is taken in 64 bits, so that huge numbers can't overflow before the comparison.
    // The limit also bounds the list that ReadPrizes allocates per rung. Three zones of 5 give 15
    // rungs; a size of 0 is accepted and gives none.
    if (m_zoneSize < 0 || int64_t{m_numZones} * m_zoneSize > kMostRungs) {
        throw FormatError("No ladder has zones of that size");
    }
    m_numRungs = m_numZones * m_zoneSize;

    m_flexibleCriteria.clear();
    std::ranges::transform(*record.zoneFlexibleCriteria, std::back_inserter(m_flexibleCriteria), &CriteriaOf);
    ReadZoneEligibility(record);
    // Must come after ReadZoneEligibility, because the answer depends on the card groups that it
    // has just filled in.
    m_isFlexibleCriteriaFlag = IsUsingFlexibleCriteria();
}

void LadderData::ReadZoneEligibility(const LadderDto& record) {
    auto zones = static_cast<size_t>(m_numZones);
    // Each zone starts without rules, so rules from an earlier record can't survive a refresh.
    m_zoneEligibilityCardGroups.assign(zones, GUID::Invalid);
    m_zoneNumEligibilityCardsRequired.assign(zones, 0);
    m_zoneRQTargetNumbers.assign(zones, 0);
    m_zoneRQComparitors.assign(zones, std::nullopt);
    // The list may be shorter than the number of zones, and then the last zones keep no rules;
    // entries beyond the last zone are ignored.
    for (size_t zone = 0; zone < std::min(zones, record.zoneEligibility->size()); ++zone) {
        Ref<LadderZoneEligibilityDto> rules = (*record.zoneEligibility)[zone];
        if (!rules->eligibilityCardGroupId->empty() && rules->eligibilityCardsRequired) {
            m_zoneEligibilityCardGroups[zone] = GUID(*rules->eligibilityCardGroupId);
            m_zoneNumEligibilityCardsRequired[zone] = *rules->eligibilityCardsRequired;
        }
        if (rules->targetRQ) {
            m_zoneRQTargetNumbers[zone] = *rules->targetRQ;
            // The record carries only a number, which is taken as the highest rating allowed.
            m_zoneRQComparitors[zone] = "<=";
        }
    }
}

// Decides between the two kinds of zone rules: if this is true, the card groups apply and
// IsUsingFlexibleCriteria is false.
bool LadderData::HasValidCardGroupsSet() const {
    auto filters = [](const GUID& group) { return group.IsValid() && group != kCardGroupNoFilterGUID; };
    return std::ranges::any_of(m_zoneEligibilityCardGroups, filters) &&
           std::ranges::any_of(m_zoneNumEligibilityCardsRequired, [](int cards) { return cards > 0; });
}

void LadderData::ReadEntryCosts(const LadderDto& record) {
    if (!record.inventoryItemRequirement->empty()) {
        m_ladderInventoryRequirement = ItemRequirementOf(record);
        m_isUsingInventory |= m_ladderInventoryRequirement.has_value();
    }
    if (record.rungEligibility) {
        m_rungInventoryRequirement.clear();
        for (const std::shared_ptr<LadderRungEligibilityDto>& rung : *record.rungEligibility) {
            // A rung without a cost still gets an entry, because the index in this list is the
            // rung.
            m_rungInventoryRequirement.push_back(rung ? ItemRequirementOf(*rung) : std::nullopt);
            m_isUsingInventory |= m_rungInventoryRequirement.back().has_value();
        }
    }
}

void LadderData::ReadPrizes(const LadderDto& record) {
    m_rungMultiplePrizes.assign(static_cast<size_t>(m_numRungs), {});
    // PlacePrize only ever sets the flags, so this one is cleared first to follow the current
    // prizes.
    m_isUsingInfinitePrizes = false;
    // The lists with several prizes per rung are used only if they match the number of rungs
    // exactly. Otherwise the older shape with one prize per rung is read, where a prize must bring
    // its own limit.
    if (record.rungPrizes && record.rungPrizes->size() == m_rungMultiplePrizes.size()) {
        int defaultMaxClaims = m_numRungs > 1 && FeatureSetManager::ChallengesV3_Replayability() ? 1 : kNoPrize;
        for (size_t rung = 0; rung < m_rungMultiplePrizes.size(); ++rung) {
            for (const std::shared_ptr<LadderPrizeDto>& prize : *(*record.rungPrizes)[rung]) {
                PlacePrize(PrizeOf(prize.get(), defaultMaxClaims), rung);
            }
        }
    } else {
        for (size_t rung = 0; rung < record.prizes->size(); ++rung) {
            PlacePrize(PrizeOf((*record.prizes)[rung].get(), kNoPrize), rung);
        }
    }
    FindFinalPrize();
}

void LadderData::PlacePrize(const std::shared_ptr<LadderPrize>& prize, size_t rung) {
    if (!prize) {
        return;
    }
    // Comes after the test for null, so a list longer than the ladder is accepted as long as its
    // surplus entries hold no usable prize.
    if (rung >= m_rungMultiplePrizes.size()) {
        throw FormatError("A prize lies beyond the last rung");
    }
    prize->SetIndex(static_cast<int>(rung));
    m_rungMultiplePrizes[rung].push_back(prize);

    bool isItems = prize->Type() == PrizeType::InventoryItems;
    m_isUsingInventory |= isItems;
    m_isUsingMultipleItemPrizes |= isItems && prize->IntValue() > 1;
    // Tested after the prize was added, so the second prize of a rung sets it.
    m_isUsingMultiplePrizes |= m_rungMultiplePrizes[rung].size() > 1;
    m_isUsingMultiClaimPrizes |= prize->MaxClaims() != 1;
    m_isUsingInfinitePrizes |= prize->IsInfinitelyClaimable();
    m_isUsingFlexiblePacks |= prize->Type() == PrizeType::FlexibleCardPack;
}

void LadderData::FindFinalPrize() {
    m_finalPrize = nullptr;
    for (LadderPrizes& prizes : m_rungMultiplePrizes) {
        EventPrizes sorted(prizes.begin(), prizes.end());
        PrizeUtils::SortPrizes(sorted);
        // The cast back is sound, because the sorted pointers were all taken from this list of
        // ladder prizes.
        std::ranges::transform(sorted, prizes.begin(),
                               [](const auto& prize) { return std::static_pointer_cast<LadderPrize>(prize); });
        // The rungs are visited upwards and empty ones keep the previous result. With prizes on
        // rungs 0 and 4 of ten, the first prize of rung 4 remains.
        m_finalPrize = prizes.empty() ? m_finalPrize : prizes.front();
    }
}

void LadderData::SetIsUsingFlexiblePacks(const CardPackList& packs) {
    std::shared_ptr<CardPackData> pack = packs.GetCardPackByGuid(m_ladderPackId);
    // Call this after OnNetworkRefresh, which sets the pack and the inventory flag read here. It
    // can switch the flag on but not off, and an unknown pack changes nothing.
    m_isUsingFlexiblePacks |= !m_isUsingInventory && pack && pack->IsFlexiblePack();
}

}  // namespace gridlane
