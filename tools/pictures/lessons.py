"""The pictures of the driving school: the mentor and her tools, and the rules. A rule shows two cars side by side, with
a sign over each."""
import functools
import math

import numpy as np
from PIL import Image

from campaign_bosses import Boss, Portrait
from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from card_cars import ROWS, stand_car
from tiles import COOL, WARM, night

MENTOR = Boss("#D9A07A", "#4A2A20", "bun", "#E8502C", "#F3F5F9", "overalls", "#4C7050", "#B04448", smile=1.3, frown=-0.3)
LIGHT, DIM, INK, GOOD, BAD = "#E6EEF8", "#3A4658", "#141A24", "#37C87C", "#E8483C"
RARITIES = ("#737373", "#38BE1C", "#01BFFD", "#F2D916", "#E80722", "#7A2AFC", "#FFA700")
FINE = 2  # pictures are drawn larger by this factor and then scaled down, which gives smooth edges


def rounded(left, bottom, right, top, radius):
    def shape(c):
        c.new_sub_path()
        for turn, (x, y) in enumerate(((right - radius, top - radius), (left + radius, top - radius),
                                       (left + radius, bottom + radius), (right - radius, bottom + radius))):
            c.arc(x, y, radius, turn * math.pi / 2, (turn + 1) * math.pi / 2)
        c.close_path()
    return shape


def path(*points):
    def shape(c):
        c.move_to(*points[0])
        for point in points[1:]:
            c.line_to(*point)
    return shape


# ---- The guide

def draw_frame():
    canvas = Canvas(96, 96)
    frame = Layer(canvas)
    line = canvas.line(rounded(24, 24, 72, 72, 10), 5)
    outside = 1 - canvas.fill(rounded(24, 24, 72, 72, 10))
    frame.paint(blur(line, 7) * 2 * outside, rgb("#FFB030"))
    frame.paint(line, rgb("#FFD070"))
    return frame.picture()


def draw_finger():
    canvas = Canvas(240, 280, 2)
    parts = [rounded(36, 56, 58, 132, 11), rounded(56, 52, 75, 98, 9.5), rounded(73, 50, 91, 92, 9), rounded(89, 48, 106, 84, 8.5),
             smooth([(38, 70), (104, 70), (105, 48), (94, 24), (72, 18), (50, 24), (30, 44), (14, 66), (18, 76), (28, 72), (38, 58)], closed=True)]
    hand = canvas.fill(*parts)
    outline = np.maximum.reduce([canvas.line(part, 6) for part in parts])
    cuff = rounded(48, 10, 96, 27, 4)
    finger = Layer(canvas)
    finger.paint(blur(np.roll(np.maximum(hand, outline), 4, 0), 5) * 0.6, rgb("#000000"))
    finger.paint(outline, rgb(INK))
    finger.paint(hand, mix(rgb("#CCD6E4"), rgb("#FFFFFF"), smoothstep(20, 80, canvas.y())[..., None]))
    for x, top in ((57, 88), (74, 84), (90, 77)):
        finger.paint(canvas.line(path((x, top), (x, 66)), 2.4), rgb(INK))
    finger.paint(canvas.line(cuff, 6), rgb(INK))
    finger.paint(canvas.fill(cuff), rgb(WARM))
    return finger.picture()


def draw_tail():
    canvas = Canvas(64, 64)
    tail = Layer(canvas)
    tail.paint(canvas.fill(polygon([(64, 62), (64, 10), (2, 4)])), rgb("#FFFFFF"))
    return tail.picture()


def verdict(canvas, scene, x, y, is_good, radius=22):
    unit = radius / 22
    strokes = [[(-10, 0), (-3, -8), (11, 8)]] if is_good else [[(-8, -8), (8, 8)], [(-8, 8), (8, -8)]]
    scene.paint(canvas.fill(circle(x, y, radius)), rgb(GOOD if is_good else BAD))
    for stroke in strokes:
        scene.paint(canvas.line(path(*[(x + dx * unit, y + dy * unit) for dx, dy in stroke]), 5.5 * unit), rgb("#FFFFFF"))


def draw_passed():
    canvas = Canvas(144, 144)
    sign = Layer(canvas)
    verdict(canvas, sign, 72, 72, True, 70)
    return sign.picture()


