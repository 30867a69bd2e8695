/*
 * Routes static calls to the services through two sets of bits: those switched on by the settings
 * and those whose session has started. OnCreated builds the clients and their wrappers,
 * StartSession marks services as started, and from then on a call reaches the providers that are
 * in both sets and that the caller named. Attribution has a switch of its own, InitAttribution,
 * which must run before StartSession if its session is to start with the others. EndSession clears
 * only the started set.
 */
#include "platform/services/corvex_analytics.h"

#include <charconv>

#include "platform/analytics/dispatch.h"
#include "platform/analytics/log_store_purchase_attempt.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"
#include "platform/services/user_details.h"

namespace gridlane {

DESCRIBED(CorvexAnalytics)

using enum EAnalyticsProvider;

void CorvexAnalytics::OnCreated() {
    // The order matters. SetInstance comes first because SetUserID, at the end, returns early
    // unless the instance exists. The clients must be made before anything is built on them, and
    // the crash log must be there before SetUserID passes the id on to it.
    SetInstance();
    DetermineEventSampling();
    m_clients = Owner().Find<IAnalyticsClientSource>()->MakeClients();
    SwitchOn(k_eAmplitude, m_bAmplitudeActive);
    SwitchOn(k_eHelpshift, m_bHelpshiftActive);
    if (IsActive(k_eAmplitude)) {
        m_clients.product->Init(m_sAmplitudeApiKey, m_bAmplitudeLogging);
    }
    if (m_bAutoInitAttribution) {
        InitAttribution();
    }
    m_payloads.emplace(m_payloadSettings);
    SwitchOn(k_eGoogle, m_webSettings.m_bGAActive);
    m_web.emplace(m_webSettings, m_clients.web, *this);
    m_crashLog.emplace(m_crashLogSettings, m_clients.crashReports);
    if (m_bFirebaseActive) {
        StartFirebase();
    }
    if (LogStorePurchaseAttempts) {
        Owner().AddComponent<LogStorePurchaseAttempt>().LogToAllAnalyticsProviders =
            LogStorePurchaseAttemptsToAllProvider;
    }
    // Listens for later changes, then passes on the id that is known already. If that is still
    // empty, SetUserID ignores it.
    Owner().AddComponent<UserDetails>().OnUserIdUpdated.Add(this, &SetUserID);
    SetUserID(UserDetails::UserId());
}

void CorvexAnalytics::InitAttribution() {
    // The flag is set and tested in one step, so a second call does nothing and the attribution
    // wrapper isn't built again.
    if (std::exchange(m_bAttributionInited, true)) {
        return;
    }
    CorvexCore::Log("CorvexAnalytics: InitAttribution");
    SwitchOn(k_eFacebook, m_bFacebookActive);
    SwitchOn(k_eAppsFlyer, m_attributionSettings.m_bAppsFlyerActive);
    if (IsActive(k_eAppsFlyer)) {
        m_attribution.emplace(m_attributionSettings, m_clients.attribution, *this);
    }
}

void CorvexAnalytics::OnPause(bool paused) {
    if (!paused) {
        Dispatch(k_eAmplitude).ProductEvent("ResumeSession", Json::object());
    }
}

void CorvexAnalytics::OnQuit() {
    CorvexCore::Log("CorvexAnalytics - Application quit.");
}

// ---- Who gets what

void CorvexAnalytics::SwitchOn(EAnalyticsProvider provider, bool isWanted) {
    // This only adds bits: a false setting doesn't switch off what is already on.
    if (isWanted) {
        m_eProvidersActive = m_eProvidersActive | provider;
    }
}

EAnalyticsProvider CorvexAnalytics::GetEventProviders(EAnalyticsProvider providers) const {
    // If the caller names 8 and 16, and 8, 16 and 32 are switched on but only 8 has started, the
    // result is 8. The defaults replace k_eNone before the masking, so they can't reach a service
    // that is off or not started either.
    return (providers == k_eNone ? m_eDefaultEventProviders : providers) & m_eProvidersActive & m_eProvidersStarted;
}

EAnalyticsProvider CorvexAnalytics::GetConfigProviders(EAnalyticsProvider providers) const {
    return (providers == k_eNone ? m_eDefaultConfigProviders : providers) & m_eProvidersActive & m_eProvidersStarted;
}

/// Decides by the last eight digits of the advertising id whether this device belongs to the sample, so that it always
/// gets the same answer.
void CorvexAnalytics::DetermineEventSampling() {
    // A rate of 1 or less puts every device in the sample, and also keeps the remainder below from
    // dividing by zero.
    if (m_nEventSamplingRate < 2) {
        m_bEventsSampled = true;
        return;
    }
    std::string id = DeviceIdentity::AdvertisingIdentifier();
    const char* end = id.data() + id.size();
    // The digits are read as hexadecimal. An id ending in 0000000a gives 10, which is in the
    // sample at a rate of 5 (remainder 0) but not at 4 (remainder 2). If the id is too short or
    // the digits can't all be read, the flag stays as it was, which is true by default.
    if (uint32_t number = 0; id.size() >= 8 && std::from_chars(end - 8, end, number, 16).ptr == end) {
        m_bEventsSampled = number % static_cast<uint32_t>(m_nEventSamplingRate) == 0;
    }
}

// ---- Sessions

void CorvexAnalytics::StartSession() {
    if (!Exists()) {
        return;
    }
    CorvexAnalytics& self = *Get();
    CorvexCore::Log("CorvexAnalytics: StartSession");
    if (self.IsActive(k_eAmplitude)) {
        // Marked before the StartSession event is sent, since events go only to services whose
        // session has started.
        self.MarkStarted(k_eAmplitude);
        self.m_clients.product->StartSession();
        SessionStarted.Raise(k_eAmplitude);
        Dispatch(k_eAmplitude).ProductEvent("StartSession", Json::object());
    }
    if (self.IsActive(k_eGoogle)) {
        CorvexCore::Log("CorvexAnalytics[Google] Starting session for property ID: " +
                        self.m_webSettings.m_sGAPropertyID);
        self.MarkStarted(k_eGoogle);
        SessionStarted.Raise(k_eGoogle);
    }
    if (self.IsActive(k_eHelpshift)) {
        self.MarkStarted(k_eHelpshift);
    }
    if (self.m_bAttributionInited) {
        self.StartAttributionSession();
    }
}

void CorvexAnalytics::StartAttributionSession() {
    CorvexCore::Log("CorvexAnalytics: StartAttributionSession");
    if (IsActive(k_eFacebook)) {
        StartRoutine(StartFacebookSession());
    }
    if (IsActive(k_eAppsFlyer)) {
        // The wrapper is sure to exist here, because InitAttribution sets the bit for k_eAppsFlyer
        // and builds the wrapper together.
        m_attribution->StartSession();
        SessionStarted.Raise(k_eAppsFlyer);
        MarkStarted(k_eAppsFlyer);
    }
}

Routine CorvexAnalytics::StartFacebookSession() {
    // The social service may become ready many frames after StartSession. Until then k_eFacebook
    // isn't marked as started, so it receives no events.
    while (!m_clients.social->IsInitialised()) {
        AWAIT(NextFrame);
    }
    m_clients.social->LogAppEvent("fb_mobile_activate_app", Json::object());
    if (m_bFacebookLogging) {
        CorvexCore::Log("CorvexAnalytics[FB]: logged ActivatedApp event");
    }
    SessionStarted.Raise(k_eFacebook);
    MarkStarted(k_eFacebook);
}

void CorvexAnalytics::EndSession() {
    if (!Exists()) {
        return;
    }
    if (Get()->IsActive(k_eAmplitude)) {
        Get()->m_clients.product->EndSession();
    }
    // The switched-on set stays, so that a later StartSession still knows which services to start.
    Get()->m_eProvidersStarted = k_eNone;
}

bool CorvexAnalytics::IsSessionStarted(EAnalyticsProvider providers) {
    if (!Exists()) {
        return false;
    }
    // Providers that are switched off don't count. Asked for 8 and 16 with only 8 switched on,
    // this needs just 8 to have started; if none of them is switched on, the answer is true.
    EAnalyticsProvider active =
        (providers == k_eNone ? Get()->m_eDefaultEventProviders : providers) & Get()->m_eProvidersActive;
    return (active & Get()->m_eProvidersStarted) == active;
}

void CorvexAnalytics::SetUserID(const std::string& userId) {
    if (!Exists() || userId.empty()) {
        return;
    }
    CorvexCore::Log("CorvexAnalytics Setting user id to " + userId);
    if (Get()->IsActive(k_eAmplitude)) {
        Get()->m_clients.product->SetUserId(userId);
    } else if (Get()->m_bAmplitudeLogging) {
        CorvexCore::LogError("CorvexAnalytics[Amplitude] - can't set the user ID, as amplitude has not been created.");
    }
    // The attribution client gets the id whether or not its service is switched on or started.
    Get()->m_clients.attribution->SetCustomerUserId(userId);
    SetCrashlyticsUserId(userId);
}

// ---- Events and properties

void CorvexAnalytics::Log(const std::string& eventName, EAnalyticsProvider providers) {
    // The call below tests the sample again for itself. The test is needed here too, for the crash
    // line, which only this form without parameters writes.
    if (Dispatch to(providers); to.IsSampled()) {
        Log(eventName, AnalyticsPayload(), providers);
        to.CrashLine(eventName, nullptr);
    }
}

void CorvexAnalytics::Log(const std::string& eventName, const AnalyticsPayload& parameters,
                          EAnalyticsProvider providers) {
    Dispatch to(providers);
    if (!to.IsSampled()) {
        return;
    }
    // Converted once for the services that take Json; web analytics gets the payload itself.
    Json texts = ToJson(parameters);
    to.ProductEvent(eventName, texts);
    if (WebAnalytics* web = to.Web()) {
        web->GALogEventParameters(eventName, parameters);
    }
    to.Breadcrumb(eventName);
    to.SocialEvent(eventName, texts);
    to.AppPlatformEvent(eventName, texts);
    if (Attribution* attribution = to.Attribution()) {
        // This must stay the last use of the texts, because the move gives them away.
        attribution->LogEvent(eventName, std::move(texts));
    }
}

void CorvexAnalytics::Log(const std::string& eventName, const Json& parameters, EAnalyticsProvider providers) {
    Dispatch to(providers);
    to.ProductEvent(eventName, parameters);
    to.AppPlatformEvent(eventName, parameters);
    if (Attribution* attribution = to.Attribution()) {
        // Attribution gets its values as texts, so they are converted in a copy. The product
        // service and the app platform receive the object with its types.
        Json texts = parameters;
        for (Json& value : texts) {
            value = ValueText(value);
        }
        attribution->LogEvent(eventName, std::move(texts));
    }
}

void CorvexAnalytics::LogWithPayload(const std::string& eventName, AnalyticsPayload parameters,
                                     EAnalyticsProvider providers) {
    Log(eventName, GetPayload(eventName, std::move(parameters)), providers);
}

AnalyticsPayload CorvexAnalytics::GetPayload(const std::string& eventName, AnalyticsPayload parameters) {
    if (Exists()) {
        Get()->m_payloads->AddPayloadParameters(eventName, parameters);
    }
    // Without an instance the parameters come back as they were given, with nothing added.
    return parameters;
}

void CorvexAnalytics::LogUserUpdate(const AnalyticsPayload& properties, EAnalyticsProvider providers) {
    Dispatch to(providers);
    if (IProductAnalytics* product = to.Product()) {
        product->SetUserProperties(ToJson(properties));
    }
    if (WebAnalytics* web = to.Web()) {
        web->GALogEventParameters("UserUpdate", properties);
    }
    to.Breadcrumb("UserUpdate");
    to.CrashLine("LogUserUpdate", properties);
    to.AppPlatformProperties(properties);
}

void CorvexAnalytics::LogUserUpdate(const Json& properties, EAnalyticsProvider providers) {
    Dispatch to(providers);
    if (IProductAnalytics* product = to.Product()) {
        // The product service gets the object as it is, nulls included. The crash log and the app
        // platform get texts, so a null is logged as an error and left out for them.
        product->SetUserProperties(properties);
    }
    AnalyticsPayload texts;
    for (const auto& property : properties.items()) {
        if (property.value().is_null()) {
            engine::Log::Error("Value of parameter with key " + property.key() + " was null");
        } else {
            texts.Add(property.key(), ValueText(property.value()));
        }
    }
    to.CrashLine("LogUserUpdate", texts);
    to.AppPlatformProperties(texts);
}

// ---- The report of a crash

void CorvexAnalytics::LogToCrashlytics(const std::string& message) {
    // Lines that come before the instance exists are dropped, not kept for later; the same holds
    // for the keys and the user id below.
    if (Exists()) {
        Get()->m_crashLog->AddLine(message);
    }
}

void CorvexAnalytics::LogKVMToCrashlytics(const std::string& key, const std::string& value) {
    if (Exists()) {
        Get()->m_crashLog->SetKey(key, value);
    }
}

void CorvexAnalytics::SetCrashlyticsUserId(const std::string& userId) {
    if (Exists()) {
        Get()->m_crashLog->SetUserId(userId);
    }
}

}  // namespace gridlane
