/*
 * Tests the pack designer through its own controls and through the JSON text that it exports and
 * imports. One test carries an exported design along the store's route, from record to generated
 * picture, and compares the pixels with the designer's preview. The other checks which imports are
 * taken and how far undo reaches. Both rely on the text field named Design, which export fills and
 * import reads.
 */
#include "cards/packs/pack_image_data.h"
#include "engine/view/graphics.h"
#include "features/store/packs/flexible_pack_image_generator.h"
#include "network/formatters/record_formatter.h"
#include "network/records/store_records.h"
#include "tests/lab/lab_test.h"
#include "tools/authoring/pack_designer/flexible_pack_designer.h"

namespace gridlane {
namespace {

class PackDesignerTest : public LabTest {
protected:
    PackDesignerTest() { OpenScene("PackDesigner"); }

    TextField& Field() { return *Find("Design").Find<TextField>(); }
    // Calls the handler directly and then parses what it has written into the Design field, so
    // whatever text was there is replaced.
    Json Export() {
        The<FlexiblePackDesigner>().OnExportClicked();
        return ParseJson(Field().Text());
    }
    void Import(const std::string& design) {
        Field().SetText(design);
        Tap("Import");
    }
};

TEST_F(PackDesignerTest, AnExportedDesignLooksTheSameInTheStore) {
    Tap("Collection/Choose");
    Type("Search", "CollectionB");
    Tap("PackCollectionBar");
    Tap("Car/Choose");
    Type("Search", "car00");
    Tap("PackCar007");
    Tap("BackgroundTex2/Clear");
    Type("FrontStripColor/Code", "ff80");
    Tap("Export");
    TakePicture("pack_designed");
    const Json design = Export();
    EXPECT_EQ(design.size(), 11u);
    EXPECT_EQ(design["car"], "PackCar007");

    Graphics::SetDrawing(true);
    Find("BackgroundColorTint/Code").Find<TextField>()->SetText("#a03020");
    // Exports again, because the tint was changed after the first export and the store has to get
    // the same design as the preview.
    auto record = ReadRecord<FlexibleCardPackUIElementsDto>(JsonText(Export()));
    auto store = std::make_shared<FlexiblePackImageGenerator>();
    auto handle = store->GetTextureForObject(Param::Of(FlexiblePackImageData(*record)));
    Wait(1s);
    const Picture sold = handle->Texture()->Read();
    const Picture designed = Find("Preview/Picture").Find<RawImage>()->GetTexture()->Read();
    // A solid pixel proves that something was drawn; two empty pictures would be equal as well.
    EXPECT_EQ(sold.At(256, 256).a, 255);
    // Compared inside EXPECT_TRUE so that a failure does not print two whole pictures.
    EXPECT_TRUE(sold.ToPng() == designed.ToPng());
}

TEST_F(PackDesignerTest, ImportsWhatItCanReadAndUndoesTwentyChanges) {
    Json design = Export();
    ExpectError("whose values are texts");
    // One value that is not a text makes the whole import fail, so the car, which is fine by
    // itself, must not change either.
    Import(R"({"car": "PackCar002", "logo": 3})");
    EXPECT_EQ(Export(), design);
    // Here all values are texts, so the import goes through: the logo is taken, the unknown text
    // becomes empty and the key price is left out.
    Import(R"({"logo": "PackLogoBolt", "text": "Unknown", "price": "3"})");
    design["logo"] = "PackLogoBolt";
    design["text"] = "";
    EXPECT_EQ(Export(), design);

    TextField& code = *Find("FrontStripColor/Code").Find<TextField>();
    // Each round sets one colour in two spellings, such as 000001 and 000001ff, and must count as
    // a single change.
    for (int change = 1; change <= 21; ++change) {
        code.SetText(fmt::format("{:06}", change));
        code.SetText(fmt::format("{:06}ff", change));  // the same colour
    }
    // Undo is pressed more often than it can work. Of the 21 changes the last twenty are taken
    // back, which leaves the first, 000001ff.
    for (int undo = 0; undo < 25; ++undo) {
        The<FlexiblePackDesigner>().OnUndoClicked();
    }
    design["frontStripColor"] = "000001ff";
    EXPECT_EQ(Export(), design);
}

}  // namespace
}  // namespace gridlane
