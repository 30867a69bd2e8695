/*
 * Plays the sounds of a V8 car and of a place without a race and measures volume, pitch and
 * playing state as time runs. The tests set revs, skids and fades on the car's sound component,
 * let frames pass and read the sources below it. One test goes through the tuning scene, whose
 * saved values must reach the engine sounds until they are reset.
 */
#include <gmock/gmock.h>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_loader.h"
#include "engine/program/test_frame.h"
#include "features/race_view/sound/car_sfx.h"
#include "features/race_view/sound/environment_track.h"
#include "tests/support/heard_log.h"
#include "tools/engine_tuning/engine_audio_test_constants.h"
#include "tools/engine_tuning/engine_tools.h"

namespace gridlane {

namespace {

class CarSoundTest : public testing::Test, protected TestFrame {
protected:
    SoundSource& Source(const std::string& path) const { return *car.FindChild(path)->Find<SoundSource>(); }
    DampedAudioSource& Recording(const std::string& path) const {
        return *car.FindChild("Engine/" + path)->Find<DampedAudioSource>();
    }

    // Declared before the car, so it already listens while the car is built.
    HeardLog log;
    SceneObject& car = Assets::Get<ObjectTemplate>("CarSFX_V8")->Instantiate();
    CarSFX& sounds = *car.Find<CarSFX>();
};

TEST_F(CarSoundTest, NeighbouringRecordingsShareTheRevsAndTheOthersRest) {
    // Six recordings share a pitch range of 1.5, so each band is 0.25 wide. The third runs from
    // 0.5 to 0.75, and 1.5 * 2.5 / 6 = 0.625 is its middle, where recording 3 plays alone at full
    // strength.
    sounds.SetEnginePitch(1.5f * 2.5f / 6);  // the middle of the third band
    RunSeconds(5);
    float whole = Source("Engine/On/3").Volume();
    EXPECT_GT(whole, 0.15f);
    EXPECT_FALSE(Source("Engine/On/1").IsPlaying());
    // The border between the third and fourth bands, where both recordings settle at about half.
    sounds.SetEnginePitch(0.75f);
    RunFrames(2);
    // Two frames after the rise the volume is still above the half it settles at.
    EXPECT_GT(Recording("On/3").Volume(), whole * 0.55f) << "rising revs favour the load";
    RunSeconds(5);
    EXPECT_NEAR(Source("Engine/On/3").Volume(), whole / 2, 0.01f);
    EXPECT_GT(Source("Engine/On/4").Volume(), whole / 2) << "the faster, the louder";
    EXPECT_FLOAT_EQ(Source("Engine/On/4").Pitch(), Recording("On/4").MinPitch());
    EXPECT_TRUE(Source("Engine/Ambient/4").IsPlaying());
}

TEST_F(CarSoundTest, ASetWithAnotherNumberOfRecordingsStaysSilent) {
    // Leaves six recordings with load and five without. The mismatch is reported once and silences
    // only the set without load.
    car.FindChild("Engine/Off/6")->SetActive(false);
    RunSeconds(1);
    EXPECT_THAT(log.Lines(),
                testing::ElementsAre(testing::HasSubstr("On and off clip count must be the same! 6 != 5")));
    EXPECT_TRUE(Source("Engine/On/1").IsPlaying());
    EXPECT_FALSE(Source("Engine/Off/1").IsPlaying());
}

TEST_F(CarSoundTest, ASquealThatIsStillHeardSwellsAgain) {
    sounds.EnableTyreSkid(true);
    EXPECT_EQ(Source("TyreSkidLoop").Volume(), 0) << "the first one swells too";
    RunSeconds(1);
    sounds.EnableTyreSkid(false);
    // Short enough that the fading squeal is still heard when it is switched on again.
    RunSeconds(0.05);
    float quietest = Source("TyreSkidLoop").Volume();
    EXPECT_GT(quietest, 0.3f);
    for (int frame = 0; frame < 60; ++frame) {
        // Asked for again in every frame. Neither the first call nor the repeats may restart the
        // swell from 0, so the volume never drops below where the fade had left it.
        sounds.EnableTyreSkid(true);
        RunFrames(1);
        EXPECT_GE(Source("TyreSkidLoop").Volume(), quietest);
    }
    EXPECT_FLOAT_EQ(Source("TyreSkidLoop").Volume(), 0.65f);
}

TEST_F(CarSoundTest, AKillEndsEverythingAlsoInASkid) {
    sounds.EnableTyreSkid(true);
    sounds.EnableGravel(true);
    // Due at 0.3 seconds, 0.05 after the kill below, so it would sound during the fade unless the
    // kill also cancels what is pending.
    sounds.Later(0.3, &CarSFX::EngineRev);
    RunSeconds(0.25);
    EXPECT_FLOAT_EQ(Source("TyreSkidLoop").Volume(), 0.65f);
    sounds.KillSFX(false);
    for (int frame = 0; frame < 31; ++frame) {
        // The race may go on asking for sound while the car fades. These calls must not revive it,
        // and the car must still end up inactive.
        sounds.EnableTyreSkid(true);
        sounds.SetEngineVolume(1);
        RunFrames(1);
        EXPECT_FALSE(Source("EngineRev").IsPlaying());
    }
    EXPECT_FALSE(car.IsActiveSelf());
}

TEST_F(CarSoundTest, LoopsNeitherClipNorClickAtTheirSeams) {
    for (const Ref<SoundSource>& source : car.FindAllBelow<SoundSource>(Inactive::Include)) {
        const std::vector<int16_t>& samples = source->Clip()->Samples();
        int steepest = 0;
        for (size_t i = 1; i < samples.size(); ++i) {
            // The samples are widened to int before the subtraction, so even 32767 - (-32768) =
            // 65535 does not overflow.
            steepest = std::max(steepest, std::abs(samples[i] - samples[i - 1]));
        }
        EXPECT_LT(std::ranges::max(samples), 31000) << source->Clip()->name;
        // A loop jumps from its last sample to its first. That jump must be clearly smaller than
        // the steepest step inside the clip, or it would be heard as a click.
        EXPECT_LT(std::abs(samples.back() - samples.front()), steepest * 0.6) << source->Clip()->name;
    }
}

TEST_F(CarSoundTest, WhatIsTunedReachesTheEngineUntilItIsReset) {
    // Looks the source up in the current scene on each call, because the scene is replaced below
    // and the fixture's car cannot be used after that.
    auto pitchOfFourth = [] {
        return Scene::FindObject("Engine/Off/4", Inactive::Include)->Find<DampedAudioSource>()->MinPitch();
    };
    const float inTheGame = pitchOfFourth();
    SceneLoader::Load("EngineTuning", LoadScene::Replace);
    RunFrames(5);
    UIEnginePitchTool& pitch = *Scene::Find<UIEnginePitchTool>(Inactive::Skip);
    pitch.OnSetClipType(1);
    pitch.OnSetClipIndex(2.5f);
    pitch.Owner().FindChild("Pitch")->Find<Slider>()->SetValue(0.7f);
    pitch.OnSetPitch();
    // The key ends in the clip type 1 and the index 2, so the slider's 2.5 has become a whole
    // number.
    EXPECT_EQ(Preferences::GetFloat("TestPitchV81_2"), 0.7f);
    Scene::Find<UIEngineMenuTool>(Inactive::Skip)->OnMenuSet(2);
    RunFrames(2);
    EXPECT_EQ(pitchOfFourth(), 0.7f);
    Scene::Find<UIEnginePreviewTool>(Inactive::Skip)->OnResetAllButton();
    RunFrames(5);
    // The reset must bring back the value from the template, not merely some other pitch.
    EXPECT_EQ(pitchOfFourth(), inTheGame);
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

TEST_F(CarSoundTest, TheSoundOfAPlaceFadesInWhenTheMusicStops) {
    SceneObject& place = SceneObject::Create("Place");
    SoundSource& source = place.AddComponent<SoundSource>();
    // Any clip will do, so one is borrowed from the car.
    source.SetClip(car.FindBelow<DampedAudioSource>(Inactive::Include)->AudioSource()->Clip());
    auto& track = place.AddComponent<EnvironmentTrack>();
    RunSeconds(1);
    track.OnMusicStopped();
    RunSeconds(0.25);
    EXPECT_TRUE(source.IsPlaying());
    // Half the volume after 0.25 seconds, so the whole fade takes about half a second. Music that
    // starts cuts the sound off at once, even in the middle of the fade.
    EXPECT_NEAR(source.Volume(), 0.5f, 0.06f);
    track.OnMusicStarted();
    EXPECT_FALSE(source.IsPlaying());

    track.OnMusicStopped();
    RunSeconds(1);
    // Unlike the start of the music, this fades: half the volume at 0.25 seconds and stopped by
    // 0.55.
    track.FadeOut();
    RunSeconds(0.25);
    EXPECT_NEAR(source.Volume(), 0.5f, 0.06f) << "until the music is there";
    RunSeconds(0.3);
    EXPECT_FALSE(source.IsPlaying());
}

}  // namespace

}  // namespace gridlane
