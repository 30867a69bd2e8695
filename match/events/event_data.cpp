/*
 * Fills an event's data from two sources and looks up what its ids refer to. A club's event
 * arrives as JSON and becomes a new object, while a record from the network is merged into an
 * existing one, member by member. The helpers at the top turn texts into ids, times and criteria
 * for these two paths. The lookups at the end work on the ids that were stored last.
 */
#include "match/events/event_data.h"

#include "cards/filters/card_group.h"
#include "engine/core/format.h"
#include "engine/core/json.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/local_text.h"
#include "match/races/challenge_set_list.h"
#include "network/records/event_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

// Each of these takes over a member of the record if the server has sent it.
template <class T>
void Take(T& field, const std::optional<T>& sent) {
    field = sent.value_or(field);
}
// An empty text counts as nothing sent, so a refresh can't clear a field through this function.
template <class T>
void TakeText(T& field, const OptionalText& sent) {
    if (sent->empty()) {
        return;
    }
    if constexpr (std::same_as<T, DateTime>) {
        field = TimeUtils::ParseJavaScriptISODateTimeString(*sent);
    } else {
        field = T(*sent);
    }
}

std::vector<GUID> ReadIds(const std::vector<OptionalText>& texts) {
    std::vector<GUID> ids;
    for (const OptionalText& text : texts) {
        ids.emplace_back(*text);
    }
    return ids;
}

std::vector<GUID> ReadIds(const Json& texts) {
    std::vector<GUID> ids;
    for (const Json& text : texts) {
        ids.emplace_back(text.get<std::string>());
    }
    return ids;
}

/// The queries are sent as a text that contains a JSON list.
std::vector<std::string> ReadQueries(const OptionalText& list) {
    // The text ["a", "b"] yields the queries a and b. An empty text is not valid JSON and throws,
    // as does a list that holds something other than strings.
    return Json::parse(*list).get<std::vector<std::string>>();
}

void RefreshCriteria(std::shared_ptr<FlexibleCriteriaData>& criteria, const EventDto& event) {
    // New queries start a new object, so those of an earlier refresh don't pile up beside them.
    // Whoever still holds the old pointer goes on seeing the old criteria.
    if (event.filteringQueryStrings) {
        criteria = std::make_shared<FlexibleCriteriaData>();
    }
    if (!criteria) {
        return;
    }
    for (const OptionalText& list : *event.filteringQueryStrings) {
        for (const std::string& query : ReadQueries(list)) {
            criteria->AddCriteria(query);
        }
    }
    for (std::optional<int32_t> count : *event.flexibleCriteriaRequired) {
        criteria->AddCount(count.value());
    }
    for (const OptionalText& name : *event.flexibleCriteriaAnalyticsNames) {
        criteria->AddAnalyticNameString(*name);
    }
    criteria->CondenseCriteria();
}

std::shared_ptr<FlexibleCriteriaData> ReadBonusCriteria(const OptionalText& list) {
    auto criteria = std::make_shared<FlexibleCriteriaData>();
    for (const std::string& query : ReadQueries(list)) {
        criteria->AddCriteria(query);
        criteria->AddCount(0);
    }
    return criteria;
}

}  // namespace

// Builds the object in one expression, so an exception leaves nothing half filled. C++ requires
// the members in the order of their declaration; those left out keep their defaults, such as the
// trophy range of -9999 to 9999.
EventData EventData::FromJson(const Json& event) {
    if (!event.is_object()) {
        throw FormatError("[EventData]::ctor - Cannot create EventData object from a null jObject.");
    }
    // A missing key and a value that isn't a string, such as null, both give an empty text instead
    // of an exception.
    auto text = [&event](const char* key) {
        auto found = event.find(key);
        return found != event.end() && found->is_string() ? found->get<std::string>() : "";
    };
    // What is read with at() must be in the message, or it throws. The challenge sets may be
    // missing, which gives an empty list.
    return {.m_eventId = GUID(text("id")),
            .m_name = text("name"),
            .m_startDateTime = TimeUtils::ParseJavaScriptISODateTimeString(text("startDateTime")),
            .m_endDateTime = TimeUtils::ParseJavaScriptISODateTimeString(text("endDateTime")),
            .m_challengeSetIDs = ReadIds(event.value("challengeSetIds", Json::array())),
            .m_eligibilityCardGroupIds = ReadIds(event.at("eligibilityCardGroupIds")),
            .m_eligibilityCardsRequired = event.at("eligibilityCardGroupCardsRequired").get<std::vector<int>>(),
            .m_maxHandRQ = event.at("maxHQ").get<int>(),
            .m_bonusPointRequirement = GUID(text("eventBonusPointRequirement")),
            .m_bonusPointMultiplier = event.at("eventBonusPointMultiplier").get<int>(),
            .m_bucketSize = event.at("bucketSize").get<int>(),
            .m_eventCardPackId = GUID(text("eventCardPackId")),
            .m_prizesAwarded = event.at("prizesAwarded").get<bool>()};
}

