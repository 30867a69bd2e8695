"""The pictures of the ladders and of their categories. A ladder's shows the car that waits at the top."""
import functools

from PIL import Image

import campaign_places as places
import festivals
from canvas import mix, rgb, smoothstep
from card_cars import ROWS, stand_car
from posters import ASPHALT, FINE, WIDTH, backdrop, rect

# Each ladder has a scene and a car.
LADDERS = {
    "FirstGear": (places.midlands, "Stallworth_Boomtown_V8_1959"),
    "CountryMiles": (places.bavaria, "Hoshikawa_Harukaze_1990"),
    "GrandTour": (places.west_coast, "Montresa_Sciabola_2005"),
    "Summit": (places.monaco, "Fjallborg_Lomvi_2007"),
    "MudAndGlory": (places.finland, "Dunmarra_Bandicoot_V8_2009"),
    "DustDevils": (places.nevada, "Dunmarra_Quoll_Turbo_2016"),
    "BlackIce": (festivals.lake, "Minazuki_Kamoshika_Rally_2006"),
    "HighVoltage": (places.tokyo, "Jadranik_Munja_Electric_2022"),
    "SeasideSprint": (places.coralina, "Bellacosta_Limoncina_Cabrio_2012"),
    "VintageRun": (places.london, "Harrowgate_Abbotswick_1935"),
    "RushHour": (places.new_york, "Skagenholm_Terne_Electric_1987"),
    "AlpineDash": (places.chamonix, "Beaurive_Belvigne_1938"),
}
# Each category has a scene, and cars from the back to the front.
CATEGORIES = {
    "Career": (places.milan, "Hoshikawa_Harukaze_1990", "Montresa_Sciabola_2005"),
    "Specialists": (festivals.mountain_pass, "Dunmarra_Bandicoot_V8_2009", "Minazuki_Kamoshika_Rally_2006"),
    "Sprints": (festivals.coast, "Harrowgate_Abbotswick_1935", "Bellacosta_Limoncina_Cabrio_2012"),
}
BY_THE_WATER = (places.west_coast, places.monaco, places.coralina, places.london, places.new_york)  # these get a quay


def with_cars(scene, *cars):
    """Puts cars into a scene. Each is a tuple: its name, the left and the upper edge of its picture, and its width, all
    in pixels of the poster, from the top left corner."""
    poster = scene()
    poster.layer.paint(smoothstep(330, 120, poster.y) * 0.75, poster.land)  # a dark ground for the cars
    if scene in BY_THE_WATER:
        poster.fill(mix(poster.land, rgb(ASPHALT), 0.6), rect(0, 0, WIDTH, 232))
        poster.fill(0.55, rect(0, 232, WIDTH, 9))
    for name, left, top, width in cars:
        stand_car(poster.layer, name, ROWS[name]["Color"], (int(left * FINE), int(top * FINE)), int(width * FINE))
    return poster.picture()


def strip(picture, top, bottom):
    return picture.crop((0, int(top * FINE), picture.width, int(bottom * FINE)))


def ladder(scene, car):
    return strip(with_cars(scene, (car, 0, 380, 600)), 60, 772).resize((548, 650), Image.LANCZOS)


def category(scene, behind, before):
    return strip(with_cars(scene, (behind, -10, 385, 340), (before, 190, 405, 420)), 165, 692)


PICTURES = {f"ladders/Ladder{name}.jpg": functools.partial(ladder, *terms) for name, terms in LADDERS.items()}
PICTURES |= {f"ladders/Ladder{name}Backdrop.jpg": lambda scene=scene: backdrop(scene().picture()) for name, (scene, _) in LADDERS.items()}
PICTURES |= {f"ladders/LadderCategory{name}.jpg": functools.partial(category, *terms) for name, terms in CATEGORIES.items()}
