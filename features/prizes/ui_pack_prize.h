// A pack that can be won: its picture and its name.
#pragma once

#include "contracts/store/i_card_pack_view.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILoadedImage;

class UIPackPrize : public UIElement, public ICardPackView {
    DESCRIBE(UIPackPrize, UIElement, m_picture, m_name)
public:
    void Setup(const std::shared_ptr<CardPackData>& pack) override;
    void Clear() override;

private:
    Ref<UILoadedImage> m_picture;
    Ref<Label> m_name;
};

}  // namespace gridlane
