// What the game does until festivals exist: their sync brings none.
#include "contracts/festivals/festival_event_code.h"
#include "contracts/game/module_table.h"
#include "foundation/events/event_router.h"

namespace gridlane {

namespace {

// Answers each request for a festival sync with success at once and passes no data along, so that
// whoever waits for the answer can go on.
class QuietFestivals final : public Component {
    DESCRIBE(QuietFestivals, Component)
protected:
    // Listens from its creation on, as a request before that would find no one to answer.
    void OnCreated() override {
        m_subscription = EventRouter::Global().Subscribe(this, {FestivalEventCode::REQUEST_SYNC_MAIN_PLAYER_DATA},
                                                         &QuietFestivals::OnSync);
    }

private:
    void OnSync() { Route(FestivalEventCode::REQUEST_SYNC_MAIN_PLAYER_DATA_SUCCESS); }

    RouterSubscription m_subscription;
};
DESCRIBED(QuietFestivals)

const bool s_registered = ModuleTable::Register<QuietFestivals>();

}  // namespace

}  // namespace gridlane
