// One step of a guide: what the mentor says, what is highlighted, and what the player may touch.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/describe.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// Something on the screen that a guide points at: either the object itself, or a name from lesson_targets.h.
class GuideTarget {
public:
    GuideTarget() = default;
    GuideTarget(std::string_view name) : m_name(name) {}
    GuideTarget(SceneObject& object) : m_object(object) {}
    GuideTarget(const Ref<SceneObject>& object) : m_object(object) {}

    /// A name finds only a visible object, because hidden screens have objects with the same names.
    Ref<SceneObject> Find() const;
    const std::string& Name() const { return m_name; }
    explicit operator bool() const { return m_object || !m_name.empty(); }

    friend bool operator==(const GuideTarget&, const GuideTarget&) = default;

private:
    std::string m_name;
    Ref<SceneObject> m_object;
};

enum class GuideTouch {
    Target,    // only the target can be touched
    Frame,     // a tap on the target goes to the guide, not to the screen
    Anywhere,  // a tap anywhere goes to the guide: the player only reads
    Free,      // a mere hint, which dims and blocks nothing
};

struct GuideStep {
    std::string text{};  // a language key; without one the mentor is silent
    GuideTarget target{};
    GuideTouch touch = GuideTouch::Target;
    std::function<void()> onTap{};  // called for a tap that goes to the guide
    /// With this the player is to drag the target here. It is highlighted as well, and the finger shows the way to it,
    /// or to `dropPlace` within it.
    GuideTarget dropOn{};
    GuideTarget dropPlace{};
    GuideTarget keptInView{};  // neither the mentor's bubble nor the finger covers this
    std::string words{};       // what `text` says, when that has numbers to fill in

    bool LooksLike(const GuideStep& other) const {
        return text == other.text && target == other.target && touch == other.touch && dropOn == other.dropOn;
    }
};

}  // namespace gridlane
