// Tests the real programs gridlane and gridlane-server, which talk over sockets and are really killed. Journeys only
// simulate that.
#include <csignal>

#include "network/corvex_backend.h"
#include "network/records/root_responses.h"
#include "platform/data_folder.h"
#include "server/players.h"
#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

namespace fs = std::filesystem;

// With Game the signal goes to one process. With GameAndServer it goes to the process group that
// RunAndKill sets up, so it reaches whatever the game has started in that group too.
enum class Victim { Game, GameAndServer };

/// Runs a shell command that becomes the game, and kills the victim as soon as the log has these words. {} stands for
/// the game with its options. Returns the log up to there when both programs have ended.
std::string RunAndKill(Victim victim, const std::string& words, const std::string& how) {
    // The link points at the running test, so the game must lie in the same folder as the test
    // program.
    std::string program = fs::read_symlink("/proc/self/exe").replace_filename("gridlane");
    std::string start = fmt::format("'{}' --headless --verbose --opening none --frames 9000", program);
    // The shell prints its own id and then turns into setsid and the game, and exec keeps that id.
    // Since setsid also makes the process the leader of a new group, the first line is both the
    // game's process id and its group id.
    std::string command = fmt::format("echo $$; exec setsid {} 2>&1", fmt::format(fmt::runtime(how), start));
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
    char line[4096];
    pid_t game = std::stoi(std::fgets(line, sizeof line, output.get()));
    std::string log;
    while (std::fgets(line, sizeof line, output.get())) {
        // Once the words are found, the left side is false, so later lines are neither kept nor
        // lead to a second kill. Reading still goes on until the pipe closes, which needs every
        // program that holds it to have ended.
        if (log.find(words) == log.npos && (log += line).find(words) != log.npos) {
            kill(victim == Victim::Game ? game : -game, SIGKILL);
        }
    }
    return log;
}

/// Moves the server's file of players, with its copies and journals.
void MovePlayersFile(const fs::path& from, const fs::path& to) {
    // The names are collected before the first rename, because a folder that changes while it is
    // being iterated may show an entry twice or not at all.
    for (const fs::path& file : std::vector<fs::path>(fs::directory_iterator(from), {})) {
        if (file.filename().string().starts_with("players.db")) {
            fs::rename(file, to / file.filename());
        }
    }
}

TEST_F(JourneyTest, TheRealProgramsAreKilledAtEveryStepOfTheStartAndLoseNothing) {
    Give(gifts::Cash(1250), gifts::Cards(30));
    ReachHome();
    const std::string player = CorvexBackend::Get()->UserId();
    Quit();
    KillServer();

    const fs::path serverFolder = DataFolder::Path().string() + "-server";
    MovePlayersFile(serverFolder, DataFolder::Path());
    for (auto [victim, step] : {std::pair(Victim::GameAndServer, "game awake."),
                                {Victim::Game, "INIT prefabs started."},
                                {Victim::GameAndServer, "GAME prefabs started."},
                                {Victim::Game, "all screens loaded."}}) {
        // The doubled braces come out as {}, which RunAndKill then fills with the game's command.
        std::string log = RunAndKill(victim, step, fmt::format("{{}} --data '{}'", DataFolder::Path().string()));
        EXPECT_THAT(log, testing::AllOf(testing::HasSubstr(step), testing::Not(testing::HasSubstr("[error]"))));
    }
    MovePlayersFile(DataFolder::Path(), serverFolder);

    StartServer();
    ReachHome();
    EXPECT_EQ(CorvexBackend::Get()->UserId(), player);
    EXPECT_EQ(Figure("Cash"), 1250);
    EXPECT_GT(PlayerOnServer().Get<UserDto>().activeDaysCounter, 1) << "the real server has seen the player";
    AgreeWithServer();
}

TEST_F(JourneyTest, TheRealProgramsStartWhereverTheyAre) {
    constexpr const char* kIsReady = "start button active, user can play!";
    std::string folder = DataFolder::Path().string();
    // The last way must redirect errors to the pipe before it closes the output. The other way
    // round there would be no pipe left to copy, and no log.
    std::vector<std::string> ways{"env http_proxy=http://127.0.0.1:9 all_proxy=http://127.0.0.1:9 {} --data " + folder,
                                  "env -u HOME XDG_DATA_HOME=" + folder + " {}",
                                  "sh -c \"exec {} --data " + folder + " <&- 2>&1 >&-\""};
    // A new network namespace begins with its loopback down, so it must be brought up before the
    // programs can talk.
    if (std::system("unshare -rn ip link set lo up 2>/dev/null") == 0) {  // most containers forbid it
        ways.push_back("unshare -rn sh -c \"ip link set lo up; exec {} --data " + folder + "\"");
    }
    for (const std::string& how : ways) {
        EXPECT_THAT(RunAndKill(Victim::GameAndServer, kIsReady, how), testing::HasSubstr(kIsReady)) << how;
    }
}

TEST_F(JourneyTest, WithoutADisplayTheRealGameEndsAndSaysWhy) {
    std::string program = fs::read_symlink("/proc/self/exe").replace_filename("gridlane");
    // A game that hangs is ended after 60 seconds with status 124, which fails the check for 1
    // below.
    std::string command = fmt::format("env -u DISPLAY -u WAYLAND_DISPLAY timeout 60 '{}' --data '{}' 2>&1", program,
                                      DataFolder::Path().string());
    std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
    char line[4096];
    std::string log;
    while (std::fgets(line, sizeof line, output.get())) {
        log += line;
    }
    EXPECT_EQ(log, "gridlane: No window can be opened: there is no display\n");
    // The pipe is released first, so that its deleter doesn't close it a second time. Only pclose
    // gives the exit status.
    EXPECT_EQ(WEXITSTATUS(pclose(output.release())), 1);
}

}  // namespace
}  // namespace gridlane
