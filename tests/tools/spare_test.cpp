#include <regex>

#include "engine/core/file.h"

// What the game doesn't use lies in spare/, so that whoever searches, reads or copies meets only living code elsewhere.
namespace gridlane {
namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;

Names AllMatches(const std::string& text, const std::regex& pattern) {
    Names found;
    for (std::sregex_iterator it(text.begin(), text.end(), pattern), end; it != end; ++it) {
        found.insert((*it)[1]);
    }
    return found;
}

/// Follows what names what, from whatever announces itself and from the data: sources include others and name templates
/// and classes, as templates do. A screen's class names its template by its own name.
class Reach {
public:
    Reach() {
        for (const char* floor : {"engine", "foundation", "contracts", "platform", "network", "cards", "match",
                                  "player", "ui", "features", "game", "server"}) {
            ReadAll(floor, {".h", ".cpp"}, [this](const fs::path& file) { ReadSource(file); });
        }
        const std::regex word(R"((\w+))");
        ReadAll("data/templates", {".json"}, [&](const fs::path& file) {
            if (std::string folder = *std::next(file.begin(), 2); folder != "tools" && folder != "spare") {
                m_named[file.stem()].merge(AllMatches(File::Read(file).value(), word));
            }
        });
        for (const char* folder : {"assets", "materials", "animations", "sheets", "server", "settings"}) {
            ReadAll(fs::path("data") / folder, {".json", ".csv"}, [&](const fs::path& file) {
                // ScreenNames say when a screen is loaded, not that it is used.
                if (!file.string().ends_with("ScreenNames.json")) {
                    m_roots.merge(AllMatches(File::Read(file).value(), word));
                }
            });
        }
        m_roots.insert(
            {"match/results/challenge_complete_analytics",           // it has a function of ChallengeResult
             "features/race_view/cameras/dolly_rig_setup_data",      // the rig tool saves it in the game's tracks
             "engine/program/test_frame", "engine/ui/line_graph"});  // the debug panel draws races with it
        std::ranges::for_each(m_roots, [this](const std::string& root) { Follow(root); });
    }

    /// Header and source count as one, and are named without their ending.
    Names Unreached() const {
        Names names;
        std::ranges::set_difference(m_sources, m_reached, std::inserter(names, names.end()));
        return names;
    }

private:
    static void ReadAll(const fs::path& folder, const Names& endings,
                        const std::function<void(const fs::path&)>& read) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (endings.contains(file.path().extension())) {
                read(file.path());
            }
        }
    }
    void ReadSource(const fs::path& path) {
        static const std::regex include(R"re(#include "([^"]+)\.h")re");
        static const std::regex quoted(R"re("(?:\w+/)*(\w+)")re");
        static const std::regex described(R"(\bDESCRIBED?\((\w+))");
        static const std::regex announced(
            R"((?:^|\n)(?:static )?const [\w:<>]+ s_\w+|ModuleTable::Register|Assets::Register)");
        const std::string text = File::Read(path).value();
        const std::string name = fs::path(path).replace_extension().generic_string();
        if (path.stem() != "precompiled") {
            m_sources.insert(name);
        }
        Names includes = AllMatches(text, include);
        if (name.ends_with("/main") || (path.extension() == ".cpp" && std::regex_search(text, announced))) {
            m_roots.insert(name);
        } else if (path.extension() == ".cpp" && !fs::exists(name + ".h")) {
            // One of several sources of a class, whose header lies beside it.
            for (const std::string& header : includes) {
                if (fs::path(header).parent_path() == path.parent_path()) {
                    m_named[header].insert(name);
                }
            }
        }
        for (const std::string& type : AllMatches(text, described)) {
            m_named[type].insert(name);
            m_named[name].insert({type, type.substr(type.starts_with("UI") ? 2 : 0)});
        }
        m_named[name].merge(includes);
        m_named[name].merge(AllMatches(text, quoted));
    }
    void Follow(const std::string& name) {
        if (m_reached.insert(name).second) {
            std::ranges::for_each(m_named[name], [this](const std::string& next) { Follow(next); });
        }
    }

    std::map<std::string, Names> m_named;  // by a source, a class or a template
    Names m_sources;
    Names m_roots;
    Names m_reached;
};

TEST(SpareTest, WhatTheGameDoesNotReachLiesInSpare) {
    EXPECT_THAT(Reach().Unreached(), testing::IsEmpty()) << "Delete these, use them, or move them to spare/.";
}

}  // namespace
}  // namespace gridlane