def draw_finish_flags():
    """Two chequered flags on crossed poles, for the end of a match that has no stars."""
    canvas = Canvas(720 * FINE, 340 * FINE, FINE)
    flags = Layer(canvas)
    columns, rows = 6, 4
    for side in (-1, 1):
        up, out = np.array([side * 0.42, 0.907]), np.array([side * 0.95, -0.31])
        foot = np.array([360 - side * 44, 12])
        top = foot + up * 330

        def cloth(u, v):
            return top - up * (14 + 150 * v + 16 * math.sqrt(u) * math.sin(u * 7)) + out * 240 * u

        def patch(u0, u1, v0, v1):
            along = np.linspace(u0, u1, 40)
            return polygon([tuple(cloth(u, v0)) for u in along] + [tuple(cloth(u, v1)) for u in along[::-1]])

        dark = [patch(x / columns, (x + 1) / columns, y / rows, (y + 1) / rows)
                for x in range(columns) for y in range(rows) if (x + y) % 2]
        whole = canvas.fill(patch(0, 1, 0, 1))
        across = ((canvas.x() - top[0]) * up[1] - (canvas.y() - top[1]) * up[0]) * side / 240
        flags.paint(canvas.line(patch(0, 1, 0, 1), 4), rgb("#C4CEDC"))
        flags.paint(whole, rgb("#FFFFFF"))
        flags.paint(canvas.fill(*dark), rgb(INK))
        flags.paint(whole * (0.16 + 0.16 * np.cos(across * 7)), rgb("#24436E"))
        flags.paint(canvas.line(path(tuple(foot), tuple(top)), 11), rgb("#AEB9C9"))
        flags.paint(canvas.fill(circle(*top, 12)), rgb("#FFC043"))
    return flags.picture(FINE)


# ---- The signs of the rules. Each half of a picture is 448 by 384, and its sign lies around (224, 312)

def track(*points):
    def sign(canvas, scene):
        road = smooth(points) if len(points) > 2 else path(*points)
        scene.paint(canvas.line(road, 22), rgb(LIGHT))
        scene.paint(canvas.line(road, 15), rgb(DIM))
        x, y = points[-1]
        scene.paint(canvas.fill(polygon([(x - 2, y + 24), (x + 34, y), (x - 2, y - 24)])), rgb(WARM))
    return sign


def steps(lit):
    def sign(canvas, scene):
        for step in range(9):
            left = 92 + step * 27 + step // 3 * 14
            scene.paint(canvas.fill(rounded(left, 274, left + 20, 300 + step * 7, 4)), rgb(WARM if step < lit else DIM))
    return sign


def rarity(tier):
    def sign(canvas, scene):
        for step, colour in enumerate(RARITIES, 1):
            left, grown = 46 + step * 40, 14 if step == tier else 0
            bar = rounded(left, 282 - grown, left + 34, 332 + grown, 5)
            scene.paint(canvas.fill(bar) * (1 if step == tier else 0.4), rgb(colour))
    return sign


def tyre(tread):
    """A tyre seen from the front."""
    def sign(canvas, scene):
        rubber = rounded(186, 260, 262, 366, 18)
        scene.paint(canvas.line(rubber, 6), rgb(LIGHT))
        scene.paint(canvas.fill(rubber), mix(rgb("#20242C"), rgb("#565E6C"), np.exp(-((canvas.y() - 326) / 40) ** 2)[..., None]))
        rows = range(258, 370, 18)
        grooves = {"slick": [],
                   "sport": [(path((x, 260), (x, 366)), 4) for x in (208, 224, 240)],
                   "standard": [(path((186, y), (224, y + 12), (262, y)), 4) for y in rows] + [(path((x, 260), (x, 366)), 4) for x in (210, 238)],
                   "knobs": [(path((186, y), (212, y), (212, y + 13), (236, y + 13), (236, y), (262, y)), 8) for y in range(264, 370, 26)]}
        for groove, width in grooves[tread]:
            scene.paint(canvas.line(groove, width) * canvas.fill(rubber), rgb("#07090C"))
    return sign


def clearance(gap):
    """A car seen from the side, as it drives over a bump."""
    def sign(canvas, scene):
        floor = 272 + gap
        scene.paint(canvas.fill(polygon([(140, floor), (308, floor), (308, floor + 24), (272, floor + 32), (252, floor + 54),
                                         (186, floor + 54), (166, floor + 32), (140, floor + 28)])), rgb(LIGHT))
        for x in (172, 278):
            scene.paint(canvas.fill(circle(x, 290, 22)), rgb(INK))
            scene.paint(canvas.line(circle(x, 290, 15), 7), rgb(LIGHT))
        scene.paint(canvas.fill(smooth([(200, 268), (212, 282), (225, 290), (238, 282), (250, 268)])), rgb(WARM))
        scene.paint(canvas.line(path((120, 268), (328, 268)), 4), rgb(WARM))
    return sign


def weight(size):
    def sign(canvas, scene):
        scene.paint(canvas.line(circle(224, 266 + size * 1.2, size * 0.2), size * 0.13), rgb(LIGHT))
        scene.paint(canvas.fill(polygon([(224 - size * 0.75, 266), (224 + size * 0.75, 266), (224 + size * 0.5, 266 + size),
                                         (224 - size * 0.5, 266 + size)])), rgb(LIGHT))
    return sign


# ---- The rules

GROUNDS = {"asphalt": ("#2A313C", COOL), "dirt": ("#6A4A2A", "#FFB060"), "wet": ("#1C3248", COOL), "cobbles": ("#4A4640", "#FFD8A0")}


