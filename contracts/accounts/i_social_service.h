// What the player's linked account says of them.
#pragma once

#include <memory>
#include <string>

#include "foundation/injectable.h"

namespace engine {
class Texture;
}  // namespace engine

namespace gridlane {

class ISocialService : public IInjectable {
public:
    virtual std::shared_ptr<Texture> PlayerFacebookProfilePic() const = 0;
    virtual std::string PlayerFacebookId() const = 0;
    virtual std::string PlayerName() const = 0;
};

}  // namespace gridlane
