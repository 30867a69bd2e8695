// What a template leaves out: a labelled widget for each field, in a plain layout, so that every screen can be opened,
// seen and clicked before anybody has laid it out.
#include <algorithm>
#include <cctype>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_field.h"
#include "engine/ui/toggle.h"
#include "engine/view/look.h"

namespace engine {

/// Places children in columns of one width, from top to bottom, and begins the next column where the height ends.
class ColumnLayout : public LayoutGroup {
    DESCRIBE(ColumnLayout, LayoutGroup)
public:
    // Both passes walk the children alike and measure heights even for the horizontal one, because
    // the heights decide where a column ends. With 100 units inside and three children of 40, the
    // first lies at 0 and the second at 48, as 48 + 40 fits; the third would end at 136, so it
    // begins a column at 408.
    void Arrange(Axis axis) override {
        float column = 0;
        float down = 0;
        for (RectTransform* child : LaidOutChildren()) {
            float height = std::max(Layout::Measure(child->Owner(), Axis::Vertical).preferred, kLowest);
            // The test for down > 0 lets a child that is higher than the whole column stay at its
            // top; without it such a child would leave an empty column behind.
            if (down > 0 && down + height > Inside(Axis::Vertical)) {
                column += kWidth + kGap;
                down = 0;
            }
            if (axis == Axis::Horizontal) {
                Place(*child, axis, GetPadding().left + column, kWidth);
            } else {
                Place(*child, axis, GetPadding().top + down, height);
            }
            down += height + kGap;
        }
    }

protected:
    // Asks for the width of one column and for the height of all children in a single one. The
    // height starts at minus one gap since each child adds a gap: two children of 40 give -8 + 48
    // + 48 = 88. Without children the -8 is raised to 0 before the padding is added.
    LayoutSize WorkOutSize(Axis axis) const override {
        float size = axis == Axis::Horizontal ? kWidth : -kGap;
        for (const RectTransform* child : LaidOutChildren()) {
            float height = std::max(Layout::Measure(child->Owner(), Axis::Vertical).preferred, kLowest);
            size += axis == Axis::Vertical ? height + kGap : 0;
        }
        return {0, std::max(size, 0.f) + PaddingAlong(axis), -1};
    }

private:
    static constexpr float kWidth = 400;
    static constexpr float kGap = 8;
    static constexpr float kLowest = 32;  // least height, for objects that show nothing yet
};
DESCRIBED(ColumnLayout)

namespace {

/// An object's name as a text: "Buy button" for "BuyButton".
std::string Readable(std::string_view name) {
    std::string text;
    for (char c : name) {
        // The first letter keeps its case and gets no space. Each later capital begins a word, so
        // "HUDPanel" becomes "H u d panel". The cast is needed because isupper is undefined for
        // negative characters.
        bool begins = std::isupper(static_cast<unsigned char>(c)) && !text.empty();
        text +=
            begins ? std::string{' ', static_cast<char>(std::tolower(static_cast<unsigned char>(c)))} : std::string{c};
    }
    return text;
}

class PlainWidgets : public FallbackWidgets {
public:
    SceneObject& ParentFor(SceneObject& owner) override {
        // Without a rectangle there is nothing to lay out, and an owner that has a layout group
        // already places the new widgets by itself.
        if (!owner.GetRect() || owner.Find<LayoutGroup>()) {
            return owner;
        }
        SceneObject* parent = &owner;
        if (!owner.Children().empty()) {  // its template has laid them out already
            if (Ref<SceneObject> present = owner.FindChild("Unplaced")) {
                return *present;
            }
            parent = &SceneObject::Create("Unplaced", &owner);
            parent->GetRect()->Stretch();
        }
        parent->AddComponent<ColumnLayout>().SetPadding({24, 24, 24, 24});
        return *parent;
    }

    Component* Build(const ClassInfo& type, const std::string& name, SceneObject& parent) override {
        // ParentFor hands back an owner without a rectangle unchanged, so such a parent can arrive
        // here.
        if (!parent.GetRect()) {
            return nullptr;
        }
        static const std::pair<const ClassInfo*, const char*> templates[] = {
            {&Label::StaticClass(), "Text"},           {&Button::StaticClass(), "PlainButton"},
            {&Toggle::StaticClass(), "CheckBox"},      {&Slider::StaticClass(), "SliderBar"},
            {&TextField::StaticClass(), "TextInput"},  {&DropDown::StaticClass(), "Choice"},
            {&ScrollView::StaticClass(), "ScrollList"}};
        for (const auto& [widget, templateName] : templates) {
            // Compares addresses, so only the very class matches; a class derived from one of
            // these gets no widget.
            if (widget == &type) {
                return Instantiate(type, templateName, name, parent);
            }
        }
        bool isSurface = &type == &Image::StaticClass() || &type == &RawImage::StaticClass();
        return isSurface ? &AddSurface(type, name, parent) : nullptr;
    }

private:
    static Component* Instantiate(const ClassInfo& type, const char* templateName, const std::string& name,
                                  SceneObject& parent) {
        auto pattern = Assets::Get<ObjectTemplate>(templateName);
        if (!pattern) {
            return nullptr;
        }
        SceneObject& object = pattern->Instantiate(&parent);
        object.SetName(name);
        if (Ref<Label> text = object.FindBelow<Label>(Inactive::Include)) {
            text->SetText(Readable(name));
        }
        // Looks for the exact class among the components of the template's topmost object, not
        // below it, and gives null when it isn't there.
        auto made = std::ranges::find(object.Components(), &type, [](const auto& c) { return &c->Class(); });
        return made == object.Components().end() ? nullptr : made->get();
    }

    static Component& AddSurface(const ClassInfo& type, const std::string& name, SceneObject& parent) {
        SceneObject& object = SceneObject::Create(name, &parent);
        Component& made = object.AddComponent(type);
        // The cast to a reference throws for a class that isn't a Graphic. Build passes only Image
        // and RawImage.
        dynamic_cast<Graphic&>(made).SetColor(Look::kLine);
        // An image without a sprite has no size of its own, so the height is set here.
        object.AddComponent<LayoutElement>().SetPreferredHeight(96);
        return made;
    }
};

// Initialising this constant registers the widgets; the comma expression only turns the call into
// a value.
const bool s_used = (FallbackWidgets::Use(std::make_shared<PlainWidgets>()), true);

}  // namespace
}  // namespace engine
