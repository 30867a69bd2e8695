// gridlane-kill-while-saving [ROUNDS]: kills a process again and again while it saves settings, at any moment, and
// looks whether the next start finds the old ones or the new ones, whole.
#include <spdlog/spdlog.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <random>
#include <thread>

#include "platform/data_folder.h"
#include "platform/prefs.h"
#include "tools/usage.h"

namespace gridlane {

constexpr int kSettings = 200;

std::string KeyOf(int setting) {
    return fmt::format("setting {}", setting);
}

/// Never returns. Each time it saves, all settings get the next higher value.
[[noreturn]] void SaveForEver() {
    Prefs prefs("user", false);
    for (int value = prefs.GetInt(KeyOf(0), 0) + 1;; ++value) {
        for (int setting = 0; setting < kSettings; ++setting) {
            prefs.SetInt(KeyOf(setting), value);
        }
        prefs.Save();
    }
}

/// Returns the value that all settings have, or -1 if they differ.
int LoadValue() {
    Prefs prefs("user", false);
    int value = prefs.GetInt(KeyOf(0), 0);
    for (int setting = 0; setting < kSettings; ++setting) {
        if (prefs.GetInt(KeyOf(setting), 0) != value) {
            return -1;
        }
    }
    return value;
}

int Run(int rounds) {
    std::minstd_rand random;
    int value = LoadValue();
    for (int round = 1; round <= rounds; ++round) {
        pid_t saver = ::fork();
        if (saver == 0) {
            SaveForEver();
        }
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 20'000));
        ::kill(saver, SIGKILL);
        ::waitpid(saver, nullptr, 0);
        int before = std::exchange(value, LoadValue());
        if (value < before) {
            std::printf("Round %d: settings were lost\n", round);
            return 1;
        }
    }
    std::printf("Killed %d times; %d saves, all whole\n", rounds, value);
    return 0;
}

}  // namespace gridlane

int main(int count, char** arguments) {
    gridlane::MindUsage(
        count, arguments, 0, 1,
        "Usage: gridlane-kill-while-saving [ROUNDS]\n"
        "Kills a process again and again while it saves settings, and looks whether they stay whole.\n");
    spdlog::set_level(spdlog::level::off);
    std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("gridlane-kill-{}", ::getpid());
    gridlane::DataFolder::Set(folder);
    int status = gridlane::Run(count > 1 ? std::atoi(arguments[1]) : 300);
    std::filesystem::remove_all(folder);
    return status;
}
