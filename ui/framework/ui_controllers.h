// Screens, popups and elements are filled by controllers, which they receive as their parameter.
#pragma once

namespace gridlane {

/// To accept a controller, a screen, popup or element declares its own interface, derived from one of these. In
/// OnRefreshContent it checks whether its parameter has that interface, stores the controller and calls RefreshUI. One
/// controller can fill several elements.
template <class T>
class IUIScreenController {
public:
    virtual ~IUIScreenController() = default;
    virtual void RefreshUI(T& screen) = 0;
};

template <class T>
class IUIScreenControllerUpdatable : public IUIScreenController<T> {
public:
    /// Called in every frame.
    virtual void Update(T& screen) = 0;
};

template <class T>
class IUIGenericPopupController {
public:
    virtual ~IUIGenericPopupController() = default;
    virtual void RefreshUI(T& popup) = 0;
};

template <class T>
class IUIElementController {
public:
    virtual ~IUIElementController() = default;
    virtual void RefreshUI(T& uiElement) = 0;
};

template <class T>
class IUIElementControllerTransition : public IUIElementController<T> {
public:
    virtual void HasTransitionedOut(T& uiElement) = 0;
};

}  // namespace gridlane
