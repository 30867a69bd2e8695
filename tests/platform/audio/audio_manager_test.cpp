/*
 * Drives AudioManager by routed AudioEventCode events and reads the result from the SoundSource
 * components in the scene. Music has one source, so a change of track is a fade out followed by a
 * fade in; other sounds share the slots of channels. The fixture builds a small manager with known
 * volumes from JSON, while the AudioTableTest cases use the AudioManager template and SoundTable.
 * Sounds must be loaded before a test can expect to hear them, and seconds are simulated to reach
 * a point within a fade.
 */
#include "platform/audio/audio_manager.h"

#include "contracts/audio/audio_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"
#include "platform/audio/sound_table.h"
#include "platform/corvex_player_prefs.h"
#include "tests/support/template_folder.h"

namespace gridlane {
namespace {

/// An audio manager with two pieces of music and two sounds, whose channels play two sounds at once.
class AudioManagerTest : public testing::Test, protected TestFrame {
protected:
    AudioManagerTest() {
        // Volumes are stored in the preferences, so those of an earlier test would change what is
        // heard here.
        CorvexPlayerPrefs::DeleteAll();
        // A fade takes one second. Late and Fuse aren't preloaded, so they show what happens while
        // a sound is still on its way. Sell names channel 7 although there are two, and ButtonBack
        // names none and gets the first.
        folder.Write("Audio", R"({
            "AudioManager": {
                "m_settings": {"m_masterMixer": "MasterMixer", "m_musicSource": "Music", "m_soundChannels": ["Oldest", "Full"],
                    "m_musicCrossfadeTime": 1},
                "m_musicClips": [{"m_soundID": "Calm", "m_resourceName": "FrontendMusic", "m_preload": true, "m_volume": 0.5},
                    {"m_soundID": "Wild", "m_resourceName": "StartButton", "m_preload": true},
                    {"m_soundID": "Late", "m_resourceName": "Message", "m_preload": false}],
                "m_soundClips": [{"m_soundID": "ButtonBack", "m_resourceName": "StartButton", "m_preload": true, "m_volume": 0.5},
                    {"m_soundID": "Sell", "m_resourceName": "StartButton", "m_preload": true, "m_channel": 7},
                    {"m_soundID": "Fuse", "m_resourceName": "Coin", "m_preload": false}]
            },
            "children": {
                "Music": {"SoundSource": {"loops": true}},
                "Oldest": {"AudioChannel": {"m_overflowHandling": "KillOldest"},
                    "children": {"1": {"SoundSource": {}}, "2": {"SoundSource": {}}}},
                "Full": {"AudioChannel": {}, "children": {"1": {"SoundSource": {}}, "2": {"SoundSource": {}}}}
            }
        })");
        manager = Assets::Get<ObjectTemplate>("Audio")->Instantiate();
        music = manager->FindChild("Music")->Find<SoundSource>();
        WaitForSounds({"FrontendMusic", "StartButton"});
    }
    /// Waits until the sounds are loaded, and the audio manager has got them.
    static void WaitForSounds(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            Assets::Load<SoundClip>(name)->Finish();
        }
        RunFrames(5, 0);
    }
    // A clip on a source that stands still doesn't count, so the empty text means silence.
    std::string Track() const { return music->Clip() && music->IsPlaying() ? music->Clip()->name : ""; }
    float VolumeOf(const char* slot) const {
        Ref<SoundSource> source = manager->FindChild(slot)->Find<SoundSource>();
        // A slot that has stopped may still have a volume, so it is reported as 0.
        return source->IsPlaying() ? source->Volume() : 0;
    }

    TemplateFolder folder;
    Ref<SceneObject> manager;
    Ref<SoundSource> music;
};

