/*
 * Presents the record of one lesson as a single-player match. Name, quote and opponents come from
 * the lesson record that the match shares. The challenge set is looked up on first demand and then
 * kept, and the weather is read through it.
 */
#include "features/onboarding/ftue/ftue_match_data.h"

#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_set_list.h"
#include "platform/languages/localisation.h"

namespace gridlane {

FtueMatchData::FtueMatchData(std::shared_ptr<const FtueLessonData> lesson, int matchIndex)
    : m_lesson(std::move(lesson)), m_matchIndex(matchIndex) {
    m_opponent.SetData(m_lesson->m_opponents);
}

std::string FtueMatchData::Name() const {
    return m_lesson->m_displayName.empty() ? m_lesson->m_name : m_lesson->m_displayName;
}

const ChallengeSetData* FtueMatchData::GetChallengeSetData() const {
    const GUID& id = m_lesson->m_challengeSetId;
    if (!m_challengeSet) {
        m_challengeSet = DesignTable<ChallengeSetList>()->GetEntryByGuid(id);
    }
    if (!m_challengeSet) {
        // Keeping the empty set in the cache means that a missing entry is looked up and logged
        // only once per match. An invalid id counts as a lesson without a challenge set, so it
        // isn't logged.
        static const ChallengeSetData kEmpty;
        m_challengeSet = &kEmpty;
        if (id.IsValid()) {
            DebugUtils::LogError(this, "ChallengeSetData GUID " + id.ToString() + " does not exist!",
                                 "CacheChallengeSetData");
        }
    }
    return m_challengeSet;
}

std::string FtueMatchData::Quote() const {
    return m_lesson->m_flavourText.empty() ? "" : Localisation::Localise(m_lesson->m_flavourText);
}

WeatherType FtueMatchData::GetWeatherType() const {
    return GetChallengeSetData()->GetWeatherType();
}

}  // namespace gridlane
