// Which lesson a flag of the path stands for.
#pragma once

#include <memory>
#include <string>

namespace gridlane {

class FtueLesson;

/// Null for a flag that this version of the game doesn't know.
std::shared_ptr<FtueLesson> MakeLesson(const std::string& tutorialFlag);

}  // namespace gridlane
