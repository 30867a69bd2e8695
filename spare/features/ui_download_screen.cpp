/*
 * Shows the download of the asset bundles with moving pictures of cars and a progress bar, and
 * offers the collect button at the end. A refresh sets up the screen and starts
 * DownloadAndOpenBundles; a failure puts RetryOrLeave in its place. Both run in m_download, so
 * stopping that one routine is enough when the screen is left.
 */
#include "spare/features/ui_download_screen.h"

#include <numbers>

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/downloads/asset_bundle_manager.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

DESCRIBED(UIDownloadScreen)

void UIDownloadScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    SetPrevScreen(m_screenManager->GetScreen(m_matchEngine->SelectedMatch() ? "PickMatchScreen" : "HomeScreen"));
    m_freeCarMessage->SetActive(true);
    // Putting the download off is offered only if the game can be played without it.
    m_laterButton->SetActive(!m_bundles->IsDownloadRequiredToPlay());
    m_collectButton->SetActive(false);
    LoadCarImages();
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    StartDownload();
}

void UIDownloadScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    // Ends the screen's routine only. OnDownloadFailed then finds nothing running and does
    // nothing.
    StopRoutine(m_download);
}

BackKeyAction UIDownloadScreen::OnBackKey() const {
    // The back key is ignored only while the bundles are both required and not ready.
    bool mustStay = m_bundles->IsDownloadRequiredToPlay() && !m_bundles->IsReady();
    return mustStay ? BackKeyAction::Ignore : BackKeyAction::GoBack;
}

void UIDownloadScreen::LoadCarImages() {
    // Fewer cars than pictures are repeated: two cars on five pictures give 0, 1, 0, 1, 0. The
    // check for an empty list also protects the remainder below from a division by zero.
    for (size_t i = 0; i < m_cyclingCarImages.size() && !m_carIDs.empty(); ++i) {
        const CardData* car = Game::CardList()->GetEntryByGuid(m_carIDs[i % m_carIDs.size()]);
        if (!car) {
            continue;
        }
        // Holds the image by value, because the picture may arrive after the loop has moved on.
        auto show = [image = m_cyclingCarImages[i]](const std::shared_ptr<Texture>& picture) {
            image->SetTexture(picture);
            image->SetColor(Color(1, 1, 1));
        };
        m_screenManager->GetScreenImages()->ResourcesLoad(car->GetCardImagePath(), ScreenImageFlags::Card,
                                                          {.owner = m_cyclingCarImages[i], .imageLoaded = show});
    }
}

void UIDownloadScreen::StartDownload() {
    // A retry comes through here too, and two routines must not drive the same bar.
    StopRoutine(m_download);
    m_download = StartRoutine(DownloadAndOpenBundles());
}

Routine UIDownloadScreen::DownloadAndOpenBundles() {
    // WhileAlive ties the failure callback to the life of this screen.
    m_bundles->DownloadAndOpenBundles(CorvexBackend::Get()->Host(), kGameDataVersion, nullptr,
                                      WhileAlive(this, &UIDownloadScreen::OnDownloadFailed));
    // An earlier run may have faded the bar out and shown the completion panel, so both are put
    // back.
    m_progressBarRoot->Owner().SetActive(true);
    m_progressBarRoot->SetAlpha(1);
    m_downloadComplete->Owner().SetActive(false);
    // A failure doesn't end this loop; OnDownloadFailed stops the routine from outside.
    while (!m_bundles->IsReady()) {
        ShowProgress(m_bundles->Progress());
        MoveCarImages();
        AWAIT(NextFrame);
    }
    // The loop ends without showing the final state, so the full bar is set here.
    ShowProgress(1);
    if (m_progressAnimator) {
        m_progressAnimator->Play("DownloadingAnimFinish");
    }
    AWAIT(Fade(m_progressBarRoot, 1, 0));
    AWAIT(Fade(m_downloadComplete, 0, 1));
    m_freeCarMessage->SetActive(false);
    m_laterButton->SetActive(false);
    m_collectButton->SetActive(true);
}

void UIDownloadScreen::ShowProgress(float progress) {
    size_t total = Game::CardList()->AllCards().size();
    // Expresses the progress in cards, rounded down: 0.5 of 301 cards shows "150/301".
    m_progressLabel->SetText(fmt::format("{}/{}", static_cast<int>(progress * static_cast<float>(total)), total));
    m_progressBarFill->SetFillAmount(progress);
}

void UIDownloadScreen::MoveCarImages() {
    glm::vec2 place = m_cyclingCarImagesPanel->AnchoredPosition();
    // Half the panel's height, but at least 1 so that the remainder is defined.
    float round = std::max(m_cyclingCarImagesPanel->Size().y / 2, 1.f);
    // Wraps after half the height: with a height of 800, -399 less 3 is -402, which becomes -2.
    // The jump goes unnoticed if the pictures repeat after that half.
    place.y = std::fmod(place.y - m_cyclingCarImagesPanelSpeed * Clock::FrameTime(), round);
    m_cyclingCarImagesPanel->SetAnchoredPosition(place);
}

Routine UIDownloadScreen::Fade(Ref<CanvasGroup> panel, float from, float to) {
    constexpr float kSeconds = 0.25f;
    panel->Owner().SetActive(true);
    for (float share = 0; share < 1; share += Clock::FrameTime() / kSeconds) {
        // The cosine makes the fade start and end gently: a quarter of the time gives about 0.15
        // of the way, half the time gives 0.5.
        panel->SetAlpha(std::lerp(from, to, (1 - std::cos(std::numbers::pi_v<float> * share)) / 2));
        AWAIT(NextFrame);
    }
    // The loop stops short of the end value, so it is set exactly here; a panel that ends at 0 is
    // then switched off.
    panel->SetAlpha(to);
    panel->Owner().SetActive(to > 0);
}

void UIDownloadScreen::OnDownloadFailed() {
    if (m_download.IsRunning()) {  // otherwise the player has already left
        // Otherwise the progress loop would keep waiting beside the new routine.
        StopRoutine(m_download);
        m_download = StartRoutine(RetryOrLeave());
    }
}

Routine UIDownloadScreen::RetryOrLeave() {
    // The failure can arrive while the screen is still coming in, so leaving or showing a message
    // waits for that.
    AWAIT(Until([this] { return HasTransitionedIn(); }));
    std::string message = Localisation::Localise("POPUP_DOWNLOAD_ERROR");
    if (m_bundles->IsDownloadRequiredToPlay()) {
        // A required download leaves no way out, so the message leads to another attempt.
        m_screenManager->ShowMessage(message, WhileAlive(this, &UIDownloadScreen::StartDownload));
    } else {
        GoBack();
        m_screenManager->ShowMessage(message);
    }
}

}  // namespace gridlane
