// One moment of being led: what the mentor says, what is lit, and what the player may touch.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/describe.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// Something on the screen: that very object, or a name of lesson_targets.h.
class GuideTarget {
public:
    GuideTarget() = default;
    GuideTarget(std::string_view name) : m_name(name) {}
    GuideTarget(SceneObject& object) : m_object(object) {}
    GuideTarget(const Ref<SceneObject>& object) : m_object(object) {}

    /// A name only finds what can be seen: hidden screens have objects of the same names.
    Ref<SceneObject> Find() const;
    const std::string& Name() const { return m_name; }
    explicit operator bool() const { return m_object || !m_name.empty(); }

    friend bool operator==(const GuideTarget&, const GuideTarget&) = default;

private:
    std::string m_name;
    Ref<SceneObject> m_object;
};

enum class GuideTouch {
    Target,    // touches reach what is lit, and nothing else
    Frame,     // a tap on what is lit is the guide's own
    Anywhere,  // any tap is: the step is there to be read
    Free,      // a mere hint, which dims and blocks nothing
};

struct GuideStep {
    static constexpr int kSilent = -1;

    int part = kSilent;  // which of the guide's texts
    GuideTarget target{};
    GuideTouch touch = GuideTouch::Target;
    std::function<void()> onTap{};  // for a tap that is the guide's own
    /// Makes it a drag from the target: this is lit as well, and the finger travels there, or to a place within it.
    GuideTarget dropOn{};
    GuideTarget dropPlace{};
    std::string words{};  // in place of the part's text, where that has figures to be filled in

    bool LooksLike(const GuideStep& other) const {
        return part == other.part && target == other.target && touch == other.touch && dropOn == other.dropOn;
    }
};

}  // namespace gridlane
