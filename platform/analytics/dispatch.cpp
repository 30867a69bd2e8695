/*
 * Carries one analytics call to the services it is meant for. The constructor settles the
 * providers once; after that each operation tests its own provider, brings name and parameters
 * into that service's form and calls the client. A provider can only be reached while
 * CorvexAnalytics exists, so a passed Reaches test also means that m_analytics may be
 * dereferenced. CrashLine goes by a different condition and tests the pointer itself.
 */
#include "platform/analytics/dispatch.h"

#include "platform/analytics/parameter_forms.h"
#include "platform/corvex_core.h"

namespace gridlane {

using enum EAnalyticsProvider;

// Relies on m_analytics being declared before m_providers, since the second initialiser reads the
// first. Before CorvexAnalytics exists the providers are k_eNone, which turns the operations into
// no-ops instead of null accesses.
CorvexAnalytics::Dispatch::Dispatch(EAnalyticsProvider providers)
    : m_analytics(Exists() ? Get().Get() : nullptr),
      m_providers(m_analytics ? m_analytics->GetEventProviders(providers) : k_eNone) {}

// The pointer is borrowed: the client still belongs to CorvexAnalytics, so callers must not delete
// it.
IProductAnalytics* CorvexAnalytics::Dispatch::Product() const {
    return Reaches(k_eAmplitude) ? m_analytics->m_clients.product.get() : nullptr;
}

// m_web is dereferenced without a test of its own, so it has to hold a value whenever k_eGoogle is
// among the providers. The same goes for m_attribution and k_eAppsFlyer below.
WebAnalytics* CorvexAnalytics::Dispatch::Web() const {
    return Reaches(k_eGoogle) ? &*m_analytics->m_web : nullptr;
}

Attribution* CorvexAnalytics::Dispatch::Attribution() const {
    return Reaches(k_eAppsFlyer) ? &*m_analytics->m_attribution : nullptr;
}

void CorvexAnalytics::Dispatch::ProductEvent(const std::string& name, const Json& properties) const {
    if (IProductAnalytics* product = Product()) {
        if (m_analytics->m_bAmplitudeLogging) {
            CorvexCore::Log("CorvexAnalytics[Amplitude] - log event " + name +
                            (properties.empty() ? "" : " params: " + JsonText(properties)));
        }
        product->LogEvent(name, properties);
    }
}

void CorvexAnalytics::Dispatch::Breadcrumb(const std::string& text) const {
    // The order matters, as m_analytics may be null when Reaches is false. A breadcrumb left
    // before the client is initialised is dropped, not kept for later.
    if (Reaches(k_eHelpshift) && m_analytics->m_clients.breadcrumbs->IsInitialised()) {
        if (m_analytics->m_bHelpshiftLogging) {
            CorvexCore::Log("CorvexAnalytics[Helpshift] - log event " + text);
        }
        m_analytics->m_clients.breadcrumbs->LeaveBreadcrumb(text);
    }
}

void CorvexAnalytics::Dispatch::SocialEvent(const std::string& name, const Json& parameters) const {
    if (Reaches(k_eFacebook)) {
        bool isLogging = m_analytics->m_bFacebookLogging;
        // The flag goes along so that each replaced name is logged too. Dots turn into "_" here:
        // "race.finish" is sent as "race_finish".
        m_analytics->m_clients.social->LogAppEvent(SocialFormat::EventName(name, isLogging),
                                                   SocialFormat::Parameters(parameters, isLogging));
    }
}

void CorvexAnalytics::Dispatch::SocialPurchase(float price, const std::string& currencyCode,
                                               const Json& parameters) const {
    if (Reaches(k_eFacebook)) {
        bool isLogging = m_analytics->m_bFacebookLogging;
        // Price and currency travel as arguments of their own; only the remaining parameters need
        // their names translated.
        m_analytics->m_clients.social->LogPurchase(price, currencyCode,
                                                   SocialFormat::Parameters(parameters, isLogging));
        if (isLogging) {
            CorvexCore::Log(Format("CorvexAnalytics[FB]: logged Purchased event: {0} {1}", currencyCode, price));
        }
    }
}

void CorvexAnalytics::Dispatch::AppPlatformEvent(const std::string& name, const Json& parameters) const {
    if (Reaches(k_eFirebase)) {
        if (m_analytics->m_bFirebaseLogging) {
            CorvexCore::Log("CorvexAnalytics[Firebase]: log event " + name);
        }
        // The log above shows the name as the game wrote it, but the service gets the shaped one:
        // "race.finish" arrives as "racefinish".
        m_analytics->m_clients.appPlatform->LogEvent(AppPlatformFormat::FirebaseFormatEvent(name),
                                                     AppPlatformFormat::Parameters(parameters));
    }
}

void CorvexAnalytics::Dispatch::AppPlatformProperties(const AnalyticsPayload& properties) const {
    if (Reaches(k_eFirebase)) {
        for (const auto& [name, value] : properties) {
            // User properties have tighter limits than event parameters: 24 signs for a name and
            // 36 characters for a value, against 40 and 100.
            m_analytics->m_clients.appPlatform->SetUserProperty(AppPlatformFormat::FirebaseFormatUserProp(name),
                                                                AppPlatformFormat::FirebaseFormatUserValue(value));
        }
    }
}

void CorvexAnalytics::Dispatch::CrashLine(const std::string& name, const AnalyticsPayload* parameters) const {
    // Reaches isn't asked here, so the null test has to be made explicitly, and before the flag is
    // read.
    if (m_analytics && m_analytics->m_bFirebaseInitialised) {
        m_analytics->m_crashLog->AddEvent(name, parameters);
    }
}

}  // namespace gridlane
