// All records that GameSyncResponseDto is made of. A new one needs its header here, so that the whole can be read.
#pragma once

#include "network/records/battle_pass_records.h"
#include "network/records/boot_sync_records.h"
#include "network/records/campaign_records.h"
#include "network/records/card_records.h"
#include "network/records/ftue_records.h"
#include "network/records/prize_records.h"
#include "network/records/progression_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/sold_pack_records.h"
#include "network/records/store_records.h"
