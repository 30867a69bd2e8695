// The states of an animator as data: what moves in each, and what leads from one to the next.
//
//   data/animations/Star.json
//   {
//       "animation": "Screen",                                  another one whose states this one has as well
//       "clock": "Interface",
//       "start": "Off",                                         the animator begins at the end of this state
//       "states": {
//           "On": {
//               "fields": {
//                   "CanvasGroup.alpha": [[0.25, 1, "OutCubic"]],
//                   "Glow/Image.color.a": [[0, 0], [0.1, 1], [0.25, 0]],
//                   "Glow/active": [[0, true], [0.25, false]]
//               },
//               "events": [[0.2, "OnStarShown"], [0.25, "PlaySound", 3]],
//               "behaviours": {"RouteEvent": {"m_code": "UIEventCode.Card_Keep"}},
//               "next": [{"state": "Idle"}]
//           },
//           "Idle": {"seconds": 2, "loops": true, "fields": {...}, "next": [{"state": "Off", "when": {"Hide": true}}]},
//           "Off": {"fields": {"CanvasGroup.alpha": [[0.2, 0, "InCubic"]]}}
//       },
//       "next": [{"state": "On", "when": {"Show": true, "Count": [1, 3]}}]      from every state
//   }
//
// A field is named by the object's path from the animator's, the component and the field, and one of its parts if only
// that is meant. Keys are [seconds, value, ease]. A field without a key at 0 starts from the value that it has.
// Numbers, vectors and colours move from key to key; everything else changes at its key.
#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/core/describe.h"
#include "engine/core/json_fwd.h"

namespace engine {

/// An asset, shared by all animators that play it.
class Animation : public Object {
    DESCRIBE(Animation, Object, name)
public:
    /// The interface's clock goes on while the game's time stands still. It counts a frame in which much was built as a
    /// short one, so that no movement is swallowed.
    NAMED_ENUM_IN_CLASS(Clock, int, Game, Interface)

    struct Target {
        std::string object{};             // path from the animator's object; empty: that object
        const ClassInfo* type = nullptr;  // the component's class; null: the object itself is switched on and off
        const FieldInfo* field = nullptr;
    };
    /// A field, or a part of it, that moves.
    struct Track {
        Target target{};
        int first = 0;  // index of the first float in the field that moves
        int count = 1;
        std::vector<CurveKey<glm::vec4>> keys{};
    };
    /// At a moment of the state a field gets another value, or an operation is called on the nearest component that has
    /// it, from the animator's object upwards.
    struct Event {
        float time = 0;
        Target target{};
        std::shared_ptr<const Json> value{};  // null: the event calls an operation
        std::string operation{};
        Param argument{};
    };
    /// Holds while a parameter of the animator lies between two numbers. A trigger or a flag that is set is 1.
    struct Condition {
        std::string parameter{};
        float least = 1;
        float most = 1;
    };
    struct Next {
        std::string state{};
        std::vector<Condition> when{};
        float after = 1;  // how far the state before must have played: 1 is its end
    };
    struct Behaviour {
        const ClassInfo* type;
        std::shared_ptr<const Json> fields;
    };
    struct State {
        std::string name{};
        float seconds = 0;
        bool loops = false;
        std::vector<Track> tracks{};
        std::vector<Event> events{};  // in the order of their times
        std::vector<Behaviour> behaviours{};
        std::vector<Next> next{};
    };

    std::string name;
    Clock clock = Clock::Game;
    std::string start;  // empty: nothing plays at first
    std::vector<State> states;
    std::vector<Next> next;  // ways out of every state, except to itself

    const State* Find(std::string_view state) const;
};

}  // namespace engine
