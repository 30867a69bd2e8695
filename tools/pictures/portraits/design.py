"""Designs a car from its row of the sheet Cars. Its kind gives the proportions, its year the fashion and its maker the
face; its name decides small random differences from similar cars. The results are the figures for the shaders."""
import random
from collections import namedtuple

import numpy as np

from .rarities import design_rarity, follow_outline, has_covered_wheels, proportions
from .tails import design_tail
from .terms import (BAR, BLACK_BAR, CHROME_BAR, CLOSED, LAID, LUMINANCE, MESH, NO_BAR, NOWHERE, OBLONG, OPEN_WHEELS, PLAIN,
                    PONTOON, POP_UP, RACING_STRIPES, RIBS, ROUND, SASH, SILL_STRIPE, SLATS, SWEPT, TWIN, TWO_TONE, VINTAGE,
                    linear)

# The proportions of a modern car, in metres. `overhang` is the front one. `bonnet` is the length from the nose to the
# windscreen, and `boot` the length behind the rear window. `screen` and `back` are how far the windscreen and the rear
# window lean. `belt` is the height of the windows' lower edge, and `nose` the height of the bonnet's front edge.
# `wheel` is a radius, and `doors` the number of doors on one side.
Kind = namedtuple("Kind", "length wheelbase overhang bonnet screen back boot belt nose wheel doors")
KINDS = {
    "MICRO":      Kind(2.95, 1.92, 0.54, 0.62, 0.46, 0.34, 0.06, 0.88, 0.74, 0.265, 1),
    "CITY":       Kind(3.60, 2.35, 0.70, 0.78, 0.68, 0.32, 0.05, 0.94, 0.78, 0.295, 1),
    "HATCH":      Kind(4.20, 2.60, 0.86, 1.05, 0.80, 0.46, 0.06, 0.95, 0.76, 0.320, 2),
    "HOTHATCH":   Kind(4.15, 2.58, 0.86, 1.08, 0.80, 0.48, 0.06, 0.93, 0.73, 0.330, 1),
    "SALOON":     Kind(4.65, 2.76, 0.88, 1.25, 0.80, 0.80, 0.52, 0.96, 0.75, 0.330, 2),
    "FASTSALOON": Kind(4.85, 2.90, 0.85, 1.42, 0.78, 0.88, 0.52, 0.95, 0.73, 0.350, 2),
    "LIMOUSINE":  Kind(5.30, 3.20, 0.88, 1.62, 0.70, 0.72, 0.72, 1.00, 0.86, 0.365, 2),
    "ESTATE":     Kind(4.75, 2.80, 0.88, 1.25, 0.78, 0.42, 0.05, 0.96, 0.76, 0.330, 2),
    "MPV":        Kind(4.55, 2.78, 0.90, 0.80, 1.02, 0.26, 0.04, 1.03, 0.82, 0.330, 2),
    "VAN":        Kind(4.90, 3.05, 0.86, 0.74, 0.72, 0.10, 0.02, 1.20, 0.96, 0.345, 1),
    "COUPE":      Kind(4.40, 2.56, 0.88, 1.42, 0.76, 1.12, 0.32, 0.89, 0.66, 0.335, 1),
    "ROADSTER":   Kind(3.92, 2.34, 0.78, 1.42, 0.52, 0.30, 0.98, 0.82, 0.62, 0.315, 1),
    "CABRIO":     Kind(4.62, 2.72, 0.86, 1.42, 0.68, 0.30, 0.98, 0.93, 0.73, 0.335, 1),
    "MUSCLE":     Kind(4.85, 2.78, 0.94, 1.70, 0.66, 1.00, 0.55, 0.96, 0.84, 0.355, 1),
    "TOURER":     Kind(4.68, 2.74, 0.90, 1.80, 0.74, 1.22, 0.24, 0.89, 0.63, 0.352, 1),
    "SUPERCAR":   Kind(4.50, 2.64, 1.04, 1.08, 0.98, 1.55, 0.22, 0.79, 0.53, 0.345, 1),
    "HYPERCAR":   Kind(4.62, 2.72, 1.08, 1.02, 1.02, 1.60, 0.36, 0.75, 0.47, 0.355, 1),
    "TRACKCAR":   Kind(3.85, 2.42, 0.82, 1.42, 0.40, 0.30, 1.05, 0.68, 0.36, 0.305, 0),
    "SUV":        Kind(4.58, 2.72, 0.90, 1.20, 0.72, 0.42, 0.05, 1.12, 0.96, 0.370, 2),
    "FASTSUV":    Kind(4.88, 2.92, 0.92, 1.38, 0.78, 0.78, 0.08, 1.13, 0.96, 0.400, 2),
    "OFFROADER":  Kind(4.35, 2.62, 0.72, 1.28, 0.24, 0.08, 0.03, 1.20, 1.10, 0.405, 2),
    "BUGGY":      Kind(3.45, 2.35, 0.52, 1.10, 0.38, 0.30, 0.85, 0.98, 0.74, 0.400, 0),
    "PICKUP":     Kind(5.25, 3.20, 0.90, 1.40, 0.56, 0.12, 1.70, 1.20, 1.10, 0.400, 1),
}
SPORTY = {"HOTHATCH", "FASTSALOON", "COUPE", "ROADSTER", "MUSCLE", "TOURER", "SUPERCAR", "HYPERCAR", "TRACKCAR", "FASTSUV"}
LOW_NOSED = {"SUPERCAR", "HYPERCAR", "TOURER", "ROADSTER", "COUPE"}
MID_ENGINED = {"SUPERCAR", "HYPERCAR"}
UPRIGHT = {"OFFROADER", "PICKUP", "VAN", "MUSCLE"}
SILLS = {"VeryLow": 0.125, "Low": 0.16, "Medium": 0.20, "High": 0.33}

