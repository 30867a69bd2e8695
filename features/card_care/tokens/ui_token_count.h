// The picture of a token, and how many of them there are.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

NAMED_ENUM(CardTokenKind, int, Upgrade, Fuse)

class UITokenCount : public Component {
    DESCRIBE(UITokenCount, Component, m_image, m_quantityText)
public:
    static std::shared_ptr<Sprite> PictureOf(CardTokenKind kind, int tier);

    /// The picture has the tier's colour. If the quantity is 0, the picture and the number are faint.
    void Setup(CardTokenKind kind, int tier, int quantity);

private:
    Ref<Image> m_image;
    Ref<Label> m_quantityText;
};

}  // namespace gridlane
