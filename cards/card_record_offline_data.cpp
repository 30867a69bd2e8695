/*
 * Keeps the list of running fuses as JSON in the preferences, with a copy in memory and a look-up
 * by GUID. Both copies are filled by Cache alone, so they always show the same list. The first
 * successful read parses the stored text, and later reads return the copy. A write replaces the
 * stored text and then both copies.
 */
#include "cards/card_record_offline_data.h"

#include "cards/card_record.h"
#include "engine/core/member_json.h"
#include "engine/core/preferences.h"
#include "foundation/guid_json.h"
#include "platform/time/date_time_json.h"

namespace gridlane {

namespace {

constexpr const char* k_prefKey = "CardRecordOfflineData";

std::optional<CardRecordOfflineData::List> m_lastCachedOfflineData;
std::unordered_map<GUID, CardRecordOfflineData> m_offlineDataLookup;

void Cache(CardRecordOfflineData::List entries) {
    m_offlineDataLookup.clear();
    for (const CardRecordOfflineData& entry : entries) {
        m_offlineDataLookup.insert_or_assign(entry.guid, entry);
    }
    // Moved only after the loop, which still reads the entries.
    m_lastCachedOfflineData = std::move(entries);
}

}  // namespace

const std::optional<CardRecordOfflineData::List>& CardRecordOfflineData::GetCardRecordOfflineData() {
    // Once a list is cached, even one without entries, the preferences aren't read again.
    std::string text = m_lastCachedOfflineData ? "" : Preferences::GetText(k_prefKey);
    if (!text.empty()) {
        try {
            Cache(ParseJson(text).get<List>());
        } catch (const std::exception&) {
            Preferences::Delete(k_prefKey);
        }
    }
    return m_lastCachedOfflineData;
}

void CardRecordOfflineData::AddCardRecordOfflineData(const CardRecord& card) {
    List entries = GetCardRecordOfflineData().value_or(List());
    // Appends without looking for an earlier entry of the same card, so the list can hold a GUID
    // twice.
    entries.push_back({card.Guid(), card.FuseCompletesAtDateTime()});
    SetCardRecordOfflineData(std::move(entries));
}

void CardRecordOfflineData::SetCardRecordOfflineData(List entries) {
    Preferences::SetText(k_prefKey, JsonText(Json(entries)));
    Preferences::Save();
    Cache(std::move(entries));
}

const std::unordered_map<GUID, CardRecordOfflineData>& CardRecordOfflineData::OfflineDataLookup() {
    GetCardRecordOfflineData();  // fills the look-up when nothing has been read yet
    return m_offlineDataLookup;
}

}  // namespace gridlane
