#include <filesystem>
#include <fstream>
#include <set>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"

namespace gridlane {
namespace {

/// The enumerations that a header declares: NAMED_ENUM(LampCode, int, Lit = 3, Broken).
void ReadEnumerations(const std::filesystem::path& header, std::vector<EnumType>& found) {
    constexpr std::string_view kStart = "NAMED_ENUM(";
    std::ifstream lines(header);
    std::string declaration;
    for (std::string line; std::getline(lines, line);) {
        line.resize(std::min(line.find("//"), line.size()));
        if (declaration.empty() && !line.starts_with(kStart)) {
            continue;
        }
        declaration += line;
        if (size_t end = declaration.find(')'); end != std::string::npos) {
            size_t name = kStart.size();
            size_t type = declaration.find(',', name) + 1;
            size_t entries = declaration.find(',', type) + 1;
            found.emplace_back(declaration.substr(name, type - 1 - name), declaration.substr(entries, end - entries));
            declaration.clear();
        }
    }
}

/// Every enumeration of the project with names, read from the headers, so that a new one needs no line here.
std::vector<EnumType> AllEnumerations() {
    std::vector<EnumType> found;
    for (std::filesystem::recursive_directory_iterator file(GRIDLANE_SOURCE_DIR), last; file != last; ++file) {
        if (file->path().filename() == "build") {
            file.disable_recursion_pending();
        } else if (file->path().extension() == ".h") {
            ReadEnumerations(file->path(), found);
        }
    }
    return found;
}

TEST(Enumerations, NamesAndNumbersLeadBackToEachOther) {
    std::set<std::string> types;
    for (const EnumType& type : AllEnumerations()) {
        EXPECT_TRUE(types.insert(type.Name()).second) << "two enumerations are called " << type.Name();
        EXPECT_FALSE(type.Entries().empty()) << type.Name();
        for (const EnumType::Entry& entry : type.Entries()) {
            EXPECT_EQ(type.NameOf(entry.value), entry.name) << type.Name() << " has two names for one number";
            EXPECT_EQ(type.ValueOf(entry.name), entry.value) << type.Name() << " has one name twice";
        }
    }
    EXPECT_TRUE(types.contains("CardUpgradeType"));
}

/// Templates and the analytics use the numbers of the codes, so each keeps its own, and a new one comes at the end.
TEST(Enumerations, EventCodesHaveNoGaps) {
    auto expectAll = [](const EnumType& type, const std::set<int>& without = {}) {
        int last = static_cast<int>(type.Entries().size() + without.size()) - 2;  // the first is -1
        for (int code = -1; code <= last; ++code) {
            EXPECT_EQ(type.NameOf(code).empty(), without.contains(code)) << type.Name() << " " << code;
        }
    };
    expectAll(TypeOf<GameEventCode>(), {61});
    expectAll(TypeOf<UIEventCode>());
    expectAll(TypeOf<AnalyticsEventCode>());
}

}  // namespace
}  // namespace gridlane
