"""The pictures of the clubs: each faction's symbol, shield, leader and background, the hexagons of the war map, the
dial of a battle, and the badges of rewards."""
import functools
import math

import numpy as np
from PIL import ImageDraw, ImageFont

from campaign_bosses import Boss, Portrait
from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from card_cars import read_sheet
from icons import box, draw_shapes, path, star
from logo import FONT
from posters import Poster
from track_scenes import photo, stand_on_track

WHITE, DARK = rgb("#FFFFFF"), rgb("#0E1116")

# ---- The factions. Their signs are drawn on a square of 96 by 96.

FLAME = [smooth([(50, 92, 0), (58, 72), (72, 56), (77, 34), (66, 12), (54, 6, 0), (60, 20), (56, 34), (47, 46, 0), (42, 33),
                 (36, 20), (42, 6, 0), (26, 14), (19, 34), (23, 52), (31, 66, 0), (37, 54, 0), (43, 72)], closed=True)]
HORNET = [circle(48, 79, 9), polygon([(48, 70), (59, 60), (57, 50), (39, 50), (37, 60)]), polygon([(37, 46), (59, 46), (60, 37), (36, 37)]),
          polygon([(37, 33), (59, 33), (56, 24), (40, 24)]), polygon([(42, 20), (54, 20), (48, 2)]),
          *(polygon([(48 + side * x, y) for x, y in wing]) for side in (-1, 1)
            for wing in ([(13, 65), (46, 84), (42, 64), (15, 58)], [(15, 54), (39, 58), (31, 42)]))]
WING = [polygon([(left, y), (left + length, y), (left + length - 15, y - 17), (left - 6, y - 17)])
        for left, y, length in ((26, 80, 68), (18, 57, 56), (10, 34, 42))]
SIGNS = {"Red": FLAME, "Yellow": HORNET, "Blue": WING}
SKIES = {"Red": ("#24101C", "#8C2434", "#F08A5A"), "Yellow": ("#2A1E10", "#A06A1C", "#FFD878"), "Blue": ("#0A142C", "#1E4C9C", "#7CC8F4")}
LEADERS = {
    "Red": Boss("#E4AC88", "#B8482A", "long", "#C4323C", "#22222E", "overalls", "#4C8450", lips="#8C2440", smile=0.8, frown=0.8),
    "Yellow": Boss("#8C583A", "#241C1C", "short", "#22222E", "#F5B83D", "jacket", beard="full", hat=("goggles", "#F5B83D"), smile=1.3, frown=0.1),
    "Blue": Boss("#F6D4BC", "#C8D4E4", "bob", "#2460B8", "#E8E8EC", "scarf", "#4A7A9C", lips="#C8646A", glasses="square", smile=0.5, frown=0.4),
}
COLOURS = {row["Colour Category"].title(): (rgb(row["Colour"]), rgb(row["Secondary Colour"])) for row in read_sheet("ClubFactions")}


def square(size):
    canvas = Canvas(size * 2, size * 2, size * 2 / 96)
    return canvas, Layer(canvas)


def placed(shapes, scale, x=48, y=48):
    """The same shapes at another size, with the middle of their square at x, y."""
    def moved(shape):
        def draw(c):
            c.save()
            c.translate(x - 48 * scale, y - 48 * scale)
            c.scale(scale, scale)
            shape(c)
            c.restore()
        return draw
    return [moved(shape) for shape in shapes]


def lit(canvas, below, above):
    return mix(below, above, (canvas.y() / 96)[..., None])


def draw_symbol(faction):
    canvas, layer = square(256)
    colour, deep = COLOURS[faction]
    layer.paint(canvas.fill(circle(48, 48, 47)), colour)
    layer.paint(canvas.fill(circle(48, 48, 43)), lit(canvas, deep * 0.45, deep))
    layer.paint(canvas.fill(*placed(SIGNS[faction], 0.68)), lit(canvas, colour, mix(colour, WHITE, 0.75)))
    return layer.picture(2)


def crest(scale):
    return placed([smooth([(48, 95, 0), (68, 88), (88, 86, 0), (86, 44), (72, 17), (48, 1, 0), (24, 17), (10, 44), (8, 86, 0), (28, 88)], closed=True)], scale)


def draw_shield(faction):
    """The faction's shield. Its lower half is empty, because the game writes the number of sectors there."""
    canvas, layer = square(192)
    colour, deep = COLOURS[faction]
    layer.paint(canvas.fill(*crest(1)), WHITE)
    layer.paint(canvas.fill(*crest(0.9)), lit(canvas, deep * 0.3, deep * 0.8))
    layer.paint(canvas.fill(*placed(SIGNS[faction], 0.29, 48, 71)), mix(colour, WHITE, 0.3))
    return layer.picture(2)


