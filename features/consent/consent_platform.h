// The outside service that asks the player what each data processor may do.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(ConsentInteraction, int, NoInteraction, AcceptAll, DenyAll, Granular)

struct ServiceConsent {
    std::string templateId;     // identifies the data processor
    std::string dataProcessor;  // the name that people know
    bool status;                // whether the player has agreed
};

/// All callbacks come in a later frame.
class IConsentPlatform {
public:
    struct Readiness {
        bool shouldCollectConsent;
        std::vector<ServiceConsent> consents;  // the present state
    };
    struct Dismissal {
        ConsentInteraction interaction;
        std::vector<ServiceConsent> consents;
    };

    virtual ~IConsentPlatform() = default;
    virtual void Initialize(std::function<void(const Readiness&)> ready,
                            std::function<void(const std::string&)> failed) = 0;
    virtual void ShowFirstLayer(std::function<void(const Dismissal&)> dismissed) = 0;
    /// If true, the back key doesn't close the dialog.
    virtual void SetDisablesBackButton(bool disables) = 0;
    /// Forgets all answers.
    virtual void Reset() = 0;
};

}  // namespace gridlane
