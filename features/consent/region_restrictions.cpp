/*
 * Decides whether the player must see a consent dialog, from a stored answer, the device's region
 * or a request to the ad services, in that order. FetchMustHaveCmp uses KnownAnswer if it has one;
 * otherwise it sends the request, waits with a time limit and lets Decide judge the outcome.
 * Decide stores its verdict and the time in the player's preferences, where HasCMPTerritory finds
 * them on later calls.
 */
#include "features/consent/region_restrictions.h"

#include <unicode/locid.h>
#include <unicode/ucurr.h>

#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "foundation/log/debug_utils.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

Routine DefaultRestrictionsStrategy::FetchMustHaveCmp(std::function<void(bool)> done) {
    done(true);
    co_return;
}

RegionRestrictedStrategy::RegionRestrictedStrategy(const std::string& adServices, std::shared_ptr<IHttpClient> http)
    : m_address(adServices + "getconfig/pubvendors"), m_http(std::move(http)) {}

bool RegionRestrictedStrategy::IsPlayerInUk() {
    // Room for three letters and the terminating zero. The currency of ICU's default locale stands
    // for the player's place, and an ICU error counts as not being in the UK.
    char16_t currency[4] = {};
    UErrorCode error = U_ZERO_ERROR;
    ucurr_forLocale(icu::Locale::getDefault().getName(), currency, 4, &error);
    return U_SUCCESS(error) && currency == std::u16string_view(u"GBP");
}

Routine RegionRestrictedStrategy::FetchMustHaveCmp(std::function<void(bool)> done) {
    if (std::optional<bool> known = KnownAnswer()) {
        done(*known);
        co_return;
    }
    std::shared_ptr<HttpExchange> exchange = m_http->Send({.url = m_address});
    double end = Clock::RealTime() + k_requestTimeoutSeconds;
    // The strategy has to outlive this wait, because Decide is called on it afterwards. The wait
    // also ends on a timeout, so Decide checks IsDone again.
    AWAIT(Until([exchange, end] { return exchange->IsDone() || Clock::RealTime() > end; }));
    done(Decide(*exchange));
}

std::optional<bool> RegionRestrictedStrategy::KnownAnswer() {
    if (HasCMPTerritory()) {
        return CorvexPlayerPrefs::GetBool(k_hasSeenCMPPrefsKey, false, false);
    }
    return IsPlayerInUk() ? std::optional(true) : std::nullopt;
}

bool RegionRestrictedStrategy::HasCMPTerritory() {
    if (!CorvexPlayerPrefs::HasKey(k_lastCMPCheckTimePrefsKey)) {
        return false;
    }
    std::optional<DateTime> checked = DateTime::Parse(CorvexPlayerPrefs::GetString(k_lastCMPCheckTimePrefsKey, ""));
    // A time that can't be parsed gets the age -1 and so counts as expired, like one in the
    // future. An answer that is 86401 seconds old is dropped; one of exactly 86400 still holds.
    double age = checked ? (Clock::UtcNow() - *checked).TotalSeconds() : -1;
    if (age < 0 || age > k_cmpCacheExpiryTimeSeconds) {  // below 0 if the clock was set back
        CorvexPlayerPrefs::DeleteKey(k_hasSeenCMPPrefsKey);
    }
    return CorvexPlayerPrefs::HasKey(k_hasSeenCMPPrefsKey);
}

bool RegionRestrictedStrategy::Decide(const HttpExchange& exchange) const {
    bool isInTerritory = true;
    try {
        if (!exchange.IsDone()) {
            throw std::runtime_error("no answer in time");
        }
        const HttpResponse& response = exchange.Response();
        if (response.status != 200) {
            throw std::runtime_error(fmt::format("status {} {}", response.status, response.error));
        }
        if (response.body.empty()) {
            // Nothing is stored on this path, so it leaves no answer for the next call to reuse.
            return false;
        }
        isInTerritory = ParseJson(response.body).value("is_request_in_eea_or_unknown", false);
    } catch (const std::exception& error) {
        // isInTerritory is still true here and is stored like a real answer: after a timeout,
        // later calls find true until the entry expires or Reset is called.
        DebugUtils::LogError(this, std::string("Trying to get territory failed with exception ") + error.what(),
                             "FetchMustHaveCmp");
    }
    WriteInCMPTerritory(isInTerritory);
    return isInTerritory;
}

void RegionRestrictedStrategy::WriteInCMPTerritory(bool isInTerritory) {
    CorvexPlayerPrefs::SetBool(k_hasSeenCMPPrefsKey, isInTerritory, false);
    CorvexPlayerPrefs::SetString(k_lastCMPCheckTimePrefsKey, Clock::UtcNow().ToText("MM/dd/yyyy HH:mm:ss"), false);
}

void RegionRestrictedStrategy::Reset() {
    // Without this key HasCMPTerritory returns false whatever the stored time says, so the time
    // can stay.
    CorvexPlayerPrefs::DeleteKey(k_hasSeenCMPPrefsKey);
}

}  // namespace gridlane