def draw_playable_line(faction):
    """The border that runs round a tile where the player can race: two lights with tails."""
    canvas = Canvas(256, 4)
    layer = Layer(canvas)
    along = canvas.x() / 128 % 1
    light = along ** 1.5 * smoothstep(1, 0.94, along)
    layer.paint(0.3 + 0.7 * light, mix(mix(COLOURS[faction][0], WHITE, 0.6), WHITE, light[..., None]))
    return layer.picture()


def draw_home(faction):
    p = Poster(*SKIES[faction], "#0A0C14", 40 + len(faction), 330)
    p.stars()
    sign = p.canvas.fill(*placed(SIGNS[faction], 5.6, 300, 500))
    p.layer.paint(sign * 0.22, mix(COLOURS[faction][0], WHITE, 0.3))
    p.skyline(0.5, 330, 70, 220, 0.25)
    p.skyline(0.9, 290, 30, 130, 0.4)
    return p.picture()


def draw_versus(first, second):
    canvas, layer = square(128)
    layer.paint(canvas.fill(circle(48, 48, 47)), WHITE)
    side = smoothstep(-0.5, 0.5, canvas.x() - 48 - (canvas.y() - 48) * 0.35)[..., None]
    layer.paint(canvas.fill(circle(48, 48, 44)), mix(COLOURS[first][0], COLOURS[second][0], side))
    layer.paint(canvas.fill(circle(48, 48, 35)), DARK)
    picture = layer.picture()
    ImageDraw.Draw(picture).text((128, 128), "VS", font=ImageFont.truetype(FONT, 108), anchor="mm", stroke_width=2)
    return picture.reduce(2)


def draw_battle():
    """A car of each of the three factions, under its sign."""
    scene = stand_on_track("QuarterMileNighttime", (640, 640), ("Stallworth_Highnoon_2020", 0, 0.37, 0.5, "F5B83D"),
                           ("Hoshikawa_Matsukaze_2019", 0.5, 0.37, 0.5, "2E7EE7"), ("Montresa_Folgorante_Turbo_2022", 0.15, 0.47, 0.7, "D5283D"))
    canvas = Canvas(640, 640, 640 / 600)
    for faction, x, y in (("Red", 115, 470), ("Yellow", 300, 500), ("Blue", 485, 470)):
        sign = canvas.fill(*placed(SIGNS[faction], 1.2, x, y))
        scene.glow(blur(sign, 14) * 0.9, COLOURS[faction][0])
        scene.paint(sign, mix(COLOURS[faction][0], WHITE, 0.45))
    return photo(scene)


# ---- The map. Its hexagons stand on a corner. They are white, for the game to tint.

def corners(radius, x=0, y=0):
    return [(x + radius * math.sin(math.pi * i / 3), y + radius * math.cos(math.pi * i / 3)) for i in range(6)]


def draw_hexagon(outer, inner=None, shaded=False):
    """A hexagon, or a ring if `inner` is given. The radii are measured in radii of a tile."""
    canvas = Canvas(384, 444, 222, (192 / 222, 1))
    layer = Layer(canvas)
    mask = canvas.fill(polygon(corners(outer))) * (1 - canvas.fill(polygon(corners(inner))) if inner else 1)
    layer.paint(mask, WHITE)
    layer.color[:] = (0.76 + 0.12 * canvas.y() + 0.14 * (1 - blur(mask, 10)))[..., None] if shaded else 1
    return layer.picture(2)


def draw_border():
    """The border between two tiles. The picture has an empty margin, because the game turns it, and only edges inside a
    turned picture are smooth."""
    canvas = Canvas(24, 126, 2, (6, 31.5))
    layer = Layer(canvas)
    line = canvas.line(path((0, -26.5), (0, 26.5)), 5)
    layer.paint(np.maximum(line, blur(line, 2) * 0.6), WHITE)
    layer.color[:] = 1
    return layer.picture()


def draw_map_backdrop():
    """A landscape at night, with contour lines."""
    canvas = Canvas(1920, 1080)
    layer = Layer(canvas)
    chance = np.random.default_rng(7)
    x, y = canvas.x(), canvas.y()
    height = sum(np.sin((x * math.cos(turn) + y * math.sin(turn)) / length + chance.uniform(0, 6)) * length
                 for turn, length in zip(chance.uniform(0, 6.3, 14), chance.uniform(50, 260, 14))) / 110
    light = smoothstep(1200, 100, np.hypot(x - 700, y - 500))
    layer.paint(np.ones_like(light), mix(rgb("#080A0F"), rgb("#10151E"), light[..., None]))
    from_line = np.abs(height % 1 - 0.5) / (np.hypot(*np.gradient(height)) + 1e-4)
    layer.paint(smoothstep(1.5, 0.3, from_line) * (0.05 + 0.12 * light), rgb("#6C8CB8"))
    return layer.picture()


