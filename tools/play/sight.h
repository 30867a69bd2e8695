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
    Ref<Graphic> graphic;  // none when it has none that is enabled
    Rect area;
    Rect clip;    // what masks and the window leave of it
    float alpha;  // with that of its graphic
    bool takesPointer;
    int parent;  // among the things of its sight; -1 for a screen, popup or dialog
    int root;    // that screen
    int layer;   // higher ones are drawn later; equal ones in the order of the things

    /// The middle of what is in view of it.
    glm::vec2 Middle() const;
    /// Whether its own middle is, or else it is too large for the view.
    bool IsInView() const;
    /// Empty for all but labels.
    std::string Text() const;
    /// "OptionsScreen/List/Music"
    std::string Path() const;
};

enum class Purpose { See, Tap, Drag };

/// Good until the next frame.
class Sight {
public:
    /// Sees nothing.
    Sight() = default;
    static Sight Now();

    const std::vector<Thing>& Things() const { return m_things; }
    /// Where the player is: the foremost dialog or popup, else the screen. Empty when there is none.
    const std::string& Place() const { return m_place; }
    /// A screen or popup comes or goes.
    bool IsChanging() const { return m_isChanging; }
    bool HasGlidingList() const;

    struct Search {
        const Thing* found = nullptr;
        std::vector<const Thing*> inLists{};  // might do after scrolling
        std::string whyNot = "there is no such thing";
    };
    Search Find(const Target& target, Purpose purpose) const;
    /// All that will do, in the order of reading: those with that text or, without any, those with that name.
    std::vector<const Thing*> FindAll(const Target& target, Purpose purpose) const;
    /// All that takes a tap or a drag itself.
    std::vector<const Thing*> Takers(Purpose purpose) const;
    /// Empty when it will do.
    std::string WhyNot(const Thing& thing, Purpose purpose) const;

    /// The texts that can be seen on a thing and below it, with a space between them.
    std::string TextOn(const Thing& thing) const;
    const Thing* Of(const SceneObject& object) const;
    const Thing* ParentOf(const Thing& thing) const { return thing.parent < 0 ? nullptr : &m_things[thing.parent]; }
    const Thing& RootOf(const Thing& thing) const { return m_things[thing.root]; }
    /// The nearest one above it that scrolls.
    const Thing* ListOf(const Thing& thing) const;
    /// What of another screen or popup is drawn over it.
    const Thing* CoverOf(const Thing& thing) const;

    /// The foremost object that catches the pointer there, and who hears a tap or a drag on an object.
    static Ref<SceneObject> HitAt(glm::vec2 place);
    static Ref<SceneObject> TakerOf(const Ref<SceneObject>& hit, Purpose purpose);

private:
    struct Space;
    void Add(const CanvasNode& node, const Space& space, const Placement& placement, Thing above);
    void FindPlace();
    std::vector<const Thing*> WithText(const Target& target) const;
    std::vector<const Thing*> WithName(const Target& target) const;
    std::string WhyNoInput(const Thing& thing, Purpose purpose) const;

    std::vector<Thing> m_things;  // each before those below it
    std::vector<int> m_covers;    // those that hide what lies beneath
    std::string m_place;
    bool m_isChanging = false;
};

Rect Overlap(const Rect& a, const Rect& b);

}  // namespace gridlane
