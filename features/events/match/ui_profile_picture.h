// The picture of a driver in an event. Players have that of their linked account, and computer drivers one of the
// game's own.
#pragma once

#include "engine/core/guid.h"
#include "engine/ui/image.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UILoadedImage;

/// Uses the template "DriverPicture". Drivers without a picture are shown with a helmet. If a picture arrives when
/// another driver is shown already, it is dropped.
class UIProfilePicture : public UIElement {
    DESCRIBE(UIProfilePicture, UIElement, m_driver, m_person)
public:
    void ShowPlayer();
    /// For a computer driver the id is invalid, and `socialId` is the name of a picture.
    void Show(const GUID& corvexId, const std::string& socialId);
    void ShowDefault();

private:
    void ShowPerson(const std::shared_ptr<Texture>& picture);

    Ref<UILoadedImage> m_driver;
    Ref<Image> m_person;
    GUID m_awaited;  // the driver whose picture is being fetched
};

}  // namespace gridlane
