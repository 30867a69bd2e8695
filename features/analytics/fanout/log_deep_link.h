// Reports each link that opens the game, with the campaign that it belongs to, while it is enabled.
#pragma once

#include <functional>

#include "engine/core/json.h"
#include "engine/scene/component.h"

namespace gridlane {

class LogDeepLink : public Component {
    DESCRIBE(LogDeepLink, Component, m_eventName)
public:
    /// Optional. Its properties win over those of the link.
    std::function<Json()> GetAdditionalEventProperties;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnAppOpenAttribution(bool isSuccess, Json link);

    std::string m_eventName = "DeepLink.Received";
};

}  // namespace gridlane
