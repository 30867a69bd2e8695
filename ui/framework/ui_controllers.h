// How screens, popups and elements are filled: by a controller that comes as their parameter.
#pragma once

namespace gridlane {

/// A screen, popup or element that accepts a controller declares an interface of its own that derives from one of
/// these, tests its parameter for it in OnRefreshContent, keeps it and calls RefreshUI. One controller may fill
/// several.
template <class T>
class IUIScreenController {
public:
    virtual ~IUIScreenController() = default;
    virtual void RefreshUI(T& screen) = 0;
};

template <class T>
class IUIScreenControllerUpdatable : public IUIScreenController<T> {
public:
    /// In every frame.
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
