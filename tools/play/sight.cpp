/*
 * Takes a picture of the interface and answers what in it can be seen, tapped or dragged.
 * Sight::Now lays out the canvases, walks the node tree of each root canvas and stores the visible
 * objects in m_things, parents before children, along with the indices of those that hide what
 * lies behind them. Find and FindAll collect the things that fit a Target and ask WhyNot whether
 * they can be used. WhyNot checks view and covers in the stored picture, but for a tap or drag it
 * also asks the live PointerInput, so an old sight would mix two moments.
 */
#include "tools/play/sight.h"

#include <glm/geometric.hpp>

#include "engine/ui/careful_button.h"
#include "engine/view/window.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

namespace {

constexpr float kFaintest = 0.05f;  // the lowest alpha that can still be seen
// From this alpha on, a graphic that catches the pointer counts as hiding what lies behind it.
constexpr float kCovering = 0.5f;

/// All canvases, in the order in which they are drawn.
std::vector<Ref<Canvas>> DrawnCanvases() {
    std::vector<Ref<Canvas>> drawn;
    for (const Ref<Camera>& camera : Camera::All()) {
        if (!camera->Target()) {
            std::ranges::copy(Canvas::ShownBy(camera.Get()), std::back_inserter(drawn));
        }
    }
    // Canvases without a camera come last and so get the highest layers: Add uses the index in
    // this list as the layer, and CoverOf compares layers.
    std::ranges::copy(Canvas::ShownBy(nullptr), std::back_inserter(drawn));
    return drawn;
}

// Top to bottom, then left to right. Rounding y puts things on one line despite tiny differences:
// centers (300, 500.2) and (100, 499.8) both round to 500, so the one at x = 100 comes first.
bool IsReadBefore(const Thing* a, const Thing* b) {
    auto place = [](const Thing* thing) {
        return std::pair(-std::round(thing->area.Center().y), thing->area.Center().x);
    };
    return place(a) < place(b);
}

/// Whether this is a popup or dialog, which is in front of screens and bars.
bool IsDialog(const SceneObject& root) {
    // A root without a ScreenBase counts too, as soon as it has an active control below it.
    return root.Find<PopupBase>() || (!root.Find<ScreenBase>() && root.FindBelow<Control>(Inactive::Skip));
}

bool IsWholeScreen(const SceneObject& root) {
    Ref<ScreenBase> screen = root.Find<ScreenBase>();
    int layer = screen ? screen->SortingOrder() : -1;
    return layer == ScreenLayers::ScreenContent || layer == ScreenLayers::BootSplash;
}

}  // namespace

// If the two don't meet, the size is negative on that axis: 0 to 10 and 20 to 50 give 10 - 20 =
// -10. IsInView relies on this.
Rect Overlap(const Rect& a, const Rect& b) {
    glm::vec2 min = glm::max(a.min, b.min);
    return {min, glm::min(a.Max(), b.Max()) - min};
}

glm::vec2 Thing::Middle() const {
    return Overlap(area, clip).Center();
}

// On both axes, half of the smaller of thing and clip must show. A row 100 high in a list 400 high
// needs 50 pixels; a page 1000 high needs 200. An empty clip is ruled out separately, since 0 >= 0
// would pass.
bool Thing::IsInView() const {
    Rect shown = Overlap(area, clip);
    auto along = [&](int axis) { return shown.size[axis] >= std::min(area.size[axis], clip.size[axis]) / 2; };
    return along(0) && along(1) && clip.size.x > 0 && clip.size.y > 0;
}

std::string Thing::Text() const {
    Label* label = graphic && alpha >= kFaintest ? graphic->As<Label>() : nullptr;
    return !label ? "" : label->ReadsTags() ? PlainText(label->Text()) : label->Text();
}

std::string Thing::Path() const {
    // Cuts off what lies above the root canvas: with the parent "Main", the first 4 + 1 characters
    // of "Main/OptionsScreen/List" go.
    Ref<SceneObject> outside = Canvas::Of(*object)->Root().Owner().Parent();
    return object->Path().substr(outside ? outside->Path().size() + 1 : 0);
}

