// gridlane-language-keys [--sort]: lists the texts that a language lacks and those that nothing asks for. Run it in the
// project's folder.
#include <cstdio>

#include "tools/language_keys/language_keys.h"
#include "tools/usage.h"

int main(int count, char** arguments) {
    gridlane::MindUsage(
        count, arguments, 0, 1,
        "Usage: gridlane-language-keys [--sort]\n"
        "Lists the texts that a language lacks and those that nothing asks for. --sort also puts the files\n"
        "of data/languages in order.\n");
    gridlane::LanguageKeys keys(".");
    if (count > 1 && std::string_view(arguments[1]) == "--sort") {
        keys.Sort();
    }
    std::vector<std::string> problems = keys.FindProblems();
    for (const std::string& problem : problems) {
        std::puts(problem.c_str());
    }
    return problems.empty() ? 0 : 1;
}
