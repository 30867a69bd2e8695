// A player icon on the screen, alone or in a grid.
#pragma once

#include "engine/ui/label.h"
#include "ui/lists/ui_generic_grid.h"
#include "ui/widgets/ui_load_image_async_helper.h"

namespace gridlane {

// The icon knows nothing of what it stands for: the controller fills it through the setters, and
// the click callback gets the controller to tell which icon was tapped.
class UIPlayerIcon : public UIElement {
    DESCRIBE(UIPlayerIcon, UIElement, m_rawImageAsyncHelper, OnClick)
public:
    using Controller = IUIElementController<UIPlayerIcon>;

    // A parameter of another type arrives as null, which Setup accepts.
    void OnRefreshContent(const Param& parameter) override { Setup(parameter.As<Controller>()); }
    void Setup(Controller* controller);
    void SetImageAsync(const std::string& imageName) { m_rawImageAsyncHelper->SetImageAsync(imageName); }
    // Replaces the earlier callback; with an empty one, clicks do nothing.
    void SetOnClickCallback(std::function<void(Controller*)> callback) { m_onClickCallback = std::move(callback); }
    void OnClick();

private:
    Ref<UILoadRawImageAsyncHelper> m_rawImageAsyncHelper;
    // Belongs to the icon, so it stays when Setup brings another controller.
    std::function<void(Controller*)> m_onClickCallback;
    Use<Controller> m_controller;
};

// Controllers get it as a UIPlayerIcon, which lacks these setters, so one that fills the texts
// must check for this type first.
class UIPlayerIconAllInfo : public UIPlayerIcon {
    DESCRIBE(UIPlayerIconAllInfo, UIPlayerIcon, m_nameText, m_descriptionText)
public:
    void SetName(const std::string& name);
    void SetDescription(const std::string& description);

private:
    OptionalRef<Label> m_nameText;
    OptionalRef<Label> m_descriptionText;
};

class UIPlayerIconGrid : public UIGenericGrid<UIPlayerIcon> {
    DESCRIBE(UIPlayerIconGrid, UIPooledScroller)
};

class UIPlayerIconGridEntry : public UIGenericGridEntry<UIPlayerIcon> {
    DESCRIBE(UIPlayerIconGridEntry, UIGridEntry, m_tile)
};

class PlayerIconGridController : public Object, public IUIGenericGridController<UIPlayerIcon> {
public:
    // Whoever creates the controller fills this list. The grid gets a reference to it and not a
    // copy, so the controller must outlive that use.
    TileControllers<UIPlayerIcon> icons;
    const TileControllers<UIPlayerIcon>& ElementControllers(TilesOf<UIPlayerIcon>) const override { return icons; }
};

}  // namespace gridlane
