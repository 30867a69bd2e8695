/*
 * Replaces the opener with one that keeps a list, to check that a web address arrives unchanged,
 * while options, paths, scripts and incomplete addresses are refused before the opener is called.
 */
#include "engine/program/desktop.h"

namespace engine {
namespace {

TEST(Desktop, OpensAddressesOnly) {
    std::vector<std::string> opened;
    Desktop::SetOpener([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    EXPECT_TRUE(Desktop::Open("https://example.org/a b;c"));
    for (const char* refused : {"--help", "/bin/sh", "javascript:alert(1)", "", "HTTPS"}) {
        EXPECT_FALSE(Desktop::Open(refused)) << refused;
    }
    EXPECT_EQ(opened, std::vector<std::string>{"https://example.org/a b;c"});
    Desktop::SetOpener(nullptr);
}

}  // namespace
}  // namespace engine
