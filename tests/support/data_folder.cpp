// Tests keep their settings apart from the person's own, each process in a folder of its own.
#include "platform/data_folder.h"

#include <unistd.h>

namespace gridlane {
namespace {

class OwnDataFolder : public testing::Environment {
public:
    void SetUp() override {
        m_folder = std::filesystem::path(testing::TempDir()) / fmt::format("gridlane-tests-{}", ::getpid());
        std::filesystem::remove_all(m_folder);  // a process with the same id may have crashed
        DataFolder::Set(m_folder);
    }
    void TearDown() override { std::filesystem::remove_all(m_folder); }

private:
    std::filesystem::path m_folder;
};

[[maybe_unused]] testing::Environment* const s_ownDataFolder =
    testing::AddGlobalTestEnvironment(new OwnDataFolder);  // gtest deletes it

}  // namespace
}  // namespace gridlane
