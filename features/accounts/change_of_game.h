// The question before this device changes over to another saved game.
#pragma once

#include <functional>

#include "contracts/accounts/social_provider.h"

namespace gridlane {

/// A social account may belong to another game than the one on this device. Whoever changes over to that one loses
/// their present game, so nobody does it without having been told what that is.
class ChangeOfGame {
public:
    /// `isNewPlayer`: whether the player has only just been registered. It counts until the server has told what they
    /// own.
    static bool WouldLoseSomething(bool isNewPlayer);
    /// Must not be called while another system dialog is open.
    static void Ask(ESocialProvider provider, std::function<void(bool changesOver)> answered);

    /// The provider's name as the provider itself writes it.
    static std::string NameOf(ESocialProvider provider);
};

}  // namespace gridlane
