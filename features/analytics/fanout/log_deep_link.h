// While it is enabled, it reports each link that opens the game, with the campaign that the link belongs to.
#pragma once

#include <functional>

#include "engine/core/json.h"
#include "engine/scene/component.h"

namespace gridlane {

class LogDeepLink : public Component {
    DESCRIBE(LogDeepLink, Component, m_eventName)
public:
    /// Optional. If a property is in both, this one replaces that of the link.
    std::function<Json()> GetAdditionalEventProperties;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnAppOpenAttribution(bool isSuccess, Json link);

    std::string m_eventName = "DeepLink.Received";
};

}  // namespace gridlane