TEST_F(AudioManagerTest, TracksFadeIntoEachOther) {
    Route(AudioEventCode::Play_Music, "Calm");
    EXPECT_EQ(Track(), "FrontendMusic");
    EXPECT_FLOAT_EQ(music->Volume(), 0.5f) << "the first track begins at once";

    // Calm falls from 0.5 to 0 within a second and is at 0.25 after half of it. At 1.02 seconds
    // Wild has just begun near 0, and 1.1 seconds later it has reached its full volume of 1.
    Route(AudioEventCode::Play_Music, "Wild");
    RunSeconds(0.5);
    EXPECT_EQ(Track(), "FrontendMusic");
    EXPECT_NEAR(music->Volume(), 0.25f, 0.03f);
    RunSeconds(0.52);
    EXPECT_EQ(Track(), "StartButton");
    EXPECT_NEAR(music->Volume(), 0, 0.01f);
    RunSeconds(1.1);
    EXPECT_FLOAT_EQ(music->Volume(), 1);

    // Music that is requested again while it fades out comes back.
    Route(AudioEventCode::Stop_Music, "Calm");  // another piece, so this changes nothing
    Route(AudioEventCode::Stop_Music, "Wild");
    RunSeconds(0.5);
    EXPECT_NEAR(music->Volume(), 0.5f, 0.05f);
    Route(AudioEventCode::Play_Music, "Wild");
    RunSeconds(1.1);
    EXPECT_FLOAT_EQ(music->Volume(), 1);

    // Stopping also cancels music that waits for the end of another piece.
    Route(AudioEventCode::Play_Music, "Calm");
    // Shorter than the fade, so Wild can still be heard and Calm is waiting. The stop for Calm
    // must end both, or Calm would begin after the fade.
    RunSeconds(0.2);
    Route(AudioEventCode::Stop_Music, "Calm");
    RunSeconds(3);
    EXPECT_EQ(Track(), "");
}

TEST_F(AudioManagerTest, AStoppedTrackGoesOnWhereItWas) {
    Route(AudioEventCode::Play_Music, "Calm");
    RunSeconds(5);
    Route(AudioEventCode::Stop_Music, "Calm");
    RunSeconds(30);
    EXPECT_EQ(Track(), "");
    Route(AudioEventCode::Play_Music, "Calm");
    EXPECT_EQ(Track(), "FrontendMusic");
    // Five seconds of playing and one of fading out make 6. The silence in between doesn't move
    // the position.
    EXPECT_NEAR(music->Position(), 6, 0.1);
    EXPECT_EQ(music->Volume(), 0) << "in the middle of the track it fades in";
    RunSeconds(1.1);
    EXPECT_FLOAT_EQ(music->Volume(), 0.5f);

    // So it does when the player switches music off and on.
    Route(AudioEventCode::Set_Music_Volume, 0.0f);
    Route(AudioEventCode::Stop_Music, "Calm");
    RunSeconds(3);
    Route(AudioEventCode::Set_Music_Volume, 1.0f);
    Route(AudioEventCode::Play_Music, "Calm");
    EXPECT_EQ(Track(), "FrontendMusic");
    // The track had reached 7.1 after the last 1.1 seconds. Volume 0 silences it at once, so no
    // fade adds another second.
    EXPECT_NEAR(music->Position(), 7.1, 0.1);

    Route(AudioEventCode::Stop_Music, "Calm");
    RunSeconds(3);
    Route(AudioEventCode::Play_Music, "Wild");
    EXPECT_EQ(Track(), "StartButton");
    EXPECT_FLOAT_EQ(music->Volume(), 1) << "after a silence, another track begins at once";
}

TEST_F(AudioManagerTest, ATrackThatIsStillLoadedGivesWay) {
    // Late isn't loaded yet, so the request has to wait. Calm then replaces it as the wanted
    // track, and the stop leaves no track wanted when Message finally arrives.
    Route(AudioEventCode::Play_Music, "Late");
    Route(AudioEventCode::Play_Music, "Calm");
    Route(AudioEventCode::Stop_Music, "Calm");
    WaitForSounds({"Message"});
    RunSeconds(3);
    EXPECT_EQ(Track(), "") << "the track wanted last was stopped, and the one before it isn't wanted any more";
    Route(AudioEventCode::Play_Music, "Late");
    EXPECT_EQ(Track(), "Message");
}

