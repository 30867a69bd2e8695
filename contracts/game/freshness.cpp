/*
 * Lists each Freshness from its constructor to its destructor, so that one call per frame can
 * reach them all and repeat the requests that are due.
 */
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

// Restarts the age, so a failed request is repeated after a minute, not in the next frame.
void Freshness::Asked() {
    m_asked = Game::ServerTime();
    m_isAnswered = false;
}

bool Freshness::IsOutOfDate() const {
    if (!m_asked) {
        return false;
    }
    DateTime now = Game::ServerTime();
    TimeSpan age = std::max(now - *m_asked, *m_asked - now);  // the machine's clock may have been put back meanwhile
    // An answer to a request sent at 23:50 expires at 00:00, after ten minutes.
    return m_isAnswered ? age >= kLongestLife || now.Date() != m_asked->Date() : age >= kPauseAfterFailure;
}

void Freshness::AskAgainWhereOutOfDate() {
    // Walks a copy, because m_ask may create another Freshness and so change the list.
    for (Freshness* one : std::vector(All())) {
        if (one->IsOutOfDate()) {
            one->m_ask();
        }
    }
}

}  // namespace gridlane
