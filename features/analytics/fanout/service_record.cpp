/*
 * Writes down what one service is told, as long as consent permits it. The other methods that take
 * notes end in Note, which drops the call while the flag is off. FollowConsent works out that
 * flag, once in the constructor and again whenever it is called after a change of consent.
 */
#include "features/analytics/fanout/service_record.h"

#include "features/consent/privacy_consent.h"

namespace gridlane {

// A restriction counts only while its Allow is set: COPPA with Allow true forbids the service,
// COPPA with Allow false doesn't.
static bool Forbids(const PrivacyConsent::DPSState& state) {
    using enum PrivacyConsent::ConsentTypes;
    return state.Allow && (state.Consent == NoTracking || state.Consent == FullPrivacy || state.Consent == COPPA);
}

ServiceRecord::ServiceRecord(const char* service, const char* dataProcessor, std::shared_ptr<AnalyticsFiles> files)
    : m_service(service), m_dataProcessor(dataProcessor), m_files(std::move(files)) {
    FollowConsent();
}

void ServiceRecord::Note(const char* call, Json arguments) const {
    if (m_isAllowed) {
        m_files->Add(m_service, Clock::UtcNow(), call, std::move(arguments));
    }
}

/// Adds the members one by one: making a Json from a list in braces takes several times as long.
static Json Named(const std::string& name, const char* key, Json value) {
    Json arguments = Json::object();
    auto& members = arguments.get_ref<Json::object_t&>();
    members.reserve(2);
    members.emplace_back("name", name);
    members.emplace_back(key, std::move(value));
    return arguments;
}

void ServiceRecord::NoteEvent(const std::string& name, Json parameters) const {
    Note("event", Named(name, "parameters", std::move(parameters)));
}

void ServiceRecord::NoteValue(const char* call, const std::string& name, const std::string& value) const {
    Note(call, Named(name, "value", value));
}

void ServiceRecord::NoteUserId(const std::string& userId) {
    // Kept even if Note drops the call, so that FollowConsent can repeat it later.
    m_userId = userId;
    Note("setUserId", {{"id", userId}});
}

void ServiceRecord::FollowConsent() {
    bool isAllowed = std::ranges::none_of(PrivacyConsent::GetConsentsForDps(m_dataProcessor), &Forbids);
    // exchange returns the former value, so only a change from refused to allowed gets in.
    if (!m_isAllowed.exchange(isAllowed) && isAllowed) {
        m_allowedSince = Clock::RealTime();
        if (!m_userId.empty()) {
            NoteUserId(m_userId);
        }
    }
}

}  // namespace gridlane
