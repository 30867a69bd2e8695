// What is done to a card, whoever pays for it: cash, a token, an advert or a lesson.
#pragma once

#include <string>

#include "contracts/cards/car_types.h"
#include "contracts/player/currency_amount.h"
#include "engine/core/date_time.h"

namespace gridlane {

class ServerPlayer;
struct CardRecordDto;

/// Refuses a name that is no part's.
CardUpgradeType PartNamed(const std::string& name);

/// As KeptCard; also refuses a card that is being fused.
std::shared_ptr<CardRecordDto> IdleCard(ServerPlayer& player, const GUID& id, DateTime now);

// Each refuses what the rules forbid, changes the card and returns its usual price, which it doesn't charge.

CurrencyAmount UpgradePart(CardRecordDto& stored, CardUpgradeType part, DateTime now);
/// Lifts the part to its next stage, and the card is out of action for the time of the fuse. Takes no feeders.
CurrencyAmount BeginFuse(CardRecordDto& stored, CardUpgradeType part, DateTime now);
/// Free for a fuse that has ended by itself.
CurrencyAmount FinishFuse(CardRecordDto& stored, DateTime now);
/// Gives back all races; free for a card that has them all.
CurrencyAmount Service(CardRecordDto& stored, DateTime now);

}  // namespace gridlane
