// The power fails right after a purchase: only what the server has synced to the disk is still there.
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "contracts/ui/ui_event_code.h"
#include "engine/core/file.h"
#include "foundation/events/event_router.h"
#include "platform/data_folder.h"
#include "server/players_file.h"
#include "tests/features/store/offers_test.h"

namespace gridlane {

namespace {

/// The content of each file when it was last synced, by the file's number. Empty while nobody wants to know.
std::optional<std::map<ino_t, std::string>> g_disk;

ino_t NumberOf(const std::filesystem::path& file) {
    struct stat facts{};
    ::stat(file.c_str(), &facts);
    return facts.st_ino;
}

int SyncAndNote(long call, int file) {
    if (g_disk) {
        std::filesystem::path path = fmt::format("/proc/self/fd/{}", file);
        (*g_disk)[NumberOf(path)] = File::Read(path).value_or("");
    }
    return static_cast<int>(::syscall(call, file));
}

}  // namespace

}  // namespace gridlane

// These take the place of the system's functions in the whole program.
extern "C" int fsync(int file) {
    return gridlane::SyncAndNote(SYS_fsync, file);
}
extern "C" int fdatasync(int file) {
    return gridlane::SyncAndNote(SYS_fdatasync, file);
}

namespace gridlane {

namespace {

class PowerCutTest : public OffersJourneyTest {
protected:
    PowerCutTest() {
        PlayersFile::OutlivesPowerCuts = true;
        StartServer();
        ForEachFile([](const auto& file) { Disk()[NumberOf(file)] = File::Read(file).value(); });
    }
    ~PowerCutTest() override { g_disk.reset(); }

    static std::map<ino_t, std::string>& Disk() { return g_disk ? *g_disk : g_disk.emplace(); }
    static void ForEachFile(const std::function<void(const std::filesystem::path&)>& act) {
        for (const auto& entry : std::filesystem::directory_iterator(DataFolder::Path().string() + "-server")) {
            act(entry.path());
        }
    }

    /// The game itself keeps all that it has written, which is worst: it relies on the server.
    void CutPower() {
        std::map<std::filesystem::path, std::string> left;
        ForEachFile([&left](const auto& file) {
            if (auto synced = Disk().find(NumberOf(file)); synced != Disk().end()) {
                left[file] = synced->second;
            }
        });
        Kill();
        KillServer();
        ForEachFile([](const auto& file) { std::filesystem::remove(file); });
        for (const auto& [file, content] : left) {
            File::Write(file, content);
        }
        StartServer();
    }
};

TEST_F(PowerCutTest, PaidGoldIsThereAfterwards) {
    Give(gifts::Gold(0));
    ReachHome();
    LetShopAnswer(BillingAnswer::Buy);
    Route(UIEventCode::Product_Selected, "gold_1");
    WaitUntil("the gold is there", [] { return Gold() == 100; });
    WaitUntil("the shop has finished", [] { return CorvexStore::Get()->UnfinishedPurchases().empty(); });
    CutPower();
    ReachHome();
    EXPECT_EQ(Gold(), 100);
    AgreeWithServer();
}

}  // namespace

}  // namespace gridlane
