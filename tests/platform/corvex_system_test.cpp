#include "spare/platform/corvex_system.h"

#include <thread>

#include "spare/platform/corvex_string_utility.h"

namespace gridlane {
namespace {

TEST(CorvexSystem, ReadsWhatItWrote) {
    std::filesystem::path path = ::testing::TempDir() + "corvex_system_test.txt";
    CorvexSystem::FileWriteAllText(path, "\uFEFFgrün");
    EXPECT_EQ(CorvexSystem::FileReadAllText(path), "grün");
    EXPECT_EQ(CorvexSystem::FileGetSize(path), 8);
    CorvexSystem::FileOpenStreamWrite(path) << "two lines\nof text";
    std::string line;
    std::ifstream stream = CorvexSystem::FileOpenStreamRead(path);
    std::getline(stream, line);
    EXPECT_EQ(line, "two lines");
    EXPECT_TRUE(CorvexSystem::FileDelete(path));
    EXPECT_FALSE(CorvexSystem::FileExists(path));
    EXPECT_EQ(CorvexSystem::FileGetSize(path), -1);
    EXPECT_THROW(CorvexSystem::FileReadAllText(path), std::system_error);
    EXPECT_THROW(CorvexSystem::FileOpenStreamRead(path), std::system_error);
}

TEST(CorvexSystem, FindsTypesWhateverTheirVersion) {
    const ClassInfo* transform = ClassInfo::Find("Transform");
    EXPECT_EQ(CorvexSystem::FindType("Transform"), transform);
    EXPECT_EQ(CorvexSystem::FindType("Transform, Version=1.0, Culture=neutral"), transform);
    EXPECT_EQ(CorvexSystem::FindType(""), nullptr);
    EXPECT_THROW(CorvexSystem::FindType("Version"), TypeLoadException);
}

TEST(CorvexSystem, KnowsTheMainThread) {
    EXPECT_TRUE(CorvexSystem::IsMainThread());
    std::jthread([] { EXPECT_FALSE(CorvexSystem::IsMainThread()); });
}

TEST(CorvexStringUtility, FillsNamedGaps) {
    EXPECT_EQ(CorvexStringUtility::NamedStringReplacement("{a}{b}{other}{{a}}{", {{"a", "1"}, {"b", "{a}"}}),
              "1{a}{other}{1}{");
}

TEST(CorvexStringUtility, KeepsSectionsThatHaveAValue) {
    auto fill = &CorvexStringUtility::NamedStringPredicatedReplacement;
    const char* text = "Won{bonus?} plus {bonus}{end?}!";
    EXPECT_EQ(fill(text, {{"bonus", "50"}}), "Won plus 50!");
    EXPECT_EQ(fill(text, {}), "Won!");
    EXPECT_EQ(fill("1{a?}2{a?}3{b?}4", {{"a", ""}}), "123");
    EXPECT_EQ(fill("1{a?}2{a?}3{b?}4", {{"b", ""}}), "134");
}

}  // namespace
}  // namespace gridlane
