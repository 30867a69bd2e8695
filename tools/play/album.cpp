/*
 * Draws the game's window on demand and stores the result as PNG files, singly or as captioned
 * sheets. Take, TakeFailure and Sheet::Add all get their picture from DrawWindow, and all files go
 * through Write. Drawing and watching are global switches of Graphics and Window: the constructor
 * sets them for the journey, BeforeFrame turns watching on while a blur needs it, and the
 * destructor turns both on.
 */
#include "tools/play/album.h"

#include "engine/core/file.h"
#include "engine/text/font_face.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/race_view/cameras/track_camera_blur.h"
#include "ui/framework/ui_screen_shot_blur.h"

namespace gridlane {

namespace {

constexpr int kSmallHeight = 360;
constexpr int kCaptionHeight = 32;
constexpr int kGap = 12;
constexpr int kColumns = 3;

// Layout comes first, so that changes made since the last frame are in the picture. The immediate
// GUI is drawn after the cameras and so lies on top of them.
Picture DrawWindow() {
    Canvas::LayOutNow();
    Camera::DrawAll();
    ImmediateGui::Draw();
    Graphics::EndFrame();
    return Window::Get().Read();
}

std::filesystem::path Write(const std::filesystem::path& folder, const std::string& name, const Picture& picture) {
    // The name may contain folders, which is why the parent of the file is created and not just
    // the given folder.
    std::filesystem::path file = folder / (name + ".png");
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    File::Write(file, picture.ToPng());
    return file;
}

Picture Shrunk(const Picture& picture, int height) {
    // The width keeps the proportions, rounded down: 1920 x 1080 at height 360 becomes 640 x 360.
    Picture small({picture.Size().x * height / picture.Size().y, height});
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < small.Size().x; ++x) {
            // Half a pixel is added to sample at the pixel's centre. Alpha is set to 1, so that
            // Paste later covers the page completely.
            glm::vec2 place = (glm::vec2(x, y) + 0.5f) / glm::vec2(small.Size());
            small.At(x, y) = picture.Sample(place).WithAlpha(1).ToBytes();
        }
    }
    return small;
}

void Paste(Picture& page, glm::ivec2 corner, const Picture& picture) {
    // Clips at the far edges only, so the corner itself must not be negative. A corner beyond the
    // page gives a negative size, and nothing is pasted.
    glm::ivec2 size = glm::min(picture.Size(), page.Size() - corner);
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) {
            Color32& pixel = page.At(corner.x + x, corner.y + y);
            Color over = picture.At(x, y);
            pixel = Mix(pixel, over.WithAlpha(1), over.a).ToBytes();
        }
    }
}

void WriteCaption(Picture& page, glm::ivec2 upperLeft, const std::string& caption) {
    for (const PlacedGlyph& glyph : TextLayout::Make(caption, {.size = 20}).glyphs) {
        Atlas::Entry letter = glyph.face->Draw(glyph.glyph, glyph.size, 0);
        Paste(page, upperLeft + glm::ivec2(glyph.position) + letter.corner, letter.picture);
    }
}

}  // namespace

Album::Album(std::filesystem::path folder) : m_folder(std::move(folder)) {
    Graphics::SetDrawing(IsWanted());
    Window::Get().SetWatched(false);
}

Album::~Album() {
    Graphics::SetDrawing(true);
    Window::Get().SetWatched(true);
}

void Album::BeforeFrame() {
    bool isBlurring = IsWanted() && std::ranges::any_of(Camera::All(), [](const Ref<Camera>& camera) {
                          Ref<UIScreenShotBlur> blur = camera->Owner().Find<UIScreenShotBlur>();
                          Ref<TrackCameraBlur> still = camera->Owner().Find<TrackCameraBlur>();
                          return (blur && blur->IsEnabled()) || (still && still->IsActiveAndEnabled());
                      });
    // Acts only when the need for blurring changes, not in every frame.
    if (std::exchange(m_wasBlurring, isBlurring) != isBlurring) {  // else a test may have the window watched
        Window::Get().SetWatched(isBlurring);
    }
}

void Album::Take(const std::string& name) {
    if (IsWanted()) {
        Write(m_folder, name, DrawWindow());
    }
}

std::filesystem::path Album::TakeFailure(const std::string& name) {
    // Drawing may be off for lack of a folder. It is turned on for this one picture, then set back
    // to what the constructor chose.
    Graphics::SetDrawing(true);
    Picture picture = DrawWindow();
    Graphics::SetDrawing(IsWanted());
    return Write(IsWanted() ? m_folder : std::filesystem::temp_directory_path() / "gridlane-failures", name, picture);
}

void Album::Keep(const std::string& name, const Sheet& sheet) {
    if (!sheet.IsEmpty()) {
        Write(m_folder, name, sheet.Compose());
    }
}

// Draws right away and keeps only the small picture. A sheet doesn't know the folder, so asking
// IsWanted first is up to the caller.
void Album::Sheet::Add(std::string caption) {
    m_pictures.emplace_back(std::move(caption), Shrunk(DrawWindow(), kSmallHeight));
}

Picture Album::Sheet::Compose() const {
    // Each cell is 360 + 32 + 12 = 404 high and as wide as the widest picture plus the gap, 652
    // for pictures of 640.
    glm::ivec2 cell(0, kSmallHeight + kCaptionHeight + kGap);
    for (const auto& [caption, picture] : m_pictures) {
        cell.x = std::max(cell.x, picture.Size().x + kGap);
    }
    int count = static_cast<int>(m_pictures.size());
    // Rows are rounded up: 7 pictures give 3 columns and (7 + 2) / 3 = 3 rows. The page gets one
    // more gap, so that there is a margin on every side.
    glm::ivec2 cells(std::min(count, kColumns), (count + kColumns - 1) / kColumns);
    Picture page(cells * cell + kGap, {64, 64, 64, 255});
    for (int i = 0; i < count; ++i) {
        // Rows count upwards from the bottom, so the first picture needs the highest one. With 3
        // rows, picture 0 goes to row 2 and picture 6 to row 0. The caption lies above its
        // picture.
        glm::ivec2 corner = glm::ivec2(i % kColumns, cells.y - 1 - i / kColumns) * cell + kGap;
        Paste(page, corner, m_pictures[i].second);
        WriteCaption(page, corner + glm::ivec2(0, kSmallHeight + kCaptionHeight), m_pictures[i].first);
    }
    return page;
}

}  // namespace gridlane
