// gridlane-race-sheets FOLDER [WORDS [QUALITY [WIDTH]]]: writes a sheet of four pictures for every race in each scenery
// that a set names for it: overview, start, a corner, finish. "Cars" is a sheet of all cars: the picture of each card,
// its model from the same place, and from behind. "StripFast", "StripSlow" and "StripLost" with the name of a track
// show a whole race on it, from the line until the slower car is in: a fast and a slow car win, and the opponent does.
// "StripEven" is a race between equals at night, "StripWet" one in the rain. "Shots" shows how each shot of a race
// begins and ends. WORDS leaves out the sheets whose names don't contain them; QUALITY is 0, 1 or 2; WIDTH is that of
// one picture.
#include <cstring>
#include <map>
#include <set>

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/view/graphics.h"
#include "engine/view/large_texture.h"
#include "engine/view/window.h"
#include "features/race_view/cars/car_model.h"
#include "features/race_view/rendering/shader_lods.h"
#include "foundation/sheets/design_sheets.h"
#include "match/races/challenge_list.h"
#include "tools/race_view/named_races.h"
#include "tools/race_view/race_studio.h"
#include "tools/usage.h"

namespace gridlane {
namespace {

Picture SheetOf(const std::vector<Picture>& pictures, int columns) {
    glm::ivec2 size = pictures[0].Size();
    int rows = (static_cast<int>(pictures.size()) + columns - 1) / columns;
    Picture sheet(size * glm::ivec2(columns, rows), {0, 0, 0, 255});
    for (int i = 0; i < std::ssize(pictures); ++i) {
        for (int y = 0; y < size.y; ++y) {
            for (int x = 0; x < size.x; ++x) {
                Color32 pixel = pictures[i].At(x, y);
                pixel.a = 255;
                sheet.At(i % columns * size.x + x, (rows - 1 - i / columns) * size.y + y) = pixel;
            }
        }
    }
    return sheet;
}

std::string NameOf(const CardData& car) {
    return fmt::format("{} {}", car.Model(), car.Year());
}

/// The car of each body with the highest rating; colourful ones are preferred.
std::vector<std::string> OneCarOfEachBody() {
    std::map<BodyStyleType, const CardData*> best;
    auto appeal = [](const CardData& car) {
        Color paint = car.Color();
        bool isColourful = std::max({paint.r, paint.g, paint.b}) - std::min({paint.r, paint.g, paint.b}) > 0.3f;
        return std::pair(isColourful, car.HandRating());
    };
    for (const auto& car : Game::CardList()->AllCards()) {
        const CardData*& known = best[car->PrimaryBody()];
        known = known && appeal(*known) > appeal(*car) ? known : &*car;
    }
    std::vector<std::string> names;
    for (const auto& [body, car] : best) {
        names.push_back(NameOf(*car));
    }
    return names;
}

std::vector<RaceToWatch> AllRaces() {
    std::set<std::pair<std::string, TrackModelVariant>> named;
    for (const NamedRace& race : NamedRaces()) {
        named.emplace(race.race->Name(), race.scenery);
    }
    const std::vector<std::string> cars = OneCarOfEachBody();
    std::vector<RaceToWatch> races;
    for (const auto& [race, scenery] : named) {
        // Every other race is between two equal cars, for a close finish.
        size_t number = races.size();
        races.push_back({race, scenery, cars[number % cars.size()], cars[(number + number % 2 * 3) % cars.size()]});
    }
    return races;
}

Picture RaceSheet(RaceStudio& studio, RaceToWatch race) {
    studio.Watcher().Load(race);
    if (studio.Watcher().Result().m_car1Stats.m_DNF) {
        race.playerCar = "Iwana 1987";  // this car gets through everywhere
    }
    studio.Load(race);
    std::vector<Picture> pictures{studio.TakePicture()};
    const std::vector<SplinePoint>& points = studio.RaceView().Track().Data()->m_trackSpline->SplinePoints();
    auto tightest = std::ranges::min_element(points, {}, &SplinePoint::m_turnCircleRadius) - points.begin();
    float finish = studio.Watcher().Result().m_car1Stats.m_distanceTravelled;
    studio.Start();
    for (float metres : {0.f, tightest > 0 ? static_cast<float>(tightest) + 18 : finish / 2, finish - 8}) {
        studio.RunTo(metres);
        pictures.push_back(studio.TakePicture());
    }
    return SheetOf(pictures, 2);
}

Picture Strip(RaceStudio& studio, const RaceToWatch& race) {
    constexpr int kPictures = 16;
    constexpr float kSecondsAfter = 0.8f;  // until the race screen leaves
    studio.Load(race);
    studio.Start();
    std::vector<Picture> pictures;
    const RaceClock& clock = studio.Watcher().PlaybackClock();
    for (int i = 0; i < kPictures - 1; ++i) {
        float time = clock.Duration() * static_cast<float>(i) / (kPictures - 2);
        studio.RunUntil([&] { return clock.Time() >= time || clock.IsOver(); });
        pictures.push_back(studio.TakePicture());
    }
    double end = Clock::GameTime() + kSecondsAfter;
    studio.RunUntil([&] { return Clock::GameTime() >= end; });
    pictures.push_back(studio.TakePicture());
    return SheetOf(pictures, 4);
}

/// How each shot begins and ends.
Picture Shots(RaceStudio& studio, const RaceToWatch& race) {
    const RaceClock& clock = studio.Watcher().PlaybackClock();
    std::vector<float> cuts;
    studio.Load(race);
    studio.Start();
    studio.RunUntil([&] {
        if (studio.Watcher().HasCut()) {
            cuts.push_back(clock.Time());
        }
        return clock.IsOver();
    });
    cuts.push_back(clock.Duration());

    std::vector<Picture> pictures;
    studio.Start();
    for (size_t i = 1; i < cuts.size(); ++i) {
        for (float share : {0.1f, 0.9f}) {
            float time = std::lerp(cuts[i - 1], cuts[i], share);
            studio.RunUntil([&] { return clock.Time() >= time || clock.IsOver(); });
            pictures.push_back(studio.TakePicture());
        }
    }
    return SheetOf(pictures, 6);
}

/// One race in this weather on each track that has one, with its name.
std::map<std::string, const ChallengeData*> RaceOfEachTrack(WeatherType weather) {
    std::map<std::string, const ChallengeData*> races;
    for (const auto& race : Game::ChallengeList()->Challenges()) {
        if (race->m_challengeSections.empty() && race->GetWeatherType() == weather) {
            races.emplace(race->m_trackTemplateFilename.substr(std::strlen("Track")), &*race);
        }
    }
    return races;
}

/// The model of a car from the place where the picture of its card was taken, and from behind.
void TakePicturesOf(const CardData& car, RaceStudio& studio, glm::vec3 place, std::vector<Picture>& pictures) {
    SceneObject& model = Assets::Get<ObjectTemplate>(CarTemplateName(car))->Instantiate();
    model.Find<CarMarker>()->Tint(car.Color());
    model.Find<CarMarker>()->EnableHeadlights(false);
    model.GetTransform().SetPosition(place);
    const SceneObject& photographer = *model.FindDescendant("Photographer", Inactive::Include);
    TrackCamera& camera = studio.RaceView().GetTrackCamera();
    camera.GetCamera()->fieldOfView = photographer.Find<Camera>()->fieldOfView;
    camera.Dolly().SetPosition(photographer.GetTransform().Position());
    camera.Dolly().SetRotation(photographer.GetTransform().Rotation());
    studio.TakePicture();
    LargeTexture::FinishDrawn();
    pictures.push_back(studio.TakePicture());
    const Bounds& body = model.FindDescendant("Shell", Inactive::Include)->Find<MeshRenderer>()->mesh->GetBounds();
    model.GetTransform().SetPosition(place + glm::vec3(0, 0, 2 * body.Center().z));
    model.GetTransform().SetLocalAngles({0, 180, 0});
    pictures.push_back(studio.TakePicture());
    model.Destroy();
    Assets::ReleaseUnused();
}

Picture CarsSheet(RaceStudio& studio) {
    constexpr int kColumns = 15;
    const std::string any = NameOf(*Game::CardList()->AllCards().front());
    studio.Load({"Kilometre", TrackModelVariant::Temperate, any, any});
    studio.Start();
    studio.Watcher().SetEnabled(false);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::MapView);  // takes the view from the track's rig
    glm::vec3 place = studio.RaceView().CarOf(Racer::Player).Marker()->Position();
    for (Racer racer : {Racer::Player, Racer::Opponent}) {
        studio.RaceView().CarOf(racer).Marker()->Owner().SetActive(false);
    }
    glm::ivec2 sizeBefore = Window::ScreenSize();
    std::vector<Picture> pictures;
    for (const auto& car : Game::CardList()->AllCards()) {
        pictures.push_back(Assets::Get<Texture>(car->GetCardThumbnailPath())->Read());
        Window::Get().Resize(pictures.back().Size());
        TakePicturesOf(*car, studio, place, pictures);
    }
    Window::Get().Resize(sizeBefore);
    studio.Watcher().SetEnabled(true);
    return SheetOf(pictures, kColumns);
}

void WriteSheets(const std::filesystem::path& folder, const std::string& words) {
    RaceStudio studio(RaceStudio::Rigs::On);
    auto write = [&](std::string name, const std::function<Picture()>& draw) {
        std::erase(name, ' ');
        if (name.find(words) != std::string::npos) {
            File::Write(folder / (name + ".png"), draw().ToPng());
            std::puts(name.c_str());
        }
    };
    write("Cars", [&] { return CarsSheet(studio); });
    for (const auto& [track, race] : RaceOfEachTrack(WeatherType::Wet)) {
        write("StripWet" + track,
              [&] { return Strip(studio, {race->Name(), TrackModelVariant::Temperate, "Qiulu 2010", "Iwana 1987"}); });
    }
    for (const auto& [track, race] : RaceOfEachTrack(WeatherType::Dry)) {
        bool isRough = !race->IsAsphaltChallenge();  // only high cars get through
        const char* fast = isRough ? "Iwana 1987" : "Matsukaze 2019";
        const char* slow = isRough ? "Qiulu 2010" : "Dabchick S 1989";
        auto strip = [&](const char* kind, const char* player, const char* opponent) {
            write(kind + track,
                  [&] { return Strip(studio, {race->Name(), TrackModelVariant::Temperate, player, opponent}); });
        };
        strip("StripFast", fast, slow);
        strip("StripSlow", isRough ? fast : slow, isRough ? fast : "Dabchick 1961");
        strip("StripLost", slow, fast);
        write("Shots" + track, [&] { return Shots(studio, {race->Name(), TrackModelVariant::Temperate, slow, slow}); });
        write("StripEven" + track,
              [&] { return Strip(studio, {race->Name(), TrackModelVariant::Nighttime, slow, slow}); });
    }
    for (const RaceToWatch& race : AllRaces()) {
        write(race.race + "_" + ToText(race.scenery), [&] { return RaceSheet(studio, race); });
    }
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace gridlane;
    MindUsage(
        count, arguments, 1, 4,
        "Usage: gridlane-race-sheets FOLDER [WORDS [QUALITY [WIDTH]]]\n"
        "Writes a sheet of pictures for every race in each scenery. WORDS leaves out the sheets whose names don't\n"
        "contain them; QUALITY is 0, 1 or 2; WIDTH is that of one picture.\n");
    int width = count > 4 ? std::max(std::atoi(arguments[4]), 16) : 960;
    Window::Open({.size = {width, width * 9 / 16}, .offScreen = true});
    Graphics::SetQualityLevel(count > 3 ? std::atoi(arguments[3]) : ShaderLods::HighLod);
    ShaderLods::Create();
    LoadDesignSheets(Assets::Root() / "sheets");
    std::filesystem::create_directories(arguments[1]);
    WriteSheets(arguments[1], count > 2 ? arguments[2] : "");
}
