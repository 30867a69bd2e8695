// Tries whether people could play with the sheets that are loaded.
#pragma once

namespace gridlane {

/// Lets a server answer what the game asks for when it starts, on each day of the next weeks. Throws
/// DataImportException if it can't: players would read that there is no connection.
void TryStart();

}  // namespace gridlane
