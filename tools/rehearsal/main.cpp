// gridlane-rehearsal FILE TEXT: draws a race of each kind in memory, and then writes the text to the file.
//
// The game starts this program when there is something new for the graphics driver: see
// features/race_view/rehearsal.cpp. What is drawn here are real races, so a new shader needs no line.
#include <sys/prctl.h>
#include <sys/resource.h>

#include <csignal>
#include <set>

#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/log_file.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/race_view/rendering/shader_lods.h"
#include "foundation/sheets/design_sheets.h"
#include "platform/device_facts.h"
#include "platform/own_folder.h"
#include "tools/race_view/named_races.h"
#include "tools/race_view/race_studio.h"

namespace gridlane {
namespace {

/// What a new player meets first comes first.
std::vector<RaceToWatch> OneRaceOfEachKind() {
    const std::string car = "Iwana 1987";  // gets through everywhere
    const std::string openCar = "Dabchick S 1989";
    std::set<std::tuple<TrackModelVariant, WeatherType, SurfaceType>> known;
    std::vector<RaceToWatch> races;
    for (const NamedRace& named : NamedRaces()) {
        if (known.emplace(named.scenery, named.race->GetWeatherType(), named.race->GetSurface(0)).second) {
            races.push_back({named.race->Name(), named.scenery, car, openCar});
        }
    }
    return races;
}

void Rehearse(RaceStudio& studio, const RaceToWatch& race) {
    studio.Load(race);
    for (TrackCameraMode mode : {TrackCameraMode::TrackView, TrackCameraMode::MapView}) {
        Route(UIEventCode::TrackCamera_SetMode, mode);
        studio.TakePicture();
    }
    studio.Start();
    float finish = studio.Watcher().Result().m_car1Stats.m_distanceTravelled;
    for (float share : {0.f, 0.1f, 0.5f, 0.99f}) {
        studio.RunTo(finish * share);
        studio.TakePicture();
    }
}

void RehearseAll() {
    Window::Open({.size = {160, 90}, .offScreen = true});  // shaders are the same for every size
    DeviceFacts::ReadDeviceFacts();
    Graphics::SetQualityLevel(DeviceFacts::GetQualityLevel());
    ShaderLods::Create();
    LoadDesignSheets(Assets::Root() / "sheets");
    RaceStudio studio(RaceStudio::Rigs::On);
    for (const RaceToWatch& race : OneRaceOfEachKind()) {
        Rehearse(studio, race);
    }
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace gridlane;
    if (count != 3) {
        std::fputs("Usage: gridlane-rehearsal FILE TEXT\n", stderr);
        return 2;
    }
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // ends with the game,
    setpriority(PRIO_PROCESS, 0, 19);  // and doesn't take the processor from it
    WriteLogTo({}, false);
    std::filesystem::path file = std::filesystem::absolute(arguments[1]);
    EnterOwnFolder();
    RehearseAll();
    File::Write(file, arguments[2]);
}
