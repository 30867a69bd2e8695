/*
 * Plays whole races and checks what is seen and heard: loading and unloading tracks, cars on and
 * behind the course, sounds, and which camera draws. Most tests load a race with its cars, start
 * it and run frames until a distance, a time or the end is reached, then look at the scene.
 * Because playback moves forward, distances within one run must rise; going back takes a new
 * Start. Track events are routed as the game would send them, and the fixture records the answers.
 * The first tests need no scene and check the reading of recorded samples alone.
 */
#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/assets/assets.h"
#include "engine/view/graphics.h"
#include "engine/view/trail.h"
#include "engine/view/window.h"
#include "features/race_view/crowds/crowd_noise.h"
#include "features/race_view/scenery/land.h"
#include "features/race_view/scenery/road.h"
#include "features/race_view/sound/wind_noise.h"
#include "foundation/sheets/read_rows.h"
#include "match/races/challenge_list.h"
#include "tests/features/race_view/studio_test.h"

namespace gridlane {

namespace {

using testing::ElementsAre;

TEST(RaceGraphsTest, AnyTimeFindsASample) {
    // Each of the 1201 samples holds its own index, and 1200 steps cover 10 seconds. A time of 5
    // is therefore sample 600, and 0.0125 falls halfway between samples 1 and 2, which gives 1.5.
    ChallengeStats stats{.m_distanceGraph = std::vector<float>(1201)};
    std::iota(stats.m_distanceGraph.begin(), stats.m_distanceGraph.end(), 0.f);
    const RaceGraphs graphs{stats, 20, 10};
    EXPECT_FLOAT_EQ(graphs.GetDistanceAlongTrack(5), 600);
    EXPECT_NEAR(graphs.GetDistanceAlongTrack(0.0125f), 1.5f, 1e-4);
    // Times outside the race stop at the first or last sample. The huge one would not fit an
    // integer index, so it has to be limited before it is converted.
    EXPECT_EQ(graphs.GetDistanceAlongTrack(-1), 0);
    EXPECT_EQ(graphs.GetDistanceAlongTrack(1e30f), 1200);
    // A race of no length asks for 0 / 0, which must not become an index.
    EXPECT_EQ((RaceGraphs{stats, 20, 0}.GetDistanceAlongTrack(0)), 0) << "no number";
    EXPECT_EQ(graphs.GetSpeedAtTime(5), 0) << "no graph";
    EXPECT_FALSE(graphs.ShowsBrakeLights(5));
}

// A run of four braked samples never lights up, while a run of five is lit from its first to its
// last sample. The answer for one sample therefore depends on its neighbours on both sides.
TEST(RaceGraphsTest, BrakeLightsTakeFiveSamples) {
    const std::vector<bool> four{0, 1, 1, 1, 1, 0, 0};
    const std::vector<bool> five{0, 1, 1, 1, 1, 1, 0};
    for (size_t sample = 0; sample < five.size(); ++sample) {
        EXPECT_FALSE(AreBrakeLightsOn(four, sample));
        EXPECT_EQ(AreBrakeLightsOn(five, sample), five[sample]);
    }
}

TEST(RaceGraphsTest, TyresSquealOnWhileTheBrakesAreLetGoForAMoment) {
    std::vector<bool> isBraking(30);
    // Between 5 and 11 lie five samples without braking, which are bridged; between 11 and 18 lie
    // six, which are not. So the squeal covers 4 to 11 and then 18 alone.
    for (size_t sample : {4, 5, 11, 18}) {
        isBraking[sample] = true;
    }
    std::vector<size_t> squeals;
    for (size_t sample = 0; sample < isBraking.size(); ++sample) {
        if (SquealsInBraking(isBraking, sample)) {
            squeals.push_back(sample);
        }
    }
    EXPECT_THAT(squeals, ElementsAre(4, 5, 6, 7, 8, 9, 10, 11, 18)) << "the second gap is a tenth of a second";
    EXPECT_FALSE(SquealsInBraking({}, 0));
}

class PlaybackTest : public StudioTest {
protected:
    struct Heard : Object {
        void OnLoaded() { events.push_back("loaded"); }
        void OnUnloaded() { events.push_back("unloaded"); }
        std::vector<std::string> events;
    };

