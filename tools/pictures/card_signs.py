"""The signs of cards and tags, the pictures on prize cards, and the shades of a card. Signs are drawn on a field of 96
by 96."""
import math

import numpy as np

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from icons import ICONS, arc, box, draw_shapes, path, star


def spokes(count, near, far, x=48, y=48):
    turns = [2 * math.pi * i / count for i in range(count)]
    return [path(*[(x + r * math.sin(turn), y + r * math.cos(turn)) for r in (near, far)]) for turn in turns]


BOLT = polygon([(58, 90), (22, 42), (44, 42), (38, 6), (74, 56), (52, 56)])
WRENCH = ([arc(62, 62, 19, 85, 365), path((48, 48), (18, 18))], [polygon([(54, 42), (42, 54), (12, 24), (24, 12)])])
DIAL = ([arc(48, 40, 38, -30, 210), path((48, 40), (66, 60))], [circle(48, 40, 8)])
# Each sign has a list of lines and a list of filled shapes.
SIGNS = {
    "TopSpeed": DIAL,
    "ZeroTo60": ([circle(48, 42, 33), path((48, 42), (48, 62)), path((38, 88), (58, 88)), path((74, 70), (80, 76))], []),
    "Handling": ([circle(48, 48, 37), path((12, 52), (48, 46), (84, 52)), path((48, 46), (48, 12))], [circle(48, 46, 11)]),
    "Drive": ([path((24, 72), (72, 72)), path((24, 24), (72, 24)), path((48, 24), (48, 72))],
              [box(x, y, 17, 32, 5) for x in (12, 67) for y in (8, 56)]),
    "Tyres": ([circle(48, 48, 37), circle(48, 48, 31), circle(48, 48, 12)], []),
    "Weight": ([path((28, 60), (68, 60), (80, 14), (16, 14), close=True), circle(48, 73, 11)], []),
    "Service": WRENCH,
    "Retune": ([arc(48, 48, 31, 30, 180), arc(48, 48, 31, 210, 360)],
               [polygon([(2, 52), (32, 52), (17, 32)]), polygon([(94, 44), (64, 44), (79, 64)])]),
    "Wish": ([], [smooth([(48, 10, 1), (16, 42), (10, 68), (28, 83), (48, 70, 1), (68, 83), (86, 68), (80, 42)], closed=True)]),
    "Prize": ([], [star(48, 45, 46)]),
    "Pip": ([], [polygon([(40, 92), (84, 92), (56, 4), (12, 4)])]),
    "Licence": ([], [polygon([(48, 92), (88, 48), (48, 4), (8, 48)])]),
    "Info": ([circle(48, 48, 38), path((48, 28), (48, 50))], [circle(48, 66, 5.5)]),
}
TAGS = {
    "Pre-Seventies": ([circle(48, 48, 36), *spokes(10, 0, 34)], []),
    "Seventies_and_Eighties": ([box(10, 22, 76, 52), circle(33, 50, 7), circle(63, 50, 7), path((30, 24), (34, 34), (62, 34), (66, 24))], []),
    "Nineties_and_Noughties": ([circle(48, 48, 37), circle(48, 48, 8), arc(48, 48, 23, 20, 75), arc(48, 48, 23, 200, 255)], []),
    "Modern": ([box(27, 10, 42, 76, 9), path((42, 22), (54, 22))], []),
    "Plugged_In": ([path((36, 66), (36, 86)), path((60, 66), (60, 86)), path((48, 34), (48, 10))], [arc(48, 60, 28, 180, 360), box(20, 58, 56, 8, 2)]),
    "Open_Air": (spokes(8, 30, 40), [circle(48, 48, 18)]),
    "Mud_and_Dust": ([path((8, 22), (36, 74), (52, 46), (64, 60), (88, 22), close=True)], []),
    "Pocket_Rocket": ([path((48, 22), (48, 8))], [smooth([(48, 92, 1), (63, 66), (62, 46, 1), (76, 24, 1), (56, 32, 1), (40, 32, 1), (20, 24, 1), (34, 46, 1), (33, 66)], closed=True)]),
    "Thunder_Road": ([], [BOLT]),
    "Featherweight": ([path((14, 12), (56, 58))], [smooth([(84, 86, 1), (72, 46), (30, 28, 1), (40, 68)], closed=True)]),
    "School_Run": ([box(22, 12, 52, 60, 15), box(35, 12, 26, 26, 4), arc(48, 72, 11, 0, 180)], []),
    "Over_Two_Hundred": DIAL,
    "Winter_Cup": (spokes(6, 0, 40) + [arc(48, 48, 26, turn - 13, turn + 13) for turn in range(30, 390, 60)], []),
    "Tuner_Base": WRENCH,
}
# Each prize has a colour and a sign. The game writes the amount below the sign.
PRIZES = {
    "XP": ("#00CFFF", ([], [polygon([(10, y), (48, y + 18), (86, y), (86, y + 16), (48, y + 34), (10, y + 16)]) for y in (6, 31, 56)])),
    "Cash": ("#37EBAC", ([box(8, 22, 72, 42), path((20, 76), (90, 76), (90, 38)), circle(44, 43, 10)], [])),
    "Gold": ("#FAAD17", ([circle(48, 48, 40)], [polygon([(55, 76), (31, 44), (45, 44), (41, 20), (65, 53), (51, 53)])])),
    "RaceQuota": ("#18DCD3", DIAL),
    "GarageSlots": ("#FF8C7D", ([path((12, 14), (12, 58), (48, 82), (84, 58), (84, 14)), *[path((30, y), (66, y)) for y in (18, 33, 48)]], [])),
    "FestivalPasses": ("#AE99F8", ([box(8, 24, 80, 48), path((66, 34), (66, 38)), path((66, 58), (66, 62))], [star(37, 47, 16)])),
    "CardPack": ("#FF5A36", ICONS["Packs"]),
    "GroupCard": ("#3AA0FF", ICONS["Cars"]),
}