# How the fashion changed over the years. The figures of a car are interpolated between two columns.
YEARS =            (1935, 1952, 1962, 1972, 1984, 1996, 2008, 2020)
FASHION = {
    "edge":        (0.26, 0.30, 0.18, 0.08, 0.06, 0.17, 0.16, 0.13),  # the radius of the edge between top and sides
    "corner":      (0.12, 0.34, 0.24, 0.12, 0.10, 0.28, 0.30, 0.28),  # the radius of the corners, seen from above
    "crown":       (0.10, 0.13, 0.07, 0.03, 0.03, 0.06, 0.07, 0.07),  # how the bonnet falls to the sides
    "sweep":       (0.00, 0.16, 0.12, 0.07, 0.09, 0.24, 0.33, 0.34),  # how far the corners lie behind the nose
    "rake":        (0.05, 0.55, 0.20, 0.00, 0.30, 0.80, 0.70, 0.45),  # how the face leans back
    "barrel":      (0.10, 0.22, 0.22, 0.20, 0.14, 0.20, 0.19, 0.20),  # how round the flanks are
    "cabinEdge":   (0.16, 0.19, 0.12, 0.07, 0.06, 0.11, 0.12, 0.12),
    "roofArc":     (0.05, 0.07, 0.04, 0.02, 0.015, 0.04, 0.05, 0.055),
    "wedge":       (0.00, -.012, -.005, 0.00, 0.012, 0.022, 0.034, 0.036),  # how the waist rises towards the tail
    "tailDrop":    (0.34, 0.24, 0.10, 0.04, 0.01, 0.04, 0.04, 0.05),
    "crease":      (0.00, 0.00, 0.006, 0.012, 0.009, 0.002, 0.010, 0.014),
    "scallop":     (0.00, 0.00, 0.00, 0.00, 0.00, 0.004, 0.018, 0.034),  # the hollow in the doors
    "pillar":      (0.04, 0.035, 0.025, 0.03, 0.04, 0.04, 0.045, 0.045),
    "lean":        (0.28, 0.50, 0.60, 0.70, 0.80, 0.93, 1.00, 1.03),  # how far the windscreen leans, compared to today
    "waistline":   (1.08, 1.02, 0.94, 0.92, 0.92, 0.95, 1.00, 1.01),
    "wheelSize":   (1.04, 1.00, 0.95, 0.92, 0.92, 0.94, 1.00, 1.04),
    "rimShare":    (0.62, 0.58, 0.58, 0.58, 0.61, 0.65, 0.70, 0.74),
}
FACTORS = ("waistline", "wheelSize", "rimShare")  # these scale whole parts, so cars vary them less than the others

