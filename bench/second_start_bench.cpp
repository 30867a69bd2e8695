// The programs gridlane and gridlane-server themselves, from the command to the splash's button. Aims: 1.4 s and
// 400 MB. It is time on the wall, so the machine must be idle. With a DISPLAY the game opens its window.
#include <benchmark/benchmark.h>

#include <csignal>

#include "engine/core/file.h"
#include "platform/data_folder.h"
#include "tools/play/features/deck.h"
#include "tools/play/journey.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

double MostMegabytesOf(pid_t process) {
    std::string status = File::Read(fmt::format("/proc/{}/status", process)).value();
    return std::stod(status.substr(status.find(':', status.find("VmHWM")) + 1)) / 1000;
}

/// Returns the seconds until the button is there.
double StartAndQuit(benchmark::State& state) {
    std::string command = fmt::format("echo $$; exec '{}' --verbose --frames 3000 --data '{}' {} 2>&1",
                                      fs::read_symlink("/proc/self/exe").replace_filename("gridlane").string(),
                                      DataFolder::Path().string(), std::getenv("DISPLAY") ? "" : "--headless");
    auto start = std::chrono::steady_clock::now();
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
    char line[4096];
    pid_t game = std::stoi(std::fgets(line, sizeof line, output.get()));
    std::optional<Duration> took;
    while (std::fgets(line, sizeof line, output.get())) {
        if (std::string_view(line).find("start button active") != std::string_view::npos) {
            took = std::chrono::steady_clock::now() - start;
            state.counters["game, MB"] = MostMegabytesOf(game);
            kill(game, SIGTERM);
        }
    }
    return took.value().count();
}

/// The argument is the number of the player's cards.
void SecondStart(benchmark::State& state) {
    TemporaryDataFolder dataFolder;
    Journey journey({});
    journey.Give(gifts::EmptyGarage(), gifts::Cards(static_cast<int>(state.range(0))), gifts::AllUpgradedAtRandom(),
                 gifts::Level(150));
    journey.ReachHome();
    journey.Quit();
    journey.KillServer();
    fs::copy(DataFolder::Path().string() + "-server", DataFolder::Path());
    StartAndQuit(state);  // not measured: for the player it is another day than in the journey
    for (auto _ : state) {
        state.SetIterationTime(StartAndQuit(state));
    }
}
BENCHMARK(SecondStart)->Arg(30)->Arg(5000)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
