// The face of somebody in an event: a person's from their linked account, one of the game's own for the computer.
#pragma once

#include "engine/core/guid.h"
#include "engine/ui/image.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILoadedImage;

/// The template "DriverPicture". Who has none wears a helmet. A picture that arrives late is dropped when somebody
/// else is shown by then.
class UIProfilePicture : public UIElement {
    DESCRIBE(UIProfilePicture, UIElement, m_driver, m_person)
public:
    void ShowPlayer();
    /// A computer driver has no id, and the name of a picture as their social one.
    void Show(const GUID& corvexId, const std::string& socialId);
    void ShowDefault();

private:
    void ShowPerson(const std::shared_ptr<Texture>& picture);

    Ref<UILoadedImage> m_driver;
    Ref<Image> m_person;
    GUID m_awaited;  // whose picture is being fetched
};

}  // namespace gridlane
