#pragma once

#include <filesystem>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// Finds texts that a player would miss, keys that code or templates use and a language lacks, and texts that nothing
/// asks for.
class LanguageKeys {
public:
    /// `project` is the folder with the sources and data/languages.
    explicit LanguageKeys(std::filesystem::path project);

    /// One line for each problem; empty if there is none.
    std::vector<std::string> FindProblems() const;
    /// Sorts each language file by its keys, since merging may have mixed them up.
    void Sort() const;

private:
    using Texts = std::map<std::string, std::string>;
    struct Use {
        std::string key;
        std::string place;  // file and line
    };

    /// The texts of all features. Adds a problem for each key that appears twice.
    Texts ReadTexts(std::string_view language, std::vector<std::string>& problems) const;
    void FindUsesIn(const std::filesystem::path& file, const Texts& english, std::vector<Use>& uses) const;
    std::vector<std::filesystem::path> FilesOf(std::span<const std::string_view> extensions,
                                               std::span<const std::string_view> withoutFolders) const;
    std::vector<Use> FindUses(const Texts& english) const;
    void FindUnused(const Texts& english, std::vector<std::string>& problems) const;

    std::filesystem::path m_project;
};

}  // namespace gridlane
