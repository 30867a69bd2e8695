// The splash covers the game while all that the server knows of the player is fetched again.
#pragma once

namespace gridlane {

class IScreenManager;

/// Does nothing while the game still starts: the splash is in front then, but isn't yet one of this manager's screens,
/// which would wait for it.
void ShowSplash(IScreenManager& screens);

}  // namespace gridlane
