// Lets lower floors ask who the player is at the social providers.
#include "contracts/accounts/i_social_service.h"
#include "contracts/game/module_table.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {
namespace {

class CorvexSocialService final : public Object, public ISocialService {
public:
    std::shared_ptr<Texture> PlayerFacebookProfilePic() const override { return User().ProfilePicture(); }
    std::string PlayerFacebookId() const override { return User().FacebookID(); }
    /// Until a provider knows the player, the name is only a placeholder.
    std::string PlayerName() const override {
        return User().m_eProvider == ESocialProvider::k_eNone ? "" : User().m_sName;
    }

private:
    static const SocialUser& User() { return *CorvexSocial::Get()->PlayerUser(); }
};

const bool s_registered = ModuleTable::Register<CorvexSocialService>();

}  // namespace
}  // namespace gridlane
