#include "contracts/game/freshness.h"

#include <vector>

#include "contracts/game/game.h"

namespace gridlane {

namespace {

const TimeSpan kLongestLife = TimeSpan::FromSeconds(3600);
const TimeSpan kPauseAfterFailure = TimeSpan::FromSeconds(60);

std::vector<Freshness*>& All() {
    static std::vector<Freshness*> all;
    return all;
}

}  // namespace

Freshness::Freshness(std::function<void()> ask) : m_ask(std::move(ask)) {
    All().push_back(this);
}

Freshness::~Freshness() {
    std::erase(All(), this);
}

void Freshness::Asked() {
    m_asked = Game::ServerTime();
    m_isAnswered = false;
}

bool Freshness::IsOutOfDate() const {
    if (!m_asked) {
        return false;
    }
    DateTime now = Game::ServerTime();
    return m_isAnswered ? now - *m_asked >= kLongestLife || now.Date() != m_asked->Date()
                        : now - *m_asked >= kPauseAfterFailure;
}

void Freshness::AskAgainWhereOutOfDate() {
    for (Freshness* one : std::vector(All())) {
        if (one->IsOutOfDate()) {
            one->m_ask();
        }
    }
}

}  // namespace gridlane
