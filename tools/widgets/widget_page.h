// Shows every widget of the interface, to be looked at and played with.
#pragma once

#include <string>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"

namespace gridlane {

class WidgetPage : public Component {
    DESCRIBE(WidgetPage, Component, list, status, picture, sliced, Tell, TellRain, TellVolume, TellName, TellClass)
public:
    Ref<ScrollView> list;
    Ref<Label> status;
    Ref<RawImage> picture;
    Ref<Image> sliced;

    void Tell(const std::string& text);
    void TellRain(bool isOn);
    void TellVolume(float volume);
    void TellName(const std::string& name);
    void TellClass(int index);

protected:
    void OnCreated() override;
};

}  // namespace gridlane
