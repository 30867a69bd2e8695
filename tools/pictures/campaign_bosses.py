"""The bosses of the campaign, from the chest up and without a background, for their tiles and for the stories.

All have the same face, which each boss changes by a few figures. The origin lies between the eyes and y points upwards;
the chin is at -150.
"""
import functools
from dataclasses import dataclass, replace

import numpy as np

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep

SIZE, FINE, ZOOM = (640, 720), 2, 1.08
INK, WHITE, GOLD = "#22161C", "#F4F1EC", "#F0B840"


@dataclass
class Boss:
    skin: str
    hair: str
    cut: str        # short, quiff, spiky, bob, long, braid, curls, bun
    coat: str
    trim: str
    dress: str      # overalls, jacket, suit, scarf
    eyes: str = "#4A3020"
    lips: str = ""  # with a colour here, the face also gets a finer jaw and lashes
    beard: str = ""  # stubble, moustache, full
    hat: tuple = ()  # its kind (woolly, brimmed, goggles) and its colour
    glasses: str = ""  # round, square, dark
    smile: float = 0.5  # above 1 the teeth can be seen
    frown: float = 0.4
    is_old: bool = False


def curve(*points):
    return smooth(points)


def blob(*points):
    return smooth(points, closed=True)


def mirrored(points):
    return [(-point[0], *point[1:]) for point in points]


def both(*right):
    """A closed, symmetrical shape. `right` are the points of its right half, of which the first and the last lie on the
    middle line."""
    return blob(*right, *mirrored(right[-2:0:-1]))


def pair(make, *right):
    return make(*right), make(*mirrored(right))


