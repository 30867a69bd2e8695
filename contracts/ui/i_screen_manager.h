// Shows screens one after the other and popups above them.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/injectable.h"

namespace engine {
class RenderTexture;
}  // namespace engine

namespace gridlane {

class PopupBase;
class ScreenBase;
class ScreenImages;
class ScreenMaterials;

/// A screen's or popup's template has the name of its class without the "UI", unless the class says otherwise:
///     static constexpr const char* kTemplateName = "CodeInputPopup";
template <class Screen>
std::string TemplateNameOf() {
    if constexpr (requires { Screen::kTemplateName; }) {
        return Screen::kTemplateName;
    } else {
        std::string_view name = Screen::StaticClass().name;
        return std::string(name.substr(name.starts_with("UI") ? 2 : 0));
    }
}

class IScreenManager : public IInjectable {
public:
    template <std::derived_from<ScreenBase> Screen>
    void Show(const Param& parameter = {}) {
        ShowScreen(TemplateNameOf<Screen>(), parameter);
    }
    template <std::derived_from<ScreenBase> Screen>
    bool Has() const {
        return HasScreen(TemplateNameOf<Screen>());
    }
    template <std::derived_from<ScreenBase> Screen>
    Ref<Screen> Get() const {
        return GetScreen(TemplateNameOf<Screen>()).template As<Screen>();
    }
    /// Opens a popup by its class: Open<UIYesNoPopup>(question, [](UIYesNoPopup& popup) { ... }). See OpenPopup.
    template <std::derived_from<PopupBase> Popup>
    void Open(const Param& parameter = {}, std::function<void(std::type_identity_t<Popup>&)> loaded = nullptr,
              std::function<void()> closed = nullptr) {
        auto onLoaded = [loaded = std::move(loaded)](PopupBase& popup) {
            if (loaded) {
                loaded(dynamic_cast<Popup&>(popup));
            }
        };
        OpenPopup(TemplateNameOf<Popup>(), parameter, std::move(onLoaded), std::move(closed));
    }

    /// Tells the player something that they answer with OK. `closed` runs after that.
    void ShowMessage(const std::string& text, std::function<void()> closed = nullptr) {
        OpenPopup("MessagePopup", text, nullptr, std::move(closed));
    }

    /// These take a screen or popup by its name: for those that have no class of their own, that data names, or that
    /// lie on a floor above the caller.
    virtual void ShowScreen(const std::string& screenName, const Param& parameter = {}) = 0;
    /// Opens a popup. If one of that name is open or loading already, the call does nothing, and neither action runs;
    /// only a few popups that show a card may be open twice. When the screen is switched, popups are closed and their
    /// onCloseAction isn't run.
    virtual void OpenPopup(const std::string& popupName, const Param& parameter = {},
                           std::function<void(PopupBase&)> popupLoadedAction = nullptr,
                           std::function<void()> onCloseAction = nullptr) = 0;
    /// Closes a popup. With `doForceClose` it is gone at once, without a transition.
    virtual void ClosePopup(const Ref<PopupBase>& popupToClose, bool doForceClose = false) = 0;
    virtual void SwitchBack() = 0;
    virtual bool HasScreen(const std::string& screenName) const = 0;
    virtual Ref<ScreenBase> GetScreen(const std::string& screenName) const = 0;
    virtual Ref<ScreenBase> TopScreen() const = 0;
    /// The top popup, or the top screen when none is open.
    virtual Ref<ScreenBase> FocusedScreen() const = 0;
    virtual Ref<PopupBase> TopPopup() const = 0;
    virtual const std::vector<Ref<PopupBase>>& PopupsOpen() const = 0;
    virtual bool IsPopupOpen() const = 0;
    virtual int NumPopupsOpen() const = 0;
    virtual int PopupSortingOrderModifier() const = 0;
    virtual bool IsScreenOrPopupTransitioning() const = 0;
    virtual Ref<ScreenImages> GetScreenImages() const = 0;
    virtual Ref<ScreenMaterials> GetScreenMaterials() const = 0;
    virtual bool IsAnyPopupLoadingOrActive() const = 0;
    /// Whether the player can go back now. False while a popup is still leaving, because the second of two quick
    /// presses would leave the screen as well.
    virtual bool IsAndroidBackButtonAvailable() const = 0;
    /// The blurred picture of the screen that popups show behind themselves.
    virtual std::shared_ptr<RenderTexture> GetRenderTexture() const = 0;
    /// Lets go of all pictures and other resources that nothing shows any more.
    virtual void ClearResourcesCacheNextFrame() = 0;
};

}  // namespace gridlane
