/*
 * On the frame in which space goes down, passes each query through the same pipeline and logs how
 * many cars it finds; a null result counts as 0.
 */
#include "tools/filter_system_test/filter_system_test.h"

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "engine/core/log.h"
#include "engine/program/input.h"

namespace gridlane {

DESCRIBED(FilterSystemTest)

void FilterSystemTest::OnFrame() {
    if (Input::WentDown(Key::Space)) {
        for (const std::string& query : m_testQuery) {
            auto cars = m_pipeline.ApplyFilterForCardData(query, Game::CardList()->AllCards());
            Log::Info(fmt::format("{} cars for {}", cars ? cars->size() : 0, query));
        }
    }
}

}  // namespace gridlane
