/*
 * Fills the tile of a lesson and empties it again, skipping the optional parts that a layout
 * doesn't have.
 */
#include "features/onboarding/ftue/ui_ftue_match.h"

#include "features/campaign/matches/weather_sprites.h"
#include "features/store/packs/ui_card_pack.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIFtueMatch)

void UIFtueMatch::Clear() {
    // Without this, a tap on an emptied tile would still run the action of its last lesson.
    m_ftueMatchClicked = nullptr;
    SetMatchImage("", "");
    SetCardPack(nullptr);
}

void UIFtueMatch::SetWeather(WeatherType weather) {
    ShowWeather(weather, m_weatherIcon, m_weatherOverlay);
}

void UIFtueMatch::SetMatchImage(const std::string& path, const std::string& fallback) {
    // Ends a load that an earlier call began. Its picture could otherwise arrive late and replace
    // the newer one, or turn up on a cleared tile.
    StopAllRoutines();
    if (m_matchImage && path.empty()) {
        m_matchImage->Clear();
    } else if (m_matchImage) {
        StartRoutine(UIUtils::LoadImageAsync(m_matchImage, path, fallback));
    }
}

void UIFtueMatch::SetCardPack(const std::shared_ptr<CardPackData>& pack) {
    UIUtils::SetGameObjectActive(m_rewardCardPack, pack != nullptr);
    if (m_rewardCardPack) {
        pack ? m_rewardCardPack->Setup(pack) : m_rewardCardPack->Clear();
    }
}

void UIFtueMatch::OnClicked() {
    if (auto clicked = m_ftueMatchClicked) {  // copied, because the tap may fill the tile anew
        clicked();
    }
}

}  // namespace gridlane
