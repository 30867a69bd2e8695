// gridlane-widgets [FOLDER [WIDTHxHEIGHT]]: opens the pages with every widget, or writes a picture of each.
#include <cstdio>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/program/program.h"
#include "engine/view/window.h"
#include "tools/usage.h"
#include "tools/widgets/widget_book.h"

namespace gridlane {
namespace {

// Opens the pages in turn and writes what the window shows as a PNG, named after the page and the
// window's size. It has to be a routine, because frames must pass between opening a page and
// reading it.
Routine TakePictures(Ref<WidgetBook> book, std::filesystem::path folder) {
    try {
        for (int page = 0; page < std::ssize(book->pages); ++page) {
            AWAIT(NextFrame);
            AWAIT(NextFrame);
            book->Open(page);
            // Gives the page time to settle. The wait for the end of a frame comes last, so that a
            // completely drawn picture is read.
            AWAIT(RealSeconds(0.3));
            AWAIT(NextFrame);
            AWAIT(EndOfFrame);
            glm::ivec2 size = Window::Get().Size();
            File::Write(
                folder / fmt::format("{}_{}x{}.png", book->pages[static_cast<size_t>(page)]->Name(), size.x, size.y),
                Window::Get().Read().ToPng());
        }
    } catch (...) {
        EndWithError();  // an error that leaves a routine is only logged, and the tool would never end
    }
    Program::Quit();
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace gridlane;
    constexpr const char* kUsage =
        "Usage: gridlane-widgets [FOLDER [WIDTHxHEIGHT]]\n"
        "Opens the pages with every widget, or writes a picture of each.\n";
    MindUsage(count, arguments, 0, 2, kUsage);
    WindowOptions options{.title = "Gridlane widgets", .offScreen = count > 1};
    // Both numbers must be read: "800x600" yields 2 and goes on, "800" yields 1 and ends with the
    // usage.
    if (count > 2 && std::sscanf(arguments[2], "%dx%d", &options.size.x, &options.size.y) != 2) {
        std::fputs(kUsage, stderr);
        return 2;
    }
    if (options.offScreen) {
        // Done before the window opens, so a folder that can't be created ends the tool early,
        // through the handler that MindUsage has set.
        std::filesystem::create_directories(arguments[1]);
    }
    Window::Open(options);
    Ref<WidgetBook> book = Assets::Get<ObjectTemplate>("WidgetBook")->Instantiate().Find<WidgetBook>();
    if (options.offScreen) {
        book->StartRoutine(TakePictures(book, arguments[1]));
    }
    return Program::Run();
}
