// A data folder of a test's own, for templates that only the test knows.
#pragma once

#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"

namespace gridlane {

class TemplateFolder {
public:
    TemplateFolder() {
        std::filesystem::create_directories(m_folder / "templates");
        Assets::SetRoot(m_folder);
    }
    TemplateFolder(const TemplateFolder&) = delete;
    ~TemplateFolder() {
        Assets::SetRoot("data");
        std::filesystem::remove_all(m_folder);
    }
    void Write(const std::string& name, std::string_view json) const {
        std::ofstream(m_folder / "templates" / (name + ".json")) << json;
        Assets::SetRoot(m_folder);
    }

private:
    std::filesystem::path m_folder = std::filesystem::temp_directory_path() / fmt::format("gridlane-test{}", getpid());
};

}  // namespace gridlane