def draw_prize(colour, sign):
    """Draws the face of a prize card. The sign glows within a ring of rays in its upper half."""
    canvas = Canvas(400, 560, 400 / 192, (48, 120))
    x, y = canvas.x() - 48, canvas.y() - 48
    away = np.hypot(x, y)
    face = Layer(canvas)
    face.paint(np.ones_like(away), rgb("#171C24"))
    beams = smoothstep(-0.15, 0.15, np.sin(np.arctan2(y, x) * 14))
    face.glow(np.exp(-away / 52) * (0.62 + 0.22 * beams), rgb(colour))
    face.paint(canvas.fill(circle(48, 48, 62)) * 0.8, rgb("#0E1116"))
    face.paint(canvas.line(circle(48, 48, 62), 2.5), rgb(colour))
    lines, fills = sign
    figure = np.clip(canvas.fill(*fills) + sum(canvas.line(line, 6) for line in lines), 0, 1)
    face.glow(blur(figure, 12) * 0.6, rgb(colour))
    face.paint(figure, mix(rgb(colour), rgb("#FFFFFF"), smoothstep(0, 130, canvas.y())[..., None]))
    return face.picture()


def draw_shade(opacity):
    """A white picture for the game to tint. `opacity` is a function of x and y, which go from 0 to 1."""
    canvas = Canvas(64, 64, 64)
    shade = Layer(canvas)
    shade.color[:] = 1
    shade.alpha = opacity(canvas.x(), canvas.y())
    return shade.picture()


PICTURES = {
    "cards/CardSkyShade.png": lambda: draw_shade(lambda x, y: smoothstep(0, 1.1, y)),
    "cards/CardTierWash.png": lambda: draw_shade(lambda x, y: 0.36 * smoothstep(1, 0, x) ** 1.5),
}
for name, sign in SIGNS.items():
    PICTURES[f"cards/Sign{name}.png"] = lambda sign=sign: draw_shapes(*sign, 64)
for name, sign in TAGS.items():
    PICTURES[f"tags/CarTag_{name}.png"] = lambda sign=sign: draw_shapes(*sign, 96)
for name, look in PRIZES.items():
    PICTURES[f"cards/Prize{name}.jpg"] = lambda look=look: draw_prize(*look)