    // Returns a copy, so a test may change the surface or the whole race without spoiling the
    // game's list for the tests after it.
    static std::shared_ptr<ChallengeData> Race(size_t row) {
        return std::make_shared<ChallengeData>(*Game::ChallengeList()->Challenges().at(row));
    }
    void FinishLoading() {
        RunUntil([&] { return !RaceView().TrackLoading(); });
    }
    static Material& MaterialOf(const RacingCar& car, const char* part) {
        return *car.Marker()->Owner().FindDescendant(part, Inactive::Include)->Find<MeshRenderer>()->material;
    }
    static Material& PaintOf(const RacingCar& car) { return MaterialOf(car, "Shell"); }
    static bool Shows(const RacingCar& car, const char* lights) {
        return car.Marker()
            ->Owner()
            .FindDescendant(lights, Inactive::Skip)
            ->FindBelow<MeshRenderer>(Inactive::Skip)
            ->IsEnabled();
    }
    /// The sound of the place, or none while it is silent.
    static std::string HeardPlace() {
        // Looks among inactive objects too, so a place that has been switched off reads as silent
        // instead of not being found.
        Ref<SoundSource> source = Scene::Find<EnvironmentTrack>(Inactive::Include)->Owner().Find<SoundSource>();
        return source->IsPlaying() ? source->Clip()->name : "";
    }
    // Lists effects in the order of the children. Tests compare the whole list, so a second effect
    // that plays by mistake is noticed as well.
    std::vector<std::string> PlayingEffects() const {
        std::vector<std::string> names;
        for (const SceneObject* effect :
             Player().Marker()->Owner().FindDescendant("Dust", Inactive::Skip)->Children()) {
            if (effect->Find<ParticleEmitter>()->IsPlaying()) {
                names.push_back(effect->Name());
            }
        }
        return names;
    }

