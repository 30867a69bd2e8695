// Every test runs in a process of its own. The game keeps much in static variables, so in a shared process a test would
// depend on those before it; and one that crashes would take the others with it.
#include <epoxy/egl.h>
#include <gmock/gmock.h>
#include <sanitizer/lsan_interface.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <filesystem>

namespace {

constexpr unsigned kLongestTest = 1200;  // in seconds; even on a busy machine, only a test that hangs takes so long

/// Prints the results of single tests. The summary is printed by the process that starts them all.
class PrinterOfTests : public testing::EmptyTestEventListener {
public:
    explicit PrinterOfTests(testing::TestEventListener* printer) : m_printer(printer) {}
    void OnTestStart(const testing::TestInfo& test) override { m_printer->OnTestStart(test); }
    void OnTestPartResult(const testing::TestPartResult& result) override { m_printer->OnTestPartResult(result); }
    void OnTestEnd(const testing::TestInfo& test) override { m_printer->OnTestEnd(test); }

private:
    std::unique_ptr<testing::TestEventListener> m_printer;
};

/// The tests that the filter and the share select, repeated as often as wanted.
std::vector<std::string> ChosenTests() {
    int rounds = GTEST_FLAG_GET(repeat);
    GTEST_FLAG_SET(repeat, 0);
    std::ignore = RUN_ALL_TESTS();  // runs nothing, and only selects the tests
    GTEST_FLAG_SET(repeat, 1);
    unsetenv("GTEST_TOTAL_SHARDS");
    unsetenv("GTEST_SHARD_INDEX");

    std::vector<std::string> names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < rounds * all.total_test_suite_count(); ++i) {
        const testing::TestSuite& suite = *all.GetTestSuite(i % all.total_test_suite_count());
        for (int j = 0; j < suite.total_test_count(); ++j) {
            if (const testing::TestInfo& test = *suite.GetTestInfo(j); test.should_run()) {
                names.push_back(std::string(suite.name()) + "." + test.name());
            }
        }
    }
    return names;
}

/// Giving back all that a test has used takes a tenth of the tests' time. Only the checked build does so, to find
/// leaks.
[[noreturn]] void EndProcess(int result) {
#if __has_feature(address_sanitizer)
    std::exit(result);
#else
    std::fflush(nullptr);
    _exit(result);
#endif
}

bool PassesInOwnProcess(const std::string& test) {
    std::fflush(nullptr);
    pid_t process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        alarm(kLongestTest);
        GTEST_FLAG_SET(filter, test);
        EndProcess(RUN_ALL_TESTS());
    }
    int status = 0;
    if (process < 0 || waitpid(process, &status, 0) != process) {
        std::perror(test.c_str());
        return false;
    }
    if (WIFSIGNALED(status)) {
        std::printf("%s was ended by a signal: %s\n", test.c_str(), strsignal(WTERMSIG(status)));
    }
    return status == 0;
}

/// The software driver's compiler is a library of 100 MB that stays once it is loaded: the processes of the tests
/// inherit it, where each would spend a fifth of a short journey on loading it. The driver's threads end here.
void LoadGraphicsDriver() {
#if __has_feature(address_sanitizer)
    __lsan::ScopedDisabler ignoringLeaks;  // those of the driver, which would be found in every test
#endif
    EGLDisplay display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (eglInitialize(display, nullptr, nullptr)) {
        eglTerminate(display);
    }
}

int RunEach(const std::vector<std::string>& tests) {
    LoadGraphicsDriver();
    testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
    listeners.Append(new PrinterOfTests(listeners.Release(listeners.default_result_printer())));  // gtest deletes it
    std::vector<std::string> failed;
    std::ranges::remove_copy_if(tests, std::back_inserter(failed), &PassesInOwnProcess);
    std::printf("[  PASSED  ] %zu of %zu tests.\n", tests.size() - failed.size(), tests.size());
    for (const std::string& test : failed) {
        std::printf("[  FAILED  ] %s\n", test.c_str());
    }
    return failed.empty() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    // Tests find the project's files from its folder, wherever their program is started.
    std::filesystem::path buildFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::filesystem::current_path(buildFolder / "../..");
    if (GTEST_FLAG_GET(list_tests)) {
        return RUN_ALL_TESTS();
    }
    std::vector<std::string> tests = ChosenTests();
    if (tests.size() == 1) {  // a single test runs in this process, where a debugger can follow it
        GTEST_FLAG_SET(filter, tests.front());
        return RUN_ALL_TESTS();
    }
    return RunEach(tests);
}
