// Makes the lesson that belongs to a flag of the server's path.
#pragma once

#include <memory>
#include <string>

namespace gridlane {

class FtueLesson;

/// Null for a flag that this version of the game doesn't know.
std::shared_ptr<FtueLesson> MakeLesson(const std::string& tutorialFlag);

}  // namespace gridlane