    std::shared_ptr<Heard> heard = std::make_shared<Heard>();
    // The subscriptions are declared after the listener, so they are destroyed before it.
    RouterSubscription loaded =
        EventRouter::Global().Subscribe(heard.get(), {UIEventCode::Track_Loaded}, &Heard::OnLoaded);
    RouterSubscription unloaded =
        EventRouter::Global().Subscribe(heard.get(), {UIEventCode::Track_Unloaded}, &Heard::OnUnloaded);
};

// ---- Tracks

TEST_F(PlaybackTest, ACancelledLoadReportsNothingAndLeavesNothingAtAnyStep) {
    // Cancels the same load after 0, 1, 2 frames and so on up to 12, then after every fifth. The
    // loop ends by itself once the load completes within the frames given, so it needs no fixed
    // number of steps.
    for (int frames = 0;; frames += frames < 12 ? 1 : 5) {  // later frames are alike, so only some are tried
        Route(UIEventCode::Track_Load, Race(0));
        TestFrame::RunFrames(frames);
        if (!RaceView().TrackLoading()) {
            break;
        }
        Route(UIEventCode::Track_Unload);
        // Leaves time for work that was under way at the cancelling to arrive late, which would
        // show up as an event or as a track in the scene.
        TestFrame::RunFrames(60);
        EXPECT_THAT(heard->events, testing::Not(testing::Contains("loaded"))) << frames;
        EXPECT_FALSE(Scene::Find<TrackData>(Inactive::Include));
    }
}

TEST_F(PlaybackTest, OneLoadAtATimeAndANewOneDoesNotReviveTheOld) {
    // Unloading with no track must not be reported. The first load is cancelled, the second runs,
    // and the third is refused because it comes during the second. That leaves one track, one
    // loaded and one unloaded event, although four requests to load or unload had no event of
    // their own.
    Route(UIEventCode::Track_Unload);
    Route(UIEventCode::Track_Load, Race(0));
    Route(UIEventCode::Track_Unload);
    std::shared_ptr<ChallengeData> kilometre = Race(3);
    Route(UIEventCode::Track_Load, kilometre);
    ExpectLog("Request to load TrackQuarterMile whilst TrackKilometre is loading is not allowed!");
    Route(UIEventCode::Track_Load, Race(0));
    FinishLoading();
    EXPECT_EQ(Scene::FindAll<TrackData>(Inactive::Include).size(), 1u);
    Route(UIEventCode::Track_Unload);
    EXPECT_THAT(heard->events, ElementsAre("loaded", "unloaded"));
    EXPECT_TRUE(kilometre->m_spline) << "the simulation still needs it";
}

TEST_F(PlaybackTest, WithoutItsTrackTheMatchGoesOn) {
    // The first case has no prefab name at all. The second names an object that exists but holds
    // no track data. The two fail at different steps and so log different errors.
    for (auto [name, error] :
         {std::pair{"", "Failed to load track prefab: "}, {"SkidTrail", "SkidTrail does not contain TrackData!"}}) {
        std::shared_ptr<ChallengeData> race = Race(0);
        // Loads a working track first, so the failing one has something to replace. The race is
        // overwritten only afterwards, because its name is still needed here.
        Load({race->Name(), TrackModelVariant::Temperate, kLowCar, kHighCar});
        *race =
            *name ? ReadRows<ChallengeData>(Sheet("Races", std::string("Challenge Name,Prefab Filename\nLost,") + name))
                        .at(0)
                  : ChallengeData();
        heard->events.clear();
        ExpectLog(error);
        Route(UIEventCode::Track_Load, race);
        FinishLoading();
        // The loaded event comes even after a failure; whoever waits for it would otherwise wait
        // for ever.
        EXPECT_THAT(heard->events, ElementsAre("unloaded", "loaded"));
        Start();
        Watcher().SkipTo(1000);
        RunUntil([&] { return IsOver(); });
        // Without a track the cars stay at the place far away where they are also kept before they
        // roll up.
        EXPECT_EQ(RaceView().PlayerMarkerPosition().x, -10000);
    }
}

TEST_F(PlaybackTest, TheWeatherChoosesTheScenery) {
    using enum TrackModelVariant;
    // Each row gives the surface, the scenery that the race names and the one that is loaded.
    // Alpine and Temperate change with a wet or snowy surface, while Nighttime and Hot stay as
    // they are named.
    const std::tuple<SurfaceType, TrackModelVariant, TrackModelVariant> cases[] = {
        {SurfaceType::AsphaltDry, Alpine, Alpine},       {SurfaceType::AsphaltWet, Alpine, AlpineWet},
        {SurfaceType::DirtWet, Temperate, TemperateWet}, {SurfaceType::AsphaltWet, Nighttime, Nighttime},
        {SurfaceType::Ice, Temperate, TemperateSnow},    {SurfaceType::Snow, Hot, Hot}};
    for (auto [surface, named, loaded] : cases) {
        std::shared_ptr<ChallengeData> race = Race(0);
        race->SetSurface(0, surface);
        race->m_variant = named;
        EXPECT_EQ(LoadedTrack::GetTrackVariantType(*race), loaded) << ToText(surface);
    }
}

TEST_F(PlaybackTest, ATrackInTheSceneIsTakenAsItIsAndItsLanesMayMerge) {
    Ref<TrackData> track = Assets::Get<ObjectTemplate>("TrackKilometre")->Instantiate().Find<TrackData>();
    // Hands over a track that is already in the scene. Nothing is loaded, so no event is expected.
    Route(UIEventCode::Track_Load_Info, LoadTrackInfoData{Race(3), track});
    EXPECT_TRUE(heard->events.empty());
    const TrackLine& line = *RaceView().Track().Line();
    EXPECT_FLOAT_EQ(line.CalculateLerpedSplinePosition(1200, Racer::Opponent).x, 2);
    EXPECT_NEAR(line.CalculateLerpedSplinePosition(1200, Racer::Opponent).z, 1200, 0.01f);
    track->m_markerMergeDistance = 50;
    track->m_markerSeparation = 1.5f;
    // The lanes close along a cosine. After 12.5 of 50 m, 1.5 * (1 + cos 45°) / 2 gives 1.28,
    // where a straight line would give 1.125. The player's lane is on the negative side, and at 50
    // m both meet at 0.
    EXPECT_NEAR(line.CalculateLerpedSplinePosition(12.5f, Racer::Player).x, -1.28f, 0.01f);
    EXPECT_EQ(line.CalculateLerpedSplinePosition(50, Racer::Player).x, 0);
}

// ---- Cars

TEST_F(PlaybackTest, InTheRainCarsHaveLightsSprayAndMarksAndTheOpponentFades) {
    Watch("Kart Track Wet", kLowCar, "Dabchick 1961");
    EXPECT_EQ(CameraSettings::CurrentWeather(), WeatherEffect::Rain);
    EXPECT_TRUE(Window::KeepsDisplayAwake());
    EXPECT_EQ(HeardPlace(), "RainLoop");
    EXPECT_TRUE(Shows(Player(), "Headlights"));
    EXPECT_FALSE(Shows(Player(), "BrakeLights"));
    EXPECT_NE(PaintOf(Player()).Get<glm::vec4>("_Tint"), PaintOf(Opponent()).Get<glm::vec4>("_Tint"));
    EXPECT_NEAR(PaintOf(Opponent()).Get<float>("_Opacity"), 0.61f, 0.02f) << "already on the grid";
    RunTo(1);
    EXPECT_EQ(PaintOf(Player()).Get<float>("_Opacity"), 1);
    EXPECT_NEAR(PaintOf(Opponent()).Get<float>("_Opacity"), 0.61f, 0.02f);
    // The matrix takes a world position into the space of a box around the player's car, so the
    // car itself must come out near the origin. The fourth component of 1 makes the matrix's shift
    // count.
    glm::vec4 inBox =
        PaintOf(Opponent()).Get<glm::mat4>("_HiddenCar") * glm::vec4(RaceView().PlayerMarkerPosition(), 1);
    EXPECT_LT(glm::length(glm::vec3(inBox)), 0.5f) << "the opponent is see-through where it hides the player";
    EXPECT_THAT(PlayingEffects(), ElementsAre("ParticleAsphaltWetSmoke"));
    RunUntil([&] { return Shows(Player(), "BrakeLights"); });
    EXPECT_EQ(PaintOf(Player()).Get<float>("_BrakeLamps"), 1);
    EXPECT_LT(Player().Distance(), 55) << "before the first corner";
    RunTo(80);
    EXPECT_TRUE(Player().MarkerScript()->IsSkidding());
    // The first child is the body, which turns against the marker. Its angle is positive and the
    // steering below negative, so the wheels point the other way from the slide.
    EXPECT_GT(Player().Marker()->Owner().Children()[0]->GetTransform().LocalAngles().y, 10)
        << "its nose points into it";
    EXPECT_LT(MaterialOf(Player(), "Wheels").Get<float>("_Steering"), 0) << "the front wheels follow the road";
    RunUntil([&] { return RaceView().CarSeparation() > 20; });
    // Once the cars are far apart nothing needs to show through, so the opponent goes back to the
    // queue that its shader asks for.
    EXPECT_EQ(PaintOf(Opponent()).queue, Material::kShadersQueue);
    RunUntil([&] { return IsOver(); });
    // Marks on the road stay after the race, while the hold on the display is released as soon as
    // it is over.
    EXPECT_TRUE(Scene::Find<Trail>(Inactive::Skip));
    EXPECT_FALSE(Window::KeepsDisplayAwake());
    Watcher().Stop();
    TestFrame::RunSeconds(1);
    EXPECT_EQ(HeardPlace(), "");
}

TEST_F(PlaybackTest, RainWetsASceneryThatWasMadeDry) {
    auto wetness = [] { return *Graphics::Globals().Find<float>("_TrackWetness"); };
    // The race is wet but the scenery is named Hot, which has no wet version. Loading leaves the
    // shaders dry, and only the start of the race wets them.
    Load({"Kart Track Wet", TrackModelVariant::Hot, kLowCar, kHighCar});
    EXPECT_EQ(wetness(), 0);
    Start();
    EXPECT_EQ(wetness(), 1);
}

TEST_F(PlaybackTest, EachSurfaceHasItsMaterialAndItsDustAndShadowsLieOnTheWater) {
    Watch("River Ford", kHighCar);
    for (const Ref<MeshRenderer>& piece : Scene::Find<Road>(Inactive::Skip)->Pieces()) {
        if (piece->Owner().Tag() == "TrackSurface1") {
            EXPECT_EQ(piece->material, Assets::Get<Material>("RiverFordWaterMat"));
        }
    }
    // The distances rise, since RunTo can only play forwards: dirt, then the ford, then gravel. In
    // the ford the shadow lies on the surface of the water, one ford's depth above the bottom that
    // the car drives on; elsewhere it lies at the car's own height.
    for (auto [metres, effect, waterDepth] : {std::tuple{50, "ParticleDirtSmoke", 0.f},
                                              {205, "ParticleWaterSmoke", Land::kFordDepth},
                                              {260, "ParticleGravelSmoke", 0.f}}) {
        RunTo(static_cast<float>(metres));
        EXPECT_THAT(PlayingEffects(), ElementsAre(effect));
        const SceneObject& car = Player().Marker()->Owner();
        float shadow = car.FindDescendant("Shadow", Inactive::Skip)->GetTransform().Position().y;
        EXPECT_NEAR(shadow - car.GetTransform().Position().y, waterDepth, 0.06f) << effect;
    }
}

TEST_F(PlaybackTest, CarsRollUpUnseenAndCoastToAStopOnTheRoad) {
    Load({"Descent", TrackModelVariant::Temperate, kLowCar, kHighCar});
    Watcher().Start();
    TestFrame::RunFrames(30);
    EXPECT_EQ(RaceView().PlayerMarkerPosition().x, -10000);
    // Until the camera's transition is over, the cars wait far away at x = -10000. Then they
    // appear 20 * 0.44704 = 8.94 m before the start, which is a second's drive at 20 miles an
    // hour.
    RunUntil([&] { return !RaceView().IsCameraTransitioning(); });
    EXPECT_NEAR(RaceView().PlayerMarkerPosition().z, -20 * 0.44704f, 0.3f);
    // Jumps to just before the finish to save the frames of the whole race. The 15 seconds then
    // cover the braking, and one more second shows that the car really stands.
    Watcher().SkipTo(Watcher().Result().m_car1Stats.m_timeTaken - 1.5f);
    TestFrame::RunSeconds(15);
    glm::vec3 parked = RaceView().PlayerMarkerPosition();
    TestFrame::RunSeconds(1);
    EXPECT_EQ(RaceView().PlayerMarkerPosition(), parked);
    const Course& course = Scene::Find<Road>(Inactive::Skip)->GetCourse();
    EXPECT_GT(course.NearestTo(OnMap(parked)).along, course.Finish() + 20);
    EXPECT_LT(course.NearestTo(OnMap(parked)).gap, -1);
}

TEST_F(PlaybackTest, AfterASkipAnOpponentWhoHadFinishedStandsWhereItWouldStandWithoutOne) {
    Watch("Harbour Circuit", "Dabchick 1961", "Folgorante Turbo 2022");
    // Shortly before the end of the playback the faster opponent is already past the line. Its
    // place is taken once from a run without a jump and once after a jump from 50 m, so stopping
    // must be worked out from the time and not only frame by frame.
    float later = Watcher().PlaybackClock().Duration() - 1.5f;
    RunUntil([&] { return Watcher().Time() >= later; });
    glm::vec3 stands = RaceView().OpponentMarkerPosition();
    Start();
    RunTo(50);
    Watcher().SkipTo(later);
    EXPECT_LT(glm::distance(RaceView().OpponentMarkerPosition(), stands), 5);
    EXPECT_FALSE(Opponent().MarkerScript()->IsSkidding());
}

TEST_F(PlaybackTest, EvenTheFastestCarsStopOnTheRoadBehindTheFinish) {
    const char* kFast = "Folgorante Turbo 2022";
    for (const char* race :
         {"Top Speed Run", "Kart Track Wet", "Hill Climb", "Old Town", "Speedway", "Harbour Circuit"}) {
        // The same fast car is used twice, so both lanes are tested at the highest speed.
        Watch(race, kFast, kFast);
        RunUntil([&] { return IsOver(); });
        TestFrame::RunSeconds(30);  // after a drag race, in slow motion
        const Course& course = Scene::Find<Road>(Inactive::Skip)->GetCourse();
        for (const RacingCar* car : {&Player(), &Opponent()}) {
            glm::vec3 parked = car->Marker()->Position();
            // The gap counts from the road's edge and is negative on the road, so the car stands
            // more than a metre inside it, with at least 5 m of road left ahead.
            EXPECT_LT(course.NearestTo(OnMap(parked)).gap, -1) << race;
            EXPECT_LT(course.NearestTo(OnMap(parked)).along, course.End() - 5) << race;
            EXPECT_FALSE(car->MarkerScript()->IsSkidding()) << race;
        }
    }
}

TEST_F(PlaybackTest, ACarThatReachesItsSpeedInMidTrackSlowsDownForTheEyeAndTheEar) {
    Watch("Race to 100", "Folgorante Turbo 2022", kLowCar);
    RunUntil([&] { return Player().HasFinished(); });
    EXPECT_GT(Player().Speed(), 40);
    float hardest = 0;
    // Follows the car for 12 seconds at 60 frames each. The distance covered in a frame must match
    // the speed reported before it, or the picture and the sounds that go by the speed would
    // disagree.
    for (int frame = 0; frame < 60 * 12; ++frame) {
        float before = Player().Speed();
        glm::vec3 place = Player().Marker()->Position();
        TestFrame::RunFrames(1);
        hardest = std::max(hardest, before - Player().Speed());
        EXPECT_NEAR(glm::distance(Player().Marker()->Position(), place), before / 60, 0.05f) << frame;
    }
    // Half a metre a second within one frame equals braking at 30 m/s², so the speed may not drop
    // to 0 in a single step.
    EXPECT_LT(hardest, 0.5f) << "metres a second, within a frame";
    EXPECT_EQ(Player().Speed(), 0);
}

TEST_F(PlaybackTest, AfterACloseDragRaceTheCarsRollOnInSlowMotionWithTheirBrakeLightsOn) {
    Watch("Quarter Mile", kLowCar, kLowCar);
    RunUntil([&] { return IsOver(); });
    glm::vec3 atTheLine = Player().Marker()->Position();
    TestFrame::RunSeconds(0.8);  // after which the race screen leaves
    float metres = glm::distance(Player().Marker()->Position(), atTheLine);
    // Slow motion stretches the clock, so the way is the time times the multiplier times the
    // speed. The speed is read at the end of the 0.8 seconds, and the tolerance covers the little
    // that was braked away.
    EXPECT_NEAR(metres, 0.8f * Watcher().SlowMotionMultiplier() * Player().Speed(), 1.5f)
        << "it has only begun to brake";
    EXPECT_TRUE(Shows(Player(), "BrakeLights"));
    TestFrame::RunSeconds(15);
    EXPECT_TRUE(Shows(Opponent(), "BrakeLights")) << "while it stands";
}

TEST_F(PlaybackTest, OnlyTheLampsOfABrakingCarLightUpAndNotItsRedTail) {
    Load({"Kilometre", TrackModelVariant::Nighttime, "Havskum 2018", kLowCar});
    Start();
    // With the watcher off, playback can't undo the turn of the car or the lamps that the test
    // switches itself.
    Watcher().SetEnabled(false);
    Player().Marker()->SetLocalAngles({0, 180, 0});  // towards the camera
    auto glowingPixels = [&](bool brakes) {
        Player().MarkerScript()->EnableBrakeLights(brakes);
        // Counts pixels that are nearly full red with little green and blue. The paint may have
        // some too, so the picture with the lamps off is subtracted from the one with them on.
        return std::ranges::count_if(TakePicture().Pixels(),
                                     [](Color32 pixel) { return pixel.r > 250 && pixel.g < 200 && pixel.b < 200; });
    };
    auto before = glowingPixels(false);
    auto lit = glowingPixels(true) - before;
    EXPECT_GT(lit, 500);
    EXPECT_LT(lit, 4000) << "the whole tail has five times as many";
    Watcher().SetEnabled(true);
}

TEST_F(PlaybackTest, BehindTheFinishTyresSmokeOnlyWhileTheCarIsFastButMarkTheRoadUntilItStands) {
    // Looks at every smoke effect in the scene, so a cloud from either car counts.
    auto smokes = [] {
        return std::ranges::any_of(Scene::FindAll<ParticleEmitter>(Inactive::Skip), [](const auto& effect) {
            return effect->Owner().Name() == "Smoke" && effect->IsPlaying();
        });
    };
    Watch("Quarter Mile", "Folgorante Turbo 2022", "Dabchick 1961");
    // The two limits lie on either side of the speed at which the smoke ends: still there just
    // below 40, gone below 15. Skidding is checked after that, since the marks must go on longer
    // than the smoke.
    RunUntil([&] { return Player().HasFinished() && Player().Speed() < 40; });
    EXPECT_TRUE(smokes());
    RunUntil([&] { return Player().Speed() < 15; });
    EXPECT_FALSE(smokes());
    EXPECT_TRUE(Player().MarkerScript()->IsSkidding());
}

TEST_F(PlaybackTest, AStuckCarLandsOnceAndIsFoundWhereItStuckAfterASkip) {
    Watch("Quarry");
    const ChallengeStats& stats = Watcher().Result().m_car1Stats;
    ASSERT_TRUE(stats.m_DNF);
    Ref<SoundSource> landing = Scene::FindObject("SmallLanding", Inactive::Skip)->Find<SoundSource>();
    int landings = 0;
    RunUntil([&] {
        // Stops the sound as soon as it has been counted, so one landing counts once however many
        // frames it lasts, and a second landing would be counted again.
        landings += landing->IsPlaying();
        landing->Stop();
        return IsOver();
    });
    EXPECT_EQ(landings, 1);
    glm::vec3 stuck = RaceView().PlayerMarkerPosition();
    Start();
    Watcher().SkipTo(1000);
    TestFrame::RunSeconds(1);
    EXPECT_LT(glm::distance(RaceView().PlayerMarkerPosition(), stuck), 0.3f);
    // Starting again must not leave the cars of the first run in the scene.
    EXPECT_EQ(Scene::FindAll<CarMarker>(Inactive::Include).size(), 2u);
}

TEST_F(PlaybackTest, TheWindSwellsWithTheSpeedAlsoWhenTheEngineRevsNoHigher) {
    Watch("Top Speed Run", "Folgorante Turbo 2022");
    Ref<SoundSource> wind = Scene::Find<WindNoise>(Inactive::Skip)->Owner().Find<SoundSource>();
    float volume = 0;
    for (float speed : {10, 30, 55, 80}) {
        RunUntil([&] { return Player().Speed() > speed; });
        // Each step must be at least 1.3 times as loud as the one before. The speeds include high
        // ones, where a sound tied to the engine alone would stop rising.
        EXPECT_GT(wind->Volume(), volume * 1.3f) << speed;
        volume = wind->Volume();
    }
}

TEST_F(PlaybackTest, AfterTheCheersForTheWinnerTheLoserIsHeardComingHome) {
    Watch("Kilometre", "Matsukaze 2019", "Dabchick 1961");
    Ref<SoundSource> crowd = Scene::Find<CrowdNoise>(Inactive::Skip)->Owner().Find<SoundSource>();
    Ref<SoundSource> wind = Scene::Find<WindNoise>(Inactive::Skip)->Owner().Find<SoundSource>();
    RunUntil([&] { return Player().HasFinished(); });
    RunSeconds(1);
    // The first cheers are the measure for the rest: the crowd must fall below half of them while
    // the loser is still on the way, and come back to at least 80 percent when it arrives. In
    // between the wind has to be heard, though the player's car stands still.
    const float cheers = crowd->Volume();
    RunUntil([&] { return crowd->Volume() < cheers / 2; });
    EXPECT_EQ(Player().Speed(), 0);
    EXPECT_GT(wind->Volume(), 0.1f);
    EXPECT_FALSE(Opponent().HasFinished());
    RunUntil([&] { return Opponent().HasFinished(); });
    EXPECT_GT(crowd->Volume(), cheers * 0.8f);
}

// ---- Cameras

TEST_F(PlaybackTest, AfterARigEveryOtherModeHasTheTrackCameraBack) {
    Watch("Kart Track");
    Camera& camera = *RaceView().GetTrackCamera().GetCamera();
    // The race view draws with the rig's camera, the other modes with the track camera, and there
    // must never be two at once. Going back to the race view each time tests every change from the
    // rig.
    for (auto mode : {TrackCameraMode::UIBackground, TrackCameraMode::MapView, TrackCameraMode::TrackView}) {
        Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::RaceView);
        EXPECT_THAT(Camera::All(), ElementsAre(RaceView().GetTrackCamera().Brain()->OutputCamera()));
        Route(UIEventCode::TrackCamera_SetMode, mode);
        EXPECT_THAT(Camera::All(), ElementsAre(&camera)) << ToText(mode);
    }
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::RaceView);
    Route(UIEventCode::Track_Load, Race(0));
    FinishLoading();
    // The brain is asked for again because the new track may have brought another one; a camera
    // kept from before the load would prove nothing.
    EXPECT_THAT(Camera::All(), ElementsAre(RaceView().GetTrackCamera().Brain()->OutputCamera())) << "of the new track";
}

