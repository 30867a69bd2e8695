// A data folder of the test itself, for templates and pictures that only the test needs.
#pragma once

#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/view/picture.h"

namespace gridlane {

class TemplateFolder {
public:
    TemplateFolder() {
        std::filesystem::create_directories(m_folder / "templates");
        std::filesystem::create_directories(m_folder / "pictures");
        // An open window needs the game's own files to draw and to play sounds.
        for (const char* drawing : {"animations", "assets", "fonts", "materials", "shaders", "sounds"}) {
            std::filesystem::create_directory_symlink(std::filesystem::absolute("data") / drawing, m_folder / drawing);
        }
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
    void WritePicture(const std::string& name) const {
        std::ofstream(m_folder / "pictures" / (name + ".png")) << Picture({2, 2}).ToPng();
        Assets::SetRoot(m_folder);
    }

private:
    std::filesystem::path m_folder = std::filesystem::temp_directory_path() / fmt::format("gridlane-test{}", getpid());
};

}  // namespace gridlane