TEST_F(AudioManagerTest, VolumesAreKept) {
    Route(AudioEventCode::Play_Music, "Calm");
    Route(AudioEventCode::Set_Music_Volume, 0.0f);
    Route(AudioEventCode::Set_SFX_Volume, 0.25f);
    EXPECT_EQ(Track(), "");
    auto mixer = Assets::Get<SoundMixer>("MasterMixer");
    // The mixer gets -80 for a music volume of 0, while the preferences keep the 0 itself. The
    // volume of the effects goes through unchanged.
    EXPECT_EQ(mixer->Get("MusicVolume"), -80);
    EXPECT_EQ(mixer->Get("SFXVolume"), 0.25f);
    EXPECT_EQ(CorvexPlayerPrefs::GetFloat("MusicVolume", 1), 0);
    EXPECT_EQ(CorvexPlayerPrefs::GetFloat("SFXVolume", 1), 0.25f);
    Route(AudioEventCode::Play_Music, "Calm");
    EXPECT_EQ(Track(), "") << "no music while it is switched off";

    Route(AudioEventCode::Set_Music_Volume, 1.0f);
    manager->Destroy();
    RunFrames(1);
    // The volumes outlast the manager that set them: the new one starts with the same values.
    Assets::Get<ObjectTemplate>("Audio")->Instantiate();
    EXPECT_EQ(AudioManager::MusicVolume(), 1);
    EXPECT_EQ(AudioManager::SFXVolume(), 0.25f);
}

TEST_F(AudioManagerTest, SoundsShareTheSlotsOfTheirChannel) {
    Route(AudioEventCode::Play_OneShotSound, SoundClipName::Fuse);
    EXPECT_EQ(VolumeOf("Oldest/1"), 0) << "the first request only loads it";

    // ButtonBack has a volume of 0.5 of its own, so its three requests are heard at 0.5, 0.4 and
    // 0.3. Each channel has two slots, and the third request shows how it deals with one too many.
    for (float volume : {1.0f, 0.8f, 0.6f}) {
        Route(AudioEventCode::Play_OneShotSound, AudioEventParams{"ButtonBack", volume});
        Route(AudioEventCode::Play_OneShotSound, AudioEventParams{"Sell", volume});
        RunFrames(1);
    }
    EXPECT_FLOAT_EQ(VolumeOf("Oldest/1"), 0.3f) << "the third has taken the place of the first";
    EXPECT_FLOAT_EQ(VolumeOf("Oldest/2"), 0.4f);
    EXPECT_FLOAT_EQ(VolumeOf("Full/1"), 1.0f) << "a channel too many means the last; this one drops the third sound";
    EXPECT_FLOAT_EQ(VolumeOf("Full/2"), 0.8f);
}

TEST_F(AudioManagerTest, ASlotWaitsForItsSound) {
    Ref<AudioChannel> channel = manager->FindChild("Full")->Find<AudioChannel>();
    auto sound = std::make_shared<AudioResource>(AudioClipDescription{.m_resourceName = "Message"});
    // Message isn't loaded, but the second slot is taken from now on. So the Sell with 0.1 gets
    // the first slot, the one with 0.2 finds none and is dropped, and the waiting sound starts at
    // 0.7.
    channel->PlayAt(*sound, 1, 0.7f);
    Route(AudioEventCode::Play_OneShotSound, AudioEventParams{"Sell", 0.1f});
    Route(AudioEventCode::Play_OneShotSound, AudioEventParams{"Sell", 0.2f});
    WaitForSounds({"Message"});
    EXPECT_FLOAT_EQ(VolumeOf("Full/1"), 0.1f);
    EXPECT_FLOAT_EQ(VolumeOf("Full/2"), 0.7f);

    sound->Unload();
    channel->PlayAt(*sound, 0, 0.7f);
    // Must also cancel the sound that is still waiting, or it would start as soon as Message is
    // loaded.
    channel->StopAllSounds();
    WaitForSounds({"Message"});
    EXPECT_EQ(VolumeOf("Full/1") + VolumeOf("Full/2"), 0);
}

