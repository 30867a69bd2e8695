// The stand-in for the consent platform on this machine. It asks in a dialog of its own, and stores the answers in a
// file.
#pragma once

#include <map>

#include "engine/core/members.h"
#include "features/consent/consent_platform.h"
#include "features/consent/data_processors.h"

namespace gridlane {

/// data/settings/consent_platform.json can make it fail.
class LocalConsentPlatform : public IConsentPlatform {
public:
    struct Settings {
        std::string failure{};  // why it fails to start; empty if it doesn't fail
        MEMBERS(Settings, failure)
    };

    explicit LocalConsentPlatform(std::vector<DataProcessor> services);

    void Initialize(std::function<void(const Readiness&)> ready,
                    std::function<void(const std::string&)> failed) override;
    void ShowFirstLayer(std::function<void(const Dismissal&)> dismissed) override;
    void SetDisablesBackButton(bool disables) override { m_disablesBackButton = disables; }
    void Reset() override;

private:
    using Answers = std::map<std::string, bool>;  // by the template id of the service

    static Answers ReadAnswers();
    static void Save(const Answers& answers);
    std::vector<ServiceConsent> ConsentsOf(const Answers& answers) const;

    std::vector<DataProcessor> m_services;
    bool m_disablesBackButton = false;
};

}  // namespace gridlane
