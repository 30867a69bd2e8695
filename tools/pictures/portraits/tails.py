"""Designs the rear of a car: its lamps, plate, exhausts and what belongs to its kind. The maker's lamps tell its cars
apart from behind, as its grille does from the front."""
import random
from collections import namedtuple

from .terms import NOWHERE, OPEN_WHEELS, PONTOON, VINTAGE

DISCS, GLASSES, LINES, BARS, EDGE = range(5)
NO_BAND, LIT_BAND, RED_BAND, BLACK_BAND, MESH_BAND = range(5)
NO_LID, BOOT, HATCH, BARN_DOORS, TAILGATE = range(5)

# Half the width and height of a tail lamp, its slant and roundness, how many lights it has and of what kind, and what
# joins it to the other one.
Tail = namedtuple("Tail", "wide tall slant roundness lights filling band")
TAILS = {name: Tail(*tail) for name, tail in {
    "bullet": (0.052, 0.052, 0, 1, 1, DISCS, NO_BAND),
    # until the nineties
    "discs":  (0.150, 0.072, 0, 1, 2, DISCS, NO_BAND),
    "trio":   (0.195, 0.062, 0, 1, 3, DISCS, NO_BAND),
    "brick":  (0.165, 0.064, 0, 0.15, 3, GLASSES, NO_BAND),
    "block":  (0.120, 0.080, 0, 0.25, 2, GLASSES, NO_BAND),
    "plank":  (0.230, 0.052, 0, 0.10, 4, GLASSES, RED_BAND),
    "keys":   (0.190, 0.066, 0, 0.10, 3, BARS, BLACK_BAND),
    # later
    "rings":  (0.155, 0.074, 0, 1, 2, DISCS, NO_BAND),
    "gem":    (0.165, 0.066, 0.18, 0.8, 2, DISCS, NO_BAND),
    "line":   (0.210, 0.042, 0.05, 0.6, 1, EDGE, LIT_BAND),
    "hook":   (0.170, 0.066, 0.20, 0.5, 1, EDGE, NO_BAND),
    "blades": (0.200, 0.052, 0.10, 0.4, 1, LINES, NO_BAND),
    "claws":  (0.165, 0.076, 0.08, 0.25, 3, BARS, NO_BAND),
    "bridge": (0.180, 0.056, 0, 0.3, 4, BARS, BLACK_BAND),
    "loop":   (0.130, 0.074, 0, 0.9, 1, EDGE, BLACK_BAND),
}.items()}
# The tails of each maker until the nineties, and since then.
MAKERS = {
    "Pellworth": ("discs", "rings"), "Harrowgate": ("block", "loop"), "Thornby": ("block", "bridge"),
    "Falkenrath": ("brick", "hook"), "Oberwind": ("plank", "line"), "Montresa": ("discs", "rings"),
    "Bellacosta": ("trio", "loop"), "Aurillon": ("brick", "claws"), "Beaurive": ("plank", "blades"),
    "Stallworth": ("keys", "claws"), "Ironvale": ("block", "hook"), "Tallgrass": ("plank", "line"),
    "Dunmarra": ("trio", "blades"), "Hoshikawa": ("discs", "rings"), "Tanzawa": ("keys", "claws"),
    "Minazuki": ("brick", "hook"), "Alpstern": ("plank", "line"), "Vltavan": ("block", "hook"),
    "Almadora": ("brick", "blades"), "Tauernwerk": ("discs", "loop"), "Fjallborg": ("block", "hook"),
    "Drakenveld": ("trio", "bridge"), "Jinluan": ("plank", "line"), "Itavera": ("brick", "blades"),
    "Zuidervaart": ("discs", "loop"), "Jadranik": ("keys", "line"), "Cedarine": ("trio", "claws"),
    "Saebyeok": ("plank", "line"), "Barqan": ("keys", "blades"), "Wairoto": ("discs", "bridge"),
    "Serindit": ("brick", "claws"), "Tecolote": ("trio", "rings"), "Pamperra": ("block", "hook"),
    "Skagenholm": ("keys", "bridge"),
}
TALL = {"VAN", "MPV", "ESTATE", "OFFROADER", "PICKUP", "SUV", "CITY"}  # their lamps stand upright
LIDS = {"VAN": BARN_DOORS, "PICKUP": TAILGATE, "TRACKCAR": NO_LID, "BUGGY": NO_LID, "SUPERCAR": NO_LID, "HYPERCAR": NO_LID}
SHORT_PLATES = {"USA", "Japan", "China", "Australia", "Brazil", "Mexico", "NewZealand", "UAE", "Malaysia"}
YELLOW_PLATES = {"GreatBritain", "Netherlands"}

