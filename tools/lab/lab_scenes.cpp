/*
 * Holds the table of the lab's scenes and opens them. A scene without a function is loaded from
 * lab/ by its name. One with a function needs the running game: Open loads "Main" and creates a
 * LabUsher, whose routine waits for the home screen, clears the popups, calls the function and
 * destroys its own object. All and Find give out views of the constant table, so their results
 * stay valid while the program runs.
 */
#include "tools/lab/lab_scenes.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "engine/assets/scene_loader.h"
#include "engine/program/clock.h"
#include "foundation/text/compare.h"
#include "player/deck/player_deck.h"
#include "tools/card_capture/ui_card_capture_screen.h"
#include "tools/debug/ui_debug_card_upgrade_panel.h"
#include "tools/race_view/ui_race_view_test_screen.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

void ShowCardCapture() {
    Game::ScreenManager()->Show<UICardCaptureScreen>();
}

// Takes the first kept card, so the deck must hold at least one.
void ShowUpgradePanel() {
    Game::ScreenManager()->Open<UIDebugCardUpgradePopup>(Scene::Find<PlayerDeck>(Inactive::Skip)->KeptCards().at(0));
}

// The name serves both as the key for Find and, in a row without a function, as the name of the
// scene that Open loads. Names must differ by more than case, because Find returns the first
// match.
constexpr LabScene kScenes[] = {
    {"Assets", "Handles, image loaders and a blend between two pictures."},
    {"Bundles", "Downloads all content bundles, and shows a picture of them."},
    {"CameraSetup",
     "Builds, previews and saves a track's camera path. Drag to move, with Shift to turn; the wheel zooms."},
    {"Campaigns", "The older client of the campaign server, step by step."},
    {"CardCapture", "Writes the faces of a range of cards as pictures.", &ShowCardCapture},
    {"CardQueries", "Runs card queries over all cars whenever the space key goes down."},
    {"CardUpgrades", "Sets the upgrades of the first card at once, without prices and fuses.", &ShowUpgradePanel},
    {"CarModels", "Each card's picture beside its model, and a table of shell colours. Drag to turn the model."},
    {"Coefficients", "Fits lines through figures of the cars, and writes their names and identifiers."},
    {"ComputeShader", "Times the same arithmetic on the graphics card and on the processor."},
    {"Download", "Fetches one bundle, bare and through the cache."},
    {"GZip", "Packs a text and unpacks it."},
    {"NetworkMocks", "Both mock handlers get a request that succeeds and one that fails."},
    {"Notifications", "Schedules notifications of the device, and takes them back."},
    {"PackDesigner", "Composes the picture of a flexible pack. Choose a line, then a layer; Ctrl+Z undoes."},
    {"Platform", "Tries each service of the platform alone."},
    {"Postprocessing", "Passes a camera's picture through a material."},
    {"RaceKernel", "Races 5,000 cars on the graphics card, and as many on the processor."},
    {"RaceView", "A few races, each of which shows something else of the race view.", &UIRaceViewTestScreen::Show},
    {"Ramps", "Which races have ramps, and how steep they are."},
    {"Rankings", "Sorts all cars by how they race in the dry, in the wet and off-road."},
    {"Screenshot", "Writes a picture of the window without its button."},
    {"ShadowBlob", "A shadow's box stays above its car, and is fitted once to the car's scale."},
    {"Spline", "A cubic spline through six points."},
    {"TrackEditor", "Moves and smooths the points of a track. Drag to move, with Shift to turn; the wheel zooms."},
    {"UpgradeTuning", "Tries other values for how strongly upgrades work."},
    {"UserProperties", "Sends the two properties by which campaigns are aimed."},
};

/// Goes past the splash screen, which waits for a tap, and past the popups of the home screen, and then opens the
/// scene.
class LabUsher : public Component {
    DESCRIBE(LabUsher, Component)
public:
    Routine OpenAtHome(void (*open)()) {
        AWAIT(Until([] { return RestsOn("BootSplashScreen"); }));
        // Stands in for the player's tap. The method is named by a string, so renaming it on the
        // splash screen would leave the routine waiting for the home screen.
        Game::ScreenManager()->TopScreen()->Owner().Broadcast("OnStartClicked", {}, Inactive::Skip);
        AWAIT(Until([] { return RestsOn("HomeScreen"); }));
        AWAIT(CloseWhatComesUp());
        open();
        // Comes last, because the routine was started on this component.
        Owner().Destroy();
    }

private:
    /// Closes the daily gift and the offers, which appear soon after the home screen and would cover the scene.
    static Routine CloseWhatComesUp() {
        constexpr float kCalmSeconds = 1;
        Ref<IScreenManager> screens = Game::ScreenManager();
        // Ends after a full second without popups. If one shows up after 0.9 seconds, the count
        // returns to 0 and the whole second starts again.
        for (float calm = 0; calm < kCalmSeconds;) {
            // A popup that is still moving is left alone and tried again in a later frame.
            if (screens->TopPopup() && !screens->IsScreenOrPopupTransitioning()) {
                screens->ClosePopup(screens->TopPopup());
            }
            // Gives the game a frame to run; without it the loop would block, and no popup could
            // finish closing.
            AWAIT(NextFrame);
            calm = screens->IsAnyPopupLoadingOrActive() ? 0 : calm + Clock::FrameTime();
        }
    }

    static bool RestsOn(const std::string& screen) {
        // The order matters: the screens are asked for only once the game exists and has loaded
        // them all. Until then the pointer is null and the answer is false, so the routine simply
        // keeps waiting.
        Ref<IScreenManager> screens = Game::Exists() && Game::AllScreensLoaded() ? Game::ScreenManager() : nullptr;
        // A screen that is on top but still in transition doesn't count as resting, so neither the
        // tap nor the scene comes too early.
        return screens && screens->TopScreen() && screens->TopScreen()->Owner().Name() == screen &&
               !screens->IsScreenOrPopupTransitioning();
    }
};
DESCRIBED(LabUsher)

}  // namespace

void LabScene::Open() const {
    if (!openInGame) {
        SceneLoader::Load(fmt::format("lab/{}", name), LoadScene::Replace);
        return;
    }
    // The function pointer is copied into the callback, which therefore doesn't depend on this
    // LabScene.
    SceneLoader::Load("Main", LoadScene::Replace, [open = openInGame](const std::shared_ptr<Scene>&) {
        // Created only in the callback, so that the usher isn't part of the scene being replaced.
        LabUsher& usher = SceneObject::Create("LabUsher").AddComponent<LabUsher>();
        usher.StartRoutine(usher.OpenAtHome(open));
    });
}

std::span<const LabScene> LabScene::All() {
    return kScenes;
}

// Ignores case, so "gzip" finds "GZip". Returns null for an unknown name, which callers must
// check.
const LabScene* LabScene::Find(std::string_view name) {
    const LabScene* found =
        std::ranges::find_if(kScenes, [&](const LabScene& scene) { return EqualsIgnoreCase(scene.name, name); });
    return found == std::end(kScenes) ? nullptr : found;
}

}  // namespace gridlane