TEST(AudioTableTest, EveryNameHasASound) {
    TestFrame frame;
    Ref<AudioManager> manager = Assets::Get<ObjectTemplate>("AudioManager")->Instantiate().Find<AudioManager>();
    // A copy, so the entries added below don't reach the manager.
    auto clips = AudioManager::StaticClass().FindField("m_soundClips")->In<std::vector<AudioClipDescription>>(*manager);
    for (const AudioClipDescription& clip : SoundTable::AllClips()) {
        EXPECT_EQ(std::ranges::count(clips, clip.m_soundID, &AudioClipDescription::m_soundID), 0) << clip.m_soundID;
        EXPECT_TRUE(Assets::Get<SoundClip>(clip.m_resourceName)) << clip.m_soundID;
        // Added to the list so that a second entry with the same identifier within the table is
        // found too, not just one that repeats an entry of the manager.
        clips.push_back(clip);
    }
    for (const EnumType::Entry& name : TypeOf<SoundClipName>().Entries()) {
        auto clip = std::ranges::find(clips, name.name, &AudioClipDescription::m_soundID);
        // Each name but None needs an entry whose sound can be loaded, either from the manager or
        // from the table.
        EXPECT_TRUE(name.name == "None" || (clip != clips.end() && Assets::Get<SoundClip>(clip->m_resourceName)))
            << name.name;
    }
}

TEST(AudioTableTest, APackIsHeardWhileCoinsAreCounted) {
    TestFrame frame;
    Ref<SceneObject> manager = Assets::Get<ObjectTemplate>("AudioManager")->Instantiate();
    // The first request for a sound that isn't loaded stays silent, so both are loaded beforehand.
    for (const char* sound : {"Coin", "PackOpen"}) {
        Assets::Load<SoundClip>(sound)->Finish();
    }
    TestFrame::RunFrames(5);
    // Ten sounds two frames apart overlap and compete for slots. The pack that follows must still
    // find one.
    for (int coin = 0; coin < 10; ++coin) {
        Route(AudioEventCode::Play_OneShotSound, SoundClipName::Currency);
        TestFrame::RunFrames(2);
    }
    Route(AudioEventCode::Play_OneShotSound, SoundClipName::PackOpen);
    // It doesn't matter which channel or slot plays the pack, so all active sources are searched.
    EXPECT_TRUE(std::ranges::any_of(manager->FindAllBelow<SoundSource>(Inactive::Skip), [](const auto& source) {
        return source->IsPlaying() && source->Clip()->name == "PackOpen";
    }));
}

TEST(AudioTableTest, AllStarsOfAMatchAreHeardWhileItsLastRaceIsCheered) {
    TestFrame frame;
    Ref<SceneObject> manager = Assets::Get<ObjectTemplate>("AudioManager")->Instantiate();
    for (const char* sound : {"Cheer1", "Won", "Star"}) {
        Assets::Load<SoundClip>(sound)->Finish();
    }
    TestFrame::RunFrames(5);
    // No frame passes between these requests, so five sources have to play at once: no sound may
    // replace another or be dropped.
    for (const char* sound : {"Cheer1", "MatchWon", "StarThreshold1", "StarThreshold2", "StarThreshold3"}) {
        Route(AudioEventCode::Play_OneShotSound, sound);
    }
    EXPECT_EQ(std::ranges::count_if(manager->FindAllBelow<SoundSource>(Inactive::Skip), &SoundSource::IsPlaying), 5);
}

}  // namespace
}  // namespace gridlane
