/*
 * Draws the card faces of a range of cars one by one into a texture and writes each as a PNG file.
 * OnCapture starts CaptureAllCards, a routine that runs over many frames, and m_run keeps a second
 * one from starting meanwhile. The routine makes a panel from the template, reuses its one face
 * for each car and waits for the pictures before it draws. A finished run and a screen that is
 * left both end in EndRun, which destroys the panel and frees the button.
 */
#include "tools/card_capture/ui_card_capture_screen.h"

#include "cards/card_data.h"
#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/view/camera.h"
#include "engine/view/texture.h"
#include "features/home/screens/ui_home_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/text/parse.h"
#include "platform/data_folder.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_load_image_async_helper.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UICardCaptureScreen)

namespace {

constexpr const char* c_extension = ".png";

void DeleteOldCaptures() {
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(UICardCaptureScreen::OutputFolder(), error)) {
        if (file.path().extension() == c_extension && !std::filesystem::remove(file, error)) {
            Log::Error("Unable to delete " + file.path().string());
        }
    }
}

// A failed load counts as finished too; otherwise CaptureAllCards would wait forever on a car
// whose picture can't be loaded.
bool ArePicturesThere(const UICard& face) {
    const UILoadedImage& logo = *face.ManufacturerImage();
    return face.CarImageAsyncHelper()->HasLoadAttemptFinished() &&
           (logo.LastImageLoadSucceeded() || logo.LastImageLoadFailed());
}

void SaveCapture(Camera& camera, const std::string& name) {
    camera.Draw();
    // A picture that can't be written is logged by its name, and the run goes on with the next
    // car.
    try {
        File::Write(UICardCaptureScreen::OutputFolder() / (name + c_extension), camera.Target()->Read().ToPng());
    } catch (...) {
        Log::Exception(name);
    }
}

}  // namespace

std::filesystem::path UICardCaptureScreen::OutputFolder() {
    std::filesystem::path folder = DataFolder::Path() / "cache" / "CardCapture";
    std::filesystem::create_directories(folder);
    return folder;
}

std::string UICardCaptureScreen::UniqueFilename(const CardData& car) {
    std::string id = car.Guid().ToString();
    std::string name = Format("{0} {1} {2}", car.Name(), car.Year(), id.substr(id.size() - 4));
    // Bytes from 0x80 up stay, so accented letters in UTF-8 survive: "Café GT-4 2019 9f3c" becomes
    // "Café GT4 2019 9f3c".
    std::erase_if(name, [](unsigned char c) { return c < 0x80 && !std::isalnum(c) && c != ' '; });
    // Comes after the filter, which would have dropped the underscores again.
    std::ranges::replace(name, ' ', '_');
    return name;
}

void UICardCaptureScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::BackgroundVFX_Stop);
    SetPrevScreen(m_screenManager->Get<UIHomeScreen>());
    m_output_location_text->SetText(OutputFolder().string());
    m_inputFieldStart->SetText("0");
    m_inputFieldEnd->SetText(std::to_string(static_cast<int>(Game::CardList()->AllCards().size()) - 1));
    EndRun();
}

void UICardCaptureScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    // The routine stops first, so that it can't go on with a face that EndRun has destroyed.
    StopRoutine(m_run);
    EndRun();
}

std::pair<int, int> UICardCaptureScreen::Range() const {
    int last = static_cast<int>(Game::CardList()->AllCards().size()) - 1;
    // The end is limited first and then bounds the start, so the range is never reversed. With 300
    // cars, "350" and "400" both become 299; text that isn't a number counts as 0.
    int end = std::clamp(Parse<int32_t>(m_inputFieldEnd->Text()).value_or(0), 0, last);
    return {std::clamp(Parse<int32_t>(m_inputFieldStart->Text()).value_or(0), 0, end), end};
}

void UICardCaptureScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    // Corrects the texts only when neither field is active, so a half-typed number is left alone.
    if (!m_inputFieldStart->IsActive() && !m_inputFieldEnd->IsActive()) {
        auto [start, end] = Range();
        m_inputFieldStart->SetText(std::to_string(start));
        m_inputFieldEnd->SetText(std::to_string(end));
    }
}

void UICardCaptureScreen::OnCapture() {
    if (!m_run.IsRunning()) {
        m_run = StartRoutine(CaptureAllCards());
    }
}

Routine UICardCaptureScreen::CaptureAllCards() {
    m_capture_button->SetInteractable(false);
    m_status_text->SetText("Deleting old card captures");
    AWAIT(NextFrame);
    DeleteOldCaptures();

    // Kept in a member so that EndRun can destroy the panel even when the routine is stopped
    // halfway.
    m_cardpanel_root_go = &m_cardPanel->Instantiate();
    Ref<Camera> camera = m_cardpanel_root_go->FindBelow<Camera>(Inactive::Include);
    camera->SetTarget(std::make_shared<RenderTexture>(glm::ivec2(m_capture_size)));
    Ref<UICard> face = m_cardpanel_root_go->FindBelow<UICard>(Inactive::Include);
    face->BroadcastOnInit({});
    face->LocaliseTextComponents();

    // Read once, so later edits of the fields don't affect this run. Both ends are included: 3 to
    // 5 gives three pictures, with the status going from 0/2 to 2/2.
    auto [start, end] = Range();
    for (int i = start; i <= end; ++i) {
        const CardData& car = *Game::CardList()->AllCards()[static_cast<size_t>(i)];
        m_status_text->SetText(Format("Processing, {0}/{1}", i - start, end - start));
        face->Setup(car);
        AWAIT(Until([face] { return ArePicturesThere(*face); }));
        AWAIT(Seconds(0.5));  // the picture fades in
        AWAIT(EndOfFrame);
        SaveCapture(*camera, UniqueFilename(car));
        face->Clear();
    }
    EndRun();
}

void UICardCaptureScreen::EndRun() {
    if (m_cardpanel_root_go) {
        m_cardpanel_root_go->Destroy();
    }
    m_capture_button->SetInteractable(true);
    m_status_text->SetText("Inactive");
}

}  // namespace gridlane
