/*
 * Gives screens stateless helpers for changing widgets, looking up icons and tier colours, loading
 * pictures and checking layouts. The setters test their reference first, so callers can pass
 * optional parts of a layout unchecked. Icons and tiers are read from constant tables through the
 * LookOf functions, which decide what happens to numbers out of range. The picture routines drive
 * a UILoadedImage: they call Setup, wait for one of its state flags, and then apply alpha,
 * fallback or scale. They run over several frames, so they test the element again after waiting.
 */
#include "ui/widgets/ui_utils.h"

#include "contracts/player/currency_type.h"
#include "engine/program/input.h"
#include "engine/program/random.h"
#include "engine/scene/scene.h"
#include "engine/text/text_tags.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "engine/view/window.h"
#include "foundation/text/local_text.h"
#include "player/player_level.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

void UIUtils::SetGameObjectActive(const Ref<SceneObject>& object, bool active) {
    if (object) {
        object->SetActive(active);
    }
}

void UIUtils::SetGameObjectActive(const Ref<Component>& component, bool active) {
    if (component) {
        component->Owner().SetActive(active);
    }
}

void UIUtils::SetBehaviourActive(const Ref<Component>& component, bool enabled) {
    if (component) {
        component->SetEnabled(enabled);
    }
}

void UIUtils::SetCanvasGroupActive(const Ref<CanvasGroup>& group, bool active) {
    // The three settings change together, because an invisible group that still blocked the
    // pointer would swallow touches meant for what lies behind it. The object itself stays active.
    if (group) {
        group->SetAlpha(active ? 1.0f : 0.0f);
        group->SetInteractable(active);
        group->SetBlocksPointer(active);
    }
}

void UIUtils::SetButtonInteractable(const Ref<Button>& button, bool interactable) {
    if (button) {
        button->SetInteractable(interactable);
    }
}

void UIUtils::SetText(const Ref<Label>& label, const std::string& text) {
    if (label) {
        label->SetText(text);
    }
}

void UIUtils::SetText(const Ref<TextField>& field, const std::string& text) {
    if (field) {
        field->SetText(text);
    }
}

void UIUtils::SetTextColour(const Ref<Label>& label, const Color& colour) {
    SetColour(label, colour);
}

void UIUtils::SetTextFont(const Ref<Label>& label, const std::shared_ptr<Font>& font) {
    if (label) {
        label->SetFont(font);
    }
}

void UIUtils::SetColour(const Ref<Graphic>& graphic, const Color& colour) {
    if (graphic) {
        graphic->SetColor(colour);
    }
}

void UIUtils::SetImageAlpha(const Ref<Image>& image, float alpha) {
    if (image) {
        image->SetAlpha(alpha);
    }
}

void UIUtils::SetRawImageAlpha(const Ref<RawImage>& image, float alpha) {
    if (image) {
        image->SetAlpha(alpha);
    }
}

void UIUtils::SetImageFillAmount(const Ref<Image>& image, float amount) {
    if (image) {
        // An amount such as 1.2 from an overfull progress bar becomes 1, and a negative one
        // becomes 0.
        image->SetFillAmount(std::clamp(amount, 0.0f, 1.0f));
    }
}

void UIUtils::SetSprite(const Ref<Image>& image, const std::shared_ptr<Sprite>& sprite) {
    if (image && sprite) {
        image->SetSprite(sprite);
    }
}

void UIUtils::SetImageSprite(const Ref<Image>& image, const std::shared_ptr<Texture>& texture) {
    if (image) {
        // Each call with a texture makes a new sprite, even if the texture is the one already
        // shown.
        image->SetSprite(texture ? std::make_shared<Sprite>(texture) : nullptr);
    }
}

void UIUtils::SetTexture(const Ref<RawImage>& image, const std::shared_ptr<Texture>& texture) {
    if (image) {
        image->SetTexture(texture);
    }
}

void UIUtils::SetGameObjectParentAndSetActive(const Ref<Component>& component, RectTransform& parent) {
    if (component) {
        component->Owner().SetActive(true);
        component->Owner().SetParent(&parent.Owner(), Keep::Local);
    }
}

std::string UIUtils::GetComponentPath(const Component& component) {
    return "/" + component.Owner().Path();
}

// ---- Icons and tiers

