// Passes one call of CorvexAnalytics on to the services. Only the sources of CorvexAnalytics use it.
#pragma once

#include "platform/services/corvex_analytics.h"

namespace gridlane {

/// Each operation does nothing for a service that isn't among the call's providers, so that the code of a call simply
/// lists what each service gets.
class CorvexAnalytics::Dispatch {
public:
    explicit Dispatch(EAnalyticsProvider providers);

    EAnalyticsProvider Providers() const { return m_providers; }
    bool IsSampled() const { return m_analytics && m_analytics->m_bEventsSampled; }

    void ProductEvent(const std::string& name, const Json& properties) const;
    void Breadcrumb(const std::string& text) const;
    void SocialEvent(const std::string& name, const Json& parameters) const;
    void SocialPurchase(float price, const std::string& currencyCode, const Json& parameters) const;
    void AppPlatformEvent(const std::string& name, const Json& parameters) const;
    void AppPlatformProperties(const AnalyticsPayload& properties) const;
    /// Adds a line to the crash log once the app platform has started, whatever the call's providers are. `parameters`
    /// is null for an event without any.
    void CrashLine(const std::string& name, const AnalyticsPayload* parameters) const;
    void CrashLine(const std::string& name, const AnalyticsPayload& parameters) const { CrashLine(name, &parameters); }

    /// A single service, for what only that one understands; null when it isn't among the call's providers.
    IProductAnalytics* Product() const;
    WebAnalytics* Web() const;
    gridlane::Attribution* Attribution() const;

private:
    bool Reaches(EAnalyticsProvider provider) const { return HasAny(m_providers, provider); }

    CorvexAnalytics* m_analytics;  // null before it exists
    EAnalyticsProvider m_providers;
};

}  // namespace gridlane