def lay_ground(canvas, scene, ground, horizon):
    chance = np.random.default_rng(7)
    x, y = canvas.x(), canvas.y()
    grain = blur(chance.random(x.shape, np.float32), 1.5 if ground in ("asphalt", "wet") else 3) - 0.5
    scene.paint(smoothstep(horizon + 24, horizon - 24, y), rgb(GROUNDS[ground][0]) * (1 + grain * (3 if ground in ("dirt", "cobbles") else 0.8))[..., None])


def let_rain(canvas, scene):
    chance = np.random.default_rng(3)

    def drops(c):
        for x, y in chance.random((110, 2)) * (460, 400):
            c.move_to(x, y)
            c.line_to(x - 6, y - 24)
    scene.paint(canvas.line(drops, 1.2) * 0.35, rgb("#B8D8FF"))


def draw_half(car, ground, sign, is_good=None):
    canvas = Canvas(448 * FINE, 384 * FINE, FINE)
    scene = Layer(canvas)
    scene.paint(np.ones(canvas.size[::-1], np.float32), rgb("#18202C"))
    scene.glow(np.exp(-((canvas.x() - 224) / 260) ** 2 - ((canvas.y() - 190) / 110) ** 2) * 0.22, rgb(GROUNDS[ground][1]))
    lay_ground(canvas, scene, ground, 140)
    stand_car(scene, car, ROWS[car]["Color"], (14 * FINE, 92 * FINE), 420 * FINE)
    if ground == "wet":
        let_rain(canvas, scene)
    sign(canvas, scene)
    if is_good is not None:
        verdict(canvas, scene, 372, 312, is_good)
    return scene.picture(FINE)


def draw_rule(left, right):
    picture = Image.new("RGBA", (896, 384), "#0B0F16")
    picture.paste(draw_half(*left), (-2, 0))
    picture.paste(draw_half(*right), (450, 0))
    return picture


RULES = {
    "Tracks": (("Dunmarra_Currawong_1973", "asphalt", track((96, 312), (324, 312))),
               ("Hoshikawa_Hayase_1990", "asphalt", track((96, 284), (124, 344), (160, 340), (172, 286), (210, 282), (226, 342), (264, 346), (286, 316), (324, 312)))),
    "Upgrades": (("Montresa_Girandola_1957", "asphalt", steps(0)), ("Montresa_Girandola_1957", "asphalt", steps(6))),
    "Tyres": (("Thornby_Gillie_2018", "dirt", tyre("knobs")), ("Hoshikawa_Hayase_1990", "asphalt", tyre("sport"))),
    "Rain": (("Serindit_Merbok_1986", "wet", tyre("standard"), True), ("Hoshikawa_Matsukaze_2019", "wet", tyre("slick"), False)),
    "Clearance": (("Itavera_Jatoba_1994", "cobbles", clearance(32), True), ("Pellworth_Siskin_1978", "cobbles", clearance(10), False)),
    "Weight": (("Bellacosta_Ciliegia_S_1982", "asphalt", weight(36), True), ("Jinluan_Yunque_2015", "asphalt", weight(72), False)),
    "Rarity": (("Stallworth_Haymaker_1968", "asphalt", rarity(4)), ("Stallworth_Highnoon_2020", "asphalt", rarity(7))),
}


# ---- Prizes

def draw_cars(width, height, tint, *cars):
    scene = night(Canvas(width, height), tint, (0.6, 0.5))
    for name, left, top, size in cars:
        stand_car(scene, name, ROWS[name]["Color"], (left, top), size)
    return scene.picture()


PICTURES = {
    "bosses/FTUE_00_Fixer_03.png": lambda: Portrait(MENTOR).picture(),
    "onboarding/GuideFrame.png": draw_frame,
    "onboarding/Finger.png": draw_finger,
    "onboarding/BubbleTail.png": draw_tail,
    "onboarding/Passed.png": draw_passed,
    "match/FinishFlags.png": draw_finish_flags,
    "onboarding/PrizeCars.jpg": lambda: draw_cars(640, 520, "#FFB030", ("Minazuki_Nogiku_4x4_1998", 0, 10, 350),
                                                  ("Itavera_Jabuti_2003", 290, 50, 350),
                                                  ("Pellworth_Siskin_1978", 60, 170, 500)),
    "onboarding/StarterCity.jpg": lambda: draw_cars(904, 520, "#2F7FE0", ("Jinluan_Qiulu_2010", 340, 50, 560)),
    "onboarding/StarterWeekend.jpg": lambda: draw_cars(904, 520, "#D8402E", ("Pellworth_Siskin_1954", 340, 50, 560)),
    "onboarding/StarterCountry.jpg": lambda: draw_cars(904, 520, "#2E9A5C", ("Minazuki_Iwana_1987", 340, 50, 560)),
    **{f"onboarding/Rule{name}.jpg": functools.partial(draw_rule, *halves) for name, halves in RULES.items()},
}
