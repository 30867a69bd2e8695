/*
 * Writes small JSON templates and assets into a folder of its own, builds scene objects from them
 * by name and compares the result with what the JSON asked for. The component classes at the top
 * exist to offer one field of each kind that a template can fill. Make leads from a name through
 * Assets to an ObjectTemplate and on to a new object, while the fixture gathers what is logged on
 * the way, so a test can check both the built object and the complaints. Files have to be written
 * before the asset is first asked for.
 */
#include "engine/assets/object_template.h"

#include <fstream>

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/core/signal.h"
#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"

namespace engine {
namespace {

NAMED_ENUM(Mood, int, Calm, Tense)

class Plate : public Component {
    DESCRIBE(Plate, Component, text, pressed)
public:
    std::string text = "empty";
    Signal<> pressed;
};
DESCRIBED(Plate)

struct Price {
    int amount = 1;
    std::string currency{};
    // The order given here is also the order of the short array form: [6, "cash"] fills amount
    // with 6 and currency with "cash".
    MEMBERS(Price, amount, currency)
};

class SharedMood : public Object {
    DESCRIBE(SharedMood, Object, name, mood)
public:
    // Filled with the name of the asset, "Fear" for assets/Fear.json, although the JSON does not
    // give it.
    std::string name;
    Mood mood = Mood::Calm;
};
DESCRIBED(SharedMood)

class Board : public Component {
    // Only the members listed here can be set from a template or called by a signal; lastPressed
    // and titleWhenCreated are left out and record what happened.
    DESCRIBE(Board, Component, title, m_footer, hint, count, weight, prices, plates, mood, code, OnPressed)
public:
    Ref<Plate> title;
    // A template addresses this without the prefix: a child called "Footer" is bound to it.
    Ref<Plate> m_footer;
    // Unlike a plain Ref, this stays empty when the template does not mention it, and no object is
    // built for it.
    OptionalRef<Plate> hint;
    int count = 7;
    float weight = 0.5f;
    std::vector<Price> prices;
    std::vector<Ref<Plate>> plates;
    std::shared_ptr<SharedMood> mood;
    // Holds a value of an enum that is only known at run time, so the JSON has to name the type as
    // well: "Mood.Tense".
    EnumValue code;
    int lastPressed = 0;
    std::string titleWhenCreated;
    void OnPressed(int number) { lastPressed = number; }

protected:
    // Reads through title, so it proves that references are bound before this hook runs. With an
    // empty title it throws, which the test of mistakes relies on.
    void OnCreated() override { titleWhenCreated = title->text; }
};
DESCRIBED(Board)

class LargeBoard : public Board {
    DESCRIBE(LargeBoard, Board)
};
DESCRIBED(LargeBoard)

class Unfinished : public Component {
    DESCRIBE(Unfinished, Component)
public:
    // Being pure virtual, this keeps the class from being created, though it is described and can
    // be found by name.
    virtual void Finish() = 0;
};
DESCRIBED(Unfinished)

class ObjectTemplateTest : public testing::Test, protected TestFrame {
protected:
    ObjectTemplateTest() {
        // Writing through an ofstream does not create folders, so both must exist before the first
        // Write.
        std::filesystem::create_directories(m_folder / "templates/boards");
        std::filesystem::create_directories(m_folder / "assets");
        Assets::SetRoot(m_folder);
        m_listener = Log::Listen([this](const LogEntry& entry) { complaints.push_back(entry.message); });
    }
    ~ObjectTemplateTest() override {
        // The listener holds this fixture's address and must be gone before complaints is
        // destroyed.
        Log::StopListening(m_listener);
        Assets::SetRoot("data");
        std::filesystem::remove_all(m_folder);
    }
    void Write(const std::string& file, std::string_view content) const { std::ofstream(m_folder / file) << content; }
    static SceneObject& Make(const std::string& name) { return Assets::Get<ObjectTemplate>(name)->Instantiate(); }

