/*
 * Checks the car models against the design data. Each card's template is built and its mesh bounds
 * are compared with the card's measurements, each body style is matched with a fallback-style
 * template name, and broken mesh files are fed to the loader. A log that listens during each test
 * shows whether loading complained.
 */
#include <fstream>

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/program/test_frame.h"
#include "features/race_view/cars/car_marker.h"
#include "features/race_view/cars/car_model.h"
#include "foundation/sheets/design_sheets.h"
#include "tests/support/heard_log.h"

namespace gridlane {

namespace {

class CarModelsTest : public testing::Test, protected TestFrame {
protected:
    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }

    // The part may be inactive but must exist, with a mesh on it; a missing one crashes the test.
    static const Bounds& BoundsOf(const SceneObject& car, const char* part) {
        return car.FindDescendant(part, Inactive::Include)->Find<MeshRenderer>()->mesh->GetBounds();
    }

    HeardLog m_log;
};

TEST_F(CarModelsTest, EveryCarRacesAsItselfInItsTrueSize) {
    for (const auto& card : Game::CardList()->AllCards()) {
        SCOPED_TRACE(card->FullDisplayName());
        auto model = Assets::Get<ObjectTemplate>(CarTemplateName(*card));
        ASSERT_TRUE(model);
        SceneObject& car = model->Instantiate();
        EXPECT_NEAR(BoundsOf(car, "Shell").Size().x, card->Width(), 0.45);  // mirrors and wings stand out
        EXPECT_NEAR(BoundsOf(car, "Shell").max.y, card->Height(), 0.45);
        // The wheels must touch the ground at height 0, neither sinking in nor floating.
        EXPECT_NEAR(BoundsOf(car, "Wheels").min.y, 0, 0.01);
        car.Destroy();
        Assets::ReleaseUnused();
    }
    EXPECT_THAT(m_log.Lines(), testing::IsEmpty());
}

TEST_F(CarModelsTest, EveryBodyStyleHasAModel) {
    for (const EnumType::Entry& style : EnumTypeOf(BodyStyleType::None).Entries()) {
        auto model = Assets::Get<ObjectTemplate>("Car_" + style.name);
        // Both sides have to agree: styles from 0 up need a template with a CarMarker, and
        // negative values must not have one.
        EXPECT_EQ(model && model->Has(CarMarker::StaticClass()), style.value >= 0) << style.name;
    }
}

TEST_F(CarModelsTest, ADamagedMeshIsRefused) {
    // The process id keeps test runs at the same time out of each other's folder.
    auto folder = std::filesystem::temp_directory_path() / fmt::format("gridlane-meshes{}", getpid());
    std::filesystem::create_directories(folder / "meshes");
    const std::string whole = File::Read("data/meshes/cars/Minazuki_Iwana_1987.mesh").value();
    std::ofstream(folder / "meshes/Cut.mesh") << whole.substr(0, whole.size() / 2);
    std::ofstream(folder / "meshes/Empty.mesh");
    Assets::SetRoot(folder);
    ExpectException("the mesh is damaged");
    EXPECT_FALSE(Assets::Get<Mesh>("Cut"));
    EXPECT_FALSE(Assets::Get<Mesh>("Empty"));
    // The asset root outlives this test, so it is set back before the folder is deleted.
    Assets::SetRoot("data");
    std::filesystem::remove_all(folder);
    // One line for each of the two broken files, so neither fails silently.
    EXPECT_EQ(m_log.Lines().size(), 2u);
}

}  // namespace

}  // namespace gridlane