# Each kind of grille has the distance of its middle from the car's, half its width and height, how much it widens
# upwards, its roundness and its filling.
GRILLES = {
    "oval":    (0.00, 0.34, 0.090, 0.00, 1.0, MESH),
    "temple":  (0.00, 0.24, 0.150, 0.00, 0.2, RIBS),
    "band":    (0.00, 0.42, 0.055, 0.04, 0.3, SLATS),
    "shield":  (0.00, 0.17, 0.150, 0.40, 0.6, SLATS),
    "split":   (0.20, 0.16, 0.060, 0.15, 0.4, MESH),
    "mouth":   (0.00, 0.38, 0.125, -0.16, 0.5, MESH),
    "smile":   (0.00, 0.35, 0.085, 0.22, 0.7, SLATS),
    "wall":    (0.00, 0.41, 0.135, 0.04, 0.25, SLATS),
    "comb":    (0.00, 0.37, 0.095, 0.10, 0.4, RIBS),
    "slit":    (0.00, 0.36, 0.028, 0.20, 0.9, MESH),
}
# Each kind of wheel has the number of its spokes, half their width, and how far each forks, as shares of the rim.
WHEELS = {"star": (5, 0.11, 0), "fork": (5, 0.045, 0.17), "fan": (12, 0.04, 0), "six": (6, 0.085, 0),
          "lace": (9, 0.028, 0.16), "blade": (5, 0.26, 0), "wire": (22, 0.016, 0.06)}
# What the cars of a maker have in common: the grille, the lamps of the seventies, modern lamps and their slant, the
# wheels.
Face = namedtuple("Face", "grille old_lamps new_lamps slant wheels")
FACES = {maker: Face(*face) for maker, face in {
    "Pellworth": ("oval", ROUND, SWEPT, 0.10, "lace"), "Harrowgate": ("temple", TWIN, TWIN, 0.0, "fan"),
    "Thornby": ("wall", ROUND, SWEPT, 0.02, "six"), "Falkenrath": ("comb", TWIN, SWEPT, 0.16, "fork"),
    "Oberwind": ("band", ROUND, BAR, 0.08, "star"), "Montresa": ("mouth", TWIN, SWEPT, 0.24, "star"),
    "Bellacosta": ("smile", ROUND, ROUND, 0.14, "lace"), "Aurillon": ("slit", OBLONG, SWEPT, 0.26, "blade"),
    "Beaurive": ("shield", OBLONG, BAR, 0.12, "fan"), "Stallworth": ("wall", TWIN, SWEPT, 0.05, "star"),
    "Ironvale": ("wall", OBLONG, OBLONG, 0.0, "six"), "Tallgrass": ("slit", OBLONG, BAR, 0.14, "blade"),
    "Dunmarra": ("split", TWIN, SWEPT, 0.12, "star"), "Hoshikawa": ("mouth", ROUND, SWEPT, 0.20, "six"),
    "Tanzawa": ("smile", OBLONG, SWEPT, 0.28, "fan"), "Minazuki": ("comb", ROUND, SWEPT, 0.10, "lace"),
    "Alpstern": ("band", TWIN, BAR, 0.04, "fork"), "Vltavan": ("comb", ROUND, SWEPT, 0.06, "blade"),
    "Almadora": ("shield", OBLONG, SWEPT, 0.18, "fork"), "Tauernwerk": ("band", ROUND, ROUND, 0.0, "six"),
    "Fjallborg": ("temple", OBLONG, SWEPT, 0.04, "fork"), "Drakenveld": ("oval", ROUND, TWIN, 0.06, "star"),
    "Jinluan": ("mouth", OBLONG, BAR, 0.15, "fan"), "Itavera": ("split", OBLONG, SWEPT, 0.20, "blade"),
    "Zuidervaart": ("oval", ROUND, ROUND, 0.10, "fan"), "Jadranik": ("slit", TWIN, SWEPT, 0.22, "fork"),
    "Cedarine": ("shield", TWIN, SWEPT, 0.28, "lace"), "Saebyeok": ("smile", OBLONG, BAR, 0.18, "fork"),
    "Barqan": ("temple", TWIN, SWEPT, 0.20, "fan"), "Wairoto": ("split", ROUND, SWEPT, 0.08, "six"),
    "Serindit": ("band", OBLONG, SWEPT, 0.22, "star"), "Tecolote": ("oval", TWIN, TWIN, 0.16, "blade"),
    "Pamperra": ("comb", TWIN, SWEPT, 0.10, "star"), "Skagenholm": ("mouth", OBLONG, BAR, 0.06, "lace"),
}.items()}