void EventData::OnNetworkRefresh(const EventDto& event) {
    // An empty id is logged but doesn't stop the refresh: TakeText keeps the id from before, and
    // the other members are still taken over.
    if (event.id->empty()) {
        DebugUtils::LogError(this, "EventData: FAILED to refresh event data - missing field 'id'");
    }
    TakeText(m_eventId, event.id);
    // These three are assigned directly, so an empty text does clear them. With an empty analytics
    // name, AnalyticsName falls back to the name.
    m_name = *event.name;
    m_analyticsName = *event.analyticsName;
    m_tag = *event.tag;
    TakeText(m_image, event.image);
    TakeText(m_startDateTime, event.startDateTime);
    TakeText(m_endDateTime, event.endDateTime);
    m_challengeSetIDs = ReadIds(*event.challengeSetIds);

    Take(m_minRQ, event.minRQ);
    Take(m_maxRQ, event.maxRQ);
    Take(m_minEloScore, event.minEloScore);
    Take(m_maxEloScore, event.maxEloScore);
    TakeText(m_prizeCardEntryRequirement, event.prizeCardEntryRequirement);
    Take(m_requirePrizeCard, event.requirePrizeCard);

    // The groups and their counts are checked separately, so a record may renew one list and leave
    // the other.
    if (event.eligibilityCardGroupIds) {
        m_eligibilityCardGroupIds = ReadIds(*event.eligibilityCardGroupIds);
    }
    if (event.eligibilityCardGroupCardsRequired) {
        m_eligibilityCardsRequired.clear();
        for (std::optional<int32_t> count : *event.eligibilityCardGroupCardsRequired) {
            m_eligibilityCardsRequired.push_back(count.value());
        }
    }
    RefreshCriteria(m_flexibleCriteria, event);
    Take(m_maxHandRQ, event.maxHQ);
    Take(m_noDuplicates, event.noDuplicates);

    TakeText(m_bonusPointRequirement, event.eventBonusPointRequirement);
    // ReadQueries would throw on an empty text. With this check the earlier bonus criteria stay
    // instead.
    if (!event.bonusPointFilteringQueryString->empty()) {
        m_bonusFlexibleCriteria = ReadBonusCriteria(event.bonusPointFilteringQueryString);
    }
    Take(m_bonusPointMultiplier, event.eventBonusPointMultiplier);

    Take(m_bucketSize, event.bucketSize);
    Take(m_ticketRegenerationTime, event.ticketRegenerationTime);
    TakeText(m_tieredPrizeId, event.tieredPrizeId);
    TakeText(m_eventCardPackId, event.eventCardPackId);
    Take(m_prizesAwarded, event.prizesAwarded);
}

std::string EventData::GetEventBonusMultiplierAsString() const {
    // Dividing the percentage by 10 before rounding leaves whole tenths: 137 becomes 13.7, rounds
    // to 14 and is shown as 1.4.
    return LocalText::Number(RoundToInt(m_bonusPointMultiplier / 10.0) / 10.0);
}

const CardGroupData* EventData::EligibilityCardGroupData(size_t index) const {
    // An index beyond the last group throws, because at() checks it.
    return DesignTable<CardGroupList>()->GetEntryByGuid(m_eligibilityCardGroupIds.at(index));
}

std::vector<const ChallengeSetData*> EventData::PreviewChallengeSets() const {
    std::vector<const ChallengeSetData*> sets;
    for (const GUID& id : m_challengeSetIDs) {
        const ChallengeSetData* set = DesignTable<ChallengeSetList>()->GetEntryByGuid(id);
        // One set that is unknown or has another number of races empties the whole preview. The
        // number of sets is compared after the loop and must match exactly, so three good sets
        // give an empty list, and so do five.
        if (!set || set->Challenges().size() != ChallengeSetData::k_numChallenges) {
            return {};
        }
        sets.push_back(set);
    }
    return sets.size() == kTrackPreviewChallengeSetsRequired ? sets : decltype(sets)();
}

}  // namespace gridlane
