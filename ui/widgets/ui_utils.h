// Small helpers that nearly every screen uses.
#pragma once

#include <algorithm>
#include <concepts>
#include <optional>
#include <string>
#include <vector>

#include "contracts/ui/screen_words.h"
#include "engine/core/enum_type.h"
#include "engine/core/signal.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/view/color.h"
#include "foundation/text/local_text.h"

namespace engine {
class Button;
class CanvasGroup;
class Font;
class Graphic;
class Image;
class Label;
class RawImage;
class Sprite;
class TextField;
class Texture;
struct PointerEvent;
}  // namespace engine

namespace gridlane {

class UILoadedImage;

class UIUtils {
public:
    // ---- Setters. They do nothing if the layout doesn't have the object.
    static void SetGameObjectActive(const Ref<SceneObject>& object, bool active);
    static void SetGameObjectActive(const Ref<Component>& component, bool active);
    template <class T>
    static void SetGameObjectsActive(const std::vector<Ref<T>>& components, bool active) {
        for (const Ref<T>& component : components) {
            SetGameObjectActive(component, active);
        }
    }
    static void SetBehaviourActive(const Ref<Component>& component, bool enabled);
    /// Makes the group visible and touchable, or neither.
    static void SetCanvasGroupActive(const Ref<CanvasGroup>& group, bool active);
    static void SetButtonInteractable(const Ref<Button>& button, bool interactable);
    static void SetText(const Ref<Label>& label, const std::string& text);
    static void SetText(const Ref<TextField>& field, const std::string& text);
    template <class T>
    static void SetText(const T& target, std::integral auto number) {
        SetText(target, LocalText::Number(number));
    }
    static void SetTextColour(const Ref<Label>& label, const Color& colour);
    static void SetTextFont(const Ref<Label>& label, const std::shared_ptr<Font>& font);
    static void SetColour(const Ref<Graphic>& graphic, const Color& colour);
    static void SetImageAlpha(const Ref<Image>& image, float alpha);
    static void SetRawImageAlpha(const Ref<RawImage>& image, float alpha);
    static void SetImageFillAmount(const Ref<Image>& image, float amount);
    /// If `sprite` is null, the image keeps its old one.
    static void SetSprite(const Ref<Image>& image, const std::shared_ptr<Sprite>& sprite);
    /// Shows the whole texture, or nothing if it is null.
    static void SetImageSprite(const Ref<Image>& image, const std::shared_ptr<Texture>& texture);
    static void SetTexture(const Ref<RawImage>& image, const std::shared_ptr<Texture>& texture);

    // ---- Scene objects
    /// Returns the first component whose own object is switched off.
    template <class T>
    static Ref<T> GetFirstInactiveGameObject(const std::vector<Ref<T>>& components) {
        auto found = std::ranges::find_if(
            components, [](const Ref<T>& component) { return component && !component->Owner().IsActiveSelf(); });
        return found == components.end() ? nullptr : *found;
    }
    /// The object keeps its position relative to the parent.
    static void SetGameObjectParentAndSetActive(const Ref<Component>& component, RectTransform& parent);
    /// Returns a path such as "/Root/Panel/Label".
    static std::string GetComponentPath(const Component& component);

    // ---- Icons, which are characters of the game's fonts, and the colours of tiers
    NAMED_ENUM_IN_CLASS(Icons, int, Cash, Gold, GarageSlots, RQ, XP, FestivalPasses, MilestonePoints, LicensePoints,
                        AchievementPoints)
    static const std::string& GetIcon(Icons icon);
    static std::string GetIconWithValueString(Icons icon, int value);
    static Color GetIconColor(Icons icon);

    /// Tiers are 1 to 7, with the letters "F" to "S". Other numbers have neither a colour nor a letter.
    static Color GetTierColour(int tier);
    static const std::string& GetTierCharacter(int tier);
    /// The colours of an event's prize tiers, the best first. An index beyond the last gives the last colour, and one
    /// below 0 a random one.
    static Color GetEventTierColour(int index);
    static uint8_t GetEventTierFxAlpha(int index);

    // ---- Pictures by name. The caller must start these routines. They end when the picture is loaded or has failed.
    // After a failure they show the fallback, or nothing if there is none.
    static Routine LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath);
    static Routine LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath,
                                  glm::vec2 scale);
    static Routine LoadImageAsyncWithAlpha(Ref<UILoadedImage> loadedImage, float alpha, std::string path,
                                           std::string fallbackPath, ScreenImageFlags imageFlags);

    // ---- Layout and pointer
    /// The child fills the shorter side of the parent and keeps its aspect ratio.
    static void FitChildTransform(const RectTransform& parent, RectTransform& child);
    /// The anchored position at which the pivot of `to` is on that of `from`.
    static glm::vec2 SwitchToRectTransform(const RectTransform& from, const RectTransform& to);
    static bool IsPointerDoubleClick(const PointerEvent& event);
    /// Whether the object is the foremost one at that place of the screen. If `object` is null, whether there is any
    /// object.
    static bool IsPointerOverUIGameObject(glm::vec2 screenPosition, const Ref<SceneObject>& object = nullptr);
    /// Whether a layout has bound that operation to the signal.
    static bool DoesPersistentEventExist(const SignalBase& event, const Object& target, std::string_view operation);
    static bool IsInPortrait();

    // ---- Helpers for designing layouts
    /// Lists the labels whose text is cut off, with the visible and the missing part.
    static std::optional<std::string> CheckForOverflow(bool includeDisabledObjects);
    /// How many of the widest letters fit into the label.
    static int CheckForOverflow(Label& label);
};

}  // namespace gridlane
