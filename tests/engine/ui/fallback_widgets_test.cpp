/*
 * Asks for a template by the name of a component declared only here and checks that the object it
 * gets can be used as a screen: the required references are filled, and their widgets are visible,
 * inside the screen and leave each other's centres free. Filling goes one level deeper for a
 * component such as Gauge, which has a reference of its own.
 */
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/engine/ui/canvas_fixture.h"

namespace engine {
namespace {

class Gauge : public Component {
    DESCRIBE(Gauge, Component, reading)
public:
    Ref<Label> reading;
};
DESCRIBED(Gauge)

class TuningScreen : public Component {
    DESCRIBE(TuningScreen, Component, title, m_tuneButton, turbo, boost, tyres, parts, car, gauge, hint)
public:
    Ref<Label> title;
    Ref<Button> m_tuneButton;
    Ref<Toggle> turbo;
    Ref<Slider> boost;
    Ref<DropDown> tyres;
    Ref<ScrollView> parts;
    Ref<Image> car;
    Ref<Gauge> gauge;
    // Stays empty, while the plain references above are filled.
    OptionalRef<Label> hint;
};
DESCRIBED(TuningScreen)

using FallbackWidgetsTest = CanvasTest;

TEST_F(FallbackWidgetsTest, AScreenWithoutATemplateCanBeSeenAndUsed) {
    SceneObject& object = Assets::Get<ObjectTemplate>("TuningScreen")->Instantiate(&canvas);
    object.GetRect()->Stretch();
    TuningScreen& screen = *object.Find<TuningScreen>();
    RunFrames(1);
    EXPECT_EQ(screen.title->Text(), "Title");
    EXPECT_EQ(screen.gauge->reading->Text(), "Reading");
    EXPECT_FALSE(screen.hint);

    int clicks = 0;
    screen.m_tuneButton->clicked.Add(&screen, [&] { ++clicks; });
    std::vector<Ref<Component>> all = {screen.title, screen.m_tuneButton, screen.turbo, screen.boost,
                                       screen.tyres, screen.parts,        screen.car,   screen.gauge};
    for (const Ref<Component>& field : all) {
        Rect place = BoundsOnScreen(field->Owner());
        EXPECT_GT(place.size.y, 20);
        EXPECT_TRUE(place.min.x >= 0 && place.min.y >= 0 && place.Max().x <= 1920 && place.Max().y <= 1080);
        for (const Ref<Component>& other : all) {
            // A widget's centre must belong to it alone, since that is where a touch would be
            // aimed.
            EXPECT_FALSE(other != field && BoundsOnScreen(other->Owner()).Contains(place.Center()));
        }
    }
    glm::vec2 button = BoundsOnScreen(screen.m_tuneButton->Owner()).Center();
    // Bounds count from the bottom of the screen and Touch from the top.
    Touch(button.x, 1080 - button.y);
    EXPECT_EQ(clicks, 1);
}

}  // namespace
}  // namespace engine
