/*
 * Joins the clips of the tables under "sounds/" into one list. A table that Get doesn't return is
 * skipped, and equal sound IDs are kept.
 */
#include "platform/audio/sound_table.h"

#include "engine/assets/assets.h"

namespace gridlane {

DESCRIBED(SoundTable)

std::vector<AudioClipDescription> SoundTable::AllClips() {
    std::vector<AudioClipDescription> clips;
    for (const std::string& name : Assets::Names<SoundTable>("sounds/")) {
        if (auto table = Assets::Get<SoundTable>(name)) {
            clips.insert(clips.end(), table->m_soundClips.begin(), table->m_soundClips.end());
        }
    }
    return clips;
}

}  // namespace gridlane
