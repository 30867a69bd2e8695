// The face of a prize that is any car of a group.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class EventPrizeData;

/// Its template "GroupCard" has the size of "CardGrid".
class UIGroupCard : public UIElement {
    DESCRIBE(UIGroupCard, UIElement, m_image, m_textLabel)
public:
    /// Also works for the prizes of ladders.
    void Setup(const EventPrizeData& prizeData);

private:
    OptionalRef<Image> m_image;
    OptionalRef<Label> m_textLabel;
};

}  // namespace gridlane
