// The id by which the outside services know the player.
#pragma once

#include <string>

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

/// There is one id for the whole program. A component is told when it changes, while it is enabled.
class UserDetails : public Component {
    DESCRIBE(UserDetails, Component)
public:
    Signal<std::string> OnUserIdUpdated;

    static void SetId(const std::string& userId);
    static const std::string& UserId() { return m_userId; }
    static bool HasUserId() { return !m_userId.empty(); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static inline std::string m_userId;
};

}  // namespace gridlane