// ---- Looking

/// How a root canvas lies in the window.
struct Sight::Space {
    const std::vector<Ref<Canvas>>& drawn;
    glm::vec2 origin;
    float scale;
};

Sight Sight::Now() {
    // The areas below are read from the layout, so it has to be up to date first.
    Canvas::LayOutNow();
    Sight sight;
    std::vector<Ref<Canvas>> drawn = DrawnCanvases();
    for (const Ref<Canvas>& canvas : drawn) {
        // Nested canvases are reached through the nodes of their root; taking them here too would
        // store their things twice.
        if (&canvas->Root() != canvas.Get() || !canvas->Node()) {
            continue;
        }
        Space space{drawn, canvas->WorldToScreen(canvas->GetTransform().Position()), canvas->ScaleFactor()};
        Rect window{.min = {0, 0}, .size = Window::ScreenSize()};
        // The index that the root's thing will get. If the root is hidden, Add stores nothing for
        // this canvas, and the next one gets the same index.
        int root = static_cast<int>(sight.m_things.size());
        sight.Add(*canvas->Node(), space, Placement(1), {{}, {}, {}, window, 1, true, -1, root, 0});
        Ref<ScreenBase> screen = canvas->Owner().Find<ScreenBase>();
        sight.m_isChanging |= screen && screen->IsTransitioning();
    }
    sight.FindPlace();
    return sight;
}

/// `above` has the values that the object inherits from those above it.
void Sight::Add(const CanvasNode& node, const Space& space, const Placement& placement, Thing above) {
    // A nested canvas that doesn't override sorting keeps the layer of the canvas above it.
    if (node.canvas && (above.parent < 0 || node.canvas->OverridesSorting())) {
        above.layer = static_cast<int>(std::ranges::find(space.drawn, node.canvas) - space.drawn.begin());
    }
    if (node.group && node.group->IsEnabled()) {
        // Alphas multiply on the way down: 0.5 inside 0.5 gives 0.25. A group that ignores its
        // parents starts afresh with its own 0.5.
        bool isAlone = node.group->IgnoresParents();
        above.alpha = node.group->Alpha() * (isAlone ? 1 : above.alpha);
        above.takesPointer = node.group->BlocksPointer() && (isAlone || above.takesPointer);
    }
    // This drops the whole branch, as the children are visited only further down.
    if ((node.canvas && !node.canvas->IsEnabled()) || above.alpha < kFaintest) {
        return;
    }
    Rect bounds = BoundsOf(placement, node.area);
    Thing thing = above;
    thing.object = node.object;
    // From canvas units to pixels: with origin (960, 540) and scale 2, a corner at (-100, 50)
    // lands at (760, 640).
    thing.area = {space.origin + bounds.min * space.scale, bounds.size * space.scale};
    // The index that this thing gets at push_back below. The copy in `thing` was made before and
    // keeps its own parent.
    above.parent = static_cast<int>(m_things.size());
    if (node.graphic && node.graphic->IsEnabled()) {
        thing.graphic = node.graphic;
        // Goes into `thing` only: children inherit the alpha of groups, not that of a graphic
        // above them.
        thing.alpha *= node.graphic->GetColor().a;
        if (thing.alpha >= kCovering && node.graphic->CatchesPointer() && !node.graphic->As<Label>()) {
            m_covers.push_back(above.parent);
        }
    }
    // Changes `above` and not `thing`: a mask clips its children, not itself.
    if (node.mask && node.mask->IsEnabled()) {
        above.clip = Overlap(above.clip, thing.area);
    }
    m_things.push_back(std::move(thing));
    for (const std::unique_ptr<CanvasNode>& child : node.children) {
        Add(*child, space, Under(placement, child->local), above);
    }
}

