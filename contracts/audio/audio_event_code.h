// How every part of the game asks for sound: one event with the name of a sound or piece of music.
#pragma once

#include "foundation/events/event_codes.h"

namespace gridlane {

struct AudioEventParams;

// clang-format off
/// The sound table is keyed by these names: the name identifies a sound, not the number.
NAMED_ENUM(SoundClipName, int,
    None = -1,
    ButtonBack,
    ButtonForward,
    StarThreshold1,
    StarThreshold2,
    StarThreshold3,
    ButtonGoLocked,
    ButtonGo,
    ChallengeStart,
    Currency,
    Fuse,
    Message,
    NumberSwoosh,
    OpponentAnticipate,
    OpponentAppearing,
    OpponentLand,
    PackOpen,
    PickCard,
    PlaceCard,
    PointAddRemove,
    PrizeCardTurn,
    RaceLost,
    Rarity1,
    Rarity2,
    RoundAppear,
    RoundMoveUp,
    Sell,
    Service,
    StartButton,
    Upgrade,
    MatchWon,
    MatchLost,
    RaceWon,
    CardMoveOffScreen,
    Common,
    Uncommon,
    Rare,
    SuperRare,
    Legendary,
    LevelUp,
    LevelUp2,
    LevelUp3,
    LevelUp4,
    LevelUp5)

EVENT_CODES(AudioEventCode,
    (None, -1)
    (Play_Music, 0, std::string, AudioEventParams)                        // a MusicClipName
    (Stop_Music, 1, std::string, Nothing)                                 // a MusicClipName
    (Play_OneShotSound, 2, SoundClipName, std::string, AudioEventParams)  // a text is the sound's name
    (Set_SFX_Volume, 3, float)             // 0..1
    (Set_Music_Volume, 4, float))          // 0..1
// clang-format on

NAMED_ENUM(MusicClipName, int, None = -1, FrontendMusic)

}  // namespace gridlane