class Portrait:
    def __init__(self, boss):
        self.boss = boss
        self.canvas = Canvas(SIZE[0] * FINE, SIZE[1] * FINE, FINE * ZOOM, (SIZE[0] / 2 / ZOOM, 410))
        self.layer = Layer(self.canvas)
        self.x, self.y = self.canvas.x(), self.canvas.y()
        self.skin = rgb(boss.skin)
        self.shadow = self.skin * (0.74, 0.6, 0.6)

    def paint(self, mask, colour):
        self.layer.paint(mask, rgb(colour) if isinstance(colour, str) else colour)

    def fill(self, colour, *shapes, within=1):
        mask = self.canvas.fill(*shapes) * within
        self.paint(mask, colour)
        return mask

    def line(self, colour, width, *shapes, within=1):
        self.paint(self.canvas.mask(lambda c: [(c.set_line_width(width), shape(c), c.stroke()) for shape in shapes]) * within, colour)

    def solid(self, colour, *shapes, depth=22, casts=0.3):
        """Paints shapes that are lit from the upper left, and cast a shadow on what lies beneath."""
        colour, mask = rgb(colour) if isinstance(colour, str) else colour, self.canvas.fill(*shapes)
        self.layer.color *= 1 - casts * (np.roll(mask, (22, 8), (0, 1)))[..., None] * np.array((0.8, 1, 0.9), np.float32)
        self.paint(mask, colour)
        reach = int(depth * FINE)
        self.paint(mask * (1 - np.roll(mask, -reach, 1)), colour * (0.76, 0.66, 0.7))
        self.paint(mask * (1 - blur(np.roll(mask, (reach // 3, reach // 2), (0, 1)), 5)) * 0.16, "#FFF4E0")
        return mask

    def strands(self, mask, *shapes):
        self.line(mix(rgb(self.boss.hair), rgb("#FFF0DC"), 0.22), 4, *shapes, within=mask * 0.8)

    # ---- From the back to the front

    def hair_behind(self):
        cut, dark = self.boss.cut, rgb(self.boss.hair) * 0.78
        if cut == "bob":
            self.solid(dark, both((0, 160), (96, 128), (134, 20), (134, -100), (96, -146, 0), (0, -130)))
        elif cut == "long":
            self.solid(dark, both((0, 162), (100, 128), (136, 10), (150, -90), (172, -180), (140, -262), (0, -250)))
        elif cut == "curls":
            self.solid(dark, circle(0, 45, 150), *(circle(146 * np.cos(turn), 48 + 132 * np.sin(turn), 36) for turn in np.linspace(-0.85, 4, 17)))
        elif cut == "bun":
            self.solid(dark, circle(10, 168, 52))

    def body(self):
        boss = self.boss
        wide, neck = (236, 44) if boss.lips else (268, 56)
        self.solid(self.skin, polygon([(-neck, -90), (neck, -90), (neck + 8, -330), (-neck - 8, -330)]), casts=0)
        neckline = [(0, -190)] if boss.dress in ("overalls", "scarf") else [(0, -300), (neck * 0.8, -236)]
        torso = both(*neckline, (neck + 6, -176, 0), (wide * 0.52, -214), (wide * 0.86, -252), (wide, -330), (wide + 14, -460, 0), (0, -460))
        coat = self.solid(boss.coat, torso, depth=46)
        dark = rgb(boss.coat) * 0.62
        self.line(dark, 4, *pair(curve, (wide * 0.72, -330), (wide * 0.7, -370), (wide * 0.72, -420)))
        if boss.dress == "overalls":
            self.line(boss.trim, 20, *pair(curve, (neck + 30, -206), (wide * 0.78, -262), (wide * 0.92, -420)), within=coat)
            self.line(dark, 5, curve((0, -220), (0, -420)))
            self.solid(boss.trim, both((0, -190), (neck + 4, -164, 0), (neck + 14, -204, 0), (0, -236)), depth=14)
            self.fill(boss.trim, *(polygon([(x, y), (x + 14, y), (x + 14, y + 14), (x, y + 14)])
                               for i in range(5) for j in range(3) for x, y in [(46 + 14 * i, -340 + 14 * j)] if (i + j) % 2 == 0))
            self.fill(boss.trim, circle(-82, -318, 24))
            self.fill(boss.coat, circle(-82, -318, 12))
        elif boss.dress == "scarf":
            self.solid(boss.trim, polygon([(14, -240), (84, -226), (104, -420), (30, -420)]), depth=14)
            wrap = self.solid(boss.trim, both((0, -176), (neck + 10, -146), (neck + 42, -190), (neck + 22, -246), (0, -286)), depth=20)
            self.line(rgb(boss.trim) * 0.7, 4, curve((-80, -180), (-10, -222), (84, -200)), curve((-66, -226), (0, -252), (66, -236)), within=wrap)
        else:
            shirt = WHITE if boss.dress == "suit" else boss.trim
            self.solid(shirt, both((0, -232), (neck + 4, -184, 0), (neck + 18, -300), (30, -460, 0), (0, -460)), depth=10)
            if boss.dress == "suit":
                self.solid(boss.trim, polygon([(-15, -236), (15, -236), (9, -264), (22, -420), (-22, -420), (-9, -264)]), depth=6)
                self.solid(WHITE, *pair(lambda *p: polygon(p), (0, -232), (neck + 2, -170), (neck + 14, -198), (32, -268)), depth=4)
                self.fill(boss.trim, polygon([(128, -362), (142, -334), (156, -350), (168, -336), (176, -360)]))
            self.solid(mix(rgb(boss.coat), rgb(WHITE), 0.1),
                       *pair(lambda *p: polygon(p), (neck + 6, -170), (neck + 62, -240), (neck + 40, -270), (neck + 66, -288), (26, -450), (neck - 4, -290)), depth=6)
        if boss.cut == "braid":
            for i in range(7):
                self.solid(boss.hair, circle(-104 - 4 * i + 7 * (i % 2), -80 - 38 * i, 30 - i), depth=10)

    def head(self):
        jaw = (74, -98) if self.boss.lips else (88, -104)
        self.solid(self.skin * 0.94, *pair(blob, (92, 8), (114, 16), (121, -12), (110, -48), (92, -54)), depth=8, casts=0)
        self.face = self.solid(self.skin, both((0, 138), (72, 116), (101, 40), (99, -36), jaw, (jaw[0] * 0.46, -142), (0, -152)), depth=20, casts=0.34)
        self.paint(blur(self.canvas.fill(circle(-58, -52, 22), circle(58, -52, 22)), 22) * self.face * 0.2, "#E8584C")
        self.fill(self.shadow, blob((6, 4, 0), (13, -30), (23, -54), (8, -64), (-14, -60, 0), (8, -52), (8, -26)), within=0.75)
        self.line(self.shadow * 0.8, 3, curve((-21, -50), (-19, -58), (-10, -60)))
        if self.boss.is_old:
            self.line(self.shadow, 2.5, *pair(curve, (30, -56), (44, -74), (50, -96)), *pair(curve, (32, -21), (50, -24), (68, -16)),
                      curve((-40, 62), (0, 67), (40, 62)), within=0.7)
        if self.boss.lips:
            self.fill(GOLD, circle(-108, -58, 8), circle(108, -58, 8))

    def eyes(self):
        boss = self.boss
        self.paint(blur(self.canvas.fill(circle(-44, 8, 22), circle(44, 8, 22)), 12) * 0.4, self.shadow)
        lid = ((22, -4, 0), (35, 9), (54, 10), (69, 1, 0))
        white = self.fill(WHITE, *pair(blob, *lid, (56, -9), (38, -9)))
        for x in (-44, 44):
            self.fill(boss.eyes, circle(x, 2, 11.5), within=white)
            self.fill(INK, circle(x, 2, 5.5), within=white)
            self.fill("#FFFFFF", circle(x - 4, 4, 2.6))
        self.line(INK, 5 if boss.lips else 3.4, *pair(curve, *lid, *([(76, 7, 0)] if boss.lips else [])))
        thick, dip = (6, 9 * boss.frown) if boss.lips else (11, 11 * boss.frown)
        for side, lift in ((-1, 0), (1, 7)):
            self.fill(rgb(boss.hair) * 0.62, blob(*((side * x, *rest) for x, *rest in (
                (17, 27 - dip, 0), (18, 27 - dip + thick, 0), (54, 32 + lift + thick), (80, 26 + lift, 0), (54, 32 + lift)))))

    def mouth(self):
        boss = self.boss
        if boss.beard == "stubble":
            self.paint(self.face * smoothstep(0, 14, -66 + np.abs(self.x) ** 2 / 260 - self.y) * 0.26, rgb(boss.hair) * 0.5)
        elif boss.beard == "full":
            beard = self.solid(boss.hair, both((0, -68), (40, -68), (76, -58), (100, -14, 0), (101, -76), (74, -144), (34, -176), (0, -182)), depth=18)
            self.strands(beard, *(curve((x, -122), (x * 0.95, -140), (x * 0.8, -156)) for x in (-54, -28, 0, 28)))
            self.fill(self.skin * 0.92, both((0, -84), (36, -88), (26, -112), (0, -118)))
        lips = rgb(boss.lips) if boss.lips else self.skin * (0.86, 0.62, 0.6)
        left, right = (-34, -94 + 7 * boss.smile), (36, -94 + 12 * boss.smile)
        gap = 15 if boss.smile > 1 else 0
        self.fill(lips, blob((*left, 0), (-10, -85 if boss.lips else -92), (0, -88 if boss.lips else -92), (10, -84 if boss.lips else -91),
                             (*right, 0), (18, -105 - gap * 0.7), (-14, -106 - gap * 0.7)))
        if gap:
            self.fill(WHITE, blob((*left, 0), (0, -93), (*right, 0), (16, -104), (-14, -105)))
        self.line(lips * 0.5, 3, curve(left, (-12, -95 + gap / 5), (12, -94 + gap / 5), right))
        if boss.beard in ("moustache", "full"):
            self.solid(boss.hair, both((0, -68), (20, -65), (44, -76), (64, -72, 0), (48, -91), (20, -86), (0, -79, 0)), depth=5, casts=0)

    def hair(self):
        cut, colour = self.boss.cut, self.boss.hair
        if cut in ("short", "quiff"):
            top = [(-86, 150), (-30, 194), (52, 186), (96, 132)] if cut == "quiff" else [(-78, 134), (-10, 162), (70, 142)]
            mask = self.solid(colour, blob((-98, -8, 0), (-111, 56), *top, (111, 60), (98, -8, 0), (88, 44), (70, 88, 0), (10, 84), (-52, 98, 0), (-84, 60)))
            self.strands(mask, *(curve((x, 104), (x + 16, 132), (x + 52, 152)) for x in (-62, -34, -4)))
        elif cut == "spiky":
            turns = np.linspace(np.pi, 0, 17)
            spikes = [((112 + 34 * (i % 2)) * np.cos(turn) + 10 * (i % 2), 34 + (122 + 44 * (i % 2)) * np.sin(turn)) for i, turn in enumerate(turns)]
            mask = self.solid(colour, polygon([(-98, -12), *spikes, (98, -12), (84, 56), (66, 36), (52, 78), (20, 34), (8, 80), (-30, 40), (-40, 84), (-76, 42), (-86, 60)]), depth=14)
            self.strands(mask, *(curve((x, 96), (x * 1.3 + 6, 140)) for x in (-56, -22, 14)))
        elif cut == "bob":
            mask = self.solid(colour, both((0, 164), (90, 132), (124, 30), (122, -80), (88, -134, 0), (92, -30), (84, 50, 0), (0, 52)))
            self.strands(mask, curve((-96, 70), (-70, 112), (-20, 130)), *(curve((x, 60), (x * 0.85, 98)) for x in (-50, -16, 24)))
        elif cut == "curls":
            self.solid(colour, *(circle(96 * np.cos(turn), 36 + 88 * np.sin(turn), 32) for turn in np.linspace(0.2, 2.94, 8)), circle(0, 140, 44), depth=9)
        else:
            end = -150 if cut == "long" else -6
            mask = self.solid(colour, blob((-104, end, 0), (-122, 30), (-88, 130), (-10, 166), (84, 134), (120, 30), (104, end, 0),
                                           (92, 10), (70, 62), (34, 104, 0), (-20, 70), (-78, 40), (-94, 0)))
            self.strands(mask, *(curve((24, 126 + up), (-36, 100 + up), (-92, 54 + up)) for up in (-4, 18)), curve((50, 122), (84, 84), (102, 36)))

    def hat(self):
        kind, colour = self.boss.hat or ("", "")
        if kind == "woolly":
            self.solid(WHITE, circle(0, 208, 28), depth=10)
            self.solid(colour, both((0, 196), (84, 164), (116, 80, 0), (0, 90)))
            brim = self.solid(mix(rgb(colour), rgb(WHITE), 0.25), both((0, 116), (118, 96, 0), (118, 44, 0), (0, 62)), depth=14)
            self.line(rgb(colour) * 0.8, 4, *(curve((x, 40), (x, 120)) for x in range(-104, 110, 16)), within=brim)
        elif kind == "brimmed":
            self.solid(colour, both((0, 204), (52, 218), (92, 188), (110, 90, 0), (0, 90)))
            self.solid(rgb(colour) * 0.45, both((0, 124), (106, 128, 0), (110, 90, 0), (0, 80)), depth=10)
            self.solid(colour, both((0, 98), (110, 102), (204, 128, 0), (170, 74), (90, 58), (0, 60)), depth=12)
        elif kind == "goggles":
            self.solid("#5A3824", both((0, 124), (112, 96, 0), (115, 70, 0), (0, 98)), depth=8)
            for x in (-42, 42):
                self.solid(GOLD, circle(x, 112, 38), depth=5)
                self.solid(colour, circle(x, 112, 28), depth=12, casts=0)

    def glasses(self):
        kind = self.boss.glasses
        if not kind:
            return
        lenses = (circle(-46, 0, 33), circle(46, 0, 33)) if kind == "round" else pair(blob, (14, 16), (48, 23), (84, 18), (80, -18), (52, -30), (22, -20))
        glass = self.fill("#1C2030" if kind == "dark" else "#CFE4FF", *lenses, within=0.95 if kind == "dark" else 0.14)
        self.line("#FFFFFF", 9, curve((-74, -24), (-44, 28)), curve((22, -24), (52, 28)), within=glass * 0.25)
        self.line(INK if kind == "square" else GOLD, 5 if kind == "square" else 3.5, *lenses, curve((-14, 8), (0, 13), (14, 8)), *pair(curve, (82, 10), (102, 16)))

    def picture(self):
        for draw in (self.hair_behind, self.body, self.head, self.eyes, self.mouth, self.hair, self.glasses, self.hat):
            draw()
        alpha = self.layer.alpha
        self.layer.glow(alpha * (1 - blur(np.roll(alpha, -9, 1), 3)) * 0.45, rgb("#8CC0FF"))
        return self.layer.picture(FINE)


BOSSES = {
    "FTUE_01_UK_Midlands": Boss("#F0C4A4", "#B8B4B4", "bob", "#7A4A2C", WHITE, "scarf", "#4A7A9C", "#B04448", hat=("goggles", "#6CA8C8"), smile=0.9, is_old=True),
    "FTUE_02_France_Chamonix": Boss("#E4AC88", "#A8A4A0", "short", "#2A4C8C", "#D8402E", "scarf", "#58788C", beard="full", hat=("woolly", "#C8382C"), smile=0.2, frown=0.9, is_old=True),
    "FTUE_03_USA_WestCoast": Boss("#D8986C", "#D8A850", "quiff", "#1FA89A", WHITE, "jacket", beard="stubble", glasses="dark", smile=1.3, frown=0),
    "FTUE_04_Japan_Atsugi": Boss("#F2D0B0", "#26222E", "bob", "#E8E8EC", "#D8302E", "overalls", lips="#C8646A", smile=0.2, frown=0.7),
    "FTUE_05_Germany_Bavaria": Boss("#F0B898", "#8A5230", "short", "#4A6444", "#B8342A", "suit", "#4A7A9C", beard="moustache", hat=("brimmed", "#3C5A3C"), smile=1.2, frown=0),
    "FTUE_06_Finland_Tykkimaki": Boss("#F6D4BC", "#ECD498", "braid", "#2460B8", WHITE, "overalls", "#5A9CC8", "#D08484", hat=("woolly", "#1C3C78"), smile=0.1),
    "FTUE_07_Colombia_Coralina": Boss("#B87850", "#2A1E1C", "short", "#F4B71E", "#1F7A58", "jacket", beard="moustache", hat=("brimmed", "#EAD8AC"), smile=1.4, frown=-0.2),
    "FTUE_08_USA_Nevada": Boss("#E8B08C", "#B8482A", "long", "#46689C", "#C8382C", "scarf", "#4C8450", "#C02C34", hat=("brimmed", "#6A4028"), smile=0.9),
    "FTUE_09_UK_London": Boss("#7A4C34", "#241C1C", "short", "#2C3450", "#8C3CA0", "suit", beard="full", glasses="round", smile=0.8, frown=0.1),
    "FTUE_10_Italy_Milan": Boss("#E4B48C", "#3A2420", "long", "#C8202C", "#20202A", "jacket", lips="#C01830", glasses="dark", smile=0.5),
    "FTUE_11_Germany_Stuttgart": Boss("#F2CCB0", "#C8B080", "bun", "#AEB6C2", "#20283A", "overalls", "#6A8494", "#B86A6A", glasses="square", smile=0.3, frown=0.8, is_old=True),
    "FTUE_12_UAE_Dubai": Boss("#C48C60", "#221A1A", "quiff", "#F0EADC", "#C89830", "overalls", beard="full", smile=0.9, frown=0.3),
    "FTUE_13_Japan_Tokyo": Boss("#EEC8A4", "#7C54D8", "spiky", "#22222E", "#FF4CA8", "jacket", smile=0.7, frown=1),
    "FTUE_14_USA_NewYork": Boss("#8C583A", "#2A1C1C", "curls", "#F4C01E", "#20202A", "jacket", lips="#8C2440", smile=1.3, frown=0.3),
    "FTUE_15_Monaco_MonteCarlo": Boss("#DCA478", "#D8D8DC", "quiff", "#EEE6D4", "#1C2C5C", "suit", "#4A6A8C", beard="moustache", smile=0.5, frown=0.9, is_old=True),
}
# A second picture of the last boss, for the story after the defeat: a good loser, who smiles.
BOSSES["FTUE_15_Monaco_MonteCarlo_03"] = replace(BOSSES["FTUE_15_Monaco_MonteCarlo"], smile=1.4, frown=-0.6)

PICTURES = {f"bosses/{name}.png": functools.partial(lambda boss: Portrait(boss).picture(), boss) for name, boss in BOSSES.items()}
