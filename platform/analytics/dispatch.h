// The way of one call of CorvexAnalytics to the services; only for its own sources.
#pragma once

#include "platform/services/corvex_analytics.h"

namespace gridlane {

/// Each operation does nothing for a service that isn't among the call's providers, so that a call is a list of what
/// each service gets.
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
    /// Whatever the providers, once the app platform has started. Null for an event without parameters.
    void CrashLine(const std::string& name, const AnalyticsPayload* parameters) const;
    void CrashLine(const std::string& name, const AnalyticsPayload& parameters) const { CrashLine(name, &parameters); }

    /// For what only one service knows; null when that isn't among the providers.
    IProductAnalytics* Product() const;
    WebAnalytics* Web() const;
    gridlane::Attribution* Attribution() const;

private:
    bool Reaches(EAnalyticsProvider provider) const { return HasAny(m_providers, provider); }

    CorvexAnalytics* m_analytics;  // null before it exists
    EAnalyticsProvider m_providers;
};

}  // namespace gridlane
