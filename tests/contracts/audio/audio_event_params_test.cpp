/*
 * Checks what can be turned into sound parameters: an enum name, a string, a wrapped
 * AudioEventParams and an empty argument are accepted, while a number throws.
 */
#include "contracts/audio/audio_event_params.h"

#include "contracts/audio/audio_event_code.h"

namespace gridlane {
namespace {

TEST(AudioEventParams, ASoundIsKnownByItsName) {
    EXPECT_EQ(AudioEventParams::Of(SoundClipName::ButtonForward).m_id, "ButtonForward");
    EXPECT_EQ(AudioEventParams::Of("ButtonForward").m_id, "ButtonForward");
    EXPECT_EQ(AudioEventParams::Of(Param::Of(AudioEventParams{"Sell", 0.5f})).m_volume, 0.5f);
    EXPECT_EQ(AudioEventParams::Of({}).m_id, "");
    EXPECT_THROW(AudioEventParams::Of(7), std::invalid_argument);
}

}  // namespace
}  // namespace gridlane
