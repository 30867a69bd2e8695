// The words that the screen manager shares with the code that fills screens.
#pragma once

#include "engine/core/enum_flags.h"
#include "engine/core/enum_type.h"

namespace gridlane {

/// Sorting orders of the interface's layers. Screens and popups add their authored order to their layer's.
struct ScreenLayers {
    static constexpr int TrackView = 0;
    static constexpr int ScreenContent = 1;
    static constexpr int ChallengeCard = 5;
    static constexpr int BottomBar = 6;
    static constexpr int TopBar = 7;
    static constexpr int BootSplash = 8;
    static constexpr int Tutorial = 9;
    static constexpr int NetworkRequest = 10;
    static constexpr int Popup = 11;
};

/// Whether a popup stands before a blurred picture of the screen, and whether the top bar stays sharp above it.
NAMED_ENUM(BlurType, int, None = -1, DontBlurTopBar, BlurTopBar)

/// What a screen or popup lets the back key do.
NAMED_ENUM(BackKeyAction, int, Ignore, GoBack, AskToQuit, QuitMatch, SkipMatch)

/// The users of pictures in the image cache. All pictures of one user can be cleared at once.
NAMED_ENUM(ScreenImageFlags, int, None = 0, Card = 1, Home = 2, Misc = 4, Pack = 8, Panel = 16, Product = 32,
           Tutorial = 64, Clubs = 128, Inventory = 256)
ENUM_FLAGS(ScreenImageFlags)

}  // namespace gridlane
