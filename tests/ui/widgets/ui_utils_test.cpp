/*
 * Checks the UI helper functions: the fixed looks of tiers and icons, setters that accept missing
 * widgets, the fitting of rectangles and the search for text that is cut off. The first test only
 * compares returned values. The others build small layouts below a root object that carries a
 * canvas, mostly with Add, and read the widgets directly without running frames.
 */
#include "ui/widgets/ui_utils.h"

#include "engine/program/test_frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {
namespace {

class UIUtilsTest : public testing::Test, protected TestFrame {
protected:
    UIUtilsTest() { root.AddComponent<Canvas>(); }
    RectTransform& Add(std::string name, glm::vec2 size, SceneObject& parent) {
        RectTransform& rect = *SceneObject::Create(std::move(name), &parent).GetRect();
        rect.SetSizeDelta(size);
        return rect;
    }
    SceneObject& root = SceneObject::Create("Root");
};

TEST_F(UIUtilsTest, TiersAndIconsHaveTheirFixedLook) {
    EXPECT_EQ(UIUtils::GetTierCharacter(7), "S");
    EXPECT_EQ(UIUtils::GetTierColour(7).ToBytes(), (Color32{255, 167, 0, 255}));
    // Tiers outside the known range give no letter and a fully transparent colour, instead of the
    // nearest tier.
    for (int tier : {-3, 0, 8}) {
        EXPECT_EQ(UIUtils::GetTierCharacter(tier), "");
        EXPECT_EQ(UIUtils::GetTierColour(tier), Color(0, 0, 0, 0));
    }
    // Event tiers are limited to their range instead: 12 looks like 9, and alpha stops at 255
    // below and at 30 above.
    EXPECT_EQ(UIUtils::GetEventTierColour(12), UIUtils::GetEventTierColour(9));
    EXPECT_EQ(UIUtils::GetEventTierFxAlpha(-5), 255);
    EXPECT_EQ(UIUtils::GetEventTierFxAlpha(3), 120);
    EXPECT_EQ(UIUtils::GetEventTierFxAlpha(50), 30);
    // The icon is a character of the text itself, put directly before the value.
    EXPECT_EQ(UIUtils::GetIconWithValueString(UIUtils::Icons::Gold, 250), "]250");
    EXPECT_EQ(UIUtils::GetIconColor(UIUtils::Icons::Cash).ToBytes(), (Color32{55, 235, 172, 255}));
}

TEST_F(UIUtilsTest, WhatALayoutDoesNotHaveIsLeftOut) {
    // Empty references must be passed over. These two calls pass by doing nothing.
    UIUtils::SetText(Ref<Label>(), 5);
    UIUtils::SetGameObjectActive(Ref<SceneObject>(), true);
    auto& image = Add("Image", {10, 10}, root).Owner().AddComponent<Image>();
    UIUtils::SetImageFillAmount(&image, 1.7f);
    EXPECT_EQ(image.FillAmount(), 1);
    UIUtils::SetImageSprite(&image, std::make_shared<Texture>(Picture({2, 2})));
    // The two setters differ on null: SetSprite keeps the sprite that is there, while
    // SetImageSprite takes it away.
    UIUtils::SetSprite(&image, nullptr);
    EXPECT_TRUE(image.GetSprite());
    UIUtils::SetImageSprite(&image, nullptr);
    EXPECT_FALSE(image.GetSprite());
}

TEST_F(UIUtilsTest, RectanglesAreFittedAndMovedOntoOthers) {
    RectTransform& wide = Add("Wide", {200, 100}, root);
    RectTransform& child = Add("Child", {10, 20}, wide.Owner());
    // The child keeps its proportions and takes the smaller scale: 200 / 10 = 20, 100 / 20 = 5, so
    // 10 by 20 becomes 50 by 100.
    UIUtils::FitChildTransform(wide, child);
    EXPECT_EQ(child.Size(), glm::vec2(50, 100));

    RectTransform& target = Add("Target", {40, 40}, root);
    target.SetAnchoredPosition({70, -30});
    RectTransform& finger = Add("Finger", {10, 10}, root);
    // The result is an anchored position for the second rectangle, not a place in the world; once
    // it is set, both positions agree.
    finger.SetAnchoredPosition(UIUtils::SwitchToRectTransform(target, finger));
    EXPECT_EQ(finger.Position(), target.Position());
}

TEST_F(UIUtilsTest, TellsWhichTextsAreCutOff) {
    SceneObject& panel = Add("Panel", {200, 40}, root).Owner();
    auto& label = panel.AddComponent<Label>();
    label.SetCutsOff(true);
    label.SetText("Fits");
    EXPECT_EQ(UIUtils::CheckForOverflow(false), std::nullopt);
    label.SetText("This is far too long for a panel that has room for one line only");
    std::string report = UIUtils::CheckForOverflow(false).value_or("");
    // The report names the object by its path from the root, and below it gives the text through
    // to its last word.
    EXPECT_TRUE(report.starts_with("/Root/Panel\n   This is")) << report;
    EXPECT_TRUE(report.ends_with(" only]\n")) << report;
    int fitting = UIUtils::CheckForOverflow(label);
    // The overload for one label returns a number. Of the 64 characters only a small part has
    // room, and the wide limits keep the test from depending on exact letter widths.
    EXPECT_TRUE(fitting > 3 && fitting < 20) << fitting;
}

}  // namespace
}  // namespace gridlane
