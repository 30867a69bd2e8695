/*
 * Turns authored JSON into Animation objects, the state tables that animators play. A loader
 * registered during static initialisation parses a file and returns a maker, which runs a reader
 * that fills the states and the ways between them. Fields of one to four floats become tracks with
 * eased keys, while other fields become timed events that hold their value as JSON. Nested guards
 * catch errors close to the bad entry, so that reading goes on around it. A state's length is
 * settled last, once its tracks and events are known.
 */
#include "engine/animation/animation.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/animation/state_behaviour.h"
#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/core/file.h"
#include "engine/core/json.h"
#include "engine/scene/component.h"

namespace engine {

DESCRIBED(Animation)
DESCRIBED(StateBehaviour)

namespace {

/// How many floats a field consists of; 0 when it is something else.
int CountFloats(const ValueType& type) {
    auto isFloat = [](const ValueType& value) {
        return value.kind == ValueType::Kind::Float && value.size == sizeof(float);
    };
    bool isRecord = type.kind == ValueType::Kind::Record &&
                    std::ranges::all_of(type.members, [&](const MemberInfo& member) { return isFloat(member.type); });
    size_t count = isFloat(type) || isRecord || type.kind == ValueType::Kind::Floats ? type.size / sizeof(float) : 0;
    // A key stores its value in a glm::vec4, so four floats are the most that fit. A larger field
    // counts as 0 and is then changed by events instead of moving.
    return count <= 4 ? static_cast<int>(count) : 0;
}

/// The index of the float that is called "y" or "a" in a field; -1 if none is.
int IndexOfPart(const ValueType& type, std::string_view part) {
    if (type.kind == ValueType::Kind::Record) {
        // In a record of the floats r, g, b and a, "a" lies at offset 12 and gives 12 / 4 = 3.
        auto member = std::ranges::find(type.members, part, &MemberInfo::name);
        return member == type.members.end() ? -1 : static_cast<int>(member->offset / sizeof(float));
    }
    // Without the length check, find would accept "yz" as index 1. The comparison below turns npos
    // into -1, and likewise "z" on a field of two floats, since 2 < 2 is false.
    size_t index = part.size() == 1 ? std::string_view("xyzw").find(part) : std::string_view::npos;
    return index < type.size / sizeof(float) ? static_cast<int>(index) : -1;
}

class AnimationReader : AuthoredReader {
public:
    using AuthoredReader::AuthoredReader;

    std::shared_ptr<Animation> Read(const Json& json) {
        auto made = std::make_shared<Animation>();
        for (const auto& [key, value] : json.items()) {
            Guarded(key, [&] {
                if (key == "animation") {
                    // Copying the base overwrites whatever has been read so far, so this key must
                    // be visited before the others.
                    auto base = Assets::Get<Animation>(value.get<std::string>());
                    Expect(base != nullptr, "there is no such animation");
                    *made = *base;
                } else if (key == "clock") {
                    ReadValue(ValueType::Of<Animation::Clock>(), &made->clock, value);
                } else if (key == "start") {
                    made->start = value.get<std::string>();
                } else if (key == "next") {
                    made->next = ReadNext(value, 0);
                } else {
                    Expect(key == "states", "an animation has no such part");
                    ReadStates(*made, value);
                }
            });
        }
        return made;
    }

private:
    static void Expect(bool condition, const std::string& otherwise) {
        if (!condition) {
            throw std::runtime_error(otherwise);
        }
    }
    /// Reads a part of the file. An error in it is logged and leaves out only that part.
    template <class F>
    void Guarded(const std::string& place, F&& read) {
        // What was stored before the error stays: if the third of five events is malformed, the
        // first two are kept and the last two are not read.
        try {
            read();
        } catch (const std::exception& error) {
            Complain(place, error.what());
        }
    }

    void ReadStates(Animation& animation, const Json& json) {
        for (const auto& [name, value] : json.items()) {
            // A state that the base already has is replaced at its old index. It is reset
            // completely, so none of the inherited tracks or events mix with the new ones.
            auto present = std::ranges::find(animation.states, name, &Animation::State::name);
            Animation::State& state = present == animation.states.end() ? animation.states.emplace_back() : *present;
            state = {.name = name};
            ReadState(state, value);
        }
    }

    void ReadState(Animation::State& state, const Json& json) {
        for (const auto& [key, value] : json.items()) {
            Guarded(state.name, [&] {
                if (key == "loops") {
                    state.loops = value.get<bool>();
                } else if (key == "fields") {
                    for (const auto& [field, keys] : value.items()) {
                        Guarded(state.name + "." + field, [&] { ReadField(state, field, keys); });
                    }
                } else if (key == "events") {
                    for (const Json& event : value) {
                        state.events.push_back({.time = event.at(0),
                                                .operation = event.at(1),
                                                .argument = event.size() > 2 ? ReadParam(event[2]) : Param()});
                    }
                } else if (key == "behaviours") {
                    for (const auto& [type, fields] : value.items()) {
                        const ClassInfo* info = ClassInfo::Find(type);
                        // A class without a create function can't be instantiated and is refused.
                        // The fields are only stored here, not checked against the class.
                        Expect(info && info->create && info->IsA(StateBehaviour::StaticClass()),
                               "there is no behaviour " + type);
                        state.behaviours.push_back({info, std::make_shared<const Json>(fields)});
                    }
                } else if (key == "next") {
                    state.next = ReadNext(value, 1);
                } else {
                    // The length is accepted here but read after the loop, when the tracks and
                    // events that determine its default are complete.
                    Expect(key == "seconds", "a state has no " + key);
                }
            });
        }
        // Being stable, the sort keeps events of the same time in the order in which they were
        // added.
        std::ranges::stable_sort(state.events, {}, &Animation::Event::time);
        float lastEvent = state.events.empty() ? 0 : state.events.back().time;
        // An authored length wins even if it is shorter than the content. Otherwise the later of
        // the last key and the last event counts: keys up to 0.25 and an event at 0.3 give 0.3.
        state.seconds = json.value("seconds", std::max(state.seconds, lastEvent));
    }

