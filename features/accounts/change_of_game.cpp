/*
 * Builds the warning shown before a linked account replaces the game on this device, and decides
 * whether that warning is needed. Both depend on whether a boot sync has succeeded: until then the
 * deck, level and balances can't be relied on, so the decision falls back on the caller's flag and
 * the message leaves the belongings out.
 */
#include "features/accounts/change_of_game.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"

namespace gridlane {

namespace {

bool IsGameKnown() {
    return Game::Find<INetworkSyncService>()->HasBootSyncSucceeded();
}

std::string Belongings() {
    Ref<ICurrencyService> currency = Game::Find<ICurrencyService>();
    return Localisation::LocaliseFormat("CHANGE_OF_GAME_BELONGINGS", Game::Find<IPlayerLevelService>()->Level(),
                                        Game::Find<IPlayerDeckService>()->KeptCards().size(),
                                        currency->GetBalance(CurrencyType::Cash),
                                        currency->GetBalance(CurrencyType::Gold));
}

}  // namespace

// After a sync only the kept cards count: a player with no kept cards but 500 gold gets false.
// Before it, anybody who isn't new is assumed to have something to lose.
bool ChangeOfGame::WouldLoseSomething(bool isNewPlayer) {
    return IsGameKnown() ? !Game::Find<IPlayerDeckService>()->KeptCards().empty() : !isNewPlayer;
}

void ChangeOfGame::Ask(ESocialProvider provider, std::function<void(bool)> answered) {
    // Any linked social type in the user token counts as a way back to the present game, whichever
    // provider is being asked about.
    bool hasWayBack = !CorvexBackend::Get()->UserTokenSocialTypes().empty();
    std::string message = Localisation::LocaliseFormat("CHANGE_OF_GAME", NameOf(provider)) + " " +
                          Localisation::Localise(hasWayBack ? "CHANGE_OF_GAME_LINKED" : "CHANGE_OF_GAME_LOST");
    if (IsGameKnown()) {
        message += "\n\n" + Belongings();
    }
    SystemDialog::ShowSystemDialog(
        Localisation::Localise("CHANGE_OF_GAME_TITLE"), message, Localisation::Localise("CHANGE_OF_GAME_YES"),
        Localisation::Localise("CHANGE_OF_GAME_NO"), std::move(answered), SystemDialog::Look::Warning);
}

std::string ChangeOfGame::NameOf(ESocialProvider provider) {
    switch (provider) {
        case ESocialProvider::k_eFacebook:
            return "Facebook";
        case ESocialProvider::k_eGooglePlayGameServices:
            return "Google Play";
        case ESocialProvider::k_eAmazon:
            return "Amazon";
        case ESocialProvider::k_eApple:
            return "Apple";
        default:
            // The empty name still goes into the message, so the question is asked even for an
            // unknown provider.
            DebugUtils::LogErrorFromStatic(ToText(provider) + " not supported or unknown");
            return "";
    }
}

}  // namespace gridlane
