/*
 * Joins the figures of every card into one long text and returns the SHA-1 digest of it in
 * hexadecimal digits. SortByCardRecordId has to run first, because ComputeDeckHash takes the cards
 * as they come, and another order gives another hash. The order of the figures within a card
 * counts in the same way.
 */
#include "player/deck/deck_hash.h"

#include <fmt/ranges.h>
#include <openssl/sha.h>

#include <algorithm>

#include "foundation/text/letter_case.h"

namespace gridlane {

namespace {

constexpr int kNoLegacyTier = -1;

/// Joins texts without a separator. Missing values add nothing.
struct Joined {
    std::string& text;

    Joined& operator<<(std::string_view more) {
        text += more;
        return *this;
    }
    Joined& operator<<(int32_t number) { return *this << fmt::format_int(number).c_str(); }
    // A missing number adds nothing, whereas 0 adds the digit 0, so the two give different hashes.
    Joined& operator<<(const std::optional<int32_t>& number) { return number ? *this << *number : *this; }
};

}  // namespace

void SortByCardRecordId(HashRecords& cards) {
    std::ranges::sort(cards, {}, [](const auto& card) -> const std::string& { return *card->cardRecordId; });
}

void AppendHashText(std::string& text, const CardRecordDeckHashDto& card, bool withDualLicence) {
    Joined hashed{text};
    // With 3 draws, 12 losses and the id "ab", the text begins with "312ab". A missing figure
    // throws at value().
    hashed << card.cardDraws.value() << card.cardLosses.value() << *card.cardRecordId << card.cardWins.value()
           << card.chassisMajor.value() << card.chassisMinor.value() << *card.dateTimeAdded << card.engineMajor.value()
           << card.engineMinor.value() << *card.fuseCompletesAt << (card.fusing ? ToLower(*card.fusing) : "")
           << card.gearingMajor.value() << card.gearingMinor.value() << *card.holdExpiresAt
           << (card.isRetuningDone.value() ? "true" : "");
    // Here false and missing differ: false adds "false", and missing adds nothing.
    if (card.locked) {
        hashed << (*card.locked ? "true" : "false");
    }
    hashed << card.racesTilService << *card.serviceCompletesAt << card.state.value() << card.weightMajor.value()
           << card.weightMinor.value();
    if (withDualLicence) {
        hashed << card.tuneState << *card.blueprintComponentId << *card.tuneCompletesAt;
    }
    if (card.legacyTier != kNoLegacyTier) {
        hashed << card.legacyTier;
    }
}

std::string ComputeDeckHash(const HashRecords& sortedCards, bool withDualLicence) {
    std::string text;
    for (const std::shared_ptr<CardRecordDeckHashDto>& card : sortedCards) {
        // Skipping the card would give the hash of a different deck.
        if (!card) {
            throw std::invalid_argument("A card is missing");
        }
        AppendHashText(text, *card, withDualLicence);
    }
    std::array<unsigned char, SHA_DIGEST_LENGTH> digest{};
    SHA1(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest.data());
    // The width of 2 keeps leading zeros, so the byte 10 gives "0a".
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

}  // namespace gridlane
