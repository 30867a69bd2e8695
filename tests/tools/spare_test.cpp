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

/// Follows the game's and the server's includes, the classes that data/ names, and whatever announces itself.
class Reach {
public:
    Reach() {
        for (const char* floor : {"engine", "foundation", "contracts", "platform", "network", "cards", "match",
                                  "player", "ui", "features", "game", "server", "tools"}) {
            for (const auto& file : fs::recursive_directory_iterator(floor)) {
                if (file.path().extension() == ".h" || file.path().extension() == ".cpp") {
                    Read(file.path());
                }
            }
        }
        const std::regex word(R"re("(\w+)")re");
        for (const char* folder : {"data/templates", "data/assets", "data/materials", "data/animations"}) {
            for (const auto& file : fs::recursive_directory_iterator(folder)) {
                if (file.path().extension() == ".json" && !file.path().string().starts_with("data/templates/tools/")) {
                    for (const std::string& name : AllMatches(File::Read(file.path()).value(), word)) {
                        if (auto home = m_homeOfClass.find(name); home != m_homeOfClass.end()) {
                            Follow(home->second);
                        }
                    }
                }
            }
        }
        Follow("match/results/challenge_complete_analytics");       // it has a function of ChallengeResult
        Follow("features/race_view/cameras/dolly_rig_setup_data");  // the rig tool saves it in the game's tracks
        Follow("engine/program/test_frame");
        Follow("engine/ui/line_graph");  // the debug panel draws races with it
        std::ranges::for_each(m_roots, [this](const std::string& root) { Follow(root); });
    }

    /// Header and source count as one, and are named without their ending.
    Names Unreached() const {
        Names names;
        for (const auto& [name, includes] : m_includes) {
            if (!m_reached.contains(name) && !name.starts_with("tools/") && !name.ends_with("/precompiled")) {
                names.insert(name);
            }
        }
        return names;
    }

private:
    void Read(const fs::path& path) {
        static const std::regex include(R"re(#include "([^"]+)\.h")re");
        static const std::regex described(R"(\bDESCRIBED?\((\w+))");
        static const std::regex announced(
            R"((?:^|\n)(?:static )?const [\w:<>]+ s_\w+|ModuleTable::Register|Assets::Register)");
        const std::string text = File::Read(path).value();
        const std::string name = fs::path(path).replace_extension().generic_string();
        Names includes = AllMatches(text, include);
        m_includes[name].merge(Names(includes));
        bool isTool = name.starts_with("tools/");
        for (const std::string& type : isTool ? Names() : AllMatches(text, described)) {
            m_homeOfClass[type] = name;
        }
        if (path.extension() != ".cpp") {
            return;
        }
        if (name.ends_with("/main") ? !isTool : !isTool && std::regex_search(text, announced)) {
            m_roots.insert(name);
        } else if (!fs::exists(name + ".h")) {  // one of several sources of a class, whose header lies beside it
            for (const std::string& header : includes) {
                if (fs::path(header).parent_path() == path.parent_path()) {
                    m_includes[header].insert(name);
                }
            }
        }
    }
    void Follow(const std::string& name) {
        if (m_includes.contains(name) && m_reached.insert(name).second) {
            std::ranges::for_each(m_includes[name], [this](const std::string& next) { Follow(next); });
        }
    }

    std::map<std::string, Names> m_includes;
    std::map<std::string, std::string> m_homeOfClass;
    Names m_roots;
    Names m_reached;
};

TEST(SpareTest, WhatTheGameDoesNotReachLiesInSpare) {
    EXPECT_THAT(Reach().Unreached(), testing::IsEmpty()) << "Delete these, use them, or move them to spare/.";
}

}  // namespace
}  // namespace gridlane
