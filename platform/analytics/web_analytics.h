// Reports events and screens to a web analytics service. Each report is a "hit", a web request whose address holds all
// data.
#pragma once

#include <optional>

#include "contracts/analytics/analytics_payload.h"
#include "engine/scene/component.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

/// Hits don't wait for each other, and a hit that fails is dropped.
class WebAnalytics : public Object {
public:
    struct Settings {
        bool m_bGAActive = true;
        bool m_bGALogScreens = true;
        bool m_bGALogEvents = true;
        std::string m_sGAPropertyID{};
        std::string m_sGAAppName = "Gridlane";
        int m_nGASampleRate = 100;  // one device in so many sends hits
        std::string m_sGADefaultEventCategory = "Game";
        bool m_bGALogging = false;
        bool m_bVerbose = false;

        MEMBERS(Settings, m_bGAActive, m_bGALogScreens, m_bGALogEvents, m_sGAPropertyID, m_sGAAppName, m_nGASampleRate,
                m_sGADefaultEventCategory, m_bGALogging, m_bVerbose)
    };

    static constexpr const char* kPath = "collect";

    /// The hits describe the device as it is now. `host` runs the routines that wait for the requests.
    WebAnalytics(Settings settings, std::shared_ptr<IWebAnalyticsSite> site, Component& host);

    /// "Purchase.Complete" is a category and an action. The first whole number among the parameters is the hit's value,
    /// the first of the others its label.
    void GALogEventParameters(const std::string& eventName, const AnalyticsPayload& parameters);
    /// Sends an event in the default category.
    void GALogEvent(const std::string& action, const std::string& label, int value);
    void GALogScreen(const std::string& screenName);

    /// Sorts devices into as many groups as `rate` says; those for which this is 1 are the sample. No result for an
    /// identifier that isn't 32 hexadecimal digits.
    static std::optional<uint64_t> SampleId(std::string_view deviceIdentifier, int rate);
    /// Logs what share of a million devices this rate would choose.
    static void TestSampling(int rate);

private:
    bool IsInSample() const;
    void GALogEvent(const std::string& category, const std::string& action, const std::optional<std::string>& label,
                    std::optional<int> value);
    Routine Submit(std::string hit);
    void Note(const std::string& text) const;

    Settings m_settings;
    std::shared_ptr<IWebAnalyticsSite> m_site;
    Component& m_host;
    std::string m_hitStart;  // the part that is the same in all hits
    bool m_bSample;
};

}  // namespace gridlane
