#include "features/events/match/ui_profile_picture.h"

#include "contracts/game/game.h"
#include "contracts/player/i_facebook_social_service.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "match/events/event_opponent_data.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIProfilePicture)

void UIProfilePicture::ShowDefault() {
    m_awaited = GUID::Invalid;
    m_driver->Owner().SetActive(false);
    ShowPerson(nullptr);
}

void UIProfilePicture::ShowPlayer() {
    ShowDefault();
    const std::shared_ptr<SocialUser>& player = CorvexSocial::Get()->PlayerUser();
    ShowPerson(player ? player->ProfilePicture() : nullptr);
}

void UIProfilePicture::Show(const GUID& corvexId, const std::string& socialId) {
    ShowDefault();
    if (socialId.empty()) {
        return;
    }
    if (!corvexId.IsValid()) {
        m_driver->Owner().SetActive(true);
        m_driver->Setup(EventOpponentData::DriverPictureName(socialId), ScreenImageFlags::Misc);
        return;
    }
    m_awaited = corvexId;
    auto fetched = [this, corvexId](const std::shared_ptr<Texture>& picture) {
        if (m_awaited == corvexId) {
            ShowPerson(picture);
        }
    };
    Game::Find<IFacebookSocialService>()->FetchFacebookProfilePicture(socialId, WhileAlive(this, fetched), true);
}

void UIProfilePicture::ShowPerson(const std::shared_ptr<Texture>& picture) {
    m_person->Owner().SetActive(picture != nullptr);
    UIUtils::SetImageSprite(m_person, picture);
}

}  // namespace gridlane
