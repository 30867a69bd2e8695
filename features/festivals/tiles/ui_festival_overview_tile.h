// The tile of a festival in the overview of all festivals.
#pragma once

#include "engine/ui/label.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class UIFestivalOverviewTile;

class IUIFestivalOverviewTileController : public Object {
public:
    virtual void RefreshUI(UIFestivalOverviewTile& tile) = 0;
    virtual void OnButtonClicked() = 0;
};

class UIFestivalOverviewTile : public UIElement {
    DESCRIBE(UIFestivalOverviewTile, UIElement, m_nameLabel, m_festivalImage, OnClicked)
public:
    void Refresh(IUIFestivalOverviewTileController& controller);
    void Clear() { m_festivalImage->Clear(); }
    void OnClicked();
    void SetNameLabelText(const std::string& text) { UIUtils::SetText(m_nameLabel, text); }
    /// An empty path frees the picture.
    void LoadFestivalImage(const std::string& path);

private:
    Ref<Label> m_nameLabel;
    Ref<UILoadedImage> m_festivalImage;
    Ref<IUIFestivalOverviewTileController> m_controller;
};

}  // namespace gridlane
