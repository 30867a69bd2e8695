/*
 * Keeps the tracks and the player's records in step with what the server sends, and answers
 * queries about both. Track records are merged into a list sorted by end date, player records into
 * a map with the track's id as key. The two are joined only by that id: UpdatePlayerData drops
 * stored records whose track isn't in the list, and GetGoals looks up the player's record to split
 * a track's goals by completion.
 */
#include "features/progression/achievements/tracks/achievements_data_collection.h"

#include <algorithm>

#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

using enum AchievementsTrackType;

void AchievementsDataCollection::UpdateAchievementsData(const RecordList<AchievementsTrackDto>& records, DateTime now) {
    for (const auto& record : records) {
        // A null record or a missing type becomes 0. That value has to be Invalid, since the type
        // tests below are all that keeps a null record from being dereferenced.
        auto type = static_cast<AchievementsTrackType>(record ? record->type.value_or(0) : 0);
        if (FeatureSetManager::DailyObjectivesAchievements()) {
            if (type != Invalid && !(type == Onboarding && m_doRemoveOnboardingTrack)) {
                CreateOrUpdate(*record, now);
            }
        } else if (type == Onboarding) {
            CreateOrUpdate(*record, now);
            break;
        }
    }
    // Sorted after the loop because an update may also move the end of a known track. The lookup
    // by type returns the first match, so of several tracks of one type it gives the one that ends
    // first.
    std::ranges::stable_sort(m_trackDataList, {}, &AchievementsTrackData::EndDate);
}

void AchievementsDataCollection::CreateOrUpdate(const AchievementsTrackDto& record, DateTime now) {
    // A known track is updated in place, so whoever holds its shared pointer sees the new data.
    if (AchievementsTrack track = GetAchievementsTrackData(record.id.value_or(""))) {
        track->Update(record, now);
    } else {
        m_trackDataList.push_back(std::make_shared<AchievementsTrackData>(record, now));
    }
}

void AchievementsDataCollection::UpdatePlayerData(const RecordList<AchievementsPlayerDatumDto>& records) {
    // Removes records of unknown tracks, but only old ones: the record of a new track comes before the track.
    std::erase_if(m_playerDatums, [this](const auto& entry) { return !GetAchievementsTrackData(entry.first); });
    for (const auto& record : records) {
        if (!record) {
            continue;
        }
        // The lookup adds a null entry for a new track, which the else branch fills at once.
        // Whether the track exists isn't checked here; if it is still unknown at the next call,
        // the erasure above removes the record.
        if (auto& datum = m_playerDatums[record->achievementTrackId.value_or("")]) {
            datum->Update(*record);
        } else {
            datum = std::make_shared<AchievementsPlayerDatum>(*record);
        }
    }
}

void AchievementsDataCollection::RemoveAchievementTrack(AchievementsTrackType type) {
    // When no track has that type the lookup gives null, which equals no element of the list, so
    // nothing is removed.
    std::erase(m_trackDataList, GetAchievementsTrackData(type));
}

AchievementsTrack AchievementsDataCollection::GetAchievementsTrackData(const std::string& trackId) const {
    auto track = std::ranges::find(m_trackDataList, trackId, &AchievementsTrackData::Id);
    return track == m_trackDataList.end() ? nullptr : *track;
}

AchievementsTrack AchievementsDataCollection::GetAchievementsTrackData(AchievementsTrackType type) const {
    auto track = std::ranges::find(m_trackDataList, type, &AchievementsTrackData::Type);
    return track == m_trackDataList.end() ? nullptr : *track;
}

std::shared_ptr<AchievementsPlayerDatum> AchievementsDataCollection::GetAchievementsPlayerDatum(
    const std::string& trackId) const {
    auto datum = m_playerDatums.find(trackId);
    return datum == m_playerDatums.end() ? nullptr : datum->second;
}

AchievementsGoals AchievementsDataCollection::GetGoals(const AchievementsTrackData& track, bool areComplete) const {
    std::shared_ptr<AchievementsPlayerDatum> datum = GetAchievementsPlayerDatum(track.Id());
    AchievementsGoals goals = track.Goals();
    std::erase_if(goals, [&](const AchievementsGoal& goal) {
        const AchievementsGoalProgressData* progress = datum ? datum->GetGoalProgress(goal->Id) : nullptr;
        // A goal without progress, or a player without a record, counts as not completed.
        return (progress && progress->IsComplete) != areComplete;
    });
    return goals;
}

}  // namespace gridlane
