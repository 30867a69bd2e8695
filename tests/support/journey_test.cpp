/*
 * Sets up a journey from the running test's name and the environment, and completes it only if the
 * test hasn't failed.
 */
#include "tests/support/journey_test.h"

#include <spdlog/spdlog.h>

#include "tools/play/script.h"

namespace gridlane {

namespace {

// A variable that is set but empty counts as set, so the default isn't used for it.
std::string Asked(const char* variable, const char* otherwise) {
    const char* value = std::getenv(variable);
    return value ? value : otherwise;
}

Journey::Setup SetupOfThisTest() {
    std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
    // Names of parameterized tests contain slashes, which would act as folders in file names.
    std::ranges::replace(name, '/', '_');
    Arguments asked({Asked("GRIDLANE_WINDOW", "1280x720"), Asked("GRIDLANE_SEED", "1")});
    std::filesystem::path sounds = Asked("GRIDLANE_SOUNDS", "");
    spdlog::set_level(Asked("GRIDLANE_LOG", "").empty() ? spdlog::level::off : spdlog::level::info);
    // Without a folder the path for the sound stays empty; appending the name would give a file in
    // the current folder.
    return {.name = name,
            .pictures = Asked("GRIDLANE_PICTURES", ""),
            .sound = sounds.empty() ? sounds : sounds / (name + ".wav"),
            .window = asked.Size(0),
            .language = Asked("GRIDLANE_LANGUAGE", "EN"),
            .seed = asked.Count(1)};
}

}  // namespace

JourneyTest::JourneyTest() : Journey(SetupOfThisTest()) {
    if (!Asked("GRIDLANE_CHEAT", "").empty()) {
        LetCheatListen();
    }
}

void JourneyTest::TearDown() {
    if (!HasFailure()) {
        Finish();
    }
}

std::string JourneyTest::FailureOf(const std::function<void()>& steps) {
    // Catches only a failed step; other exceptions pass through.
    try {
        steps();
        return "";
    } catch (const JourneyFailure& failure) {
        return failure.what();
    }
}

}  // namespace gridlane
