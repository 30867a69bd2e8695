// The work on a card, whoever pays for it: upgrades, fuses and services, for cash, a token, an advert or a lesson.
#pragma once

#include <string>

#include "contracts/cards/car_types.h"
#include "contracts/player/currency_amount.h"
#include "engine/core/date_time.h"

namespace gridlane {

class ServerPlayer;
struct CardRecordDto;

/// Refuses the request if no part has that name.
CardUpgradeType PartNamed(const std::string& name);

/// Like KeptCard, but also refuses a card that is being fused.
std::shared_ptr<CardRecordDto> IdleCard(ServerPlayer& player, const GUID& id, DateTime now);

// These functions refuse what the rules forbid, change the card, and return the usual price. The caller charges it.

CurrencyAmount UpgradePart(CardRecordDto& stored, CardUpgradeType part, DateTime now);
/// Lifts the part to its next stage and makes the card wait for as long as the fuse takes. The caller takes the feeder
/// cards.
CurrencyAmount BeginFuse(CardRecordDto& stored, CardUpgradeType part, DateTime now);
/// The price is zero if the fuse has already ended by itself.
CurrencyAmount FinishFuse(CardRecordDto& stored, DateTime now);
/// Gives the card all its races back. The price is zero if none was missing.
CurrencyAmount Service(CardRecordDto& stored, DateTime now);

}  // namespace gridlane