namespace {

struct IconLook {
    std::string glyph;
    Color colour;
};

// The table is built at the first call and lives until the program ends, so GetIcon can return a
// reference into it. A new icon needs a row here, because at() throws if there is none.
const IconLook& LookOf(UIUtils::Icons icon) {
    using enum UIUtils::Icons;
    auto currency = [](CurrencyType type) {
        // Called by its operator name because the suffix works only on literals, and this colour
        // is known only at run time.
        return IconLook{GetCurrencySymbol(type), operator""_rgb(GetCurrencyColour(type))};
    };
    static const std::map<UIUtils::Icons, IconLook> looks = {
        {Cash, currency(CurrencyType::Cash)},
        {Gold, currency(CurrencyType::Gold)},
        {GarageSlots, {"÷", 0xFF8C7D_rgb}},
        {RQ, {PlayerLevel::kRQSymbol, 0x18DCD3_rgb}},
        {XP, {PlayerLevel::kXPSymbol, 0x00CFFF_rgb}},
        {FestivalPasses, currency(CurrencyType::FestivalPasses)},
        {MilestonePoints, {"M+", 0xFF00FF_rgb}},
        {LicensePoints, {"¬", Color(0.027f, 0.922f, 0.949f)}},
        {AchievementPoints, {"Ɨ", Color(0.027f, 0.922f, 0.949f)}},
    };
    return looks.at(icon);
}

struct TierLook {
    std::string letter;
    Color colour;
};

const TierLook& LookOfTier(int tier) {
    static const TierLook looks[] = {
        {"", Color(0, 0, 0, 0)}, {"F", 0x737373_rgb}, {"E", 0x38BE1C_rgb}, {"D", 0x01BFFD_rgb},
        {"C", 0xF2D916_rgb},     {"B", 0xE80722_rgb}, {"A", 0x7A2AFC_rgb}, {"S", 0xFFA700_rgb},
    };
    // Entry 0 stands for every tier outside 1 to 7. Tier 7 gives "S", while 8 or -1 gives an empty
    // letter and a fully transparent colour.
    return looks[tier >= 1 && tier <= 7 ? tier : 0];
}

struct EventTierLook {
    Color colour;
    uint8_t fxAlpha;
};

// Neighbouring tiers may share a colour and differ only in their alpha: indexes 3 to 5 have the
// same brown with 120, 105 and 90.
constexpr std::array kEventTiers = {
    EventTierLook{0xF9D868_rgb, 255}, EventTierLook{0xB9BAC3_rgb, 255}, EventTierLook{0xC89864_rgb, 255},
    EventTierLook{0xA78159_rgb, 120}, EventTierLook{0xA78159_rgb, 105}, EventTierLook{0xA78159_rgb, 90},
    EventTierLook{0x8D7D6C_rgb, 75},  EventTierLook{0x8D7D6C_rgb, 60},  EventTierLook{0x7C7873_rgb, 45},
    EventTierLook{0x7C7873_rgb, 30},
};

const EventTierLook& LookOfEventTier(int index) {
    // Clamped as a signed number before the cast, since a negative index would otherwise become a
    // huge one. With ten entries, 12 becomes 9 and -1 becomes 0.
    return kEventTiers[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(kEventTiers.size()) - 1))];
}

}  // namespace

const std::string& UIUtils::GetIcon(Icons icon) {
    return LookOf(icon).glyph;
}

std::string UIUtils::GetIconWithValueString(Icons icon, int value) {
    return GetIcon(icon) + LocalText::Number(value);
}

Color UIUtils::GetIconColor(Icons icon) {
    return LookOf(icon).colour;
}

Color UIUtils::GetTierColour(int tier) {
    return LookOfTier(tier).colour;
}

const std::string& UIUtils::GetTierCharacter(int tier) {
    return LookOfTier(tier).letter;
}

Color UIUtils::GetEventTierColour(int index) {
    // A negative index is replaced before the lookup, which would clamp it to 0. The choice is
    // made anew at each call, so keep the result if the colour has to stay the same.
    return LookOfEventTier(index < 0 ? Random::Range(0, 9) : index).colour;
}

uint8_t UIUtils::GetEventTierFxAlpha(int index) {
    // There is no random choice here: a negative index gives the alpha of the first tier, 255.
    return LookOfEventTier(index).fxAlpha;
}

// ---- Pictures by name

Routine UIUtils::LoadImageAsyncWithAlpha(Ref<UILoadedImage> loadedImage, float alpha, std::string path,
                                         std::string fallbackPath, ScreenImageFlags imageFlags) {
    // The parameters are taken by value because the routine outlives the call that made it, and
    // references could dangle after the first wait.
    if (!loadedImage) {
        co_return;
    }
    loadedImage->Setup(path, imageFlags);
    // The element may be destroyed while its picture is loading. The condition then ends the wait,
    // and the test below leaves before the element is touched.
    AWAIT(Until([loadedImage] {
        return !loadedImage || loadedImage->LastImageLoadFailed() || loadedImage->LastImageLoadSucceeded();
    }));
    if (!loadedImage) {
        co_return;
    }
    // Read now, because both Clear and another Setup reset the flag.
    bool hasFailed = loadedImage->LastImageLoadFailed();
    // Set only after loading, since UILoadedImage applies its whole loaded colour when the picture
    // arrives. A negative alpha leaves that colour alone.
    if (alpha >= 0) {
        loadedImage->SetColourAlpha(alpha);
    }
    // Setup ignores an empty path, so without a fallback the element has to be cleared explicitly.
    if (hasFailed && fallbackPath.empty()) {
        loadedImage->Clear();
    } else if (hasFailed) {
        loadedImage->Setup(fallbackPath, ScreenImageFlags::Panel);
    }
    AWAIT(NextFrame);
}

