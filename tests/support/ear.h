// Listens to the game for a test: to some of its events, and to what it sounds like.
#pragma once

#include <algorithm>

#include "engine/scene/scene.h"
#include "engine/sound/sound_source.h"
#include "foundation/events/event_router.h"

namespace gridlane {

class Ear : public Object {
public:
    explicit Ear(std::vector<EnumValue> codes)
        : m_subscription(EventRouter::Global().Subscribe(this, CodesFor<EnumValue, const Param&>(std::move(codes)),
                                                         &Ear::OnEvent)) {}
    explicit Ear(const EnumType& type) : m_subscription(EventRouter::Global().Subscribe(this, type, &Ear::OnEvent)) {}

    /// The events since the last call, with what they carry: "TopBar_Show", "Play_OneShotSound Currency".
    std::vector<std::string> Take() { return std::exchange(m_heard, {}); }
    /// The same, without what they carry.
    std::vector<std::string> TakeNames() {
        std::vector<std::string> heard = Take();
        for (std::string& event : heard) {
            event = event.substr(0, event.find(' '));
        }
        return heard;
    }

    Param last;  // what the last event carried

private:
    void OnEvent(EnumValue code, const Param& parameter) {
        std::string name = ToText(code);
        m_heard.push_back(name.substr(name.find('.') + 1) + (parameter ? " " + parameter.ToString() : ""));
        last = parameter;
    }
    std::vector<std::string> m_heard;
    RouterSubscription m_subscription;
};

/// Whether that sound file is playing.
inline bool IsHeard(std::string_view clip) {
    return std::ranges::any_of(Scene::FindAll<SoundSource>(Inactive::Skip),
                               [&](const auto& source) { return source->IsPlaying() && source->Clip()->name == clip; });
}

}  // namespace gridlane
