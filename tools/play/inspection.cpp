/*
 * Goes once through the things of a Sight and collects a sentence for each check that finds
 * something. The checks share one signature and return an empty string when there is nothing to
 * report. All but the one for controls use the thing's graphic without asking whether it exists,
 * so they may run only after IsShown has agreed. CutText also needs the graphic to be a Label.
 * Several checks compare the addresses of things, and so rely on parents standing before their
 * children in one array.
 */
#include "tools/play/inspection.h"

#include <unicode/uchar.h>

#include <regex>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/text/text_tags.h"
#include "engine/ui/immediate_gui.h"
#include "engine/ui/text_field.h"
#include "engine/view/window.h"
#include "platform/languages/language.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

namespace {

constexpr float kLeeway = 2;  // pixels

// Axis 0 is x and 1 is y. Against an outer span from 100 to 200, an inner one from 98 to 202 still
// fits, but one that begins at 97 reaches out.
bool ReachesOut(const Rect& inner, const Rect& outer, int axis) {
    return inner.min[axis] < outer.min[axis] - kLeeway || inner.Max()[axis] > outer.Max()[axis] + kLeeway;
}

bool Scrolls(const Thing& list, int axis) {
    Ref<ScrollView> view = list.object->Find<ScrollView>();
    return axis == 0 ? view->IsHorizontal() : view->IsVertical();
}

/// The nearest list above a thing that scrolls along that axis.
const Thing* ListAlong(const Sight& sight, const Thing& thing, int axis) {
    const Thing* list = sight.ListOf(thing);
    // Lists can be nested with different directions: for a thing in a sideways list within a
    // vertical one, axis 1 leads to the outer list. Null means that nothing scrolls that way.
    while (list && !Scrolls(*list, axis)) {
        list = sight.ListOf(*list);
    }
    return list;
}

bool IsShown(const Sight& sight, const Thing& thing) {
    constexpr float kPlain = 0.3f;
    Rect shown = Overlap(thing.area, thing.clip);
    // An overlap of zero width or height still counts as shown; only a negative one rules the
    // thing out.
    return thing.graphic && thing.alpha > kPlain && shown.size.x >= 0 && shown.size.y >= 0 && !sight.CoverOf(thing);
}

// ---- Keys and pictures

std::string RawText(const Sight&, const Thing& thing) {
    // Matches SHOP_TITLE and SHOP_Title2, but neither SHOP, which has no underscore, nor A_B,
    // whose first part is too short.
    static const std::regex kKey(R"(\b[A-Z][A-Z0-9]+(_[A-Z0-9][A-Za-z0-9]*)+\b)");
    // Matches {0} and {1:N0}, but not {name} or {10}: it takes a single digit with an optional
    // format.
    static const std::regex kPlace(R"(\{[0-9](:[^}]*)?\})");
    if (auto* label = thing.graphic->As<Label>(); label && !label->ReadsTags()) {
        return "";  // a player's own words
    }
    std::string text = thing.Text();
    // The underscore is required for both tests, so a text without one isn't reported even if the
    // language has a key of that name.
    if (text.find('_') != std::string::npos && (std::regex_search(text, kKey) || Language::KeyExists(text))) {
        return fmt::format("shows a language key: \"{}\"", text);
    }
    if (text.find('{') != std::string::npos && std::regex_search(text, kPlace)) {
        return fmt::format("shows a place that was not filled: \"{}\"", text);
    }
    return "";
}

/// A missing picture is drawn as a white box.
std::string MissingPicture(const Sight&, const Thing& thing) {
    constexpr float kThickestLine = 16;  // canvas units
    Ref<UILoadedImage> loaded = thing.object->Find<UILoadedImage>();
    auto* raw = thing.graphic->As<RawImage>();
    auto* image = thing.graphic->As<Image>();
    glm::vec2 size = thing.graphic->GetRectTransform().Size();
    // The class is compared exactly, so classes derived from Image don't count. A box of 300 by 16
    // units passes as a line; one of 300 by 17 doesn't.
    bool isWhiteBox = image && &image->Class() == &Image::StaticClass() && !image->GetSprite() &&
                      image->GetColor() == Color() && image->CornerRadius() == 0 &&
                      std::min(size.x, size.y) > kThickestLine;
    // A material excuses a missing sprite or texture, but not a load that failed.
    bool isEmpty = !thing.graphic->GetMaterial() && (isWhiteBox || (raw && !raw->GetTexture()));
    return isEmpty || (loaded && loaded->LastImageLoadFailed()) ? "lacks its picture" : "";
}

// ---- Texts that don't fit

/// The area of the letters, without the space that a line has above and below them.
Rect InkOf(const Thing& thing, const Label& label) {
    constexpr float kAir = 0.2f;
    // The box starts inside out, so that the first line replaces both corners.
    glm::vec2 min(std::numeric_limits<float>::max());
    glm::vec2 max = -min;
    for (const TextLine& line : label.LaidOut().lines) {
        // Takes a fifth of the height off each end: a line from 0 to 20 counts as 4 to 16.
        float air = (line.top - line.bottom) * kAir;
        min = glm::min(min, {line.left, line.bottom + air});
        max = glm::max(max, {line.left + line.width, line.top - air});
    }
    glm::vec2 size = label.GetRectTransform().Size();
    // Pixels per unit of the label: 200 by 50 units shown at 400 by 100 pixels give 2. Adding both
    // sides keeps the ratio usable when one of them is zero, and the lower bound of 1 prevents a
    // division by zero.
    float scale = (thing.area.size.x + thing.area.size.y) / std::max(size.x + size.y, 1.f);
    return {glm::vec2(thing.area.min.x, thing.area.Max().y) + min * scale, (max - min) * scale};
}

/// The nearest panel above the text in the hierarchy that is drawn behind it.
const Thing* PanelOf(const Sight& sight, const Thing& text) {
    for (const Thing* above = sight.ParentOf(text); above; above = sight.ParentOf(*above)) {
        auto* image = above->graphic && above->alpha > 0 ? above->graphic->As<Image>() : nullptr;
        // An image whose sprite isn't sliced is passed over, and so is one that doesn't lie behind
        // the text's centre, even if it is the direct parent.
        if (image && (!image->GetSprite() || image->Type() == ImageType::Sliced) &&
            above->area.Contains(text.area.Center())) {
            return above;
        }
    }
    return nullptr;
}

bool IsTurned(const Thing& thing) {
    // 0.999 is the cosine of about 2.6 degrees, so smaller turns count as straight. The absolute
    // value lets text that is mirrored or turned by half a circle count as straight too.
    return std::abs(glm::dot(thing.object->GetTransform().Right(), Canvas::Of(*thing.object)->GetTransform().Right())) <
           0.999f;
}

/// Whether a word is wider than its line and so is broken.
bool BreaksAWord(const Label& label) {
    const std::vector<TextLine>& lines = label.LaidOut().lines;
    // A single line can't contain a break, so its characters aren't read. Tags are taken out
    // because the lines count characters without them.
    std::u32string characters = lines.size() > 1 ? TaggedText::Read(label.Text(), {}).characters : U"";
    auto isLetter = [&](size_t at) {
        constexpr char32_t kEndOfLatin = 0x250;  // in other scripts lines may break anywhere
        return at < characters.size() && characters[at] < kEndOfLatin &&
               u_isalnum(static_cast<UChar32>(characters[at]));
    };
    return std::ranges::any_of(lines, [&](const TextLine& line) {
        // A break within a word has a letter or digit on both sides: "gar" and "age" meet at r and
        // a. After a space or hyphen one side fails the test.
        return line.firstCharacter > 0 && isLetter(line.firstCharacter - 1) && isLetter(line.firstCharacter);
    });
}

std::string CutText(const Sight& sight, const Thing& thing) {
    auto* label = thing.graphic->As<Label>();
    std::string text = thing.Text();
    // Turned text is left out because the areas compared below are upright boxes, which don't
    // follow its letters.
    if (text.empty() || IsTurned(thing)) {
        return "";
    }
    if (label->VisibleCharacters() < label->LaidOut().characters) {
        return fmt::format("is cut off: \"{}\"", text);
    }
    if (BreaksAWord(*label)) {
        return fmt::format("has a word that is too wide for its line: \"{}\"", text);
    }
    Rect ink = InkOf(thing, *label);
    const Thing* panel = PanelOf(sight, thing);
    for (int axis : {0, 1}) {
        const Thing* list = ListAlong(sight, thing, axis);
        // The greater address is the later thing, so a panel after the list lies within it,
        // scrolls along with the text and limits it. A panel before the list holds the whole list,
        // and text may scroll beyond its edge.
        if (panel && (!list || panel > list) && ReachesOut(ink, panel->area, axis)) {
            return fmt::format("runs out of {}: \"{}\"", panel->object->Name(), text);
        }
        // With a list along this axis, the rest of the text could be scrolled into view; without
        // one it is lost.
        if (!list && ReachesOut(ink, thing.clip, axis)) {
            return fmt::format("is cut off: \"{}\"", text);
        }
    }
    return "";
}

// ---- Layouts

bool IsTool(const std::string& screen) {
    // The slash makes the whole last part of the name count: a screen called Test doesn't match
    // tools/LapTest.
    return std::ranges::any_of(Assets::Names<ObjectTemplate>("tools/"),
                               [&](const std::string& name) { return name.ends_with("/" + screen); }) ||
           screen.find("Debug") != std::string::npos;
}

std::string PlainLayout(const Sight& sight, const Thing& thing) {
    const Thing* parent = sight.ParentOf(thing);
    Ref<LayoutGroup> layout = parent ? parent->object->Find<LayoutGroup>() : nullptr;
    bool isPlain = layout && layout->Class().name == "ColumnLayout" && !IsTool(sight.RootOf(thing).object->Name());
    return isPlain ? "has only the plain layout: its template gives it no place" : "";
}

// ---- Controls

/// Whether something covers the control by mistake. Popups, veils and guides do so on purpose; bars and the screen's
/// own parts don't.
bool CoversByMistake(const Sight& sight, const Thing& cover, const Thing& control) {
    constexpr float kVeil = 0.5f;  // as a share of the window's area
    if (sight.ListOf(control) && sight.ListOf(cover) != sight.ListOf(control)) {
        return false;  // scrolling can uncover it
    }
    glm::vec2 share = cover.area.size / glm::vec2(Window::ScreenSize());
    if (cover.root == control.root) {
        // In a window of 1280 by 720, a cover of 640 by 360 takes a quarter and counts as a
        // mistake, while one over the whole window passes as a veil.
        return share.x * share.y < kVeil;
    }
    Ref<ScreenBase> screen = sight.RootOf(cover).object->Find<ScreenBase>();
    int layer = screen ? screen->SortingOrder() : -1;
    return (layer == ScreenLayers::TopBar || layer == ScreenLayers::BottomBar) &&
           sight.RootOf(control).object->Name() == sight.Place();
}

/// Whether the control's middle is in view, or can be scrolled into view.
bool CanComeIntoView(const Sight& sight, const Thing& control) {
    // Each axis is judged alone, since a different list may scroll it. Where a list does, the
    // limit is its whole content and not just the visible part; otherwise it is the clip.
    return std::ranges::all_of(std::array{0, 1}, [&](int axis) {
        const Thing* list = ListAlong(sight, control, axis);
        Ref<RectTransform> content = list ? list->object->Find<ScrollView>()->Content() : nullptr;
        const Thing* scrolled =
            content && control.object->IsBelow(content->Owner()) ? sight.Of(content->Owner()) : nullptr;
        Rect middle{.min = control.area.Center(), .size = {0, 0}};
        return !ReachesOut(middle, scrolled ? scrolled->area : control.clip, axis);
    });
}

std::string UnreachableControl(const Sight& sight, const Thing& thing) {
    Ref<Control> control = thing.object->Find<Control>();
    if (!control || !control->IsEnabled() || !control->IsInteractable() || !thing.takesPointer ||
        thing.area.size.x * thing.area.size.y == 0) {
        return "";
    }
    if (!CanComeIntoView(sight, thing)) {
        return "can't be hit: its middle is out of view";
    }
    // A control on the very edge of its list counts as outside.
    if (!thing.clip.Contains(thing.area.Center() - 1.f) || !thing.clip.Contains(thing.area.Center() + 1.f)) {
        // CanComeIntoView has already shown that scrolling can bring it in, so what lies over its
        // middle at present doesn't matter.
        return "";
    }
    if (ImmediateGui::TakesPointerAt(thing.area.Center())) {  // a debug page covers it
        return "";
    }
    std::string whyNot;
    // Expects the foremost hit first. The control is fine if it, or something below it in the
    // hierarchy, comes before any mistaken cover.
    for (const PointerInput::Hit& hit : PointerInput::HitsAt(thing.area.Center())) {
        if (hit.object == thing.object || hit.object->IsBelow(*thing.object)) {
            return whyNot;
        }
        const Thing* cover = sight.Of(*hit.object);  // null while the object is fading
        // A hit drawn earlier than the control lies behind it, so the control was passed by and
        // itself catches nothing here. The layer decides first, then the order within the sight.
        if (cover && std::pair(cover->layer, cover) < std::pair(thing.layer, &thing)) {
            break;
        }
        if (!cover || !CoversByMistake(sight, *cover, thing)) {
            // A deliberate cover settles the matter, even if a mistaken one was found in front of
            // it.
            return "";
        }
        whyNot = "can't be hit: it is covered by " + cover->Path();
    }
    return "can't be hit: nothing in its middle catches the pointer";
}

}  // namespace

std::vector<Blemish> Inspect(const Sight& sight) {
    std::vector<Blemish> blemishes;
    for (const Thing& thing : sight.Things()) {
        auto check = [&](std::string (*what)(const Sight&, const Thing&)) {
            if (std::string text = what(sight, thing); !text.empty()) {
                blemishes.push_back({thing.object, thing.Path() + " " + text});
            }
        };
        // Comes before the test of visibility, because IsShown rejects covered things and a
        // covered control would never be reported.
        check(&UnreachableControl);
        if (!IsShown(sight, thing)) {
            continue;
        }
        check(&MissingPicture);
        check(&PlainLayout);
        if (thing.graphic->As<Label>() && !thing.object->FindAbove<TextField>(Inactive::Skip)) {
            check(&RawText);
            check(&CutText);
        }
    }
    return blemishes;
}

}  // namespace gridlane
