/*
 * Throws real exceptions and checks that the log and the stack helpers report where they were
 * thrown, either with names or as a command that finds the names later.
 */
#include "engine/core/log.h"

#include "engine/core/stack.h"

namespace engine {
namespace {

// Without inlining this keeps a stack frame of its own, which both tests look for by name. The
// first also expects the exact line of the throw, so moving it means changing that text.
[[gnu::noinline]] void Fail() {
    throw std::runtime_error("on purpose");
}

TEST(Log, TellsListenersOfExceptionsWithTheStackOfTheThrow) {
    // Added first, so that its exception would keep the entry from the second listener if it were
    // not contained.
    int broken = Log::Listen([](const LogEntry&) { throw std::runtime_error("a broken listener"); });
    std::vector<LogEntry> entries;
    int listener = Log::Listen([&](const LogEntry& entry) { entries.push_back(entry); });
    try {
        Fail();
    } catch (...) {
        try {
            throw 1;  // a second error, while the first is handled
        } catch (int) {
        }
        Log::Exception("A test");
    }
    Log::StopListening(listener);
    Log::StopListening(broken);
    Log::Info("unheard");
    ASSERT_EQ(entries.size(), 1);
    EXPECT_EQ(entries[0].level, LogLevel::Exception);
    EXPECT_EQ(entries[0].message, "A test: std::runtime_error: on purpose");
    EXPECT_THAT(entries[0].stack, testing::HasSubstr("::Fail (tests/engine/core/log_test.cpp:9)"));
}

TEST(Log, AStackThatIsLeftUnnamedIsNamedByItsCommand) {
    LeaveStacksUnnamed();
    std::string stack;
    try {
        Fail();
    } catch (...) {
        stack = StackOfCurrentException();
    }
    // The unnamed stack is itself a shell command whose output holds the names.
    std::unique_ptr<FILE, int (*)(FILE*)> names(popen(stack.c_str(), "r"), &pclose);
    std::string named(4096, ' ');
    named.resize(std::fread(named.data(), 1, named.size(), names.get()));
    EXPECT_THAT(named, testing::ContainsRegex("::Fail.* at .*tests/engine/core/log_test.cpp:")) << stack;
}

}  // namespace
}  // namespace engine
