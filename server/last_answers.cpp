/*
 * Compares a request's fingerprint with that of the player's last one and hands back the earlier
 * answer if they match. Remember replaces the entry in memory, while AddToChanges puts the same
 * pair into the player's own records. Find asks the memory first and turns to the saved record
 * only if this server run has no entry for the player.
 */
#include "server/last_answers.h"

#include "network/formatters/member_formats.h"
#include "network/signature.h"

namespace gridlane {

struct SavedAnswer : Record {
    OptionalText fingerprint;
    OptionalText answer;

    RECORD(SavedAnswer, Record, fingerprint, answer)
};
FORMATTERS(SavedAnswer)

namespace {

/// Remembers a request without storing it, because it may hold a sign-in token.
std::string Fingerprint(const WebRequest& request) {
    std::string signedText =
        Signed(request.path + '\n' + request.body, std::string(request.Header("Corvex-Nonce")) + '.');
    return signedText.substr(signedText.rfind('.') + 1);
}

}  // namespace

std::optional<std::string> LastAnswers::Find(ServerPlayer& player, const WebRequest& request) const {
    std::string fingerprint = Fingerprint(request);
    if (auto last = m_byPlayer.find(player.Id()); last != m_byPlayer.end()) {
        // A differing entry in memory settles it without a look at the saved answer, which may
        // belong to an older request, since requests that change nothing aren't saved.
        return last->second.fingerprint == fingerprint ? std::optional(last->second.answer) : std::nullopt;
    }
    const SavedAnswer& saved = player.Get<SavedAnswer>();
    return *saved.fingerprint == fingerprint ? std::optional(*saved.answer) : std::nullopt;
}

void LastAnswers::Remember(const ServerPlayer& player, const WebRequest& request, const std::string& answer) {
    m_byPlayer[player.Id()] = {Fingerprint(request), answer};
}

void LastAnswers::AddToChanges(ServerPlayer& player, const WebRequest& request, const std::string& answer) {
    if (player.HasChanges()) {
        SavedAnswer& saved = player.Change<SavedAnswer>();
        saved.fingerprint = Fingerprint(request);
        saved.answer = answer;
    }
}

}  // namespace gridlane
