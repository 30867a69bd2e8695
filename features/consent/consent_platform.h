// The outside service that asks the player what each data processor may do, as the game uses it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(ConsentInteraction, int, NoInteraction, AcceptAll, DenyAll, Granular)

struct ServiceConsent {
    std::string templateId;     // of the data processor
    std::string dataProcessor;  // its name, for people
    bool status;                // given
};

/// Answers in a later frame.
class IConsentPlatform {
public:
    struct Readiness {
        bool shouldCollectConsent;
        std::vector<ServiceConsent> consents;  // as they are now
    };
    struct Dismissal {
        ConsentInteraction interaction;
        std::vector<ServiceConsent> consents;
    };

    virtual ~IConsentPlatform() = default;
    virtual void Initialize(std::function<void(const Readiness&)> ready,
                            std::function<void(const std::string&)> failed) = 0;
    virtual void ShowFirstLayer(std::function<void(const Dismissal&)> dismissed) = 0;
    /// Whether the back key leaves the dialog as it is.
    virtual void SetDisablesBackButton(bool disables) = 0;
    /// Forgets all answers.
    virtual void Reset() = 0;
};

}  // namespace gridlane
