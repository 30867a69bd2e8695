// The face of a prize that is some car of a group.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class EventPrizeData;

/// The template "GroupCard", as large as "CardGrid".
class UIGroupCard : public UIElement {
    DESCRIBE(UIGroupCard, UIElement, m_image, m_textLabel)
public:
    /// A ladder's prize is one as well.
    void Setup(const EventPrizeData& prizeData);

private:
    OptionalRef<Image> m_image;
    OptionalRef<Label> m_textLabel;
};

}  // namespace gridlane
