/*
 * Loads the kept values at construction, fetches new ones when those are too old, and stores each
 * good answer in memory and on disk. Take changes only the fetched set, while GetValue reads the
 * active one, so an answer has no effect on lookups until Activate copies it over.
 */
#include "platform/remote_config/remote_config.h"

#include "engine/program/clock.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/http_client.h"

namespace gridlane {

static std::filesystem::path KeptValues() {
    return DataFolder::Path() / "remote_config.json";
}

RemoteConfig::RemoteConfig() {
    try {
        m_fetched = ObjectFileSerialiser<Fetched>::LoadData(KeptValues()).value_or(Fetched());
    } catch (const std::exception&) {
        Log::Warning("The kept remote configuration is damaged: the defaults count until it is fetched");
    }
    m_active = m_fetched.entries;
    // A time of 0 marks values that were never fetched, so the first Fetch can't mistake them for
    // fresh ones.
    m_lastFetchStatus = m_fetched.fetchedAt != 0 ? FetchStatus::Success : FetchStatus::NoneYet;
}

Routine RemoteConfig::Fetch(TimeSpan cacheExpiry) {
    AWAIT(Until([this] { return m_fetchUnderWay.expired(); }));
    TimeSpan age = Clock::UtcNow() - FetchTime();
    // With an expiry of 12 hours, values 3 hours old are kept. A negative age, after the clock was
    // set back, leads to a fetch, and so does an earlier failure, however young the values are.
    if (m_lastFetchStatus == FetchStatus::Success && age >= TimeSpan() && age < cacheExpiry) {
        co_return;
    }
    bool isTaken = false;
    if (!s_host.empty()) {
        std::shared_ptr<HttpExchange> exchange = HttpClient::Shared()->Send({.url = s_host + kPath});
        m_fetchUnderWay = exchange;
        double giveUp = Clock::RealTime() + kPatience;
        AWAIT(Until([=] { return exchange->IsDone() || Clock::RealTime() > giveUp; }));
        isTaken = exchange->IsDone() && exchange->Response().status == 200 && Take(exchange->Response().body);
    }
    m_lastFetchStatus = isTaken ? FetchStatus::Success : FetchStatus::Failure;
}

bool RemoteConfig::Take(const std::string& answer) {
    try {
        // If parsing throws, the assignment doesn't happen, and the earlier values keep their
        // time.
        m_fetched = {ParseJson(answer).at("entries").get<Values>(), Clock::UtcNow().UnixSeconds()};
    } catch (const std::exception&) {
        return false;
    }
    ObjectFileSerialiser<Fetched>::SaveIfPossible(KeptValues(), m_fetched);
    return true;
}

std::string RemoteConfig::GetValue(const std::string& key) const {
    auto value = m_active.find(key);
    return value == m_active.end() ? "" : value->second;
}

}  // namespace gridlane