    std::vector<std::string> complaints;

private:
    // The process id keeps test processes that run side by side out of each other's files.
    std::filesystem::path m_folder = std::filesystem::temp_directory_path() / ("templates" + std::to_string(getpid()));
    int m_listener = 0;
};

TEST_F(ObjectTemplateTest, FillsEveryKindOfFieldBeforeTheFirstHook) {
    Write("assets/Fear.json", R"({"type": "SharedMood", "mood": "Tense"})");
    // Paths such as "Head/Title" start at the object that holds the Board, and one Plate may serve
    // several fields. The signal's first call names no receiver and the second names the root with
    // "/".
    Write("templates/boards/Big.json", R"({
        "Transform": {"position": [1, 2, 3], "rotation": [0, 90, 0]},
        "Board": {"title": "Head/Title", "count": 3, "prices": [{"amount": 5, "currency": "gold"}, [6, "cash"]],
                  "plates": ["Head/Title", "Foot"], "mood": "Fear", "code": "Mood.Tense"},
        "children": {
            "Head": {"children": {"Title": {"Plate": {"text": "hello",
                "pressed": [{"call": "OnPressed", "with": 4}, {"call": "OnPressed", "on": "/", "with": 5}]}}}},
            "Foot": {"active": false, "tag": "low", "Plate": {}}
        }})");
    SceneObject& big = Make("Big");
    EXPECT_EQ(complaints, std::vector<std::string>{});
    Ref<Board> board = big.Find<Board>();
    EXPECT_EQ(big.Name(), "Big");
    EXPECT_EQ(board->titleWhenCreated, "hello");
    EXPECT_EQ(board->count, 3);
    EXPECT_EQ(board->weight, 0.5f);
    EXPECT_EQ(board->prices.at(0).currency + board->prices.at(1).currency, "goldcash");
    EXPECT_EQ(board->plates.at(1)->Owner().Tag(), "low");
    EXPECT_FALSE(board->plates.at(1)->Owner().IsActiveSelf());
    EXPECT_EQ(board->mood, Assets::Get<SharedMood>("Fear"));
    EXPECT_EQ(board->mood->name, "Fear");
    EXPECT_EQ(board->code, EnumValue(Mood::Tense));
    // A turn of 90 degrees about y takes the forward axis from z to x.
    EXPECT_NEAR(big.GetTransform().Forward().x, 1, 1e-6);
    // Both calls write lastPressed in the order of the file, 4 and then 5, so the last one
    // remains.
    board->title->pressed.Raise();
    EXPECT_EQ(board->lastPressed, 5);
}

TEST_F(ObjectTemplateTest, ShortFormsPlaceCaptionAndColour) {
    Write("templates/Sign.json", R"({"children": {"Tick": {"Label": {}}, "Text": {"Label": {"color": "link 50%"}}}})");
    // The wall is centred on the origin and spans -200 to 200 by -100 to 100. "stretch" gives the
    // insets left, top, right, bottom: Paper runs from -200 + 10 to 200 - 30 and from -100 + 40 to
    // 100 - 20. The Sign's upper right corner lies at (200 - 5, 100 - 5), and its size reaches
    // back from there to (145, 75).
    Write("templates/Wall.json", R"({"size": [400, 200], "children": {
        "Paper": {"stretch": [10, 20, 30, 40]},
        "Sign": {"caption": "EXIT", "template": "Sign", "anchor": "TopRight", "at": [-5, -5], "size": [50, 20]},
        "Floor": {"anchor": "BottomEdge", "size": [0, 10]},
        "Wrong": {"anchor": "Above", "caption": "NOTHING"}}})");
    SceneObject& wall = Make("Wall");
    const std::tuple<const char*, glm::vec2, glm::vec2> places[] = {
        {"Paper", {-190, -60}, {170, 80}}, {"Sign", {145, 75}, {195, 95}}, {"Floor", {-200, -100}, {200, -90}}};
    for (const auto& [name, lowerLeft, upperRight] : places) {
        auto corners = wall.FindChild(name)->GetRect()->WorldCorners();
        EXPECT_EQ(glm::vec2(corners[0]), lowerLeft) << name;
        EXPECT_EQ(glm::vec2(corners[2]), upperRight) << name;
    }
    // Tick carries a Label too and comes first, yet the caption has to land on the one of Text.
    Ref<Label> words = wall.FindChild("Sign/Text")->Find<Label>();
    EXPECT_EQ(words->Text(), "EXIT");
    EXPECT_EQ(words->GetColor().ToBytes(), Look::kLink.WithAlpha(0.5f).ToBytes());
    EXPECT_THAT(complaints,
                testing::ElementsAre(testing::HasSubstr("no anchor Above"), testing::HasSubstr("no Label")));
}

TEST_F(ObjectTemplateTest, BuildsWhatTheFileLeavesOut) {
    // Half provides only the footer, and "Board" has no file at all, so there the class name alone
    // is enough to build an object. Missing Plates become children of the board with their default
    // text.
    Write("templates/Half.json", R"({"Board": {}, "children": {"Footer": {"Plate": {"text": "own"}}}})");
    for (const char* name : {"Half", "Board"}) {
        Ref<Board> board = Make(name).Find<Board>();
        EXPECT_EQ(board->title->text, "empty");
        EXPECT_EQ(board->title->Owner().Parent(), &board->Owner());
        EXPECT_EQ(board->m_footer->text, name == std::string("Half") ? "own" : "empty");
        EXPECT_FALSE(board->hint);
        EXPECT_EQ(board->count, 7);
    }
    // With neither a file nor a class of that name the answer is null.
    EXPECT_EQ(Assets::Get<ObjectTemplate>("NoSuchThing"), nullptr);
}

TEST_F(ObjectTemplateTest, StartsFromAnotherTemplate) {
    Write("templates/Base.json", R"({"tag": "base", "Plate": {"text": "a"},
        "children": {"First": {"Plate": {"text": "b"}}, "Second": {}}})");
    // Children are matched by name: First is changed in place and keeps its position, while Third
    // is new and goes behind the inherited Second.
    Write("templates/Changed.json", R"({"template": "Base",
        "children": {"Third": {}, "First": {"Plate": {"text": "c"}}}})");
    SceneObject& changed = Make("Changed");
    EXPECT_EQ(changed.Tag(), "base");
    EXPECT_EQ(changed.Find<Plate>()->text, "a");
    ASSERT_EQ(changed.Children().size(), 3);
    EXPECT_EQ(changed.Children()[0]->Find<Plate>()->text, "c");
    EXPECT_EQ(changed.Children()[2]->Name(), "Third");
}