    void ReadField(Animation::State& state, const std::string& name, const Json& keys) {
        // "Glow/Image.color.a" gives slash 5, the object "Glow" and the rest "Image.color.a",
        // which splits into Image, color and a. Without a slash, npos + 1 wraps round to 0 and the
        // object's path is empty.
        size_t slash = name.rfind('/') + 1;  // 0 without one
        std::string_view rest = std::string_view(name).substr(slash);
        Animation::Target target{name.substr(0, slash == 0 ? 0 : slash - 1)};
        std::string part;
        if (rest != "active") {
            size_t dot = rest.find('.');
            size_t secondDot = rest.find('.', dot + 1);
            Expect(dot != std::string_view::npos, "expected a component and its field");
            target.type = ClassInfo::Find(rest.substr(0, dot));
            // Without a second dot the length is huge, and substr cuts it off at the end of the
            // text.
            target.field = target.type ? target.type->FindField(rest.substr(dot + 1, secondDot - dot - 1)) : nullptr;
            Expect(target.field && !target.field->injected && target.type->IsA(Component::StaticClass()),
                   "there is no such field");
            part = secondDot == std::string_view::npos ? "" : rest.substr(secondDot + 1);
        }
        int count = target.field ? CountFloats(target.field->valueType()) : 0;
        if (count > 0) {
            state.tracks.push_back(ReadTrack(target, count, part, keys));
            // The last key in the file is taken as the track's end, so keys have to be listed in
            // order of time. ReadTrack refuses an empty list, which back() relies on.
            state.seconds = std::max(state.seconds, state.tracks.back().keys.back().time);
            return;
        }
        // Reached by "active" and by fields that can't be blended. Each key becomes an event whose
        // non-null value marks it as an assignment, not a call.
        for (const Json& key : keys) {
            state.events.push_back(
                {.time = key.at(0), .target = target, .value = std::make_shared<const Json>(key.at(1))});
        }
    }

    Animation::Track ReadTrack(const Animation::Target& target, int count, const std::string& part, const Json& keys) {
        const ValueType& type = target.field->valueType();
        Animation::Track track{.target = target, .count = count};
        if (!part.empty()) {
            track.first = IndexOfPart(type, part);
            track.count = 1;
            Expect(track.first >= 0, "the field has no " + part);
        }
        for (const Json& json : keys) {
            CurveKey<glm::vec4>& key = track.keys.emplace_back();
            key.time = json.at(0);
            // The value fills the vector from its first float. For a single part it therefore lies
            // in x, even when track.first is 3.
            ReadValue(part.empty() ? type : ValueType::Of<float>(), &key.value, json.at(1));
            if (json.size() > 2) {
                ReadValue(ValueType::Of<EaseCurve>(), &key.ease, json[2]);
            }
        }
        Expect(!track.keys.empty(), "there are no keys");
        return track;
    }

    /// Reads the ways out of a state. `after` is for those without a condition.
    static std::vector<Animation::Next> ReadNext(const Json& json, float after) {
        std::vector<Animation::Next> all;
        for (const Json& way : json) {
            Animation::Next& next = all.emplace_back(Animation::Next{way.at("state")});
            // Kept in a local, because items() refers to the object and a temporary would be gone
            // while the loop runs.
            const Json when = way.value("when", Json::object());
            for (const auto& [parameter, value] : when.items()) {
                auto number = [](const Json& limit) {
                    return limit.is_boolean() ? static_cast<float>(limit.get<bool>()) : limit.get<float>();
                };
                // A single value serves as both limits: true gives 1 to 1, false gives 0 to 0, and
                // [1, 3] gives 1 to 3.
                bool isRange = value.is_array();
                next.when.push_back(
                    {parameter, number(isRange ? value.at(0) : value), number(isRange ? value.at(1) : value)});
            }
            // With conditions, the way is open from the state's beginning unless "after" says
            // otherwise. Without them the caller's default holds: 1 for a state's own ways, 0 for
            // those from every state.
            next.after = way.value("after", next.when.empty() ? after : 0);
        }
        return all;
    }
};

const bool s_loadable = Assets::Register<Animation>(
    {"animations", {".json"}, [](const std::filesystem::path& file, const std::string&) -> Assets::Maker {
         // The maker shares the parsed JSON, so each call builds a new Animation without reading
         // this file again.
         auto json = std::make_shared<const Json>(ParseJson(File::Read(file).value_or("")));
         return [json, file] { return AnimationReader(file.string()).Read(*json); };
     }});

}  // namespace

const Animation::State* Animation::Find(std::string_view state) const {
    // The pointer leads into the states vector and is invalid once that vector grows or is
    // replaced.
    auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? nullptr : &*found;
}

}  // namespace engine
