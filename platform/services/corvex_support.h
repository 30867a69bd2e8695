#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// What the help desk is told of the player who asks.
struct SupportMetadata {
    std::map<std::string, std::string> facts{};
    std::vector<std::string> tags{};
};

/// The front of the help desk. Nobody sits there: it answers with a page that comes with the game.
class CorvexSupport : public CorvexSingleton<CorvexSupport> {
    DESCRIBE(CorvexSupport, CorvexSingleton<CorvexSupport>)
public:
    /// Before the help desk opens: whoever knows something of the player adds it.
    static inline Signal<SupportMetadata&> UpdateMetadata;

    void Login(const std::string& /*userId*/, const std::string& /*name*/, const std::string& /*email*/) {}
    void ShowFAQ();
};

}  // namespace gridlane
