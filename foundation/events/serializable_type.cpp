/*
 * Turns a stored type name into type information on first use and keeps the result. Type calls one
 * of two Find overloads, whose unused pointer parameter only selects between classes and enums.
 */
#include "foundation/events/serializable_type.h"

#include "analytics/analytics_event_code.h"
#include "game/game_event_code.h"
#include "modes/single_player/festival_event_code.h"
#include "onboarding/tutorial_story.h"
#include "player/currency_event.h"
#include "progression/battle_pass_event_code.h"
#include "race_view/audio_event_code.h"
#include "ui/framework/ui_event_code.h"

namespace gridlane {

namespace {

const ClassInfo* Find(const std::string& name, const ClassInfo*) {
    return ClassInfo::Find(name);
}

// Knows just the enums listed here. A name outside the list gives null, so a new serializable enum
// has to be added.
const EnumType* Find(const std::string& name, const EnumType*) {
    static const std::array kTypes{&TypeOf<GameEventCode>(),      &TypeOf<UIEventCode>(),
                                   &TypeOf<AnalyticsEventCode>(), &TypeOf<AudioEventCode>(),
                                   &TypeOf<FestivalEventCode>(),  &TypeOf<BattlePassEventCode>(),
                                   &TypeOf<CurrencyEvent>(),      &TypeOf<TutorialStory>()};
    auto at = std::ranges::find(kTypes, name, &EnumType::Name);
    return at == kTypes.end() ? nullptr : *at;
}

}  // namespace

template <class Info>
const Info* SerializableType<Info>::Type() const {
    if (!IsSet()) {
        throw TypeUnsetException("Cannot get the type of a SerializableType if the type is unset.");
    }
    if (!m_type) {
        // A failed lookup leaves null behind, so the next call searches again.
        m_type = Find(m_typeName, m_type);
    }
    return m_type;
}

// The body of Type is visible only here, so both variants are instantiated here for other sources
// to link against.
template class SerializableType<ClassInfo>;
template class SerializableType<EnumType>;

}  // namespace gridlane