def draw_map_plate():
    """The plate under all tiles: a large hexagon that lies on one of its sides."""
    canvas = Canvas(1120, 976, 1, (560, 488))
    layer = Layer(canvas)
    edge = polygon([(y, x) for x, y in corners(548)])
    layer.paint(canvas.fill(edge) * 0.85, rgb("#06080C"))
    layer.paint(canvas.line(edge, 3), rgb("#2E3744"))
    return layer.picture()


def draw_dial():
    """The upper half of a ring. The picture is a whole square, because the game fills it around its middle."""
    canvas, layer = square(512)
    layer.paint(canvas.fill(circle(48, 48, 47.5)) * (1 - canvas.fill(circle(48, 48, 34))) * (canvas.y() > 48), WHITE)
    layer.color[:] = (0.72 + 0.28 * smoothstep(34, 46, np.hypot(canvas.x() - 48, canvas.y() - 48)))[..., None]
    return layer.picture(2)


def draw_bar():
    canvas = Canvas(512, 32)
    layer = Layer(canvas)
    layer.paint(np.ones(canvas.size[::-1], np.float32), (0.75 + 0.25 * canvas.y() / 32)[..., None] * WHITE)
    return layer.picture()


# ---- Badges. The kind of reward gives the shape, and its level the metal and the number of stars

CHEVRONS = [polygon([(48, y + 22), (88, y), (88, y - 18), (48, y + 4), (8, y - 18), (8, y)]) for y in (66, 38)]
FLAG = [box(12, 4, 7, 86, 3), *(box(22 + 16 * i, 42 + 16 * j, 16, 16, 0) for i in range(4) for j in range(3) if (i + j) % 2 == 0)]
STEPS = [box(4, 10, 27, 38, 3), box(35, 10, 27, 72, 3), box(66, 10, 27, 24, 3)]
BADGES = {"Rank": (crest, CHEVRONS), "Participation": (lambda scale: [circle(48, 48, 46 * scale)], FLAG),
          "Performance": (lambda scale: [polygon(corners(48 * scale, 48, 48))], STEPS)}


def draw_badge(kind, level, metal):
    canvas, layer = square(256)
    frame, sign = BADGES[kind]
    shine = lit(canvas, metal * 0.65, mix(metal, WHITE, 0.45))
    layer.paint(canvas.fill(*frame(1)), shine)
    layer.paint(canvas.fill(*frame(0.87)), lit(canvas, metal * 0.1, metal * 0.3))
    layer.paint(canvas.fill(*placed(sign, 0.4, 48, 59), *(star(48 + 10.5 * (i - (level - 1) / 2), 33, 5.4) for i in range(level))), shine)
    return layer.picture(2)


PICTURES = {
    "clubs/Battle.jpg": draw_battle,
    "clubs/Battle_icon.png": lambda: draw_shapes([], FLAG, 128),
    "clubs/MapBackdrop.jpg": draw_map_backdrop,
    "clubs/MapPlate.png": draw_map_plate,
    "clubs/Tile.png": lambda: draw_hexagon(0.96, shaded=True),
    "clubs/TileLine.png": lambda: draw_hexagon(0.88, 0.75),
    "clubs/TileHighlight.png": lambda: draw_hexagon(1, 0.82),
    "clubs/TileBorder.png": draw_border,
    "clubs/Dial.png": draw_dial,
    "clubs/Bar.png": draw_bar,
    "clubs/Pointer.png": lambda: draw_shapes([], [polygon([(48, 94), (80, 6), (48, 22), (16, 6)])], 96),
    "clubs/SignMet.png": lambda: draw_shapes([path((18, 48), (40, 26), (80, 72))], [], 64),
    "clubs/SignUnmet.png": lambda: draw_shapes([path((24, 24), (72, 72)), path((24, 72), (72, 24))], [], 64),
    "clubs/SignDrivers.png": lambda: draw_shapes([], [circle(48, 68, 19), box(14, 8, 68, 36, 17)], 64),
}
for faction in SIGNS:
    for name, draw in (("Symbol.png", draw_symbol), ("Shield.png", draw_shield), ("PlayableLine.png", draw_playable_line), ("Background.jpg", draw_home),
                       ("MiniSymbol.png", lambda faction: draw_shapes([], SIGNS[faction], 96)),
                       ("Leader.png", lambda faction: Portrait(LEADERS[faction]).picture())):
        PICTURES[f"clubs/{faction}{name}"] = functools.partial(draw, faction)
for pair in (("Red", "Yellow"), ("Red", "Blue"), ("Yellow", "Blue")):
    PICTURES[f"clubs/Versus{''.join(pair)}.png"] = functools.partial(draw_versus, *pair)
for row in read_sheet("ClubRewards"):
    if row["Badge"]:
        PICTURES[row["Badge"] + ".png"] = functools.partial(draw_badge, row["Badge"][len("clubs/"):-1], int(row["Level"]), rgb(row["Colour"]))
