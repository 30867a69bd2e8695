#include "engine/core/log.h"

#include <unistd.h>

#include "engine/core/file.h"
#include "engine/core/log_file.h"
#include "engine/core/stack.h"

namespace engine {
namespace {

[[gnu::noinline]] void Fail() {
    throw std::runtime_error("on purpose");
}

TEST(Log, TellsListenersOfExceptionsWithTheStackOfTheThrow) {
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
    EXPECT_THAT(entries[0].stack, testing::HasSubstr("::Fail (tests/engine/core/log_test.cpp:13)"));
}

TEST(Log, AnExceptionOfAServerIsLoggedByAChildWithItsStack) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("log{}", getpid());
    WriteLogTo(file, false);
    ReadStacksInChild();
    int heard = 0;
    int listener = Log::Listen([&](const LogEntry&) { ++heard; });
    try {
        Fail();
    } catch (...) {
        Log::Exception("A server");
    }
    Log::StopListening(listener);
    EXPECT_EQ(heard, 0) << "this process does nothing";
    std::string text;
    for (int i = 0; i < 3000 && text.find("log_test.cpp") == text.npos; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        text = File::Read(file).value_or("");
    }
    EXPECT_THAT(text, testing::HasSubstr("A server: std::runtime_error: on purpose"));
    EXPECT_THAT(text, testing::HasSubstr("::Fail (tests/engine/core/log_test.cpp:"));
    std::filesystem::remove(file);
}

}  // namespace
}  // namespace engine