RIGHT_HAND_DRIVE = {"GreatBritain", "Japan", "Australia", "NewZealand", "Malaysia", "SouthAfrica"}

class Car:
    """A row of the sheet, and the figures that are designed for it. Each step uses the figures of those before it."""

    def __init__(self, row, maker):
        self.row, self.maker, self.face, self.year = row, maker, FACES[maker], int(row["Year"])
        self.kind = row["Description"].removeprefix("CARDESCRIPTION_")
        self.version = row["Model"].partition(" ")[2]
        self.chance = random.Random(row["Image Name"])
        self.is_racer = self.version in ("Circuit", "Rally", "Atelier")
        self.is_sporty = self.kind in SPORTY or self.is_racer
        self.is_legend = row["Tier"] == "7"
        self.is_open = row["Primary Body Style"] in ("Roadster", "Cabriolet") or row["Secondary Body Style"] == "Spyder"
        self.form = OPEN_WHEELS if self.kind in ("TRACKCAR", "BUGGY") else VINTAGE if self.year < 1950 else PONTOON
        if has_covered_wheels(row["Image Name"]):
            self.form = PONTOON
        self.has_low_nose = self.kind in LOW_NOSED or (self.kind == "TRACKCAR" and self.form == PONTOON)
        self.figures = {name: np.interp(self.year, YEARS, values) * self.about(0.04 if name in FACTORS else 0.15)
                        for name, values in FASHION.items()}
        self.proportions = proportions(row["Image Name"], KINDS[self.kind])
        follow_outline(row["Image Name"], self.figures)
        for step in (self.shape_body, self.shape_cabin, self.fit_wheels, self.give_face, self.add_fittings, self.spray):
            self.figures.update(step(self.figures))
        self.figures.update(design_rarity(self, self.figures))
        self.figures.update(design_tail(self, self.figures))

    def places(self):
        """Where a race lights the car's lamps and where its exhausts end: x, y and z on the right side."""
        f = self.figures

        def front(z, y):
            across = (z / f["halfWidth"]) ** 2
            return f["carLength"] - f["sweep"] * across * (0.55 + 0.45 * across) - f["rake"] * max(y - f["bumperY"], 0) ** 2, y, z

        def back(z, y, *_):
            return 0.14 * (z / f["halfWidth"]) ** 2 + 0.25 * (y - 0.55) ** 2, y, z
        if f["lamp"] == NOWHERE:
            headlamp = front(f["halfWidth"] * 0.3, f["nose"])
        elif f["lampStyle"] == LAID and f["wings"] > 0.05:  # in front of the high wings
            headlamp = f["frontAxle"] + f["wheel"], 2 * f["wheel"] + f["wings"] - 0.05, f["halfWidth"] * 0.76
        elif f["lampStyle"] == LAID:
            headlamp = front(f["halfWidth"] * 0.76, f["nose"])
        else:
            headlamp = front(f["lamp"][0], f["lamp"][1] if f["lampStyle"] != POP_UP else f["nose"] - 0.13)
        exhaust = None if f["exhaust"] == NOWHERE else back(*f["exhaust"])
        return dict(headlamp=headlamp, tailLamp=back(*f["tailLamp"]), exhaust=exhaust)

    def about(self, share):
        return 1 + self.chance.uniform(-share, share)

    def sometimes(self, how_often):
        return self.chance.random() < how_often

    def shape_body(self, f):
        kind = self.proportions
        length = kind.length * self.about(0.03)
        if "HATCH" in self.kind or self.kind == "CITY":  # small cars used to be smaller
            length *= np.interp(self.year, (1975, 2010), (0.9, 1))
        height = float(self.row["Height"])
        if self.kind in ("ROADSTER", "CABRIO", "TRACKCAR"):  # the sheet has the height with the hood up
            height -= 0.07
        wheel = kind.wheel * f["wheelSize"]
        sill = SILLS[self.row["Ground Clearance"]] + (0.04 if self.year < 1975 else 0)
        lift = 0.10 if self.version == "Cross" else 0
        belt = kind.belt * f["waistline"] + lift
        nose = kind.nose * f["waistline"] * self.about(0.04) + lift
        if self.year < 1990 and not self.has_low_nose:
            nose += (belt - nose) * 0.35
        front_axle = length - kind.overhang * (0.86 if self.year < 1975 else 1)
        if self.form == VINTAGE:
            front_axle, nose = length - 0.42, belt - 0.03
        wheelbase = kind.wheelbase * length / kind.length + (0.3 if self.form == VINTAGE else 0)
        square = 0.55 if self.kind in UPRIGHT and self.year > 1960 else 1
        return dict(
            carLength=length, halfWidth=float(self.row["Width"]) / 2,
            height=height + lift + (0.12 if self.form == VINTAGE else 0),
            wheel=wheel, sill=sill, belt=belt, nose=nose, frontAxle=front_axle,
            rearAxle=max(front_axle - wheelbase, wheel + 0.14),
            bumperY=sill + (nose - sill) * (0.25 if self.form == VINTAGE else 0.42 if self.year < 1990 else 0.5),
            edge=f["edge"] * square * (0.75 if self.has_low_nose else 1), corner=f["corner"] * square,
            sweep=f["sweep"] * square * (1.35 if self.has_low_nose else 1), rake=f["rake"] * square ** 2,
            tailDrop=f["tailDrop"] * (kind.boot > 0.2 and self.kind != "PICKUP"),
            wedge=f["wedge"] * (0.2 if self.kind in UPRIGHT else 1.6 if self.kind in MID_ENGINED else 1),
            archGap=0.09 if self.row["Ground Clearance"] == "High" else 0.025 if self.is_sporty else 0.04,
            archSquare=0.35 if self.kind in ("OFFROADER", "PICKUP", "SUV") and self.year > 1970 else 0,
            flare=0.06 if self.is_racer else 0.04 if self.is_sporty or self.kind in UPRIGHT else 0.018,
            wings=0.035 if self.year < 1969 or self.kind == "BUGGY" else 0.01 if self.sometimes(0.5) else -0.005,
            wingFall=0.14 if self.year < 1969 else 0.28,
            fins=0.2 if 1955 < self.year < 1963 and length > 4.4 else 0)

    def shape_cabin(self, f):
        kind = self.proportions
        back, boot = kind.back, kind.boot
        if self.version == "Estate":
            back, boot = KINDS["ESTATE"].back, KINDS["ESTATE"].boot
        elif self.is_open and boot < 0.9:
            boot = 1.45 if self.kind in MID_ENGINED else 0.55
        elif self.kind in ("SALOON", "FASTSALOON", "LIMOUSINE") and self.year < 2000:
            back, boot = back * 0.62, boot + 0.34
        elif self.kind in ("MICRO", "CITY", "HATCH", "HOTHATCH") and self.year < 1995:
            back += 0.25
        elif self.kind == "PICKUP" and self.year < 1995:
            boot += 0.4
        screen = kind.screen * f["lean"] * self.about(0.08)
        cowl = f["carLength"] - kind.bonnet * self.about(0.05) - (kind.screen - screen) * 0.55
        header, deck = cowl - screen, boot * self.about(0.08)
        roof_end = min(deck + back * self.about(0.12), header - 0.6)
        roof = header - roof_end
        return dict(
            cowl=cowl, header=header, deck=deck, roofEnd=roof_end, seatX=max(header - 0.62, deck + 0.3), doors=kind.doors,
            seatZ=0 if self.row["Seats"] == "1" else 0.42,
            wheelAt=1 if self.row["Country"] in RIGHT_HAND_DRIVE else -1,
            roofArc=f["roofArc"] * min(2.2, (1.5 / roof) ** 1.5) * (0.4 if self.kind in UPRIGHT else 1),
            tumble=(0.11 if self.kind in UPRIGHT - {"MUSCLE"} else 0.2) * self.about(0.1),
            cabinInset={"HYPERCAR": 0.2, "SUPERCAR": 0.14}.get(self.kind, 0.05 + f["edge"] * 0.2),
            rearPillar=self.chance.uniform(0.09, 0.2), bed=self.kind == "PICKUP",
            glassEnd=header - 0.75 if self.kind == "VAN" else header - 0.95 if self.kind in MID_ENGINED else 0)

    def fit_wheels(self, f):
        style = self.face.wheels if self.sometimes(0.6) else self.chance.choice(sorted(set(WHEELS) - {"wire"}))
        if self.year < 1968 and (self.is_sporty or self.form == VINTAGE):
            style = "wire"
        spokes, width, split = WHEELS[style]
        is_pressed = self.year < 1984 and not self.is_sporty and style != "wire"
        is_knobbly = self.row["Tyres"] == "Offroad"
        finishes = ["D8DCE2"] * 3 + (["3A3D44", "C9A050"] if self.is_sporty and self.year > 1975 else [])
        return dict(
            rim=f["wheel"] * (f["rimShare"] + (-0.1 if is_knobbly else 0.05 if self.is_sporty else 0)),
            tyreWidth=(0.27 if self.is_sporty or is_knobbly else 0.21) * (0.75 if self.year < 1970 else 1),
            spokes=0 if is_pressed else spokes, spokeWidth=width, spokeSplit=split, tread=is_knobbly, steer=-0.26,
            whitewall=self.year < 1963 and not self.is_sporty and not is_knobbly,
            rimPaint=linear("F4F4F0" if self.version == "Rally" else self.chance.choice(finishes)),
            caliper=linear(self.chance.choice(["D01818", "E8B800"]) if self.is_sporty and self.year > 1990 else "303030"))

    def give_face(self, f):
        fashions = ((1968, ROUND), (1982, self.face.old_lamps), (1994, OBLONG))
        style = next((lamps for until, lamps in fashions if self.year < until), self.face.new_lamps)
        if self.has_low_nose and self.year >= 1968:
            style = POP_UP if self.year < 1994 else LAID
        if self.form == OPEN_WHEELS or (self.kind == "OFFROADER" and self.year < 2000):
            style = ROUND
        has_pods = style == ROUND and (self.year < 1968 or self.year > 1993 or self.form == OPEN_WHEELS)
        tall = {ROUND: 0.09, TWIN: 0.066, OBLONG: 0.058}.get(style, np.interp(self.year, (1995, 2020), (0.062, 0.042)))
        wide = {ROUND: tall, TWIN: tall * 2.1}.get(style, 0.155) * self.about(0.08)
        lamp_y = f["nose"] - f["crown"] * 0.5 - tall - f["edge"] * 0.12 - 0.02
        lamp = [f["halfWidth"] * 0.88 - wide - f["corner"] * 0.14, lamp_y, wide, tall]
        if has_pods:
            lamp[0] -= 0.03
            lamp[1] = max(lamp_y + 0.07, 2 * f["wheel"] - 0.02)
        middle, width, height, widening, roundness, bars = GRILLES[self.face.grille]
        width = min(width * f["halfWidth"] / 0.9 * self.about(0.08), lamp[0] - wide - middle - 0.05)
        height *= self.about(0.12) * (1.35 if self.kind in UPRIGHT or "SUV" in self.kind else 1)
        height *= 0.7 if 1972 < self.year < 2004 else 1
        upper = f["nose"] - 0.05 - f["edge"] * 0.25
        height = min(height, (upper - (f["bumperY"] if self.year < 1990 else f["sill"] + 0.08)) / 2)
        if self.has_low_nose:
            height = min(height, 0.09)
        if self.form == VINTAGE:
            middle, width, height, bars = 0, 0.2, (upper - f["bumperY"]) / 2, RIBS
            lamp = [f["halfWidth"] * 0.52, f["nose"] - 0.16, 0.1, 0.1]
        elif self.form == OPEN_WHEELS:
            middle, width, lamp = 0, 0.16, [f["halfWidth"] * 0.42, f["nose"] + 0.09, 0.06, 0.06]
        intakes = 0 if self.year < 2005 else 3 if self.kind in MID_ENGINED else 2 if self.is_sporty else 1
        return dict(
            lampStyle=style, lampPods=has_pods and self.kind != "TRACKCAR",
            lamp=NOWHERE if self.kind == "TRACKCAR" and self.form == OPEN_WHEELS else lamp,
            lampSlant=self.face.slant * self.about(0.2),
            grille=[middle, upper - height, width, height], grilleForm=[widening, roundness],
            grilleBars=CLOSED if self.row["Fuel"] == "Electric" else bars,
            intakes=intakes, intake=(0.42, 1, 0.07 + 0.04 * intakes, 0.03 + 0.028 * intakes))

    def add_fittings(self, f):
        has_boot = f["deck"] > 0.2
        has_big_wing = self.kind in ("HYPERCAR", "TRACKCAR") or self.is_racer
        has_lip = self.version in ("Turbo", "GT") or (self.kind in ("SUPERCAR", "MUSCLE") and self.sometimes(0.5))
        spoiler = 0.27 if has_big_wing else 0.12 if has_lip else 0
        if not has_boot:
            spoiler = 0.1 if self.is_sporty or (self.year > 2008 and self.kind not in UPRIGHT) else 0
        bar = CHROME_BAR if self.year < 1977 else BLACK_BAR if self.year < 1992 or self.kind == "OFFROADER" else NO_BAR
        if self.form == OPEN_WHEELS or (self.kind in MID_ENGINED and self.year > 1970):
            bar = NO_BAR
        return dict(
            bumperBar=bar, spoiler=spoiler,
            rails=2 if self.kind == "OFFROADER" and self.sometimes(0.7) else self.kind in ("ESTATE", "SUV") and self.year > 1980,
            scoop=self.kind == "MUSCLE" or self.version in ("Rally", "Atelier"),
            spotLamps=self.version == "Rally" or (self.kind == "OFFROADER" and self.sometimes(0.3)),
            hoops=2 if self.kind == "TRACKCAR" else self.year > 1995 and self.kind != "BUGGY",
            chromeTrim=self.year < 1980 or (not self.is_sporty and self.year > 2000) or self.kind == "LIMOUSINE",
            cladding=self.row["Ground Clearance"] == "High" and self.year > 1980 and self.kind != "FASTSUV",
            sideIntake=self.row["Engine Position"] == "Mid", roundel=self.version in ("Circuit", "Rally"),
            sideStrip=0 if self.is_sporty or self.year > 2003 else 1 if self.year < 1977 else 2)

    def spray(self, f):
        paint = np.maximum(linear(self.row["Color"]) * 0.9, 0.007)
        contrast = linear("16181C" if paint @ LUMINANCE > 0.3 else "EDEAE0")
        stripes = PLAIN
        if self.is_racer or self.kind in ("MUSCLE", "TRACKCAR"):
            stripes = self.chance.choice([RACING_STRIPES, RACING_STRIPES, SASH])
        elif self.is_sporty and self.sometimes(0.25):
            stripes = self.chance.choice([RACING_STRIPES, SILL_STRIPE])
        elif self.year < 1990 and self.kind in ("PICKUP", "VAN", "CABRIO") and self.sometimes(0.6):
            stripes = TWO_TONE
        roof = paint
        if self.kind == "HYPERCAR" or (self.year > 2012 and self.sometimes(0.3)):
            roof = linear("101114")
        elif self.year < 1975 and self.sometimes(0.4):
            roof = contrast
        return dict(paint=paint, roofPaint=roof, stripePaint=contrast * 0.85, stripes=stripes,
                    metallic=0.75 if self.year > 1985 else 0.35,
                    leather=linear(self.chance.choice(["9A6238", "8C2420", "C8B090", "484A50"])))
