// gridlane-widgets [picture.png]: opens the page with every widget, or writes a picture of it.
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/program/program.h"
#include "engine/view/window.h"

int main(int count, char** arguments) {
    using namespace engine;
    bool writesPicture = count > 1;
    Window& window = Window::Open({.title = "Gridlane widgets", .offScreen = writesPicture});
    Assets::Get<ObjectTemplate>("WidgetPage")->Instantiate();
    int status = Program::Run(writesPicture ? std::optional(10) : std::nullopt);
    if (writesPicture) {
        File::Write(arguments[1], window.Read().ToPng());
    }
    return status;
}
