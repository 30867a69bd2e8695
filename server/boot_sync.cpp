// The player's whole state, asked for at each start of the game. The features add their shares.
#include "network/requests/boot_sync_request.h"
#include "server/game_server.h"
#include "server/onboarding/openings.h"
#include "server/onboarding/stories.h"
#include "server/store/webshop.h"

namespace gridlane {

namespace {

void Sync(Call& call, const BootSyncRequest&, GameSyncResponseDto& answer) {
    BeginAnewWithoutLessons(call);
    Webshop::Deliver(call);
    GiveOwedFreeUpgrades(call);
    BootSyncPart::AddAll(call, answer);
}
const Endpoint s_sync(&Sync);

void AddTerms(Call& call, GameSyncResponseDto& answer) {
    if (!call.server.TermsDate().empty()) {
        answer.configVars = std::make_shared<ConfigVars>();
        answer.configVars->TosDate = call.server.TermsDate();
    }
}
const BootSyncPart s_terms(&AddTerms);

}  // namespace

}  // namespace gridlane
