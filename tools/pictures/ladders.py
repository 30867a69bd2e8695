"""The pictures of the ladders and of their categories. A ladder's shows the car that waits at the top."""
import functools

from posters import backdrop
from track_scenes import draw_track, photo, stand_on_track

# Each ladder has a track and a car.
LADDERS = {
    "FirstGear": ("SpeedwayTemperate", "Stallworth_Boomtown_V8_1959"),
    "CountryMiles": ("PassRoadTemperate", "Hoshikawa_Harukaze_1990"),
    "GrandTour": ("PassRoadHot", "Montresa_Sciabola_2005"),
    "Summit": ("DescentAlpine", "Fjallborg_Lomvi_2007"),
    "MudAndGlory": ("ForestStageTemperate", "Dunmarra_Bandicoot_V8_2009"),
    "DustDevils": ("DunesHot", "Dunmarra_Quoll_Turbo_2016"),
    "BlackIce": ("FrozenLakeAlpineSnow", "Minazuki_Kamoshika_Rally_2006"),
    "HighVoltage": ("KartTrackNighttime", "Jadranik_Munja_Electric_2022"),
    "SeasideSprint": ("HarbourHot", "Bellacosta_Limoncina_Cabrio_2012"),
    "VintageRun": ("OldTownTemperate", "Harrowgate_Abbotswick_1935"),
    "RushHour": ("OldTownNighttime", "Skagenholm_Terne_Electric_1987"),
    "AlpineDash": ("KilometreAlpine", "Beaurive_Belvigne_1938"),
}
# Each category has a track, and cars from the back to the front.
CATEGORIES = {
    "Career": ("QuarterMileAlpine", "Hoshikawa_Harukaze_1990", "Montresa_Sciabola_2005"),
    "Specialists": ("QuarryAlpine", "Dunmarra_Bandicoot_V8_2009", "Minazuki_Kamoshika_Rally_2006"),
    "Sprints": ("HarbourHot", "Harrowgate_Abbotswick_1935", "Bellacosta_Limoncina_Cabrio_2012"),
}


def ladder(track, car):
    return photo(stand_on_track(track, (548, 650), (car, 0, 0.45, 1)))


def category(track, behind, before):
    return photo(stand_on_track(track, (750, 658), (behind, -0.02, 0.4, 0.57), (before, 0.32, 0.45, 0.7)))


PICTURES = {f"ladders/Ladder{name}.jpg": functools.partial(ladder, *terms) for name, terms in LADDERS.items()}
PICTURES |= {f"ladders/Ladder{name}Backdrop.jpg": lambda track=track: backdrop(draw_track(track, 640, 800)) for name, (track, _) in LADDERS.items()}
PICTURES |= {f"ladders/LadderCategory{name}.jpg": functools.partial(category, *terms) for name, terms in CATEGORIES.items()}
