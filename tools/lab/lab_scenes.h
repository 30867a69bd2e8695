// Scenes in which a developer can try out one thing alone.
#pragma once

#include <span>
#include <string_view>

namespace gridlane {

/// To add a scene, add a row to the table in lab_scenes.cpp, and a file of that name in data/templates/scenes/lab that
/// starts from the template "LabScene". A scene has the design sheets, the platform's services and a server, but no
/// game.
struct LabScene {
    std::string_view name;
    std::string_view about;
    /// For scenes that need the whole game, instead of the file: called once the home screen is there.
    void (*openInGame)() = nullptr;

    void Open() const;

    static std::span<const LabScene> All();
    /// Ignores upper and lower case. Null if there is no such scene.
    static const LabScene* Find(std::string_view name);
};

}  // namespace gridlane
