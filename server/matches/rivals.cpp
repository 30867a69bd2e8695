/*
 * Converts hands between full card records and the stripped ones that rivals see, card by card in
 * the same order, and finds the id for a player's picture.
 */
#include "server/matches/rivals.h"

#include "cards/card_record.h"
#include "server/game_server.h"
#include "server/matches/computer_hands.h"

namespace gridlane {

namespace {

constexpr std::string_view kProviderOfPictures = "facebook";

}  // namespace

RecordList<StrippedCardRecordDto> rivals::Stripped(const CardRecordList& hand) {
    RecordList<StrippedCardRecordDto> cards;
    for (const std::shared_ptr<CardRecord>& card : hand) {
        cards.push_back(gridlane::Stripped(*card));
    }
    return cards;
}

CardRecordList rivals::HandOf(const RecordList<StrippedCardRecordDto>& cards) {
    CardRecordList hand;
    for (const std::shared_ptr<StrippedCardRecordDto>& card : cards) {
        hand.push_back(std::make_shared<CardRecord>(*card));
    }
    return hand;
}

std::string rivals::PictureIdOf(Call& call) {
    // The first account of the right provider wins; accounts of other types are skipped.
    for (const Players::SocialAccount& account : call.server.GetPlayers().AccountsOf(*call.player)) {
        if (account.type == kProviderOfPictures) {
            return account.id;
        }
    }
    return "";
}

}  // namespace gridlane