TEST_F(PlaybackTest, EveryCameraShowsTheWeatherAlsoOnTheLowestLevel) {
    int level = Graphics::QualityLevel();
    Graphics::SetQualityLevel(0);
    // The first race is watched by an ordinary camera. In the second two equal cars make a close
    // finish, so at 395 m the finish camera is showing, and it has to bring the weather effects as
    // well.
    for (const char* race : {"Kart Track Wet", "Quarter Mile Wet"}) {
        Watch(race, kLowCar, kLowCar);
        RunTo(395);
        EXPECT_TRUE(Watcher().ShownCamera().Owner().Find<CameraSettings>()->m_enablePostEffects) << race;
    }
    Graphics::SetQualityLevel(level);
}

TEST_F(PlaybackTest, TheTrackViewLeavesAStillAndRests) {
    Load({"Meadow", TrackModelVariant::Temperate, kLowCar, kHighCar});
    Window::Get().SetWatched(true);
    Graphics::SetGradual(true);  // the track is new, so its shaders aren't ready
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
    // The view draws only until its picture is complete, then no camera is left. The colour is
    // read afterwards, so it comes from the still that was kept.
    RunUntil([] { return Camera::All().empty(); });
    Graphics::SetGradual(false);
    Color grass = RaceView().GetTrackCamera().RenderTexture()->Read().Sample({0.15f, 0.3f});
    EXPECT_GT(grass.g, grass.b + 0.05f);
}

