// The stand-ins for the analytics services on this machine. Each writes what it is told to a file of its own, in the
// folder analytics/ of the data folder. Web hits are sent to the local server, which does the same with them.
#pragma once

#include "features/analytics/fanout/local_attribution.h"

namespace gridlane {

/// Lives beside CorvexAnalytics. The files are written twice a second, and when the game pauses or ends.
class LocalAnalyticsServices : public Component, public IAnalyticsClientSource {
    DESCRIBE(LocalAnalyticsServices, Component)
public:
    static std::filesystem::path Folder();
    /// The address of the local server, with a slash at the end. Without one no hits are sent, so that no other server
    /// gets them.
    static void SetWebHost(std::string host);

    AnalyticsClients MakeClients() override;
    void WriteSoon() const { m_files->WriteSoon(); }
    void WriteNow() const { m_files->WriteNow(); }

protected:
    void OnFrame() override;
    void OnPause(bool) override { WriteSoon(); }
    void OnDestroyed() override { WriteNow(); }

private:
    static constexpr double kInterval = 0.5;  // seconds

    std::shared_ptr<ServiceRecord> RecordOf(const char* service, const char* dataProcessor);
    void FollowConsent();

    std::shared_ptr<AnalyticsFiles> m_files = std::make_shared<AnalyticsFiles>(Folder());
    std::vector<std::shared_ptr<ServiceRecord>> m_records;
    std::shared_ptr<LocalAttribution> m_attribution;
    double m_nextRound = 0;
};

}  // namespace gridlane
