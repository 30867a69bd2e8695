#pragma once

namespace gridlane {

/// Whether amounts received from the web shop are read; they read as none otherwise.
void ReadWebshopCurrency(bool isRead);

}  // namespace gridlane
