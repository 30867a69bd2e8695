// Turns the sheets of the lessons into the records that the game gets.
#pragma once

#include <memory>

#include "server/onboarding/lesson_list.h"

namespace gridlane {

struct CardRecordDto;
struct FlexibleCardPackDto;
struct RewardedAdConfigDto;

inline constexpr const char* kLessonPathId = "driving_school";

/// The whole path: its lessons and their packs.
std::shared_ptr<RewardedAdConfigDto> LessonPath();
std::shared_ptr<FlexibleCardPackDto> RecordOf(const LessonPack& pack);
/// A card that a lesson lends, or races against.
std::shared_ptr<CardRecordDto> RecordOf(const LessonCar& car);

}  // namespace gridlane