TEST_F(PlaybackTest, TheFinishCameraComesOnlyForACloseRaceAndHandsBack) {
    Watch("Quarter Mile", kLowCar, kLowCar);
    RunTo(395);
    EXPECT_LT(Watcher().SlowMotionMultiplier(), 1);
    EXPECT_THAT(Camera::All(), ElementsAre(Scene::Find<SpecialTrackCam>(Inactive::Skip)->Owner().Find<Camera>()));
    RaceView().RaceViewEnded();
    EXPECT_EQ(Watcher().SlowMotionMultiplier(), 1);
    EXPECT_THAT(Camera::All(), ElementsAre(RaceView().GetTrackCamera().Brain()->OutputCamera()));
    // The same race with the default cars isn't close, so at the same place the time must run
    // normally.
    Watch("Quarter Mile");
    RunTo(395);
    EXPECT_EQ(Watcher().SlowMotionMultiplier(), 1);
}

TEST_F(PlaybackTest, MappingsTieStretchesOfTheTrackToThoseOfTheCamera) {
    // A scene without camera rigs leaves the work to the track camera's own dolly, which is what
    // the mappings move.
    Scene::SetActive(*Scene::Create("WithoutRigs"));
    Load({"Quarter Mile", TrackModelVariant::Temperate, kLowCar, kHighCar});
    TrackData& track = *RaceView().Track().Data();
    track.m_useSplineMappings = true;
    track.m_splineMappings = {{100, 200, 50, 80}};
    track.m_cameraMaxDollyDistance = 0;
    Start();
    // Metres 100 to 200 of the track belong to 50 to 80 of the camera's line. Before them the
    // scale runs from 0, so 50 gives 25; halfway through, 150 gives about 65. Behind them it goes
    // on from 80 at another scale, so that 300 gives 241.
    for (auto [metres, cameraMetres] : {std::pair{50.f, 25.f}, {150.f, 65.5f}, {300.f, 241.f}}) {
        RunTo(metres);
        EXPECT_NEAR(RaceView().GetTrackCamera().Dolly().Position().z,
                    RaceView().Track().CameraLine()->MiddleAt(cameraMetres).z, 1);
    }
}

}  // namespace

}  // namespace gridlane