Routine UIUtils::LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath) {
    // Any negative value would do, as the routine applies only an alpha of 0 or more.
    constexpr float kKeepAlpha = -1;
    return LoadImageAsyncWithAlpha(loadedImage, kKeepAlpha, std::move(path), std::move(fallbackPath),
                                   ScreenImageFlags::Panel);
}

Routine UIUtils::LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath,
                                glm::vec2 scale) {
    AWAIT(LoadImageAsync(loadedImage, path, fallbackPath));
    // The inner routine waits just one frame after requesting a fallback, and it also ends if the
    // element is gone, so both have to be tested before scaling.
    if (loadedImage && loadedImage->IsImageLoaded()) {
        loadedImage->GetTransform().SetLocalScale({scale, 0});
    }
}

// ---- Layout and pointer

void UIUtils::FitChildTransform(const RectTransform& parent, RectTransform& child) {
    // The size is a divisor below, so a child without an area is left as it is.
    glm::vec2 size = child.Size();
    if (size.x <= 0 || size.y <= 0) {
        return;
    }
    // The growth of each side relative to the child's size. For a parent of 400 x 300 and a child
    // of 100 x 50 it is (3, 5). The parent's height is the shorter side, so 5 is used for both,
    // and the child grows by 500 x 250 to 600 x 300. Its longer side may thus reach beyond the
    // parent.
    glm::vec2 factor = (parent.Size() - size) / size;
    if (parent.Size().x > parent.Size().y) {
        factor.x = factor.y;
    } else if (parent.Size().x < parent.Size().y) {
        factor.y = factor.x;
    }
    child.SetSizeDelta(child.SizeDelta() + size * factor);
}

glm::vec2 UIUtils::SwitchToRectTransform(const RectTransform& from, const RectTransform& to) {
    // The local point is the offset from the pivot of `to`. If `to` is anchored at (10, 20) and
    // `from` lies at (5, -3) in its space, the result is (15, 17).
    return to.AnchoredPosition() + glm::vec2(to.PointToLocal(from.Position()));
}

bool UIUtils::IsPointerDoubleClick(const PointerEvent& event) {
    // The pointer must match as well, so a double tap by another finger doesn't count. Neither
    // does a third tap, as the count must be exactly 2.
    return std::ranges::any_of(Input::Touches(),
                               [&](const Touch& touch) { return touch.pointer == event.pointerId && touch.taps == 2; });
}

bool UIUtils::IsPointerOverUIGameObject(glm::vec2 screenPosition, const Ref<SceneObject>& object) {
    std::vector<PointerInput::Hit> hits = PointerInput::HitsAt(screenPosition);
    // The hit object itself is compared, so a child lying in front of `object` makes this false.
    return !hits.empty() && (!object || hits.front().object == object);
}

bool UIUtils::DoesPersistentEventExist(const SignalBase& event, const Object& target, std::string_view operation) {
    return std::ranges::any_of(event.bindings, [&](const Binding& binding) {
        return binding.target == &target && binding.operation == operation;
    });
}

bool UIUtils::IsInPortrait() {
    glm::ivec2 screen = Window::ScreenSize();
    // A square screen counts as landscape.
    return screen.y > screen.x;
}

// ---- Helpers for designing layouts

std::optional<std::string> UIUtils::CheckForOverflow(bool includeDisabledObjects) {
    std::string report;
    for (const Ref<Label>& label : Scene::FindAll<Label>(Inactive::Skip)) {
        // The parameter concerns only labels that are themselves disabled. Those on inactive
        // objects are skipped by the search in either case.
        if (!includeDisabledObjects && !label->IsEnabled()) {
            continue;
        }
        // Split by characters and not by bytes, because a glyph such as "÷" takes two bytes in
        // UTF-8 and could be cut in half.
        std::u32string text = ToCharacters(label->Text());
        auto shown = static_cast<size_t>(label->VisibleCharacters());
        if (shown < static_cast<size_t>(label->LaidOut().characters)) {
            // substr throws if its start lies beyond the end, hence the limit: with 5 characters
            // and a start of 6, it begins at 5 and gives an empty rest.
            report += fmt::format("{}\n   {} [{}]\n", GetComponentPath(*label), ToUtf8(text.substr(0, shown + 1)),
                                  ToUtf8(text.substr(std::min(shown + 1, text.size()))));
        }
    }
    return report.empty() ? std::nullopt : std::optional(report);
}

int UIUtils::CheckForOverflow(Label& label) {
    // The text has to be copied, because the label is filled with 800 letters for the measurement
    // and gets its own text back afterwards. The result is therefore at most 800, even if more
    // would fit.
    std::string text = label.Text();
    label.SetText(std::string(800, 'W'));
    int fitting = label.VisibleCharacters();
    label.SetText(text);
    return fitting;
}

}  // namespace gridlane
