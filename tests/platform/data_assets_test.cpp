#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "platform/variables/variable.h"
#include "spare/platform/scriptable_objects_list.h"
#include "spare/platform/static_singleton.h"
#include "spare/platform/translation_table.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

TEST(TranslationTable, TheLastEntryOfAKeyCounts) {
    TranslationTable table;
    AuthoredReader("German.json")
        .ReadFields(table, Json::parse(R"({"m_translations": [["CAR", "Wagen"], ["CAR", "Auto"]]})"));
    table.Initialise();
    EXPECT_EQ(table.Get("CAR"), "Auto");
    EXPECT_EQ(table.Get("TYRE"), "UNTRANSLATED");
    table.Set("TYRE", "Rad");
    table.Set("TYRE", "Reifen");
    EXPECT_EQ(table.Get("TYRE"), "Reifen");
    EXPECT_THAT(table.Keys(), ElementsAre("CAR", "CAR", "TYRE"));
    EXPECT_THAT(table.Translations(), ElementsAre("Wagen", "Auto", "Reifen"));
}

TEST(Variables, TakeTheValueOfAnotherIfThereIsOne) {
    FloatVariable authored;
    AuthoredReader("Progress.json").ReadFields(authored, Json::parse(R"({"m_value": 0.5})"));
    FloatVariable copy;
    copy.SetValue(Ref<GenericVariable<float>>(&authored));
    copy.SetValue(Ref<GenericVariable<float>>());
    EXPECT_EQ(copy.Value(), 0.5f);
}

struct LapTimes : ScriptableObjectsList<int>, StaticSingleton<LapTimes> {
    void Add(int seconds) { m_objectsList.push_back(seconds); }
    int FirstBelow(int limit) const {
        return Find([limit](int seconds) { return seconds < limit; });
    }
};

TEST(ScriptableObjectsList, FindsTheFirstOrNothing) {
    for (int seconds : {70, 62, 58}) {
        LapTimes::Instance().Add(seconds);
    }
    EXPECT_EQ(LapTimes::Instance().FirstBelow(65), 62);
    EXPECT_EQ(LapTimes::Instance().FirstBelow(50), 0);
}

}  // namespace
}  // namespace gridlane
