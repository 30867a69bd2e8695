/*
 * Supplies the page with content that needs no image files: a road and a frame are drawn pixel by
 * pixel, and a list is filled with numbered entries. OnCreated does all this once. The Tell
 * methods turn the value of a widget into a sentence, which replaces the previous one in the
 * status label.
 */
#include "tools/widgets/widget_page.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"

namespace gridlane {

DESCRIBED(WidgetPage)

namespace {

/// Draws a road at dusk, which stands in for a photograph.
Picture DrawRoad() {
    constexpr int kSide = 288;
    Picture picture({kSide, kSide});
    for (int y = 0; y < kSide; ++y) {
        float height = static_cast<float>(y) / kSide;
        for (int x = 0; x < kSide; ++x) {
            float aside = std::abs(static_cast<float>(x) / kSide - 0.5f);
            // The road narrows towards the horizon at height 0.5: half its width is 0.44 at height
            // 0, 0.23 at 0.25 and 0.02 at 0.5. Above that the value turns negative, but there the
            // sky is drawn.
            float half = 0.42f * (0.5f - height) / 0.5f + 0.02f;  // half of the road's width at this height
            // The blend is complete at height 0.5 + 1/3, so the top sixth of the picture has a
            // single colour.
            Color sky = Mix(0xFF5A36_rgb, 0x202733_rgb, std::min((height - 0.5f) * 3, 1.f));
            Color ground = aside < half ? (aside < half * 0.04f ? 0xF2F5F9_rgb : 0x2E3744_rgb) : 0x171C24_rgb;
            picture.At(x, y) = (height > 0.5f ? sky : ground).ToBytes();
        }
    }
    return picture;
}

/// Draws a frame whose corners keep their size when it is stretched.
std::shared_ptr<Sprite> DrawFrame() {
    constexpr int kSide = 48;
    constexpr int kBorder = 16;
    Picture picture({kSide, kSide});
    for (int y = 0; y < kSide; ++y) {
        for (int x = 0; x < kSide; ++x) {
            // The distance to the nearest side, 0 on the rim, so "edge < 4" draws a line four
            // pixels wide.
            int edge = std::min({x, y, kSide - 1 - x, kSide - 1 - y});
            bool isCorner = std::min(x, kSide - 1 - x) < kBorder && std::min(y, kSide - 1 - y) < kBorder;
            picture.At(x, y) = (edge < 4 ? (isCorner ? 0x3AA0FF_rgb : 0x2E3744_rgb) : 0x202733_rgb).ToBytes();
        }
    }
    auto frame = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture)));
    // Must equal the size of the coloured corners: 16 pixels at either side leave the middle 16 of
    // 48 to be stretched, and no corner colour is drawn out with them.
    frame->border = glm::vec4(kBorder);
    return frame;
}

}  // namespace

void WidgetPage::OnCreated() {
    auto road = std::make_shared<Texture>(DrawRoad());
    // The search starts at the parent, so pictures beside this one show the road too, and all
    // share one texture.
    for (const Ref<RawImage>& shown : picture->Owner().Parent()->FindAllBelow<RawImage>(Inactive::Include)) {
        shown->SetTexture(road);
    }
    sliced->SetSprite(DrawFrame());

    constexpr int kEntries = 50;
    auto entry = Assets::Get<ObjectTemplate>("WidgetPageEntry");
    for (int i = 1; i <= kEntries; ++i) {
        SceneObject& object = entry->Instantiate(&list->Content()->Owner());
        object.FindChild("Text")->Find<Label>()->SetText(fmt::format("Entry {}", i));
        // The doubled brace prints a single one: entry 1 shows "{99" and entry 50 shows "{50".
        object.FindChild("Rating")->Find<Label>()->SetText(fmt::format("{{{}", 100 - i));
    }
}

void WidgetPage::Tell(const std::string& text) {
    status->SetText(text);
}
void WidgetPage::TellRain(bool isOn) {
    Tell(isOn ? "It rains." : "It is dry.");
}
void WidgetPage::TellVolume(float volume) {
    Tell(fmt::format("Volume {:.0f}%", volume * 100));
}
void WidgetPage::TellName(const std::string& name) {
    Tell("Hello, " + name + "!");
}
void WidgetPage::TellClass(int index) {
    Tell(fmt::format("Option {} was chosen.", index));
}

}  // namespace gridlane