// Later roots are drawn in front, so the last match wins, except that a whole screen never
// replaces a dialog found before it. Bars match neither test and leave the place as it is.
void Sight::FindPlace() {
    bool isDialog = false;
    for (const Thing& thing : m_things) {
        if (thing.parent < 0 && (IsDialog(*thing.object) || (!isDialog && IsWholeScreen(*thing.object)))) {
            isDialog = !IsWholeScreen(*thing.object);
            m_place = thing.object->Name();
        }
    }
}

bool Sight::HasGlidingList() const {
    constexpr float kStanding = 20;  // in canvas units per second; anything slower counts as standing still
    return std::ranges::any_of(m_things, [](const Thing& thing) {
        Ref<ScrollView> list = thing.object->Find<ScrollView>();
        return list && glm::length(list->Velocity()) > kStanding;
    });
}

// ---- How things are related

const Thing* Sight::Of(const SceneObject& object) const {
    // The result points into m_things, so it must not outlive this sight. Null means that the
    // object was hidden when the sight was taken.
    auto thing = std::ranges::find(m_things, &object, [](const Thing& any) { return any.object.Get(); });
    return thing == m_things.end() ? nullptr : &*thing;
}

const Thing* Sight::ListOf(const Thing& thing) const {
    const Thing* above = ParentOf(thing);
    while (above && !above->object->Find<ScrollView>()) {
        above = ParentOf(*above);
    }
    return above;
}

// Looks only at other roots. What hides a thing within its own screen shows up in the hit test of
// WhyNoInput.
const Thing* Sight::CoverOf(const Thing& thing) const {
    for (int index : m_covers) {
        const Thing& cover = m_things[index];
        if (cover.root != thing.root && cover.layer > thing.layer &&
            Overlap(cover.area, cover.clip).Contains(thing.Middle())) {
            return &cover;
        }
    }
    return nullptr;
}

// Relies on m_things being stored depth first: the parts of a thing follow it directly, and the
// first object not below it ends the run. The thing must be an element of m_things itself, not a
// copy.
std::string Sight::TextOn(const Thing& thing) const {
    std::string all;
    for (const Thing* part = &thing; part != m_things.data() + m_things.size(); ++part) {
        if (part != &thing && !part->object->IsBelow(*thing.object)) {
            break;
        }
        if (std::string text = part->Text(); !text.empty() && part->IsInView()) {
            all += (all.empty() ? "" : " ") + text;
        }
    }
    return all;
}

// ---- What a finger reaches

Ref<SceneObject> Sight::HitAt(glm::vec2 place) {
    std::vector<PointerInput::Hit> hits = PointerInput::HitsAt(place);
    return hits.empty() ? nullptr : hits.front().object;
}

Ref<SceneObject> Sight::TakerOf(const Ref<SceneObject>& hit, Purpose purpose) {
    Ref<SceneObject> taker = purpose == Purpose::Drag ? PointerInput::FindHandler<IDrag>(hit)
                                                      : PointerInput::FindHandler<IPointerClick>(hit);
    return taker ? taker : PointerInput::FindHandler<IPointerDown>(hit);
}

std::string Sight::WhyNot(const Thing& thing, Purpose purpose) const {
    if (!thing.IsInView()) {
        return "it is out of view";
    }
    if (const Thing* cover = CoverOf(thing)) {
        return "it is covered by " + cover->Path();
    }
    // Seeing needs no input, so a disabled button can still be seen.
    return purpose == Purpose::See ? "" : WhyNoInput(thing, purpose);
}

