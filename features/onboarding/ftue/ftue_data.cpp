/*
 * Turns the server's progress record into the path of lessons and the state of each. The path
 * makes its lessons on the calling thread, sorts them into those of the campaign and those on
 * demand, and then fills in their cards in parallel. States are kept apart from the lessons and
 * are looked up by lesson id, so a record may bring either part without the other.
 */
#include "features/onboarding/ftue/ftue_data.h"

#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "engine/program/workers.h"
#include "network/records/ftue_records.h"
#include "network/records/rewarded_ad_records.h"

namespace gridlane {

namespace {

bool Lists(const OptionalList<OptionalText>& ids, const std::string& id) {
    return std::ranges::any_of(*ids, [&id](const OptionalText& listed) { return *listed == id; });
}

// Null entries are skipped, and if a lesson is listed twice, its later flag wins. One unknown
// state rejects the whole record, not just that flag.
std::map<std::string, TutorialStoryState> ReadFlags(const OptionalRecords<NewFtueFlagDto>& flags) {
    if (!flags) {
        throw FormatError("The progress of the lessons has no flags");
    }
    std::map<std::string, TutorialStoryState> states;
    for (const std::shared_ptr<NewFtueFlagDto>& flag : *flags) {
        if (!flag) {
            continue;
        }
        std::optional<TutorialStoryState> state = EnumFromText<TutorialStoryState>(*flag->state);
        if (!state) {
            throw FormatError("'" + *flag->state + "' is no state of a lesson");
        }
        states[*flag->lessonId] = *state;
    }
    return states;
}

}  // namespace

FtuePath::FtuePath(const RewardedAdConfigDto& config)
    : m_id(*config.path->id),
      m_name(*config.path->name),
      m_doUseNewTutorial(config.path->useNewTutorial.value_or(false)) {
    RecordList<NewFtueLessonDto> records = *config.lessons;
    // Nulls must go before the lessons are made, because lessons[i] and records[i] are paired by
    // position further down.
    std::erase(records, nullptr);
    std::vector<std::shared_ptr<FtueLessonData>> lessons;
    for (const std::shared_ptr<NewFtueLessonDto>& record : records) {
        const auto& lesson = lessons.emplace_back(std::make_shared<FtueLessonData>(*record));
        // A lesson in both lists counts as a campaign lesson. One in neither is still filled, but
        // is dropped when the constructor returns.
        if (Lists(config.path->campaignLessons, lesson->m_id)) {
            // The order follows the lesson records, not the list of ids: the first campaign lesson
            // found gets 0, the next 1.
            lesson->m_lessonOrderId = static_cast<int>(m_campaignLessons.size());
            m_campaignLessons.push_back(lesson);
        } else if (Lists(config.path->onDemandLessons, lesson->m_id)) {
            // With three ids in the list, every lesson on demand gets 2.
            lesson->m_lessonOrderId = static_cast<int>(config.path->onDemandLessons->size()) - 1;
            m_onDemandLessons.push_back(lesson);
        }
    }

    std::vector<std::future<void>> fillings;
    for (size_t i = 0; i < lessons.size(); ++i) {
        fillings.push_back(Workers::Run([&lesson = *lessons[i], &record = *records[i], now = Game::ServerTime()] {
            lesson.FillCards(record, now);
        }));
    }
    // Waits for all of them first: get() may throw an error, and the others would still be writing to the lessons.
    std::ranges::for_each(fillings, &std::future<void>::wait);
    std::ranges::for_each(fillings, &std::future<void>::get);
}

FtueProgress::FtueProgress(const NewFtueProgressDto& record) : m_flags(ReadFlags(record.flags)) {}

FtueProgress::FtueProgress(const UserFtueProgressDto& record) : m_flags(ReadFlags(record.flags)) {}

TutorialStoryState FtueProgress::StateOf(const std::string& lessonId) const {
    // A lesson without a flag hasn't been started.
    auto flag = m_flags.find(lessonId);
    return flag == m_flags.end() ? TutorialStoryState::None : flag->second;
}

FtueData::FtueData(const FtueProgressV2Dto& record)
    : m_ftuePath(record.config && record.config->path ? std::make_shared<FtuePath>(*record.config) : nullptr),
      m_progress(record.state ? std::make_shared<FtueProgress>(*record.state) : nullptr) {}

}  // namespace gridlane