TEST_F(ObjectTemplateTest, AClassWithoutAFileStartsFromThatOfItsBase) {
    Write("templates/boards/Board.json", R"({"tag": "wood", "Board": {"count": 3}})");
    SceneObject& large = Make("LargeBoard");
    EXPECT_EQ(large.Tag(), "wood");
    // The "Board" entry has to configure the LargeBoard itself; a second component beside it would
    // make this 2.
    EXPECT_EQ(large.FindAll<Board>().size(), 1);
    EXPECT_EQ(large.Find<LargeBoard>()->count, 3);
}

TEST_F(ObjectTemplateTest, ReportsMistakesWithTheirPlaceAndKeepsTheRest) {
    // Each mistake costs only its own field or object: weight is still set. 5000000000 does not
    // fit into an int, and the unresolved title stays empty, so OnCreated throws and adds the
    // eighth complaint.
    Write("templates/Wrong.json", R"({"Board": {"count": "many", "nothing": 1, "title": "Nowhere", "weight": 2,
        "prices": [{"amount": 5000000000}]}, "NoClass": {}, "colour": 3, "children": {"Flat": 5}})");
    ExpectException("OnCreated of Wrong");
    EXPECT_EQ(Make("Wrong").Find<Board>()->weight, 2);
    EXPECT_THAT(complaints,
                testing::UnorderedElementsAre(testing::HasSubstr("Board.count: expected a whole number, not \"many\""),
                                              testing::HasSubstr("there is no field nothing"),
                                              testing::HasSubstr("expected a smaller number, not 5000000000"),
                                              testing::HasSubstr("Flat: expected an object, not 5"),
                                              testing::HasSubstr("Board.title: there is no object Nowhere"),
                                              testing::HasSubstr("there is no component class NoClass"),
                                              testing::HasSubstr("an object has no colour"),
                                              testing::HasSubstr("OnCreated of Wrong")));
}

TEST_F(ObjectTemplateTest, LeavesNothingHalfBuilt) {
    // Whole can be built but Part cannot, so the exception has to take the root and the finished
    // sibling with it.
    Write("templates/Broken.json", R"({"children": {"Whole": {"Plate": {}}, "Part": {"Unfinished": {}}}})");
    EXPECT_THROW(Make("Broken"), std::invalid_argument);
    RunFrames(1);
    EXPECT_TRUE(Scene::AllRoots().empty());
}

TEST_F(ObjectTemplateTest, NamesOneThatNeedsItself) {
    // The circle runs through both ways of using a template: Egg has a child made from Hen, and
    // Hen starts from Egg.
    Write("templates/Egg.json", R"({"children": {"Inside": {"template": "Hen"}}})");
    Write("templates/Hen.json", R"({"template": "Egg"})");
    Make("Egg");
    EXPECT_THAT(complaints, testing::Contains("The asset 'Egg' needs itself"));
}

TEST_F(ObjectTemplateTest, LoadsInALaterFrame) {
    Write("templates/Late.json", R"({"Plate": {"text": "late"}})");
    std::shared_ptr<ObjectTemplate> loaded;
    int answers = 0;
    Assets::Load<ObjectTemplate>("Late", [&](const auto& asset) { loaded = asset, ++answers; });
    // A failed load answers as well, with null. It adds 1 where an asset would add 100, so a total
    // of 2 proves one answer of each sort.
    Assets::Load<ObjectTemplate>("Missing", [&](const auto& asset) { answers += asset ? 100 : 1; });
    // Getting the asset directly in between works at once but does not bring the waiting answer
    // forward.
    EXPECT_EQ(Assets::Get<ObjectTemplate>("Late")->name, "Late");
    EXPECT_EQ(answers, 0);
    RunFrames(2);
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(loaded, Assets::Get<ObjectTemplate>("Late"));
}

TEST_F(ObjectTemplateTest, ReleasesOnlyWhatNobodyHolds) {
    Write("assets/Held.json", R"({"type": "SharedMood"})");
    Write("assets/Loose.json", R"({"type": "SharedMood"})");
    auto held = Assets::Get<SharedMood>("Held");
    held->mood = Mood::Tense;
    // Nothing keeps this pointer after the statement, so ReleaseUnused may drop the asset. The
    // next Get reads the file again, which gives no mood, and the default Calm is back. The held
    // one keeps its change.
    Assets::Get<SharedMood>("Loose")->mood = Mood::Tense;
    Assets::ReleaseUnused();
    EXPECT_EQ(Assets::Get<SharedMood>("Held")->mood, Mood::Tense);
    EXPECT_EQ(Assets::Get<SharedMood>("Loose")->mood, Mood::Calm);
}

}  // namespace
}  // namespace engine