/// Why a touch wouldn't reach the thing; empty if it would. The touch must hit the object that takes touches for the
/// thing, or a part of that object. If there is none, as for the words "Tap to continue", anything on the same screen
/// may take it.
std::string Sight::WhyNoInput(const Thing& thing, Purpose purpose) const {
    if (!PointerInput::IsEnabled()) {
        return "the game takes no input";
    }
    Ref<SceneObject> hit = HitAt(thing.Middle());
    Ref<SceneObject> taker = TakerOf(hit, purpose);
    Ref<SceneObject> own = TakerOf(thing.object, purpose);
    // With a taker of its own, the thing itself bounds where the touch may land; without one, its
    // whole screen does.
    const SceneObject& home = own ? *thing.object : *RootOf(thing).object;
    if (!taker || (taker != own && taker.Get() != &home && !taker->IsBelow(home))) {
        // The object that was hit is named only if the thing has a taker and the hit object is
        // part of this sight.
        const Thing* cover = own && hit ? Of(*hit) : nullptr;
        return cover ? "it is covered by " + cover->Path() : "it takes no input";
    }
    Ref<Control> control = taker->Find<Control>();
    if (control && !control->IsInteractable()) {
        return "it is disabled";
    }
    Ref<CarefulButton> careful = taker->Find<CarefulButton>();
    return careful && !careful->TakesTaps() ? "it has only just appeared or changed" : "";
}

std::vector<const Thing*> Sight::Takers(Purpose purpose) const {
    auto takes = [purpose](const SceneObject& object) {
        return purpose == Purpose::Drag ? object.Find<IDrag>() != nullptr
                                        : object.Find<IPointerClick>() || object.Find<IPointerDown>();
    };
    std::vector<const Thing*> takers;
    for (const Thing& thing : m_things) {
        if (takes(*thing.object) && WhyNot(thing, purpose).empty()) {
            takers.push_back(&thing);
        }
    }
    return takers;
}

// ---- Finding

std::vector<const Thing*> Sight::WithText(const Target& target) const {
    std::vector<const Thing*> things;
    for (const Thing& thing : m_things) {
        if (std::string text = thing.Text(); !text.empty() && target.MatchesText(*thing.object, text)) {
            things.push_back(&thing);
        }
    }
    std::ranges::stable_sort(things, &IsReadBefore);
    return things;
}

std::vector<const Thing*> Sight::WithName(const Target& target) const {
    std::vector<const Thing*> things;
    for (const Thing& thing : m_things) {
        if (target.MatchesName(*thing.object)) {
            things.push_back(&thing);
        }
    }
    std::ranges::stable_sort(things, &IsReadBefore);
    return things;
}

std::vector<const Thing*> Sight::FindAll(const Target& target, Purpose purpose) const {
    std::vector<const Thing*> things;
    for (auto way : {&Sight::WithText, &Sight::WithName}) {
        // Names get their turn if no text is left after the unusable ones are erased, so a covered
        // label "Options" doesn't stop the search for an object of that name.
        if (things.empty()) {
            things = (this->*way)(target);
            std::erase_if(things, [&](const Thing* thing) { return !WhyNot(*thing, purpose).empty(); });
        }
    }
    return things;
}

Sight::Search Sight::Find(const Target& target, Purpose purpose) const {
    std::vector<const Thing*> things;
    if (target.Number() == 0) {
        things = WithText(target);
        std::ranges::copy(WithName(target), std::back_inserter(things));
    } else if (auto seen = FindAll(target, Purpose::See); std::ssize(seen) >= target.Number()) {
        // Numbers count the things that can be seen, whether or not they can be used: "Card#3"
        // stays the third card, seen[2], even if the first is disabled. With fewer cards, the
        // search reports that there is no such thing.
        things = {seen[target.Number() - 1]};
    }
    Search search;
    for (const Thing* thing : things) {
        std::string whyNot = WhyNot(*thing, purpose);
        if (whyNot.empty()) {
            return {.found = thing};
        }
        // Out of view or covered, but inside a list: scrolling may help. Numbered targets never
        // get here, as theirs were already seen.
        if (ListOf(*thing) && !WhyNot(*thing, Purpose::See).empty()) {
            search.inLists.push_back(thing);
        }
        search.whyNot = (thing == things.front() ? "" : search.whyNot + "; ") + thing->Path() + ": " + whyNot;
    }
    return search;
}

}  // namespace gridlane
