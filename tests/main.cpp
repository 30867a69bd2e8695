// Tests find the project's files from its folder, wherever their program is started.
#include <gmock/gmock.h>

#include <filesystem>

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    std::filesystem::path buildFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::filesystem::current_path(buildFolder / "../..");
    return RUN_ALL_TESTS();
}
