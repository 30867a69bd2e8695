/*
 * Passes a new user id to the enabled components: SetId raises one shared signal, which each of
 * them forwards through its own OnUserIdUpdated.
 */
#include "platform/services/user_details.h"

namespace gridlane {

DESCRIBED(UserDetails)

static Signal<std::string> s_idSet;

void UserDetails::OnEnabled() {
    s_idSet.Add(this, [this](const std::string& userId) { OnUserIdUpdated.Raise(userId); });
}

void UserDetails::OnDisabled() {
    s_idSet.Remove(this);
}

void UserDetails::SetId(const std::string& userId) {
    // Stored before the signal, so that listeners calling UserId() read the new id.
    m_userId = userId;
    s_idSet.Raise(userId);
}

}  // namespace gridlane
