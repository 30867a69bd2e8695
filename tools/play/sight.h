// What a person in front of the window sees in one moment, and what their finger would reach.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/canvas_node.h"
#include "engine/ui/scroll_view.h"
#include "tools/play/target.h"

namespace gridlane {

/// An object of the interface that is switched on and not faded out. All places are in pixels of the window.
struct Thing {
    Ref<SceneObject> object;
    Ref<Graphic> graphic;  // null if the object has no enabled graphic
    Rect area;
    Rect clip;    // the part that masks and the window leave visible
    float alpha;  // including the alpha of its graphic
    bool takesPointer;
    int parent;  // an index into the things of the sight; -1 for a screen, popup or dialog
    int root;    // the index of that screen, popup or dialog
    int layer;   // higher ones are drawn later; equal ones in the order of the things

    /// The middle of its visible part.
    glm::vec2 Middle() const;
    /// Whether its own middle is visible, or it is too large for the view.
    bool IsInView() const;
    /// The text of a label; empty for everything else.
    std::string Text() const;
    /// "OptionsScreen/List/Music"
    std::string Path() const;
};

enum class Purpose { See, Tap, Drag };

/// Everything that can be seen in one frame. It is valid until the next one.
class Sight {
public:
    /// An empty sight.
    Sight() = default;
    static Sight Now();

    const std::vector<Thing>& Things() const { return m_things; }
    /// Where the player is: the name of the foremost dialog or popup, else of the screen. Empty if there is none.
    const std::string& Place() const { return m_place; }
    /// Whether a screen or popup is just appearing or disappearing.
    bool IsChanging() const { return m_isChanging; }
    bool HasGlidingList() const;

    struct Search {
        const Thing* found = nullptr;
        std::vector<const Thing*> inLists{};  // things that could be used after scrolling
        std::string whyNot = "there is no such thing";
    };
    Search Find(const Target& target, Purpose purpose) const;
    /// All things that fit the target and the purpose, in the order in which one reads them: those with that text, or
    /// if there are none, those with that name.
    std::vector<const Thing*> FindAll(const Target& target, Purpose purpose) const;
    /// All things that react to a tap or a drag themselves.
    std::vector<const Thing*> Takers(Purpose purpose) const;
    /// Why the thing can't be used for that purpose; empty if it can.
    std::string WhyNot(const Thing& thing, Purpose purpose) const;

    /// The texts that can be seen on a thing and below it, with a space between them.
    std::string TextOn(const Thing& thing) const;
    const Thing* Of(const SceneObject& object) const;
    const Thing* ParentOf(const Thing& thing) const { return thing.parent < 0 ? nullptr : &m_things[thing.parent]; }
    const Thing& RootOf(const Thing& thing) const { return m_things[thing.root]; }
    /// The nearest thing above it in the hierarchy that scrolls.
    const Thing* ListOf(const Thing& thing) const;
    /// The thing of another screen or popup that covers it.
    const Thing* CoverOf(const Thing& thing) const;

    /// The foremost object that catches the pointer at that place, and the object that gets a tap or a drag on another
    /// object.
    static Ref<SceneObject> HitAt(glm::vec2 place);
    static Ref<SceneObject> TakerOf(const Ref<SceneObject>& hit, Purpose purpose);

private:
    struct Space;
    void Add(const CanvasNode& node, const Space& space, const Placement& placement, Thing above);
    void FindPlace();
    std::vector<const Thing*> WithText(const Target& target) const;
    std::vector<const Thing*> WithName(const Target& target) const;
    std::string WhyNoInput(const Thing& thing, Purpose purpose) const;

    std::vector<Thing> m_things;  // each thing comes before those below it in the hierarchy
    std::vector<int> m_covers;    // the indices of those that hide what lies behind them
    std::string m_place;
    bool m_isChanging = false;
};

Rect Overlap(const Rect& a, const Rect& b);

}  // namespace gridlane
