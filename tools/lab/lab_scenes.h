// The scenes in which a developer tries one thing alone.
#pragma once

#include <span>
#include <string_view>

namespace gridlane {

/// A new one is a row of the table in lab_scenes.cpp and a file of its name in data/templates/scenes/lab, which starts
/// from the template "LabScene". It has the design sheets, the platform's services and a server, but no game.
struct LabScene {
    std::string_view name;
    std::string_view about;
    /// In place of the file, for what needs the whole game: called once its home screen stands.
    void (*openInGame)() = nullptr;

    void Open() const;

    static std::span<const LabScene> All();
    /// In any case; null when there is none of that name.
    static const LabScene* Find(std::string_view name);
};

}  // namespace gridlane
