// gridlane-screens FOLDER [WIDTHxHEIGHT | NAME]...: starts the game as a new player and writes pictures of its screens
// and popups, as they look in windows of these sizes. Without names: of the first screen and the home screen. Two names
// stand for what the player sees of a request: Waiting and Failure; others for sheets of cards (card_sheets.h).
#include <cstdio>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "engine/assets/assets.h"
#include "engine/assets/scene_loader.h"
#include "engine/core/file.h"
#include "engine/core/preferences.h"
#include "engine/program/program.h"
#include "engine/view/window.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_sheets.h"
#include "game/start_server.h"
#include "platform/data_folder.h"
#include "platform/languages/localisation.h"
#include "platform/phone.h"
#include "tools/screens/card_sheets.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

struct Order {
    std::filesystem::path folder{};
    std::vector<std::string> names{};
    std::vector<glm::ivec2> sizes{};
};

Order ReadOrder(const std::vector<std::string>& arguments) {
    Order order{.folder = arguments.front()};
    for (const std::string& argument : std::span(arguments).subspan(1)) {
        glm::ivec2 size{0};
        if (std::sscanf(argument.c_str(), "%dx%d", &size.x, &size.y) == 2) {
            order.sizes.push_back(size);
        } else {
            order.names.push_back(argument);
        }
    }
    if (order.sizes.empty()) {
        order.sizes = {{1280, 720}, {1920, 1080}, {1600, 1200}};
    }
    if (order.names.empty()) {
        order.names = {"BootSplashScreen", "HomeScreen"};
    }
    return order;
}

/// Walks through the game and takes the pictures.
class Photographer : public Component {
    DESCRIBE(Photographer, Component)
public:
    Routine Work(Order order) {
        AWAIT(Until([] {  // the start is complete
            Ref<ScreenManager> screens = Game::Exists() ? Game::ScreenManager() : nullptr;
            return screens && screens->TopScreen() && screens->TopScreen()->Owner().Name() == "BootSplashScreen";
        }));
        AWAIT(RealSeconds(1));
        for (const std::string& name : order.names) {
            Show(name);
            AWAIT(RealSeconds(1.5));
            for (glm::ivec2 size : order.sizes) {
                Window::Get().Resize(size);
                AWAIT(RealSeconds(0.3));
                AWAIT(EndOfFrame);
                File::Write(order.folder / fmt::format("{}_{}x{}.png", name, size.x, size.y),
                            Window::Get().Read().ToPng());
            }
        }
        Program::Quit();
    }

private:
    /// Popups get a text, which is what most of them show.
    static void Show(const std::string& name) {
        Ref<ScreenManager> screens = Game::ScreenManager();
        if (ShowCardSheet(name)) {
            return;
        }
        if (name == "Waiting") {
            Route(GameEventCode::Network_RequestStarted, "api/game/example");
        } else if (name == "Failure") {
            Route(GameEventCode::Network_RequestFailed,
                  Param::Of(NetworkRequestFailedData{
                      503, R"({"requestId":"8f21","serverId":"eu-2","serverTime":"2024-03-07T12:00:00Z"})", false}));
        } else if (screens->HasScreen(name)) {
            screens->ShowScreen(name);
        } else {
            screens->OpenPopup(name, Localisation::Localise("POPUP_QUIT_GAME_CONFIRMATION"));
        }
    }
};
DESCRIBED(Photographer)

int TakePictures(const Order& order) {
    std::filesystem::path player = order.folder / "player";
    std::filesystem::remove_all(player);
    DataFolder::Set(player);
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0.1f;
    std::unique_ptr<LocalServer> server = StartServer({});
    Preferences::Open(player / "engine.json");
    Window::Open({.size = order.sizes.front(), .offScreen = true});
    LoadDesignSheets(Assets::Root() / "sheets");
    SceneLoader::Load("Main", LoadScene::Replace);
    ConnectTo(*server);
    auto& photographer = SceneObject::Create("Photographer").AddComponent<Photographer>();
    photographer.Owner().KeepAcrossLoads();
    photographer.StartRoutine(photographer.Work(order));
    return Program::Run();
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    if (count < 2) {
        std::fputs("Usage: gridlane-screens FOLDER [WIDTHxHEIGHT | NAME]...\n", stderr);
        return 2;
    }
    return gridlane::TakePictures(gridlane::ReadOrder({arguments + 1, arguments + count}));
}
