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
    // ---- Setters that leave out what a layout doesn't have.
    static void SetGameObjectActive(const Ref<SceneObject>& object, bool active);
    static void SetGameObjectActive(const Ref<Component>& component, bool active);
    template <class T>
    static void SetGameObjectsActive(const std::vector<Ref<T>>& components, bool active) {
        for (const Ref<T>& component : components) {
            SetGameObjectActive(component, active);
        }
    }
    static void SetBehaviourActive(const Ref<Component>& component, bool enabled);
    /// Shown and touchable, or neither.
    static void SetCanvasGroupActive(const Ref<CanvasGroup>& group, bool active);
    static void SetButtonInteractable(const Ref<Button>& button, bool interactable);
    static void SetText(const Ref<Label>& label, const std::string& text);
    static void SetText(const Ref<TextField>& field, const std::string& text);
    template <class T>
    static void SetText(const T& target, std::integral auto number) {
        SetText(target, std::to_string(number));
    }
    static void SetTextColour(const Ref<Label>& label, const Color& colour);
    static void SetTextFont(const Ref<Label>& label, const std::shared_ptr<Font>& font);
    static void SetColour(const Ref<Graphic>& graphic, const Color& colour);
    static void SetImageAlpha(const Ref<Image>& image, float alpha);
    static void SetRawImageAlpha(const Ref<RawImage>& image, float alpha);
    static void SetImageFillAmount(const Ref<Image>& image, float amount);
    /// Without a sprite the image keeps the one that it has.
    static void SetSprite(const Ref<Image>& image, const std::shared_ptr<Sprite>& sprite);
    /// The whole texture, or nothing.
    static void SetImageSprite(const Ref<Image>& image, const std::shared_ptr<Texture>& texture);
    static void SetTexture(const Ref<RawImage>& image, const std::shared_ptr<Texture>& texture);

    // ---- Scene objects
    /// The first whose own object is switched off.
    template <class T>
    static Ref<T> GetFirstInactiveGameObject(const std::vector<Ref<T>>& components) {
        auto found = std::ranges::find_if(
            components, [](const Ref<T>& component) { return component && !component->Owner().IsActiveSelf(); });
        return found == components.end() ? nullptr : *found;
    }
    /// It keeps its placement relative to the parent.
    static void SetGameObjectParentAndSetActive(const Ref<Component>& component, RectTransform& parent);
    /// "/Root/Panel/Label"
    static std::string GetComponentPath(const Component& component);

    // ---- Icons, which the game's fonts draw, and the colours of tiers
    NAMED_ENUM_IN_CLASS(Icons, int, Cash, Gold, GarageSlots, RQ, XP, FestivalPasses, MilestonePoints, LicensePoints,
                        AchievementPoints)
    static const std::string& GetIcon(Icons icon);
    static std::string GetIconWithValueString(Icons icon, int value);
    static Color GetIconColor(Icons icon);

    /// Tiers are 1 to 7, "F" to "S"; any other has no colour and no letter.
    static Color GetTierColour(int tier);
    static const std::string& GetTierCharacter(int tier);
    /// Of the prize tiers of an event, the best first. Beyond the last: the last; below 0: any.
    static Color GetEventTierColour(int index);
    static uint8_t GetEventTierFxAlpha(int index);

    // ---- Pictures by name. For the caller to start; they end when the picture is there or has failed, and then show
    // the fallback, or nothing when there is none.
    static Routine LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath);
    static Routine LoadImageAsync(Ref<UILoadedImage> loadedImage, std::string path, std::string fallbackPath,
                                  glm::vec2 scale);
    static Routine LoadImageAsyncWithAlpha(Ref<UILoadedImage> loadedImage, float alpha, std::string path,
                                           std::string fallbackPath, ScreenImageFlags imageFlags);

    // ---- Layout and pointer
    /// The child fills the parent's shorter side and keeps its aspect ratio.
    static void FitChildTransform(const RectTransform& parent, RectTransform& child);
    /// Where `to` must be anchored to lie with its pivot on that of `from`.
    static glm::vec2 SwitchToRectTransform(const RectTransform& from, const RectTransform& to);
    static bool IsPointerDoubleClick(const PointerEvent& event);
    /// Whether that object is the foremost at a place of the screen; without one, whether anything is there.
    static bool IsPointerOverUIGameObject(glm::vec2 screenPosition, const Ref<SceneObject>& object = nullptr);
    /// Whether a layout binds that operation to the signal.
    static bool DoesPersistentEventExist(const SignalBase& event, const Object& target, std::string_view operation);
    static bool IsInPortrait();

    // ---- For those who lay out screens
    /// The labels that cut off their text, with the part that is shown and the part that is missing.
    static std::optional<std::string> CheckForOverflow(bool includeDisabledObjects);
    /// How many of the widest letters fit.
    static int CheckForOverflow(Label& label);
};

}  // namespace gridlane
