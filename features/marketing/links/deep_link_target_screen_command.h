// Follows a link that names a screen or a popup.
#pragma once

#include <string>

#include "features/marketing/links/deep_links_manager.h"
#include "foundation/commands/command.h"

namespace gridlane {

/// Events, ladders, clubs and the store are asked to open themselves. A link to the clubs may have to wait for their
/// rules, but only for a short time, since it holds up the links behind it.
class DeepLinkTargetScreenCommand : public Object, public CommandOf<DeepLinksManager> {
public:
    explicit DeepLinkTargetScreenCommand(std::string target) : m_targetScreenName(std::move(target)) {}

    /// Whether the link names events or challenges that this player hasn't opened yet.
    static bool LeadsToLock(const std::string& url);

    ExecuteResult Execute(DeepLinksManager* manager) override;
    /// A link that is being followed tells the player itself what has failed.
    void Cancel(DeepLinksManager*) override {}

private:
    std::string m_targetScreenName;
    bool m_hasBegun = false;
    Started m_following;
};

}  // namespace gridlane
