// Tests keep their settings apart from the person's own, each process in a folder of its own.
#include "platform/data_folder.h"

#include <unistd.h>

namespace gridlane {
namespace {

/// No testing::Environment, because newer versions of gtest delete those at the end of the first run, which only
/// selects the tests.
class OwnDataFolder : public testing::EmptyTestEventListener {
public:
    void OnEnvironmentsSetUpStart(const testing::UnitTest&) override {
        m_folder = std::filesystem::path(testing::TempDir()) / fmt::format("gridlane-tests-{}", ::getpid());
        std::filesystem::remove_all(m_folder);  // a process with the same id may have crashed
        DataFolder::Set(m_folder);
    }
    void OnEnvironmentsTearDownEnd(const testing::UnitTest&) override { std::filesystem::remove_all(m_folder); }

private:
    std::filesystem::path m_folder;
};

[[maybe_unused]] const bool s_isHeard = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new OwnDataFolder);  // gtest deletes it
    return true;
}();

}  // namespace
}  // namespace gridlane
