/*
 * Finds the first role with a given name; the pointer leads into roles, so it lasts only until
 * that list changes.
 */
#include "features/race_view/scenery/season.h"

namespace gridlane {

DESCRIBED(Season)

const Season::Role* Season::FindRole(const std::string& name) const {
    auto role = std::ranges::find(roles, name, &Role::name);
    return role == roles.end() ? nullptr : &*role;
}

}  // namespace gridlane