# Each letter is five rows of three dots.
DOTS = {letter: int("".join("1" if dot == "#" else "0" for dot in rows.replace(" ", "")[::-1]), 2) for letter, rows in {
    " ": "... ... ... ... ...", "-": "... ... ### ... ...",
    "A": "### #.# ### #.# #.#", "B": "##. #.# ##. #.# ##.", "C": "### #.. #.. #.. ###", "D": "##. #.# #.# #.# ##.",
    "E": "### #.. ##. #.. ###", "F": "### #.. ##. #.. #..", "G": "### #.. #.# #.# ###", "H": "#.# #.# ### #.# #.#",
    "I": "### .#. .#. .#. ###", "J": "..# ..# ..# #.# ###", "K": "#.# #.# ##. #.# #.#", "L": "#.. #.. #.. #.. ###",
    "M": "#.# ### ### #.# #.#", "N": "##. #.# #.# #.# #.#", "O": "### #.# #.# #.# ###", "P": "### #.# ### #.. #..",
    "Q": "### #.# #.# ### ..#", "R": "### #.# ##. #.# #.#", "S": "### #.. ### ..# ###", "T": "### .#. .#. .#. .#.",
    "U": "#.# #.# #.# #.# ###", "V": "#.# #.# #.# #.# .#.", "W": "#.# #.# ### ### #.#", "X": "#.# #.# .#. #.# #.#",
    "Y": "#.# #.# .#. .#. .#.", "Z": "### ..# .#. #.. ###",
    "0": "### #.# #.# #.# ###", "1": ".#. ##. .#. .#. ###", "2": "### ..# ### #.. ###", "3": "### ..# ### ..# ###",
    "4": "#.# #.# ### ..# ..#", "5": "### #.. ### ..# ###", "6": "### #.. ### #.# ###", "7": "### ..# ..# .#. .#.",
    "8": "### #.# ### #.# ###", "9": "### #.# ### ..# ###",
}.items()}


def plate_text(car, chance):
    """Begins with the model's name, so that a player can tell a rival by its plate."""
    name = "".join(letter for letter in car.row["Model"].upper() if letter in DOTS and letter != " ")
    return f"{name[:3]} {chance.randrange(1000, 10000)}"


def design_tail(car, f):
    """The figures of the rear. They have a chance of their own, so that a change here leaves the rest of the car alone."""
    chance = random.Random(car.row["Image Name"] + ", from behind")
    is_electric, is_mid = car.row["Fuel"] == "Electric", car.row["Engine Position"] == "Mid"
    is_bare, is_vintage = car.form == OPEN_WHEELS, car.form == VINTAGE
    old, new = MAKERS[car.maker]
    style = "bullet" if car.year < 1963 or is_bare else old if car.year < 1995 else new
    tail = TAILS[style]
    band = tail.band
    if is_mid and car.year > 1985 and band == NO_BAND:
        band = chance.choice([MESH_BAND, BLACK_BAND, NO_BAND])  # hot air leaves between the lamps
    half_width = f["halfWidth"] * (0.52 if is_bare else 0.8 if is_vintage else 0.94)
    wide, tall = tail.wide * half_width / 0.85, tail.tall
    deck_y = f["belt"] + f["wedge"] * (f["cowl"] - 0.1) - f["tailDrop"] * 0.84
    lamp_y = deck_y - 0.17
    if car.kind in TALL and style != "bullet":
        band = NO_BAND
        wide, tall = tall * 0.85, wide * (1.1 if car.kind == "PICKUP" else 1.25)
        lamp_y = deck_y - (0.13 if car.kind == "PICKUP" else 0.09)
    lamp_z = half_width * 0.93 - wide - 0.02 - f["corner"] * 0.12

    has_spare = car.kind == "OFFROADER" or is_vintage or (car.kind == "SUV" and car.year < 2006 and chance.random() < 0.6)
    chin = f["sill"] + max(f["rearAxle"] - f["wheel"], 0) * (f["sill"] - 0.12) * 0.8
    is_strong = car.row["Engine Type"] in ("V8", "V12", "Motorsport")
    diffuser = 0.16 if car.is_sporty and car.year > 1998 else 0
    pipe, gap = (0.042 if car.is_sporty else 0.032), 0
    if is_strong or (car.is_sporty and car.year > 1990):
        gap = pipe * 1.15
    pipe_z = 0.12 if is_mid and chance.random() < 0.6 else half_width * 0.62
    exhaust = (pipe_z, chin + (0.06 if car.year > 1990 else -0.02) + pipe + (diffuser if pipe_z < 0.2 else 0), pipe, gap)
    if is_electric or (car.year > 2005 and not car.is_sporty) or car.kind == "BUGGY":
        exhaust = NOWHERE
    is_low = f["bumperBar"] == 0 and (has_spare or band != NO_BAND or chance.random() < 0.4)
    plate_y = f["bumperY"] + (0.02 if is_low else 0.15)
    plate_y = max(plate_y, chin + diffuser + 0.08, exhaust[1] + pipe + 0.08 if exhaust[0] < 0.2 else 0)
    text = plate_text(car, chance)
    letters = [DOTS[letter] for letter in text]
    country = car.row["Country"]
    has_plate, is_short = car.row["Tyres"] != "Slicks" and not car.is_racer, country in SHORT_PLATES
    plate = (plate_y if has_plate else 9, 0.17 if is_short else 0.25, country in YELLOW_PLATES, not is_short and car.year > 1996)
    return dict(
        tailLamp=(lamp_z, lamp_y, wide, tall), tailSlant=tail.slant, tailRoundness=tail.roundness, tailLights=tail.lights,
        tailFilling=tail.filling, tailBand=band, tailLit=1, tailPods=style == "bullet",
        tailStep=0.03 if car.form == PONTOON and car.year > 1985 and car.kind != "PICKUP" else 0,
        diffuser=diffuser, exhaust=exhaust, highLamp=car.year > 1994, spareWheel=deck_y - 0.12 if has_spare else 0,
        engine=car.kind == "BUGGY" and not is_electric, slats=is_mid and not is_electric,
        lid=LIDS.get(car.kind, BOOT if f["deck"] > 0.2 else HATCH), plate=plate, plateStart=letters[:4], plateEnd=letters[4:])
